/*
 * Gives the Persian brand texts, with the English ones imported only as a type.
 */
import type * as english from '../text/brand.ts';
import type { TwinOf } from '../text/twin.ts';

export const brand: TwinOf<typeof english.brand> = {
  name: 'Tavlo Zorv',
  studio: 'استودیو Quenloft',
};
