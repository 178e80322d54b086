/*
 * Serves the chance wheels: it shows their places, prices and past spins, takes payment, draws a
 * place and pays out its reward. A spin builds the same view that the page gets and checks the
 * request against it, so the label, price and chances used are those the player could see. Counts
 * kept per day decide whether the chip wheel is free and whether the golden wheel is used up, and
 * each spin raises them after its reward is granted. The spins table holds just the recent history
 * of a player on a wheel.
 */
import { day } from '../../../src/rules/calendar.ts';
import { moneyOf, type Price } from '../../../src/rules/money/money.ts';
import { cash } from '../../../src/rules/money/shop.ts';
import {
  CHANCE_KINDS,
  type ChanceView,
  type ChipPack,
  chanceConfig,
  spinPrices,
  type Wheel,
  wheelsOpenAtLevel,
} from '../../../src/rules/money/wheels.ts';
import { draw } from '../../frame/chance.ts';
import { now } from '../../frame/clock.ts';
import { sql } from '../../frame/database.ts';
import type { Family } from '../../frame/family.ts';
import { oneOf, read, text } from '../../frame/fields.ts';
import { refuse } from '../../frame/refusals.ts';
import { spendStock, stockOf } from '../../locker/stock.ts';
import { count, countOf } from '../../players/counts.ts';
import { charge } from '../../players/ledger.ts';
import type { Player } from '../../players/players.ts';
import { grant } from '../../rewards/grant.ts';
import { placesOf, wheelCalendars } from './places.ts';

/** The golden wheel's texts say "once a day" (`src/text/words/wheels.ts`). */
const goldenSpinsPerDay = 1;
const bestShown = 4;
/**
 * The list that calls are checked against: a wheel name that is not in it is refused before prices
 * or calendars are looked up by it.
 */
const allWheels = [...CHANCE_KINDS, 'lucky'] as const;

/**
 * Bigger packs are cheaper per chip: 20 cash for one, 18 each in the five and about 16.7 each in
 * the twelve.
 */
const chipPacks: ChipPack[] = [
  { id: 'chips-1', chips: 1, price: cash(20) },
  { id: 'chips-5', chips: 5, price: cash(90) },
  { id: 'chips-12', chips: 12, price: cash(200) },
];

const mustBeOpenFor = ({ level }: Player) => {
  if (level < wheelsOpenAtLevel) refuse('level', { level: wheelsOpenAtLevel });
};

/** The first spin of Daily Chips on each day costs nothing. */
const isFreeSpinReady = ({ id, level }: Player, at: number) =>
  level >= wheelsOpenAtLevel && countOf(id, 'spins:chip', day.at(at)) === 0;

const isFree = (wheel: Wheel, player: Player, at: number) => wheel === 'chip' && isFreeSpinReady(player, at);

/**
 * The free price is a copy with the amount at 0. The shared entry in spinPrices stays untouched,
 * and the currency is still there to show.
 */
const priceOf = (wheel: Wheel, player: Player, at: number): Price =>
  isFree(wheel, player, at) ? { ...spinPrices[wheel], amount: 0 } : spinPrices[wheel];

/**
 * Everything is worked out for the one moment passed in, so label, price and daily count cannot
 * fall on different sides of midnight.
 */
const viewOf = (wheel: Wheel, player: Player, at: number): ChanceView => {
  const [period, today] = [wheelCalendars[wheel].at(at), day.at(at)];
  const places = placesOf(wheel, period, player);
  const history = sql
    .all<{ place: string; reward: string }>(
      'SELECT place, reward FROM spins WHERE player = ? AND wheel = ? ORDER BY id DESC',
      player.id,
      wheel,
    )
    .map(({ place, reward }) => ({ place, reward: JSON.parse(reward) }));
  const view = {
    // A page that still shows the free spin when another phone has taken it is told so, and pays nothing unseen.
    period: isFree(wheel, player, at) ? `${period.label}:free` : period.label,
    periodEndsAt: period.endsAt,
    price: priceOf(wheel, player, at),
    places,
    history,
  };
  if (wheel === 'golden')
    return {
      ...view,
      daily: {
        used: countOf(player.id, 'spins:golden', today),
        limit: goldenSpinsPerDay,
        nextAt: today.endsAt,
      },
    };
  if (wheel !== 'lucky') return view;
  const owned = stockOf(player.id).find(({ item }) => item === 'luckybag')?.count ?? 0;
  // Places that are hidden or locked are left out, so the list does not give away a mystery or
  // tempt with what cannot be won. The first items in the order of the places are kept.
  const best = places
    .filter(({ kind, mystery, locked }) => (kind === 'shirt' || kind === 'gear') && !mystery && !locked)
    .flatMap(({ reward }) => reward.items?.map(({ item }) => item) ?? []);
  return { ...view, lucky: { bag: 'luckybag', owned, best: best.slice(0, bestShown) } };
};

/**
 * Inserts first and prunes after, so the new spin counts among those kept. In SQLite LIMIT -1
 * means no limit, and the OFFSET passes over the newest rows, leaving the older ones to be
 * deleted. The count per wheel is what ends the free chip spin and fills the golden limit.
 */
const noteSpin = (player: string, wheel: Wheel, place: string, reward: object) => {
  sql.run(
    'INSERT INTO spins (player, wheel, place, reward) VALUES (?, ?, ?, ?)',
    player,
    wheel,
    place,
    JSON.stringify(reward),
  );
  sql.run(
    'DELETE FROM spins WHERE id IN (SELECT id FROM spins WHERE player = ? AND wheel = ? ORDER BY id DESC LIMIT -1 OFFSET ?)',
    player,
    wheel,
    chanceConfig.lastSpins,
  );
  count(player, 'spins');
  count(player, `spins:${wheel}`);
};

export const wheels: Family = {
  name: 'wheels',
  tables: [
    `CREATE TABLE spins (
      id INTEGER PRIMARY KEY,
      player TEXT NOT NULL REFERENCES players,
      wheel TEXT NOT NULL,
      place TEXT NOT NULL,
      reward TEXT NOT NULL
    ) STRICT;
    CREATE INDEX spins_of_player ON spins (player, wheel)`,
  ],
  status: () => ({ flags: { wheel: { on: true } }, config: { chance: { minLevel: wheelsOpenAtLevel } } }),
  me(player) {
    // The end of a day is also the start of the next. At noon on 4 January nextAt is midnight on
    // the 5th, and periodEndsAt, the end of the day that begins there, is midnight on the 6th.
    const { endsAt: nextAt } = day.at(now());
    return {
      wheel: { freeReady: isFreeSpinReady(player, now()), nextAt, periodEndsAt: day.at(nextAt).endsAt },
    };
  },
  calls: {
    'GET /chance': ({ player }) => ({
      wheels: allWheels.map(wheel => ({ wheel, on: true, price: priceOf(wheel, player, now()) })),
      chipPacks,
    }),

    'GET /chance/:wheel': ({ player, params }) =>
      viewOf(allWheels.find(wheel => wheel === params.wheel) ?? refuse('notFound'), player, now()),

    'GET /wheel': ({ player }) => ({ freeReady: isFreeSpinReady(player, now()) }),

    'POST /chance/spin': ({ player, body }) => {
      const { wheel, pay, period } = read(body, {
        wheel: oneOf(...allWheels),
        pay: oneOf('price', 'bag'),
        period: text(),
      });
      mustBeOpenFor(player);
      const at = now();
      // The period, the daily limit and the price are settled before anything is taken, so a
      // refused spin costs nothing.
      const { daily, price, places, period: running } = viewOf(wheel, player, at);
      if (period !== running) refuse('periodChanged');
      if (daily && daily.used >= daily.limit) refuse('tooSoon', { until: daily.nextAt });
      if (pay === 'price') charge(player.id, moneyOf(price), `wheel:${wheel}`);
      else if (wheel !== 'lucky') refuse('badRequest', { field: 'pay' });
      else if (!spendStock(player.id, 'luckybag')) refuse('notFound');

      const { id: place, reward: drawn } = draw(places, ({ myChance }) => myChance);
      const { wallet, reward, copies } = grant(player.id, drawn, `wheel:${wheel}`);
      // Notes the reward as it was granted, which can differ from the one drawn.
      noteSpin(player.id, wheel, place, reward);
      // The view is built again after the spin is noted, so the page gets the new history, the
      // raised count and, after a free spin, the full price with the label for it.
      return { wheel, view: viewOf(wheel, player, at), place, wallet, reward, copy: copies.at(0) };
    },

    'POST /chance/chips/buy': ({ player, body }) => {
      const { pack: named } = read(body, { pack: text() });
      mustBeOpenFor(player);
      // The price is looked up here by the pack's id, and the request has no say in it.
      const { chips, price } = chipPacks.find(({ id }) => id === named) ?? refuse('notFound');
      charge(player.id, moneyOf(price), 'chips');
      return { wallet: grant(player.id, { chips }, 'chips').wallet };
    },
  },
};
