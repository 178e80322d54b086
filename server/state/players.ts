import { refuse } from '../refusals.ts';
import { sql } from './database.ts';
import { readableCode } from './random.ts';

export type Currency = 'gold' | 'cash' | 'chips' | 'coupons';
export type Wallet = Record<Currency, number>;

export type Player = {
  id: string;
  name: string;
  nation: string | null;
  body: 'boy' | 'girl';
  xp: number;
  wallet: Wallet;
  /** The next change of name costs nothing. */
  nameFree: boolean;
  nameChangeAt: number | null;
  /** The Coach still has to be beaten. */
  coachLocked: boolean;
  coachPaid: boolean;
  createdAt: number;
};

type Row = {
  id: string;
  name: string;
  nation: string | null;
  body: 'boy' | 'girl';
  xp: number;
  name_free: number;
  name_change_at: number | null;
  coach_locked: number;
  coach_paid: number;
  created_at: number;
} & Wallet;

const fromRow = (row: Row): Player => ({
  id: row.id,
  name: row.name,
  nation: row.nation,
  body: row.body,
  xp: row.xp,
  wallet: { gold: row.gold, cash: row.cash, chips: row.chips, coupons: row.coupons },
  nameFree: row.name_free === 1,
  nameChangeAt: row.name_change_at,
  coachLocked: row.coach_locked === 1,
  coachPaid: row.coach_paid === 1,
  createdAt: row.created_at,
});

export const findPlayer = (id: string): Player | null => {
  const row = sql.one<Row>('SELECT * FROM players WHERE id = ?', id);
  return row ? fromRow(row) : null;
};

/** Two names that look the same are the same. */
const nameKey = (name: string) => name.normalize('NFKC').toLowerCase().replace(/\s+/g, ' ').trim();

/** Screens know the Coach by his name alone. */
const reservedNames = new Set(['coach']);

/** The name is somebody else's than `me`. */
export const nameTaken = (name: string, me?: string) => {
  const key = nameKey(name);
  if (reservedNames.has(key)) return true;
  const owner = sql.one<{ id: string }>('SELECT id FROM players WHERE name_key = ?', key)?.id;
  return owner !== undefined && owner !== me;
};

const startGold = 200;

type NewPlayer = {
  /** Without one he is a guest with a number, whose first own name costs nothing. */
  name?: string;
  nation?: string | null;
  body?: 'boy' | 'girl';
  xp?: number;
  gold?: number;
  cash?: number;
  coachLocked?: boolean;
};

export const createPlayer = (facts: NewPlayer): Player => {
  const {
    name,
    nation = null,
    body = 'boy',
    xp = 0,
    gold = startGold,
    cash = 0,
    coachLocked = false,
  } = facts;
  // Ids begin with a letter: one made of digits alone would not be taken for an id where players type it.
  let id = '';
  do id = readableCode(8);
  while (!/^[A-Z]/.test(id) || findPlayer(id));
  const called = name ?? `Guest ${id}`;
  sql.run(
    `INSERT INTO players (id, name, name_key, nation, body, xp, gold, cash, name_free, coach_locked, created_at)
     VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`,
    id,
    called,
    nameKey(called),
    nation,
    body,
    xp,
    gold,
    cash,
    Number(name === undefined),
    Number(coachLocked),
    Date.now(),
  );
  return findPlayer(id)!;
};

export const renamePlayer = (player: string, name: string, nextChangeAt: number) =>
  sql.run(
    'UPDATE players SET name = ?, name_key = ?, name_free = 0, name_change_at = ? WHERE id = ?',
    name,
    nameKey(name),
    nextChangeAt,
    player,
  );

export const setNation = (player: string, nation: string) =>
  sql.run('UPDATE players SET nation = ? WHERE id = ?', nation, player);

const walletOf = (player: string): Wallet => ({
  ...sql.one<Wallet>('SELECT gold, cash, chips, coupons FROM players WHERE id = ?', player)!,
});

/** Gives money and returns the whole wallet, as answers show it. */
export const pay = (player: string, money: Partial<Wallet>): Wallet => {
  const { gold = 0, cash = 0, chips = 0, coupons = 0 } = money;
  sql.run(
    'UPDATE players SET gold = gold + ?, cash = cash + ?, chips = chips + ?, coupons = coupons + ? WHERE id = ?',
    gold,
    cash,
    chips,
    coupons,
    player,
  );
  return walletOf(player);
};

/** Takes money or refuses with what is missing. */
export const charge = (player: string, price: Partial<Wallet>): Wallet => {
  const wallet = walletOf(player);
  for (const [currency, amount = 0] of Object.entries(price) as [Currency, number | undefined][]) {
    if (wallet[currency] < amount) refuse('insufficient', { currency, missing: amount - wallet[currency] });
  }
  return pay(player, {
    gold: -(price.gold ?? 0),
    cash: -(price.cash ?? 0),
    chips: -(price.chips ?? 0),
    coupons: -(price.coupons ?? 0),
  });
};
