/*
 * Gives Persian durations and currency names. One template serves every count, because the noun
 * does not change after a number.
 */
import type { TwinOf } from '../../text/twin.ts';
import type * as english from '../../text/words/units.ts';

export const units101: TwinOf<typeof english.units101> = {
  min: n => `${n} دقیقه`,
  hours: n => `${n} ساعت`,
  days: n => `${n} روز`,
  currency: {
    gold: 'طلا',
    cash: 'پول نقد',
    xp: 'XP',
    trophies: 'جام',
    league_tickets: 'بلیت لیگ',
    cup_tickets: 'بلیت جام',
    keys: 'کلید',
    chips: 'ژتون',
    coupons: 'کوپن',
    key_pieces: 'تکه کلید',
  },
};
