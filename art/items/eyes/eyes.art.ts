/*
 * Makes the recipe for eyes from its table of rows and eyesItem.
 */
import { itemRecipe } from '../recipe.ts';
import { eyesItem } from './eyes.ts';
import { rows } from './rows.table.ts';

export default itemRecipe('eyes', rows, eyesItem);
