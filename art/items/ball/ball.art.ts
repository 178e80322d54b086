/*
 * Joins the ball rows to the generator that builds a ball, and exports the resulting recipe.
 */
import { itemRecipe } from '../recipe.ts';
import { ballItem } from './ball.ts';
import { rows } from './rows.table.ts';

export default itemRecipe('ball', rows, ballItem);
