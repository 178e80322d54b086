// Books and the tickets in them, and settling both at the kick-off.
import { type BetBook, betWinAmount, maxBetForOdds } from '../../../src/rules/competitions/bets.ts';
import { now } from '../../frame/clock.ts';
import { sql } from '../../frame/database.ts';
import type { Job } from '../../frame/jobs.ts';
import { refOf } from '../../players/refs.ts';
import { mail } from '../../rewards/mail.ts';
import { fixtureAt, longestOpenMs } from './fixtures.ts';

/** The house's book has the empty `host`; `odds` is JSON. `back` is null until it is settled. */
export type Book = { kickoff: number; host: string; pool: number; odds: string; back: number | null };
export type Ticket = {
  kickoff: number;
  host: string;
  player: string;
  option: number;
  stake: number;
  wins: number;
  win: number | null;
};

const ticketsAtOnce = 100;

const teamsAt = (kickoff: number) => {
  const { home, away } = fixtureAt(kickoff).match;
  return { home, away };
};

export const bookTables = `CREATE TABLE bet_books (
  kickoff INTEGER NOT NULL,
  host TEXT NOT NULL REFERENCES players,
  pool INTEGER NOT NULL,
  odds TEXT NOT NULL,
  back INTEGER,
  PRIMARY KEY (kickoff, host)
) STRICT, WITHOUT ROWID;
CREATE INDEX books_of_host ON bet_books (host, kickoff);
CREATE INDEX open_books ON bet_books (kickoff) WHERE back IS NULL;
CREATE TABLE bet_tickets (
  kickoff INTEGER NOT NULL,
  host TEXT NOT NULL,
  player TEXT NOT NULL REFERENCES players,
  option INTEGER NOT NULL,
  stake INTEGER NOT NULL,
  wins INTEGER NOT NULL,
  win INTEGER,
  PRIMARY KEY (kickoff, host, player)
) STRICT, WITHOUT ROWID;
CREATE INDEX tickets_of_player ON bet_tickets (player, kickoff);
CREATE INDEX open_tickets ON bet_tickets (kickoff) WHERE win IS NULL`;

/** All books for a kick-off, beginning with the one that the game itself offers. */
export const booksAt = (kickoff: number): Book[] => [
  { kickoff, host: '', pool: 0, odds: JSON.stringify(fixtureAt(kickoff).houseOdds), back: null },
  ...sql.all<Book>('SELECT * FROM bet_books WHERE kickoff = ?', kickoff),
];

const ticketsIn = ({ kickoff, host }: Book) =>
  sql.all<Ticket>('SELECT * FROM bet_tickets WHERE kickoff = ? AND host = ?', kickoff, host);

export const shownBook = (book: Book, viewer: string): BetBook => {
  const { kickoff, host, pool } = book;
  const odds: number[] = JSON.parse(book.odds);
  const tickets = ticketsIn(book);
  const byOption = odds.map((_, option) => tickets.filter(ticket => ticket.option === option));
  const stakes = byOption.map(some => some.reduce((sum, { stake }) => sum + stake, 0));
  const mine = tickets.find(({ player }) => player === viewer);
  return {
    id: `${kickoff}-${host}`,
    match: String(kickoff),
    house: !host,
    host: host ? refOf(host) : null,
    pool,
    odds,
    stakes,
    counts: byOption.map(({ length }) => length),
    canTake: odds.map((one, option) =>
      host ? Math.max(0, maxBetForOdds(pool, one) - stakes[option]) : null,
    ),
    mine: mine ? { option: mine.option, stake: mine.stake, wins: mine.wins } : null,
    yours: host === viewer,
  };
};

const settleTicket = ({ kickoff, host, player, option, stake, wins }: Ticket) => {
  const { home, away, result } = fixtureAt(kickoff).match;
  const win = option === result ? wins : 0;
  sql.run(
    'UPDATE bet_tickets SET win = ? WHERE kickoff = ? AND host = ? AND player = ?',
    win,
    kickoff,
    host,
    player,
  );
  if (win > 0) mail(player, 'bet.win', { home, away, result: option, stake, win }, { cash: win });
};

/** The host keeps the losers' stakes and pays the winners' gains, their tax included. */
const settleBook = (book: Book) => {
  const { kickoff, host, pool } = book;
  const { home, away, result } = fixtureAt(kickoff).match;
  const odds: number[] = JSON.parse(book.odds);
  const back = ticketsIn(book).reduce(
    (left, { option, stake }) =>
      left + stake - (option === result ? betWinAmount(stake, odds[option], 0) : 0),
    pool,
  );
  sql.run('UPDATE bet_books SET back = ? WHERE kickoff = ? AND host = ?', back, kickoff, host);
  mail(host, 'bet.book', { home, away, result: result!, pool, back }, { cash: back });
};

/**
 * Bets that were placed while the machine's clock was ahead are off, as their players would wait for that day. The stakes
 * come back by mail.
 */
export const callOffFarAhead = () => {
  const open = {
    tickets: 'FROM bet_tickets WHERE win IS NULL AND kickoff > ?',
    books: 'FROM bet_books WHERE back IS NULL AND kickoff > ?',
  };
  const from = now() + longestOpenMs;
  for (const { kickoff, player, stake } of sql.all<Ticket>(`SELECT * ${open.tickets}`, from))
    mail(player, 'bet.refund', teamsAt(kickoff), { cash: stake });
  for (const { kickoff, host, pool } of sql.all<Book>(`SELECT * ${open.books}`, from))
    mail(host, 'bet.pool', teamsAt(kickoff), { cash: pool });
  for (const some of [open.tickets, open.books]) sql.run(`DELETE ${some}`, from);
};

const firstOpenBook = () =>
  sql.one<Book>('SELECT * FROM bet_books WHERE back IS NULL ORDER BY kickoff LIMIT 1');
const firstOpenKickoff = () =>
  sql.one<Ticket>('SELECT kickoff FROM bet_tickets WHERE win IS NULL ORDER BY kickoff LIMIT 1')?.kickoff ??
  null;

export const settling: Job[] = [
  { dueAt: () => firstOpenBook()?.kickoff ?? null, run: () => settleBook(firstOpenBook()!) },
  {
    dueAt: firstOpenKickoff,
    run: () =>
      sql
        .all<Ticket>(
          'SELECT * FROM bet_tickets WHERE win IS NULL AND kickoff = ? LIMIT ?',
          firstOpenKickoff(),
          ticketsAtOnce,
        )
        .forEach(settleTicket),
  },
];
