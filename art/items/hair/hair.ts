// Hair and everything else that is worn on the head, from its row.
import type { ItemSlot } from '../../../src/rules/items/models.ts';
import type { Palette } from '../row.ts';
import { headParts } from '../wear.ts';
import { armour } from './armour.ts';
import { caps } from './caps.ts';
import { crowns } from './crowns.ts';
import type { Design } from './design.ts';
import { festiveHats } from './festive.ts';
import { hats } from './hats.ts';
import { helmets } from './helmets.ts';
import { hoods } from './hoods.ts';
import { longCuts } from './long.ts';
import { masks } from './masks.ts';
import { novelties } from './novelties.ts';
import { shortCuts } from './short.ts';
import { spikedCuts } from './spiked.ts';
import { tiedCuts } from './tied.ts';

/**
 * Later spreads win, so a name used in two tables would silently keep only the later design. Using
 * satisfies checks each entry yet keeps the exact names, on which HairLook's design type depends.
 */
const designs = {
  ...shortCuts,
  ...longCuts,
  ...festiveHats,
  ...armour,
  ...tiedCuts,
  ...spikedCuts,
  ...caps,
  ...hats,
  ...novelties,
  ...hoods,
  ...helmets,
  ...masks,
  ...crowns,
} satisfies Record<string, Design>;

export type HairLook = { design: keyof typeof designs; hair?: string; colours?: Palette };

/** These cover beards and earrings but not the eyes. */
const closedAtTheChin: HairLook['design'][] = [
  'ninjaHood',
  'mummyHood',
  'knightHelmet',
  'racerHelmet',
  'astronautHelmet',
  'diverHelmet',
];

/** The slots whose items would poke through it: the game leaves them unseen meanwhile. */
const slotsUnder = (design: HairLook['design']): ItemSlot[] => {
  // Masks are tested first and hide glasses too; a closed hood or helmet leaves those visible.
  if (design in masks || design === 'battleHelmet') return ['beard', 'glasses', 'accessory'];
  return closedAtTheChin.includes(design) ? ['beard', 'accessory'] : [];
};

/**
 * Defaults apply only to a field left undefined, and colours is replaced as a whole, never one
 * shade at a time.
 */
export const hairItem = async ({
  design,
  hair = '#55290f',
  colours = ['#e5333f', '#fbfbff', '#ffc533'],
}: HairLook) => {
  const [main, second, accent] = colours;
  const parts = await headParts('headwear', designs[design]({ hair, main, second, accent }));
  const covers = slotsUnder(design);
  // The covers go on every part, replacing any extras it had. With nothing to cover, the parts are
  // returned as they came.
  return { parts: covers.length > 0 ? parts.map(part => ({ ...part, extras: { covers } })) : parts };
};
