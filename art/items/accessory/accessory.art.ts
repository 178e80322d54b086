/*
 * Joins the accessory rows to the generator that builds their designs, and exports the resulting
 * recipe.
 */
import { itemRecipe } from '../recipe.ts';
import { accessoryItem } from './designs.ts';
import { rows } from './rows.table.ts';

export default itemRecipe('accessory', rows, accessoryItem);
