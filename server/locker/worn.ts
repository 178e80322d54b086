import { itemForBody } from '../../src/rules/items/ids.ts';
import type { Worn } from '../../src/rules/people/cards.ts';
import { isResident, type Person } from '../../src/rules/people/people.ts';
import { findsOf, shownFind } from './collection/finds.ts';
import { statsOfCopy, wornBy } from './copies.ts';
import { nameOf, slotOf } from './things.ts';

/** What somebody wears, as their card lists it. */
export const wornListOf = ({ id, outfit, look }: Person): Worn[] => {
  const copies = isResident(id) ? outfit.map(item => ({ item, tier: 'normal' as const })) : wornBy(id);
  const list = copies.map(({ item: owned, tier }): Worn => {
    const item = itemForBody(owned, look.body);
    return {
      slot: slotOf(item),
      item,
      name: nameOf(item),
      stats: statsOfCopy({ item, tier }),
      ...(tier !== 'normal' && { masteryTier: tier }),
    };
  });
  for (const find of findsOf(id).filter(({ wornAs }) => wornAs !== null)) {
    const { art, name, look, tier, qualityTier, quality } = shownFind(find);
    const skin = { art, name, look, tier, qualityTier, quality };
    const under = list.find(({ slot }) => slot === find.wornAs);
    if (under) under.skin = skin;
    else list.push({ slot: find.wornAs!, item: art, name, skinOnly: true, skin });
  }
  return list;
};
