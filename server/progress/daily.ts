/*
 * Gives a player one gift per calendar day. A claim builds the view, refuses if today's row
 * exists, inserts it, grants the reward and then builds the view anew for the answer. The table's
 * primary key of player and day start admits no second row, and the badge looks for that same row.
 */
import { day, dayMs, month } from '../../src/rules/calendar.ts';
import { type DailyClaim, dailyView } from '../../src/rules/progress/daily.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { refuse } from '../frame/refusals.ts';
import { count } from '../players/counts.ts';
import { grant } from '../rewards/grant.ts';

const viewOf = (player: string, at: number) => {
  // Reaches one day back beyond the month's start, so a claim made on the last day of the month
  // before is in the list too.
  const claims = sql.all<DailyClaim>(
    'SELECT day AS dayStartsAt, place FROM daily_gifts WHERE player = ? AND day >= ?',
    player,
    month.at(at).startsAt - dayMs,
  );
  return dailyView(claims, at);
};

const giftWaits = (player: string) =>
  !sql.one('SELECT 1 FROM daily_gifts WHERE player = ? AND day = ?', player, day.at(now()).startsAt);

export const daily: Family = {
  name: 'daily',
  tables: [
    `CREATE TABLE daily_gifts (
      player TEXT NOT NULL REFERENCES players,
      day INTEGER NOT NULL,
      place INTEGER NOT NULL,
      PRIMARY KEY (player, day)
    ) STRICT, WITHOUT ROWID`,
  ],
  me: ({ id }) => ({ badges: { daily: giftWaits(id) } }),
  calls: {
    'GET /daily': ({ player }) => viewOf(player.id, now()),

    'POST /daily/claim': ({ player }) => {
      // One moment for all of it: midnight may come between two lines.
      const at = now();
      const view = viewOf(player.id, at);
      if (view.claimedToday) refuse('already');
      sql.run(
        'INSERT INTO daily_gifts (player, day, place) VALUES (?, ?, ?)',
        player.id,
        day.at(at).startsAt,
        view.day,
      );
      // Places count from 1, so day 1 reads row[0]. The view dates from before the insert and
      // still names the place being claimed.
      const reward = view.row[view.day - 1].reward;
      const { wallet } = grant(player.id, reward, 'daily');
      count(player.id, 'dailyGifts');
      return { wallet, daily: viewOf(player.id, at), reward };
    },
  },
};
