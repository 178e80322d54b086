/*
 * Hands the boot rows and their generator to itemRecipe under 'boot'.
 */
import { itemRecipe } from '../recipe.ts';
import { bootItem } from './boot.ts';
import { rows } from './rows.table.ts';

export default itemRecipe('boot', rows, bootItem);
