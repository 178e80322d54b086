/*
 * Makes the jewelry items by joining their table to the generator.
 */
import { itemRecipe } from '../recipe.ts';
import { jewelryItem } from './designs.ts';
import { rows } from './rows.table.ts';

export default itemRecipe('jewelry', rows, jewelryItem);
