// Writes the item tables of src/data/ from the rows in art/items/.
//   npm run items             after a row was added or has changed
//   npm run items -- hair     after this category's models have changed: notes their triangles and sizes anew
import { statSync, writeFileSync } from 'node:fs';
import { NodeIO } from '@gltf-transform/core';
import { type ModelSize, modelRecords } from '../art/items/tables/records.ts';
import { itemTables } from '../art/items/tables/tables.ts';
import { madeFile } from '../art/make.ts';
import models from '../src/data/item-models.json' with { type: 'json' };

const unmeasured: ModelSize = { tri: 0, kb: 0 };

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
const known = new Map<string, ModelSize>(models.items.map(record => [record.id, record]));
const sizes = new Map<string, ModelSize>();
await Promise.all(
  modelRecords(() => unmeasured).map(async ({ id, category }) => {
    const size = categories.includes(category) ? undefined : known.get(id);
    sizes.set(id, size ?? (await measure(id, category)));
  }),
);

for (const [file, content] of Object.entries(itemTables(id => sizes.get(id)!))) {
  writeFileSync(new URL(`../src/data/${file}`, import.meta.url), content);
}
