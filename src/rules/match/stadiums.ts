import { dayMs, week, weekMs } from '../calendar.ts';

/** The stadiums by player level, with the fee of a match and the prize for a win, both in gold. */
export const stadiums = [
  { id: 'park', name: 'Park', minLevel: 1, maxLevel: 10, fee: 10, prize: 18 },
  { id: 'pro', name: 'Pro', minLevel: 11, maxLevel: 25, fee: 30, prize: 54 },
  { id: 'champion', name: 'Champion', minLevel: 26, maxLevel: 39, fee: 80, prize: 144 },
  { id: 'top', name: 'Top Arena', minLevel: 40, maxLevel: null, fee: 200, prize: 360 },
];

export type Stadium = (typeof stadiums)[number];

export const kicksEach = 5;

/** The room of the weekly cup, which is no player's home stadium. */
export const cupRoom: Stadium = { id: 'cup', name: 'Cup', minLevel: 5, maxLevel: null, fee: 20, prize: 36 };

export const cupKicksEach = 1;

/** Whether the cup runs (on Saturdays), and until when. Between two cups, `until` is the next one's start. */
export const cupWindow = (moment: number) => {
  const saturday = week.at(moment).startsAt + 5 * dayMs;
  if (moment < saturday) return { running: false, until: saturday };
  return moment < saturday + dayMs
    ? { running: true, until: saturday + dayMs }
    : { running: false, until: saturday + weekMs };
};

/** True for any id that a stadium could have, as a lobby exists even for a cup that isn't running. */
export const isStadiumId = (value: unknown): value is string =>
  typeof value === 'string' && /^[\w-]{1,40}$/.test(value);

export const stadiumOf = (id: unknown) => stadiums.find(stadium => stadium.id === id);

export const isHome = ({ minLevel, maxLevel }: Stadium, level: number) =>
  level >= minLevel && (maxLevel === null || level <= maxLevel);

/** Whether players of this level have left the stadium behind them. Their skills count for less when they visit it. */
export const isBelowHome = ({ maxLevel }: Stadium, level: number) => maxLevel !== null && level > maxLevel;
