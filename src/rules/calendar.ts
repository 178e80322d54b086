// Days, weeks, months and seasons. They begin at the same moment for every player, in UTC.

export const secondMs = 1000;
export const minuteMs = 60 * secondMs;
export const hourMs = 60 * minuteMs;
export const dayMs = 24 * hourMs;
export const weekMs = 7 * dayMs;

export type Period = {
  /** The period's name among periods of every kind: `week:2026-W01`. */
  key: string;
  /** The period's name among those of its own kind: `2026-W01`. */
  label: string;
  startsAt: number;
  /** The moment at which the next period begins. */
  endsAt: number;
};

/** Divides time into periods. Use: `week.at(now).endsAt`. */
export type Calendar = { at(moment: number): Period };

const periodOf = (kind: string, label: string, startsAt: number, endsAt: number): Period => ({
  key: `${kind}:${label}`,
  label,
  startsAt,
  endsAt,
});

const dateOf = (moment: number) => new Date(moment).toISOString().slice(0, 10);

/** Makes a calendar of periods that are equally long. One of them begins at `from`. */
const evenly = (
  kind: string,
  from: number,
  lengthMs: number,
  labelOf: (startsAt: number) => string,
): Calendar => ({
  at(moment) {
    const startsAt = from + Math.floor((moment - from) / lengthMs) * lengthMs;
    return periodOf(kind, labelOf(startsAt), startsAt, startsAt + lengthMs);
  },
});

export const day = evenly('day', 0, dayMs, dateOf);

export const threeDays = evenly('threeDays', 0, 3 * dayMs, dateOf);

export const seasons = { firstWeekStart: Date.UTC(2026, 9, 26), firstSeason: 11, seasonWeeks: 4 };

/** Weeks begin on Monday. A week belongs to the year in which its Thursday lies. */
export const week = evenly('week', seasons.firstWeekStart, weekMs, monday => {
  const thursday = monday + 3 * dayMs;
  const year = new Date(thursday).getUTCFullYear();
  const number = 1 + Math.floor((thursday - Date.UTC(year, 0, 1)) / weekMs);
  return `${year}-W${String(number).padStart(2, '0')}`;
});

const seasonMs = seasons.seasonWeeks * weekMs;

/** The seasons of Top Arena, Win Coin and Champions. A season's label is its number. */
export const season = evenly('season', seasons.firstWeekStart, seasonMs, startsAt =>
  String(seasons.firstSeason + (startsAt - seasons.firstWeekStart) / seasonMs),
);

export const month: Calendar = {
  at(moment) {
    const date = new Date(moment);
    const [year, index] = [date.getUTCFullYear(), date.getUTCMonth()];
    return periodOf(
      'month',
      dateOf(moment).slice(0, 7),
      Date.UTC(year, index, 1),
      Date.UTC(year, index + 1, 1),
    );
  },
};

/** Weeks that end a given time after a Monday begins. Each has the key of the calendar week in which it ends. */
export const weekEnding = (afterMondayMs: number): Calendar => ({
  at(moment) {
    const { startsAt, ...names } = week.at(moment + weekMs - afterMondayMs);
    return { ...names, startsAt: startsAt + afterMondayMs - weekMs, endsAt: startsAt + afterMondayMs };
  },
});

/** A single period that never ends, for boards that are never reset. */
export const ever: Period = { key: 'ever', label: 'ever', startsAt: 0, endsAt: Number.MAX_SAFE_INTEGER };
