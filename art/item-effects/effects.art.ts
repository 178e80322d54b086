/*
 * Turns the emitter lists into one JSON file, each list wrapped in an object under its effect's
 * name, and puts a WebP beside it for each particle picture, named by its key.
 */
import type { ItemEffectsFile } from '../../src/items/effects/definitions.ts';
import { oneFile } from '../tools/recipe.ts';
import { effects } from './effects.ts';
import { particlePictures } from './pictures.ts';

const file: ItemEffectsFile = {
  about: 'The particle effects of costumes and balls, in centimetres and steps of 1/30 s, with z up.',
  effects: Object.fromEntries(Object.entries(effects).map(([name, emitters]) => [name, { emitters }])),
};

export default [
  oneFile('icons/itemfx/fx/effects.json', () => JSON.stringify(file)),
  ...Object.entries(particlePictures).map(([name, draw]) => oneFile(`icons/itemfx/fx/${name}.webp`, draw)),
];
