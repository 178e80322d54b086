/*
 * Joins the hair rows to their builder under the name 'hair'.
 */
import { itemRecipe } from '../recipe.ts';
import { hairItem } from './hair.ts';
import { rows } from './rows.table.ts';

export default itemRecipe('hair', rows, hairItem);
