/*
 * Joins the glove table to its generator as a recipe.
 */
import { itemRecipe } from '../recipe.ts';
import { gloveItem } from './glove.ts';
import { rows } from './rows.table.ts';

export default itemRecipe('glove', rows, gloveItem);
