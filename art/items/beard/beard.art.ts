/*
 * Joins the kind's name, its table of rows and its builder into one recipe.
 */
import { itemRecipe } from '../recipe.ts';
import { beardItem } from './beards.ts';
import { rows } from './rows.table.ts';

export default itemRecipe('beard', rows, beardItem);
