// The names of the things in a reward. This file brings the large tables of item names with it.

import { ownEntry } from '../../base/own-entry.ts';
import { createSignal } from '../../base/signal.ts';
import { itemModelEntry, loadItemModelCatalogue } from '../../items/models/catalogue.ts';
import type { Api } from '../../net/api.ts';
import { passSets } from '../../rules/items/pass-sets.ts';
import type { Reward } from '../../rules/money/rewards.ts';
import { powerupV1 } from '../../rules/money/wheels.ts';
import { findShopItems } from '../../stores/shop-items.ts';
import { currentLanguage, isolateRtlLines, textCatalogue } from '../../text/index.ts';
import { localItemName } from '../../text/item-names.ts';
import { eventRewardText, type ItemNamer, isAmount, type RewardLine } from './lines.ts';

/** Names that were asked of the shop; null for an id that the shop doesn't know either. */
const fetched = new Map<string, string | null>();
const asking = new Set<string>();
const arrived = createSignal();

export const onItemNames = arrived.on;

export const cachedItemName: ItemNamer = id => fetched.get(id) ?? null;

/** Loads the table of items. If that fails, items are shown by their pictures alone. */
export const ensureItemCatalogue = () => loadItemModelCatalogue().catch(() => null);

/** The names of the Lucky Box, the armband, shards, tokens and the number ticket. */
export const specialItemName: ItemNamer = id => {
  const { locker, pass } = textCatalogue;
  return (
    ownEntry({ ...locker.mastery.tokens, armband: locker.armband, luckybag: pass.names.luckybag }, id) ?? null
  );
};

const passItemName = (id: string) =>
  passSets.flatMap(({ items }) => items).find(item => item.id === id)?.name;

export const progressItemName = (id: string, lookup = cachedItemName): string | null => {
  const { itemFx, pass } = textCatalogue;
  const worded = specialItemName(id) ?? ownEntry(itemFx.items, id) ?? ownEntry(pass.names, id);
  const english = itemModelEntry(id)?.name || passItemName(id) || lookup(id);
  return worded ?? (english ? localItemName(id, english) : null);
};

export const itemDisplayName: ItemNamer = id =>
  progressItemName((currentLanguage() === 'fa' && ownEntry(powerupV1, id)) || id);

/** The name of one line of a reward: "Gold", "Red Box", "Captain Shirt". `name` is the name of the line's item. */
const rewardName = (line: RewardLine, name?: string | null) => {
  const { names, boxNames, shirtNames } = textCatalogue.progressTexts;
  if (line.kind === 'box') return boxNames[line.box] ?? boxNames.purple;
  if (line.kind !== 'item') return names[line.kind];
  return (line.tier && shirtNames[line.tier]) || (name ? isolateRtlLines(name) : names.item);
};

export const rewardLineName = (line: RewardLine, lookup = cachedItemName) =>
  rewardName(line, line.kind === 'item' ? progressItemName(line.item, lookup) : null);

const fetchNames = async (api: Api, ids: readonly string[]) => {
  for (const id of ids) asking.add(id);
  try {
    await ensureItemCatalogue();
    const unknown = ids.filter(id => !progressItemName(id));
    const found = await findShopItems(api, unknown);
    for (const id of unknown) fetched.set(id, found.get(id)?.name ?? null);
    if (found.size > 0) arrived.tell();
  } catch {
    // They are asked for again by the next screen that shows one of them.
  } finally {
    for (const id of ids) asking.delete(id);
  }
};

/** Asks the shop for the names that the page's own tables don't have. */
export const prefetchItemNames = (api: Api, ids: readonly string[]) => {
  const missing = ids.filter(id => !fetched.has(id) && !asking.has(id));
  if (missing.length > 0) void fetchNames(api, missing);
};

export const hasMoneyPart = ({ gold, cash, xp, chips, coupons, keys }: Reward) =>
  [gold, cash, xp, chips, coupons, keys].some(isAmount);

/** The title of a reward. If it is a single item, that is the item's name. */
export const rewardTitle = (reward: Reward) => {
  const only = reward.items?.length === 1 && !hasMoneyPart(reward) ? reward.items[0] : null;
  const name = only && itemDisplayName(only.item);
  return name
    ? textCatalogue.pass.part.item(name, only.count ?? 1)
    : eventRewardText(reward, itemDisplayName);
};
