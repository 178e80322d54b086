// Simple records for the locker's tests. Each test changes only the fields that it is about.
import type { LockerCopy, LockerRecord } from '../../../rules/items/locker.ts';
import type { ShopItem } from '../../../rules/money/shop.ts';

/**
 * A curve or defence left out takes the attack's value: stats(50) is 50 three times, and stats(10,
 * 20) has a defence of 10.
 */
export const stats = (attack: number, curve = attack, defence = attack) => ({ attack, curve, defence });

/**
 * The changes are laid over the record one field deep, so a test that passes a price has to give
 * both its currency and its amount.
 */
export const anItem = (id: string, more: Partial<ShopItem> = {}): ShopItem => ({
  id,
  name: id,
  kind: 'gear',
  slot: 'shirt',
  folder: 'jersey',
  category: 'kit',
  group: 'basic',
  tier: 1,
  tags: [],
  price: { currency: 'gold', amount: 10 },
  days: null,
  owned: 0,
  range: {},
  ...more,
});

export const aCopy = (id: string, item: string, more: Partial<LockerCopy> = {}): LockerCopy => ({
  id,
  item,
  name: item,
  slot: 'shirt',
  worn: false,
  expired: false,
  expiresAt: null,
  permanent: false,
  stats: stats(0),
  ...more,
});

/**
 * `worn` is worked out from the copies, slot to id. Two worn copies in one slot leave only the
 * later one's id, and a `worn` in `more` replaces the whole map.
 */
export const aLocker = (copies: LockerCopy[] = [], more: Partial<LockerRecord> = {}): LockerRecord => ({
  copies,
  looks: {},
  items: [],
  bags: [],
  skins: {},
  mastery: {},
  worn: Object.fromEntries(copies.filter(({ worn }) => worn).map(({ slot, id }) => [slot, id])),
  stats: { base: stats(0), trained: stats(0), gear: stats(0), total: stats(0), cap: stats(50) },
  ...more,
});
