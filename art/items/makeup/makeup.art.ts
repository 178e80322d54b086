/*
 * Makes the make-up items by giving their rows and `makeupItem` to `itemRecipe`.
 */
import { itemRecipe } from '../recipe.ts';
import { makeupItem } from './makeup.ts';
import { rows } from './rows.table.ts';

export default itemRecipe('makeup', rows, makeupItem);
