/*
 * Builds each kit's model from its row, passing a painted look through girlsCut first when girlCut
 * is set.
 */
import { itemRecipe } from '../recipe.ts';
import { girlsCut } from './girls-cut.ts';
import { kitModel } from './kit.ts';
import { rows } from './rows.table.ts';

export default itemRecipe('kit', rows, (look, { girlCut }) =>
  kitModel(girlCut && 'paint' in look ? girlsCut(look) : look),
);
