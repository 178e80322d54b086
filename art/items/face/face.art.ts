/*
 * Makes the recipe for face paint from its table of rows and faceItem.
 */
import { itemRecipe } from '../recipe.ts';
import { faceItem } from './faces.ts';
import { rows } from './rows.table.ts';

export default itemRecipe('face', rows, faceItem);
