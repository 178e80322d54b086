// Which copies of an item a player has, and in what state they are.
import { minuteMs } from '../../../rules/calendar.ts';
import { itemTwins } from '../../../rules/items/ids.ts';
import { isUpgradable } from '../../../rules/items/item-info.ts';
import type { LockerCopy, LockerRecord, MasteryRecord } from '../../../rules/items/locker.ts';
import { renewalTier } from '../../../rules/items/shirts.ts';
import { shirtLabelToTier, type UpgradeTier } from '../../../rules/items/tiers.ts';
import type { ShopItem } from '../../../rules/money/shop.ts';
import { textCatalogue, timeUntilWordsFloor } from '../../../text/index.ts';
import type { TileState } from '../../../ui/widgets/tile.ts';

/** null until the server has answered. */
export type Locker = LockerRecord | null;

const indexes = new WeakMap<LockerRecord, Map<string, LockerCopy[]>>();

/** All copies of an item. They are indexed once for each locker, as a long list asks for them very often. */
const copiesOf = (locker: Locker, item: string): LockerCopy[] => {
  if (!locker) return [];
  let index = indexes.get(locker);
  if (!index) {
    index = new Map();
    for (const copy of locker.copies) index.set(copy.item, [...(index.get(copy.item) ?? []), copy]);
    indexes.set(locker, index);
  }
  return index.get(item) ?? [];
};

const copiesOfTwins = (locker: Locker, item: string) => itemTwins(item).flatMap(id => copiesOf(locker, id));

/**
 * The copy that stands for an item: the worn one, else one without a number. A copy that has run out is
 * only taken if none still runs.
 */
const bestOf = (copies: readonly LockerCopy[]): LockerCopy | undefined => {
  const running = copies.filter(({ expired }) => !expired);
  const among = running.length > 0 ? running : copies;
  return among.find(({ worn }) => worn) ?? among.find(({ mark }) => !mark) ?? among[0];
};

/** The player's copy of an item. For a kit, a copy of its twin for the other body counts as well. */
export const copyOf = (locker: Locker, item: string) =>
  bestOf(copiesOf(locker, item)) ?? bestOf(copiesOfTwins(locker, item));

export const runningCopyOf = (locker: Locker, item: string) => {
  const copy = copyOf(locker, item);
  return copy?.expired ? undefined : copy;
};

export const isWorn = (locker: Locker, item: string) => runningCopyOf(locker, item)?.worn ?? false;

export const isOwned = (item: ShopItem, locker: Locker) => {
  const copy = copyOf(locker, item.id);
  return copy ? !copy.expired : item.owned > 0;
};

/** How many of these items the player has, including copies that have run out. */
export const ownedCount = (items: readonly ShopItem[], locker: Locker) =>
  items.filter(({ id, owned }) => owned > 0 || copyOf(locker, id)).length;

export const lockReasonOf = ({ locked }: ShopItem) => (locked?.error === 'itemLocked' ? locked.reason : null);

export const isForOtherBody = (item: ShopItem) => lockReasonOf(item) === 'body';

export const itemState = (item: ShopItem, locker: Locker, trying?: string | null): TileState | null => {
  if (isWorn(locker, item.id)) return 'wearing';
  if (trying === item.id) return 'trying';
  if (isForOtherBody(item)) return 'locked';
  if (isOwned(item, locker)) return 'yours';
  return item.locked ? 'locked' : null;
};

type Timed = Pick<LockerCopy, 'permanent' | 'expired' | 'expiresAt'>;

/** When a copy will run out. Infinity if it never does, or has already. */
const endOf = ({ permanent, expired, expiresAt }: Timed, now: number) =>
  permanent || expired || expiresAt === null || expiresAt <= now ? Infinity : expiresAt;

/** Ten days just bought mustn't read as nine. */
const justBoughtMs = minuteMs;

/** The time left in words, or null if the copy never runs out. `now` is the server's time. */
export const timeLeftText = (copy: Timed | null | undefined, now: number) => {
  const end = copy ? endOf(copy, now) : Infinity;
  return end === Infinity ? null : textCatalogue.locker.left(timeUntilWordsFloor(end + justBoughtMs, now));
};

export const soonestExpiring = (copies: readonly LockerCopy[], now: number): LockerCopy | null =>
  copies.filter(copy => endOf(copy, now) < Infinity).sort((a, b) => endOf(a, now) - endOf(b, now))[0] ?? null;

export const masteryOf = (locker: Locker, item: Pick<ShopItem, 'id' | 'mastery'>): MasteryRecord | null =>
  [item.id, ...itemTwins(item.id)].map(id => locker?.mastery[id]).find(Boolean) ??
  copyOf(locker, item.id)?.mastery ??
  item.mastery ??
  null;

export const isUpgradableItem = ({ id, upgradable }: ShopItem) => upgradable ?? isUpgradable(id);

export const tierOfCopy = ({ activeTier, mark }: LockerCopy) => activeTier ?? shirtLabelToTier(mark?.tier);

/** The tier at which a copy runs, or at which it would be renewed. */
export const tierToRun = (copy: LockerCopy, locker: Locker): UpgradeTier => {
  const own = tierOfCopy(copy);
  return copy.expired ? renewalTier(own, masteryOf(locker, { id: copy.item })?.highestTier ?? 'normal') : own;
};

/** The running copy of an item at a tier. There may be several copies, such as a prize beside a bought one. */
export const runningAtTier = (locker: Locker, item: string, tier: UpgradeTier) =>
  bestOf(copiesOfTwins(locker, item).filter(copy => !copy.expired && tierOfCopy(copy) === tier));

export const activeTierOf = (item: ShopItem, locker: Locker): UpgradeTier => {
  const copy = copyOf(locker, item.id);
  return copy ? tierOfCopy(copy) : (masteryOf(locker, item)?.highestTier ?? 'normal');
};

const hasBegun = (mastery?: MasteryRecord | null) =>
  Boolean(mastery && (mastery.highestTier !== 'normal' || mastery.progressBps > 0));

export const isUpgraded = (item: ShopItem, locker: Locker) =>
  hasBegun(masteryOf(locker, item)) ||
  copiesOfTwins(locker, item.id).some(
    copy => copy.mark || tierOfCopy(copy) !== 'normal' || hasBegun(copy.mastery),
  );
