/*
 * Gives the game's name and its studio line for Persian screens.
 */
import type { TwinOf } from '../../text/twin.ts';
import type * as english from '../../text/words/brand.ts';

export const brand: TwinOf<typeof english.brand> = {
  name: 'Tavlo Zorv',
  studio: 'استودیو Quenloft',
};
