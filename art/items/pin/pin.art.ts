/*
 * Builds the pins' recipe by having `pinItem` model each row's design.
 */
import { itemRecipe } from '../recipe.ts';
import { pinItem } from './designs.ts';
import { rows } from './rows.table.ts';

export default itemRecipe('pin', rows, pinItem);
