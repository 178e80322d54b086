// Writes the item tables of src/data/ from the rows in art/items/.
//   npm run items             after a row has changed
//   npm run items -- hair     also makes these categories' models, and notes their triangles and sizes
import { statSync, writeFileSync } from 'node:fs';
import { NodeIO } from '@gltf-transform/core';
import type { ModelSize } from '../art/items/tables/records.ts';
import { itemTables } from '../art/items/tables/tables.ts';
import { madeFile } from '../art/make.ts';
import models from '../src/data/item-models.json' with { type: 'json' };

const measure = async (id: string, category: string): Promise<ModelSize> => {
  const path = await madeFile(`models/items/${category}/${id}.glb`);
  const { json } = await new NodeIO().readAsJSON(path);
  const corners = json.meshes!.flatMap(({ primitives }) =>
    primitives.map(({ indices }) => json.accessors![indices!].count),
  );
  return {
    tri: corners.reduce((sum, count) => sum + count, 0) / 3,
    kb: Math.ceil(statSync(path).size / 1024),
  };
};

const categories = process.argv.slice(2);
const sizes = new Map<string, ModelSize>();
await Promise.all(
  models.items.map(async record => {
    sizes.set(
      record.id,
      categories.includes(record.category) ? await measure(record.id, record.category) : record,
    );
  }),
);

for (const [file, content] of Object.entries(itemTables(id => sizes.get(id) ?? { tri: 0, kb: 0 }))) {
  writeFileSync(new URL(`../src/data/${file}`, import.meta.url), content);
}
