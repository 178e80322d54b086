// The facts about an item that its page shows.

import { type LeagueRef, leagueOf } from '../../../rules/competitions/leagues.ts';
import type { GearSlot } from '../../../rules/items/basics.ts';
import { itemTwins } from '../../../rules/items/ids.ts';
import { outfitOfItem } from '../../../rules/items/item-index.ts';
import type { ItemGroup } from '../../../rules/items/item-info.ts';
import { officialClubSets, outfitCatalogue, outfitItems } from '../../../rules/items/outfits.ts';
import type { ShopItem } from '../../../rules/money/shop.ts';
import { eachStat, effectiveStats, statKeys } from '../../../sim/player-stats.ts';
import { textCatalogue } from '../../../text/index.ts';
import type { Locker } from '../model/copies.ts';
import { statDeltas, statLine, statMins, wornCopyInSlot } from '../model/stats.ts';

const groupColours: Record<ItemGroup, string> = {
  collection: 'hot',
  og: 'gold',
  pass: 'gold',
  costume: 'gold',
  club: 'official',
  national: 'official',
  fashion: 'official',
  basic: 'good',
};

/**
 * The label of the item's group. A newer server may name a group that this game doesn't know:
 * then the label follows the tier.
 */
export const tierPill = (group: ItemGroup, tier: number) => {
  const { itemGroup, itemTier } = textCatalogue.locker;
  if (Object.hasOwn(groupColours, group)) return { label: itemGroup[group], kind: groupColours[group] };
  const kind = tier >= 5 ? 'hot' : tier >= 3 ? 'gold' : tier === 2 ? 'official' : 'dim';
  return { label: Object.values(itemTier)[tier - 1] ?? itemTier[1], kind };
};

/** The description of an item that has no text of its own. */
export const autoDesc = ({ id, kind, category, slot }: ShopItem) => {
  const words = textCatalogue.locker.autoDesc;
  if (id === 'luckybag' || id === 'armband') return words[id];
  if (kind === 'look') return words.look;
  return words[category === 'kit' ? 'kit' : (slot ?? 'other')];
};

let setOfItem: Map<string, string> | null = null;

/** The id of the club set or outfit that the item is a part of. */
export const kitOfItem = (id: string) => {
  setOfItem ??= new Map(
    [...officialClubSets, ...outfitCatalogue]
      .flatMap(set =>
        outfitItems(set)
          .flatMap(itemTwins)
          .map(part => [part, set.id] as const),
      )
      // Reversed, so that the first set that names an item wins.
      .reverse(),
  );
  return setOfItem.get(id) ?? outfitOfItem(id);
};

const slotScales: Record<GearSlot, number> = { shirt: 28, boots: 28, gloves: 24, ball: 22 };
const leastScale = 4;

/** How many points fill a stat's bar. Plain gear has a smaller scale, or small differences couldn't be seen. */
export const barScale = (slot: GearSlot | null | undefined, tier = 1, floor = 0) => {
  const share = tier <= 1 ? 0.45 : tier === 2 ? 0.72 : 1;
  return Math.max(slot ? Math.round(slotScales[slot] * share) : 0, leastScale, floor);
};

export const statBars = (item: ShopItem, locker: Locker) => {
  const own = statMins(item);
  const worn = wornCopyInSlot(locker, item.slot)?.stats ?? eachStat(() => 0);
  const scale = barScale(item.slot, item.tier, Math.max(...Object.values(own), ...Object.values(worn)));
  return statDeltas(item, locker).map(line => {
    const both = [own[line.key], worn[line.key]].map(value => Math.max(0, value) / scale);
    return { ...line, own: own[line.key], fillBase: Math.min(...both), fillTop: Math.max(...both) };
  });
};

/** The change to the player's stats that is left under the cap of their league. */
export const leagueStatPreview = (item: ShopItem, locker: Locker, league: LeagueRef) => {
  if (!locker || !item.slot || item.kind !== 'gear') return null;
  const { step, profile } = leagueOf(league);
  const { base, trained, gear } = locker.stats;
  const own = eachStat(key => base[key] + trained[key]);
  const worn = wornCopyInSlot(locker, item.slot);
  const brought = statMins(item);
  const gearNow = eachStat(key => Math.max(0, gear[key]));
  const gearNext = eachStat(key => Math.max(0, gearNow[key] - (worn?.stats[key] ?? 0) + brought[key]));
  const [now, next] = [gearNow, gearNext].map(added => effectiveStats(own, added, profile));
  return { step, lines: statKeys.map(key => statLine(key, now[key], next[key])) };
};
