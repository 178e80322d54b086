/*
 * Gives Persian item descriptions, with the English ones imported only as a type.
 */
import type * as english from '../text/item-descriptions.ts';
import type { TwinOf } from '../text/twin.ts';

export const itemDesc: TwinOf<typeof english.itemDesc> = {
  booster: 'روشنش کن تا بردهایت مدتی طلا و تجربهٔ بیشتری بدهند.',
};
