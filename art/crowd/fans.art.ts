/*
 * Registers the shared picture of fans, drawn without a club, so that its shirts stay magenta.
 */
import { oneFile, type Recipe } from '../tools/recipe.ts';
import { fansPicture } from './fans.ts';

export default [oneFile('models/crowd/shared-fans.webp', () => fansPicture())] satisfies Recipe;
