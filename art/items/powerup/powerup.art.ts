/*
 * Builds the big hands' models: one for each look in the rows, and one for the stock look at a
 * fixed path. Both go through `bigHandParts`.
 */
import { oneFile, type Recipe } from '../../tools/recipe.ts';
import type { GloveLook } from '../glove/glove.ts';
import { modelFile } from '../model-file.ts';
import { itemRecipe } from '../recipe.ts';
import { bigHandParts } from './big-hands.ts';
import { bigHands } from './rows.table.ts';

/**
 * Used for `bighand.glb` alone; it has no row.
 */
const stock: GloveLook = {
  colours: ['#fbfbf8', '#ff7a1a', '#22305c'],
  form: 'padded',
  paint: 'arrow:2,3 cuff:3 grip:2,1',
};

export default [
  ...itemRecipe('powerup', bigHands, async look => ({ parts: await bigHandParts(look) })),
  oneFile('models/items/matchitems/bighand.glb', async () => modelFile({ parts: await bigHandParts(stock) })),
] satisfies Recipe;
