import { minuteMs } from '../../src/rules/calendar.ts';
import { moneyOf } from '../../src/rules/money/money.ts';
import { type BoosterOffer, cash } from '../../src/rules/money/shop.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { charge } from '../players/ledger.ts';

const offer = { price: cash(30), minutes: 60 };

export const boosterOf = (player: string): BoosterOffer => ({
  ...offer,
  ...sql.one<{ until: number }>('SELECT until FROM boosters WHERE player = ? AND until > ?', player, now()),
});

/** What the gold and the XP of a win are multiplied by. */
export const boostOf = (player: string) => (boosterOf(player).until ? 2 : 1);

export const booster: Family = {
  name: 'booster',
  tables: [
    'CREATE TABLE boosters (player TEXT PRIMARY KEY REFERENCES players, until INTEGER NOT NULL) STRICT, WITHOUT ROWID',
  ],
  calls: {
    'POST /locker/booster': ({ player: { id } }) => {
      const wallet = charge(id, moneyOf(offer.price), 'booster');
      const until = (boosterOf(id).until ?? now()) + offer.minutes * minuteMs;
      sql.run('INSERT OR REPLACE INTO boosters (player, until) VALUES (?, ?)', id, until);
      return { wallet, booster: boosterOf(id) };
    },
  },
};
