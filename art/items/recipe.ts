// From a category's rows and its generator to each item's model and picture.
import { type ItemCategory, itemId } from '../../src/rules/items/ids.ts';
import type { Clip, Part } from '../tools/gltf.ts';
import type { Recipe } from '../tools/recipe.ts';
import { modelFile } from './model-file.ts';
import type { Row } from './row.ts';
import { portrait } from './studio/portrait.ts';
import { type Sitting, sittings } from './studio/sittings.ts';
import { readTerms } from './terms.ts';

export type ItemModel = {
  parts: Part[];
  clips?: Clip[];
  /** How this one item's picture differs from its category's. */
  sitting?: Partial<Sitting>;
};

/** `girlCut` is asked for the second picture of the few items that have one; their model is one for both bodies. */
export type Generator<Look> = (
  look: Look,
  item: { id: string; girlCut: boolean },
) => ItemModel | Promise<ItemModel>;

export const itemRecipe = <Look>(
  category: Exclude<ItemCategory, 'sticker'>,
  rows: Row<Look>[],
  generate: Generator<Look>,
): Recipe =>
  rows.map(([number, , text, look]) => {
    const id = itemId(category, number);
    const path = `models/items/${category}/${id}`;
    const { girlCut, gender, body = gender ?? 'boy' } = readTerms(text);
    const picture = ({ parts, sitting }: ItemModel, on = body) =>
      portrait(parts, { ...sittings[category], body: on, ...sitting });
    return {
      name: id,
      files: [`${path}.glb`, `${path}.webp`, ...(girlCut ? [`${path}-girl.webp`] : [])],
      row: { look, body },
      make: async write => {
        const model = await generate(look, { id, girlCut: false });
        write(`${path}.glb`, await modelFile(model));
        write(`${path}.webp`, await picture(model));
        if (girlCut) write(`${path}-girl.webp`, await picture(await generate(look, { id, girlCut }), 'girl'));
      },
    };
  });
