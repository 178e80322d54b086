/*
 * Makes the mouth items by giving their rows and `mouthItem` to `itemRecipe`.
 */
import { itemRecipe } from '../recipe.ts';
import { mouthItem } from './mouths.ts';
import { rows } from './rows.table.ts';

export default itemRecipe('mouth', rows, mouthItem);
