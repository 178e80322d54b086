// What the item page says about an item, apart from how it is drawn.
import type { GearSlot } from '../../../rules/items/basics.ts';
import { itemTwins } from '../../../rules/items/ids.ts';
import { outfitOfItem } from '../../../rules/items/item-index.ts';
import type { ItemGroup } from '../../../rules/items/item-info.ts';
import { officialClubSets, outfitCatalogue, outfitItems } from '../../../rules/items/outfits.ts';
import { type LeagueRef, leagueOf } from '../../../rules/leagues.ts';
import type { ShopItem } from '../../../rules/shop.ts';
import { effectiveStats } from '../../../sim/player-stats.ts';
import { textCatalogue } from '../../../text/index.ts';
import type { Locker } from '../model/copies.ts';
import { eachStat, STAT_KEYS, statDeltas, statLine, statMins, wornCopyInSlot } from '../model/stats.ts';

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

/** By its group; by its tier where a newer server names a group that is unknown here. */
export const tierPill = (group: ItemGroup, tier: number) => {
  const { itemGroup, itemTier } = textCatalogue.locker;
  if (Object.hasOwn(groupColours, group)) return { label: itemGroup[group], kind: groupColours[group] };
  const kind = tier >= 5 ? 'hot' : tier >= 3 ? 'gold' : tier === 2 ? 'official' : 'dim';
  return { label: Object.values(itemTier)[tier - 1] ?? itemTier[1], kind };
};

/** For an item of which nothing has been written. */
export const autoDesc = ({ id, kind, category, slot }: ShopItem) => {
  const words = textCatalogue.locker.autoDesc;
  if (id === 'luckybag' || id === 'armband') return words[id];
  if (kind === 'look') return words.look;
  return words[category === 'kit' ? 'kit' : (slot ?? 'other')];
};

let setOfItem: Map<string, string> | null = null;

/** The club's set or the outfit that an item is a part of. */
export const kitOfItem = (id: string) => {
  setOfItem ??= new Map(
    [...officialClubSets, ...outfitCatalogue]
      .flatMap(set =>
        outfitItems(set)
          .flatMap(itemTwins)
          .map(part => [part, set.id] as const),
      )
      // The first set that names an item keeps it.
      .reverse(),
  );
  return setOfItem.get(id) ?? outfitOfItem(id);
};

const slotScales: Record<GearSlot, number> = { shirt: 28, boots: 28, gloves: 24, ball: 22 };
const leastScale = 4;

/** How many points fill a bar: fewer for plain gear, whose differences would not be seen otherwise. */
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

/** What is left of the change under the cap of his league. */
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
  return { step, lines: STAT_KEYS.map(key => statLine(key, now[key], next[key])) };
};
