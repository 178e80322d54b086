/*
 * Joins the rows of glasses to the function that builds them.
 */
import { itemRecipe } from '../recipe.ts';
import { glassesItem } from './glasses.ts';
import { rows } from './rows.table.ts';

export default itemRecipe('glasses', rows, glassesItem);
