import { stadiumRecipe } from './stadium.ts';
import { themes } from './theme.ts';

export default stadiumRecipe(themes.classic);
