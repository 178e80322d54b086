// All money is given and taken here. A balance is the sum of the lines that this writes.
import { hourMs } from '../../src/rules/calendar.ts';
import { type Money, type MoneyKind, moneyKinds, type Wallet } from '../../src/rules/money/money.ts';
import { levelGold, levelOf, progressOf } from '../../src/rules/progress/levels.ts';
import { now } from '../frame/clock.ts';
import { sql, transaction } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { happened } from '../frame/happenings.ts';
import { type Job, keptForMs } from '../frame/jobs.ts';
import { refuse } from '../frame/refusals.ts';

export const balanceOf = (player: string, kind: MoneyKind) =>
  sql.one<{ amount: number }>('SELECT amount FROM balances WHERE player = ? AND kind = ?', player, kind)
    ?.amount ?? 0;

export const walletOf = (player: string): Wallet => ({
  gold: balanceOf(player, 'gold'),
  cash: balanceOf(player, 'cash'),
  chips: balanceOf(player, 'chips'),
  coupons: balanceOf(player, 'coupons'),
});

/** Anything but whole amounts from 0 of known kinds is a fault of whoever asks, and throws. */
export const amountsOf = (money: Money) =>
  Object.entries(money).map(([name, amount = 0]) => {
    const kind = moneyKinds.find(known => known === name);
    if (!kind) throw new Error(`"${name}" is no kind of money: there are ${moneyKinds.join(', ')}.`);
    if (!Number.isSafeInteger(amount) || amount < 0)
      throw new Error(`${kind} must be a whole number from 0, not ${amount}.`);
    return { kind, amount };
  });

/** `kind` is a kind of money or the id of an item. */
export type Line = { kind: string; amount: number; why: string; at: number };

const writeLine = (player: string, { kind, amount, why, at }: Line) =>
  sql.run(
    'INSERT INTO ledger (player, kind, amount, why, at) VALUES (?, ?, ?, ?, ?)',
    player,
    kind,
    amount,
    why,
    at,
  );

/** The last first. */
export const linesOf = (player: string, most: number) =>
  sql.all<Line>(
    'SELECT kind, amount, why, at FROM ledger WHERE player = ? ORDER BY id DESC LIMIT ?',
    player,
    most,
  );

const move = (player: string, kind: MoneyKind, amount: number, why: string) => {
  if (amount === 0) return;
  const balance = balanceOf(player, kind) + amount;
  sql.run('INSERT OR REPLACE INTO balances (player, kind, amount) VALUES (?, ?, ?)', player, kind, balance);
  writeLine(player, { kind, amount, why, at: now() });
};

/** Items have no balance. A line says where one went that its owner gave up for something else. */
export const noteGivenUp = (player: string, item: string, why: string, count = 1) =>
  writeLine(player, { kind: item, amount: -count, why, at: now() });

/** Refuses with what is missing, and takes nothing. */
export const mustAfford = (player: string, price: Money) => {
  for (const { kind, amount } of amountsOf(price)) {
    const missing = amount - balanceOf(player, kind);
    if (missing > 0) refuse('insufficient', { currency: kind, missing });
  }
};

/** Takes money or refuses with what is missing. Returns the whole wallet, as answers show it. */
export const charge = (player: string, price: Money, why: string) =>
  transaction(() => {
    mustAfford(player, price);
    for (const { kind, amount } of amountsOf(price)) move(player, kind, -amount, why);
    return walletOf(player);
  });

/** `gold` is what the new levels have paid together. */
export type LevelUp = { from: number; to: number; gold: number };

/** The money of a reward: families call `grant`. Each level that the XP reaches pays its gold. */
export const pay = (player: string, money: Money, why: string): LevelUp | null =>
  transaction(() => {
    const from = levelOf(balanceOf(player, 'xp'));
    for (const { kind, amount } of amountsOf(money)) move(player, kind, amount, why);
    const to = levelOf(balanceOf(player, 'xp'));
    let gold = 0;
    for (let level = from + 1; level <= to; level++) {
      gold += levelGold(level);
      move(player, 'gold', levelGold(level), `level:${level}`);
      happened('levelReached', { player, level });
    }
    return to > from ? { from, to, gold } : null;
  });

/** For a player's start and for the operator: the difference is written down, and no level pays. */
export const setBalances = (player: string, money: Money, why: string) =>
  transaction(() => {
    for (const { kind, amount } of amountsOf(money))
      move(player, kind, amount - balanceOf(player, kind), why);
  });

/** Money that is taken, while it is still open whether for good. A number, so that a row can keep it. */
export type Hold = number;

export const hold = (player: string, price: Money, why: string): Hold =>
  transaction(() => {
    charge(player, price, why);
    return sql.insert(
      'INSERT INTO holds (player, money, why) VALUES (?, ?, ?)',
      player,
      JSON.stringify(price),
      why,
    );
  });

/** False when it was kept or given back before. */
export const keep = (held: Hold) => sql.run('DELETE FROM holds WHERE id = ?', held) > 0;

/** False when it was kept or given back before. */
export const giveBack = (held: Hold) =>
  transaction(() => {
    const row = sql.one<{ player: string; money: string; why: string }>(
      'SELECT * FROM holds WHERE id = ?',
      held,
    );
    if (!row) return false;
    for (const { kind, amount } of amountsOf(JSON.parse(row.money)))
      move(row.player, kind, amount, `${row.why}:back`);
    return keep(held);
  });

/** The holds whose reason begins so, such as those of the matches that a restart has cut off. */
export const openHolds = (whyBegins: string): Hold[] =>
  sql.all<{ id: number }>('SELECT id FROM holds WHERE instr(why, ?) = 1', whyBegins).map(({ id }) => id);

/**
 * Balances that are not the sum of their lines. There are none.
 * @public Every test game checks that when it closes.
 */
export const unbalanced = () =>
  sql.all(
    `SELECT player, kind, sum(amount) AS difference
     FROM (SELECT player, kind, amount FROM balances UNION ALL SELECT player, kind, -amount FROM ledger
       UNION ALL SELECT player, kind, -amount FROM ledger_sums)
     WHERE kind IN (SELECT value FROM json_each(?)) GROUP BY player, kind HAVING difference != 0`,
    JSON.stringify(moneyKinds),
  );

const summedAtOnce = 500;

/** Old lines become one sum for each kind of money, so that every balance is still the sum of what is written down. */
const sumUpOldLines: Job = {
  dueAt() {
    const oldest = sql.one<{ at: number }>('SELECT at FROM ledger ORDER BY id LIMIT 1');
    return oldest ? oldest.at + keptForMs + hourMs : null;
  },
  run() {
    const { last } = sql.one<{ last: number }>(
      'SELECT max(id) AS last FROM (SELECT id, at FROM ledger ORDER BY id LIMIT ?) WHERE at < ?',
      summedAtOnce,
      now() - keptForMs,
    )!;
    sql.run(
      `INSERT INTO ledger_sums (player, kind, amount) SELECT player, kind, sum(amount) FROM ledger
       WHERE id <= ? AND kind IN (SELECT value FROM json_each(?)) GROUP BY player, kind
       ON CONFLICT DO UPDATE SET amount = amount + excluded.amount`,
      last,
      JSON.stringify(moneyKinds),
    );
    sql.run('DELETE FROM ledger WHERE id <= ?', last);
  },
};

export const ledger: Family = {
  name: 'ledger',
  tables: [
    `CREATE TABLE balances (
      player TEXT NOT NULL REFERENCES players,
      kind TEXT NOT NULL,
      amount INTEGER NOT NULL CHECK (amount BETWEEN 0 AND 9007199254740991),
      PRIMARY KEY (player, kind)
    ) STRICT, WITHOUT ROWID;
    CREATE TABLE ledger (
      id INTEGER PRIMARY KEY,
      player TEXT NOT NULL REFERENCES players,
      kind TEXT NOT NULL,
      amount INTEGER NOT NULL,
      why TEXT NOT NULL,
      at INTEGER NOT NULL
    ) STRICT;
    CREATE INDEX ledger_of_player ON ledger (player);
    CREATE TABLE holds (
      id INTEGER PRIMARY KEY AUTOINCREMENT,
      player TEXT NOT NULL REFERENCES players,
      money TEXT NOT NULL,
      why TEXT NOT NULL
    ) STRICT`,
    // Balances were columns of the players once.
    ['xp', 'gold', 'cash', 'chips', 'coupons']
      .map(
        kind => `INSERT INTO balances SELECT id, '${kind}', ${kind} FROM players WHERE ${kind} > 0;
          INSERT INTO ledger (player, kind, amount, why, at)
            SELECT id, '${kind}', ${kind}, 'start', created_at FROM players WHERE ${kind} > 0;
          ALTER TABLE players DROP COLUMN ${kind}`,
      )
      .join(';'),
    `CREATE TABLE ledger_sums (
      player TEXT NOT NULL REFERENCES players,
      kind TEXT NOT NULL,
      amount INTEGER NOT NULL,
      PRIMARY KEY (player, kind)
    ) STRICT, WITHOUT ROWID`,
  ],
  jobs: [sumUpOldLines],
  me: ({ id }) => ({
    wallet: walletOf(id),
    progress: progressOf(balanceOf(id, 'xp')),
    trophies: balanceOf(id, 'trophies'),
  }),
};
