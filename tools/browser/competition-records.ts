// Gives a player bets, books and knockouts from the past, so that screens can show them without anyone playing
// through them.
import { type Bracket, saveBracket, totalRounds } from '../../server/competitions/knockout/brackets.ts';
import { now } from '../../server/frame/clock.ts';
import { sql, transaction } from '../../server/frame/database.ts';
import { createPlayer } from '../../server/players/players.ts';
import { allResidents } from '../../server/players/residents.ts';
import { day, dayMs, hourMs, minuteMs } from '../../src/rules/calendar.ts';
import { betLimits, betWinAmount } from '../../src/rules/competitions/bets.ts';
import { tierForValue } from '../../src/rules/items/tiers.ts';

const kickoffIn = (days: number, hour = betLimits.kickoffHours[2]) =>
  day.at(now()).startsAt + days * dayMs + hour * hourMs;

/**
 * Adds bets of the last days and of tonight, with the house and with a friend, and a book of the player's own for
 * each way to end.
 */
export const giveBets = (player: string) =>
  transaction(() => {
    const friend = createPlayer({ name: 'Rafa', nation: 'br' }).id;
    const host = (kickoff: number, who: string, pool: number) =>
      sql.run('INSERT INTO bet_books VALUES (?, ?, ?, ?, NULL)', kickoff, who, pool, '[2.5,3.2,4]');
    const bet = (kickoff: number, book: string, who: string, option: number, stake: number) =>
      sql.run(
        'INSERT INTO bet_tickets VALUES (?, ?, ?, ?, ?, ?, NULL)',
        ...[kickoff, book, who, option, stake, betWinAmount(stake, [2.5, 3.2, 4][option])],
      );
    for (const days of [-4, -3, -2, -1, 1]) {
      const kickoff = kickoffIn(days);
      bet(kickoff, '', player, (days + 4) % 3, 60 - 20 * days);
      host(kickoff, player, 1000);
      bet(kickoff, player, friend, 0, 200);
    }
    const next = kickoffIn(1, betLimits.kickoffHours[0]);
    host(next, friend, 800);
    bet(next, friend, player, 1, 150);
  });

/** A bracket in which the player wins until the given round. In all other matches the upper seat wins. */
const playedBracket = (player: string, level: number, losesIn: number, startsAt: number): Bracket => {
  const { id: tier, min, max } = tierForValue(level)!;
  const fit = allResidents().filter(one => one.level >= min && one.level <= (max ?? 60));
  const bracket: Bracket = {
    id: `played-${startsAt}`,
    tier,
    state: 'paid',
    round: totalRounds,
    startsAt,
    dueAt: null,
    matches: [],
    entries: [player, ...fit.slice(losesIn, losesIn + 7).map(({ id }) => id)].map(who => {
      return { who, ready: true, state: 'in', place: null };
    }),
  };
  const entryOf = (who: string) => bracket.entries.find(entry => entry.who === who)!;
  let seats = bracket.entries.map(({ who }) => who);
  for (let round = 1; round <= totalRounds; round++) {
    const winners: string[] = [];
    for (let slot = 0; slot < seats.length / 2; slot++) {
      const [seatA, seatB] = seats.slice(2 * slot, 2 * slot + 2);
      const upperWins = seatA !== player || round < losesIn;
      const [winnerSeat, loser] = upperWins ? [seatA, seatB] : [seatB, seatA];
      winners.push(winnerSeat);
      Object.assign(entryOf(loser), { state: 'out', place: 2 ** (totalRounds - round) + 1 });
      bracket.matches.push({
        id: `${bracket.id}-${round}-${slot}`,
        round,
        slot,
        seatA,
        seatB,
        state: 'done',
        winnerSeat,
        callUntil: 0,
        scoreA: upperWins ? 3 : 1,
        scoreB: upperWins ? 1 : 2,
      });
    }
    seats = winners;
  }
  entryOf(seats[0]).place = 1;
  return bracket;
};

/** Adds knockouts. The last one ended a few minutes ago, and the player won it. */
export const giveKnockouts = (player: string, level: number) =>
  transaction(() => {
    for (const [index, losesIn] of [3, 1, 2, totalRounds + 1].entries())
      saveBracket(playedBracket(player, level, losesIn, now() - (3 - index) * dayMs - 8 * minuteMs));
  });
