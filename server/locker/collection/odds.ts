// The luck of a box, as `GET /odds/collection` shows it. The tiers are the odds of any one box; the pity, which is shown
// beside them, only ever improves on them.

import { type Rarity, rarities } from '../../../src/rules/items/catalogue.ts';
import type { CollectionOdds } from '../../../src/rules/items/collection.ts';
import type { BoxColour } from '../../../src/rules/money/rewards.ts';
import { chance, draw } from '../../frame/chance.ts';

export const odds = {
  tiers: { common: 55, rare: 27, epic: 13, legendary: 4, mythic: 1 },
  oneOfOne: { locked: false, purple: 0.02, yellow: 0.5, red: 2 },
  pity: { epic: 10, legendary: 40 },
  kinds: { yellowMythic: 10 },
} satisfies CollectionOdds;

/** How many boxes the player has opened since the last find of at least this tier. */
export type Drought = { epic: number; legendary: number };

export const happens = (percent: number) => chance.next() * 100 < percent;

const atLeast = (tier: Rarity, least: Rarity) => rarities.indexOf(tier) >= rarities.indexOf(least);

export const drawTier = (colour: BoxColour, drought: Drought): Rarity => {
  if (colour === 'red') return 'mythic';
  if (colour === 'yellow') return happens(odds.kinds.yellowMythic) ? 'mythic' : 'legendary';
  const drawn = draw(rarities, tier => odds.tiers[tier]);
  const owed = (['legendary', 'epic'] as const).find(tier => drought[tier] + 1 >= odds.pity[tier]);
  return owed && !atLeast(drawn, owed) ? owed : drawn;
};

export const droughtAfter = ({ epic, legendary }: Drought, found: Rarity): Drought => ({
  epic: atLeast(found, 'epic') ? 0 : epic + 1,
  legendary: atLeast(found, 'legendary') ? 0 : legendary + 1,
});
