import { dayMs, type Period, week } from '../../../src/rules/calendar.ts';
import {
  type BetRanking,
  type BetView,
  betLimits,
  betWinAmount,
  type MyBets,
} from '../../../src/rules/competitions/bets.ts';
import { now } from '../../frame/clock.ts';
import { sql } from '../../frame/database.ts';
import type { Family } from '../../frame/family.ts';
import { between, listOf, read, text, whole } from '../../frame/fields.ts';
import { afterEach, isOwed } from '../../frame/jobs.ts';
import { refuse } from '../../frame/refusals.ts';
import { friendIdsOf } from '../../players/friendships.ts';
import { charge } from '../../players/ledger.ts';
import type { Player } from '../../players/players.ts';
import { refOf } from '../../players/refs.ts';
import { mail } from '../../rewards/mail.ts';
import { honour } from '../boards/fame.ts';
import { partsOf } from '../prizes.ts';
import { bestFirst, rivalsOf, type Score } from '../rivals.ts';
import {
  type Book,
  booksAt,
  bookTables,
  callOffFarAhead,
  settling,
  shownBook,
  type Ticket,
} from './books.ts';
import { fixtureAt, openKickoffs } from './fixtures.ts';

const cashByPlace = [100, 50, 25];
const shownPlaces = 30;
const shownOfHisOwn = 30;
const tipsters = { name: 'bets', size: 20, best: 1500, minLevel: betLimits.level };

/** The last day's matches on which a player has bet. */
const lastKickoffsOf = (player: string, firstOpen: number) =>
  sql
    .all<{ kickoff: number }>(
      'SELECT DISTINCT kickoff FROM bet_tickets WHERE player = ? AND kickoff >= ? AND kickoff < ? ORDER BY kickoff DESC',
      player,
      firstOpen - dayMs,
      firstOpen,
    )
    .map(({ kickoff }) => kickoff);

const viewOf = ({ id, level }: Player): BetView => {
  const open = openKickoffs();
  const kickoffs = [...open, ...lastKickoffsOf(id, open[0])];
  const books = kickoffs.flatMap(booksAt);
  const matches = kickoffs.map(kickoff => {
    const hosts = books.filter(book => book.kickoff === kickoff && book.host).map(({ host }) => host);
    return {
      ...fixtureAt(kickoff).match,
      id: String(kickoff),
      comp: null,
      held: false,
      secondsLeft: Math.max(0, Math.ceil((kickoff - now()) / 1000)),
      books: hosts.length,
      booksMax: betLimits.booksPerMatch,
      yourBook: hosts.includes(id),
    };
  });
  return {
    unlocked: level >= betLimits.level,
    real: false,
    now: now(),
    dayLeft: null,
    limits: betLimits,
    matches,
    books: books
      .map(book => shownBook(book, id))
      .filter(({ match, mine }) => mine || open.includes(Number(match))),
  };
};

const betsOf = (player: string): MyBets => {
  const tickets = sql.all<Ticket>(
    'SELECT * FROM bet_tickets WHERE player = ? ORDER BY kickoff DESC LIMIT ?',
    player,
    shownOfHisOwn,
  );
  const books = sql.all<Book>(
    'SELECT * FROM bet_books WHERE host = ? ORDER BY kickoff DESC LIMIT ?',
    player,
    shownOfHisOwn,
  );
  return {
    open: tickets.filter(({ win }) => win === null).length,
    tickets: tickets.map(({ kickoff, host, option, stake, wins, win }) => ({
      ticket: { option, stake, wins, win, refunded: false },
      match: fixtureAt(kickoff).match,
      book: {
        odds: JSON.parse(booksAt(kickoff).find(book => book.host === host)!.odds),
        house: !host,
        host: host ? refOf(host) : null,
      },
    })),
    books: books.map(({ kickoff, pool, back }) => ({
      book: { pool, back },
      match: fixtureAt(kickoff).match,
    })),
  };
};

/** `gain` is what was won less the stakes. No prize is larger than that, so betting on every option doesn't pay. */
const rankingOf = (period: Period) =>
  bestFirst([
    ...sql.all<Score & { betsWon: number; gain: number }>(
      `SELECT player AS who, sum(win) AS value, sum(win > 0) AS betsWon, sum(win - stake) AS gain FROM bet_tickets
       WHERE kickoff >= ? AND kickoff < ? AND win IS NOT NULL GROUP BY player HAVING value > 0`,
      period.startsAt,
      period.endsAt,
    ),
    ...rivalsOf(tipsters, period).map(rival => ({
      ...rival,
      betsWon: Math.ceil(rival.value / 150),
      gain: rival.value,
    })),
  ]).map((entry, index) => ({
    ...entry,
    place: index + 1,
    cash: Math.max(0, Math.min(cashByPlace[index] ?? 0, entry.gain)),
  }));

const shownRanking = (player: string, amongFriends: boolean): BetRanking => {
  const period = week.at(now());
  const circle = amongFriends && [player, ...friendIdsOf(player)];
  const rows = rankingOf(period)
    .filter(({ who }) => !circle || circle.includes(who))
    .map((entry, index) => ({ ...entry, rank: index + 1 }))
    .filter(({ rank, who }) => rank <= shownPlaces || who === player);
  const me = rows.findIndex(({ who }) => who === player);
  return {
    // Names the whole prizes: soon after midnight on Monday nobody has won that much yet.
    rows: rows.map(({ rank, who, betsWon, value, place }) => ({
      rank,
      player: refOf(who),
      betsWon,
      winnings: value,
      prize: cashByPlace.slice(place - 1, place).flatMap(cash => partsOf({ cash })),
    })),
    me: me < 0 ? null : me,
    secondsLeft: Math.ceil((period.endsAt - now()) / 1000),
  };
};

const payRanking = (period: Period) => {
  for (const { who, place, value, cash } of rankingOf(period).filter(({ cash }) => cash > 0)) {
    if (!isOwed(who, 'bets', period, place)) continue;
    mail(who, 'bet.prize', { place, winnings: value }, { cash });
    honour(who, period, { kind: 'tipster', place });
  }
};

const openKickoff = ({ level }: Player, match: string) => {
  if (level < betLimits.level) refuse('level', { level: betLimits.level });
  return openKickoffs().find(kickoff => String(kickoff) === match) ?? refuse('closed');
};

export const bets: Family = {
  name: 'bets',
  tables: [bookTables],
  starts: callOffFarAhead,
  jobs: [...settling, afterEach(week, 'bets', payRanking)],
  status: () => ({ config: { bet: { level: betLimits.level } } }),
  me: () => ({ bet: { openCount: openKickoffs().length, endsAt: openKickoffs()[0] } }),
  calls: {
    'GET /bet': ({ player }) => viewOf(player),
    'GET /bet/mine': ({ player }) => betsOf(player.id),
    'GET /bet/rank': ({ player, query }) => shownRanking(player.id, query.scope === 'friends'),

    'POST /bet/place': ({ player, body }) => {
      const {
        book: id,
        option,
        stake,
      } = read(body, { book: text(), option: whole(0, 2), stake: whole(betLimits.minStake) });
      const [match, host] = id.split('-');
      const kickoff = openKickoff(player, match);
      const { yours, mine, odds, canTake } = shownBook(
        booksAt(kickoff).find(book => book.host === host) ?? refuse('notFound'),
        player.id,
      );
      if (yours) refuse('self');
      if (mine) refuse('already');
      if (stake > betLimits.maxStake) refuse('betCapBet', { max: betLimits.maxStake });
      if (stake > (canTake[option] ?? stake)) refuse('bankFull', { max: canTake[option]! });
      sql.run(
        'INSERT INTO bet_tickets VALUES (?, ?, ?, ?, ?, ?, NULL)',
        kickoff,
        host,
        player.id,
        option,
        stake,
        betWinAmount(stake, odds[option]),
      );
      return { wallet: charge(player.id, { cash: stake }, 'bet') };
    },

    'POST /bet/book': ({ player, body }) => {
      const asked = read(body, {
        match: text(),
        odds: listOf(between(0, 1000), 3),
        pool: whole(betLimits.minPool),
      });
      const kickoff = openKickoff(player, asked.match);
      const odds = asked.odds.map(one => Math.round(one * 10) / 10);
      if (odds.length < 3 || Math.min(...odds) < betLimits.minOdds) refuse('badRequest', { field: 'odds' });
      if (Math.max(...odds) > betLimits.maxOdds) refuse('betCapOdds', { max: betLimits.maxOdds });
      if (asked.pool > betLimits.maxPool) refuse('betCapPool', { max: betLimits.maxPool });
      const [, ...hosted] = booksAt(kickoff);
      if (hosted.some(({ host }) => host === player.id)) refuse('already');
      if (hosted.length >= betLimits.booksPerMatch) refuse('full', { limit: betLimits.booksPerMatch });
      sql.run(
        'INSERT INTO bet_books VALUES (?, ?, ?, ?, NULL)',
        kickoff,
        player.id,
        asked.pool,
        JSON.stringify(odds),
      );
      return { wallet: charge(player.id, { cash: asked.pool }, 'betBook') };
    },
  },
};
