// Everything that an item's tile says and that can change while the tile is shown.

import { ownEntry } from '../../../base/own-entry.ts';
import { itemInfo } from '../../../rules/items/item-info.ts';
import type { ShopItem } from '../../../rules/money/shop.ts';
import { textCatalogue } from '../../../text/index.ts';
import type { Tile } from '../../../ui/widgets/tile.ts';
import {
  copyOf,
  isOwned,
  isUpgradableItem,
  itemState,
  type Locker,
  lockReasonOf,
  masteryOf,
  tierToRun,
  timeLeftText,
} from '../model/copies.ts';
import { ARCHETYPE_GLYPHS, archetypeOf, unlockChannelOf } from '../model/filters.ts';
import { isWearable } from '../model/pictures.ts';
import { offerOf, priceToWallet } from '../model/prices.ts';
import { asOwned, statDeltas, statMins, toTenths } from '../model/stats.ts';
import { isRetired, lockWords, unlockSourceText } from './buying/locks.ts';
import type { RoomController } from './controller.ts';

export type Mark = { text: string; kind: string };
export type TileFacts = ReturnType<typeof tileFacts>;

const unlockGlyphs = {
  luckyBox: '🎁',
  wheel: '🎡',
  league: '🛡️',
  level: '🔒',
  achievement: '🏆',
  pass: '★',
  og: 'OG',
};

/**
 * An explicit `permanent: false` on the item wins; the item table is asked just when the field is
 * null or undefined.
 */
export const isPermanentBasic = ({ id, permanent, group }: ShopItem) =>
  group === 'basic' && Boolean(permanent ?? itemInfo(id)?.permanent);

/** That of the player's copy. One that has run out shows the tier at which it is sold again. */
const shownTier = (item: ShopItem, locker: Locker) => {
  const copy = copyOf(locker, item.id);
  const own = copy ? tierToRun(copy, locker) : 'normal';
  // No copy counts as `normal` too, so an item without a copy and a plain copy both fall back on
  // `highestTier`. A result of `normal` becomes undefined, which lets callers test for a tier by
  // truth alone.
  const tier = own === 'normal' ? masteryOf(locker, item)?.highestTier : own;
  return tier === 'normal' ? undefined : tier;
};

const gradeOf = (item: ShopItem, locker: Locker): Mark | null => {
  // An item that can't be upgraded gives false here and goes on to the basic mark, as does an
  // upgradable one without a tier to show. A tier outranks the ∞.
  const tier = isUpgradableItem(item) && shownTier(item, locker);
  if (tier) return { text: textCatalogue.locker.mastery.tierShort[tier], kind: `tier-${tier}` };
  return isPermanentBasic(item) ? { text: '∞', kind: 'tier-basic' } : null;
};

const glyphOf = (item: ShopItem, locked: boolean): Mark | null => {
  // An item that isn't locked gets no channel and so no lock glyph. For a locked costume the lock
  // glyph comes first, and the archetype shows just when the channel has no glyph in the table.
  const channel = locked ? unlockChannelOf(item) : undefined;
  const lock = ownEntry(unlockGlyphs, channel);
  if (lock) return { text: lock, kind: `lock-${channel}` };
  const archetype = item.group === 'costume' && archetypeOf(item);
  return archetype ? { text: ARCHETYPE_GLYPHS[archetype], kind: `arch-${archetype}` } : null;
};

/** The number on a tile: for gear the change to the player's stats, for other items what they add. */
export const statMarkOf = (listed: ShopItem, locker: Locker): Mark | null => {
  const item = asOwned(listed, locker);
  const { attack, curve, defence } = statMins(item);
  const own = toTenths(attack + curve + defence);
  // Leaves before the change is worked out, so an item without points of its own gets no mark,
  // even if wearing it would lower the stats.
  if (own <= 0) return null;
  if (item.kind !== 'gear' || !item.slot) return { text: `+${own}`, kind: 'up' };
  const change = toTenths(statDeltas(item, locker).reduce((sum, { diff }) => sum + diff, 0));
  // With `own` at 3, a change of 0 gives a flat `+3`, a change of 2 gives `+2`, and a change of -1
  // gives `-1`, whose sign comes from the number itself.
  if (change === 0) return { text: `+${own}`, kind: 'flat' };
  return change > 0 ? { text: `+${change}`, kind: 'up' } : { text: String(change), kind: 'down' };
};

const masteryProgress = (item: ShopItem, locker: Locker) => {
  const words = textCatalogue.locker.mastery;
  const mastery = isUpgradableItem(item) ? masteryOf(locker, item) : null;
  // There is no bar without a next tier, nor at zero progress unless the promotion is already
  // open.
  if (!mastery?.nextTier || !(mastery.canPromote || mastery.progressBps > 0)) return null;
  const ready = mastery.canPromote;
  // Hundredths of a percent become whole percent: 4,560 gives 46, and 10,400 is held at 100.
  const percent = Math.min(100, Math.round(mastery.progressBps / 100));
  const next = words.tierShort[mastery.nextTier];
  return { percent, ready, text: ready ? `100% ${next}!` : words.progress(percent, next) };
};

/** The tag in a tile's corner. Renewing costs the full price, so an item that the player has is never "off". */
const cornerTag = ({ id, sale, minLeague }: ShopItem, locker: Locker) => {
  const words = textCatalogue.locker;
  // A sale outranks the league badge; an item on sale that the player has a copy of falls through
  // to the badge.
  if (sale && !copyOf(locker, id)) return { text: words.sale(sale.pct), kind: 'hot' };
  return minLeague ? { text: words.leagueBadge(minLeague), kind: 'official' } : null;
};

/** How many the player has of something that is used up. */
const stockOf = (room: RoomController, { id, kind }: ShopItem) =>
  kind === 'powerup' ? room.stock(id) : room.tokenCount(id);

export const tileFacts = (room: RoomController, item: ShopItem, asOg: boolean) => {
  const words = textCatalogue.locker;
  const { locker } = room;
  const { id, locked } = item;
  const wearable = isWearable(item);
  const listed = itemState(item, locker, room.stage.trying);
  // A lock without words to explain it is dropped: the state becomes null, and with a count of 0
  // the tile then shows a price.
  const state = listed === 'locked' && !lockWords(room, item) ? null : listed;
  const copy = copyOf(locker, id);
  // Things to wear count as 0, so the price branch below is open to them; an item that is used up
  // shows no price while some are left.
  const count = wearable ? 0 : stockOf(room, item);
  const mastery =
    wearable && (state === 'yours' || state === 'wearing') ? masteryProgress(item, locker) : null;
  const shown: Parameters<Tile['set']>[0] = {
    state,
    count,
    line: null,
    price: null,
    level: null,
    tag: cornerTag(item, locker),
    fresh: item.tags.includes('new'),
  };

  if (state === 'yours') {
    // Clears just what the tile is told. The local `state` stays `yours`, as `owned` below still
    // reads it.
    shown.state = null;
    if (wearable && !mastery) shown.line = timeLeftText(copy, room.game.session.serverNow()) ?? words.wear;
  } else if (state === 'locked') {
    const retired = isRetired(room, item) || (asOg && lockReasonOf(item) === 'notForSale');
    // A level lock shows its number. Other locks show a line: the retired text first, then the
    // source of the unlock, and the lock's own words last.
    if (locked?.error === 'level') shown.level = locked.level;
    else shown.line = retired ? words.ogRetired : (unlockSourceText(item) ?? lockWords(room, item));
  } else if (!state && count === 0) {
    shown.price = priceToWallet(offerOf(item, locker).price);
    if (copy?.expired) shown.line = words.renew;
  }

  return {
    shown,
    mastery,
    owned: state === 'wearing' || state === 'yours' || (state === 'trying' && isOwned(item, locker)),
    masteryTier: wearable ? shownTier(item, locker) : undefined,
    grade: wearable ? gradeOf(item, locker) : null,
    glyph: wearable ? glyphOf(item, state === 'locked') : null,
    stat: wearable ? statMarkOf(item, locker) : null,
  };
};
