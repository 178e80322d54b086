/*
 * Puts unit words behind values for minutes, hours and days, and maps currency codes to the words
 * shown for them.
 */
import type { Value } from '../twin.ts';

export const units101 = {
  min: (n: Value) => `${n} min`,
  hours: (n: Value) => `${n} h`,
  days: (n: Value) => `${n} days`,
  currency: {
    gold: 'gold',
    cash: 'cash',
    xp: 'XP',
    trophies: 'trophies',
    league_tickets: 'league tickets',
    cup_tickets: 'cup tickets',
    keys: 'keys',
    chips: 'chips',
    coupons: 'coupons',
    key_pieces: 'key pieces',
  },
};
