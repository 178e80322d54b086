// The game's calendar is UTC for everybody.

export const secondMs = 1000;
export const minuteMs = 60 * secondMs;
export const hourMs = 60 * minuteMs;
export const dayMs = 24 * hourMs;
export const weekMs = 7 * dayMs;

export type Period = {
  /** Names it among all periods: `week:2026-W01`. */
  key: string;
  /** Names it among its own kind: `2026-W01`. */
  label: string;
  startsAt: number;
  /** The first moment of the next one. */
  endsAt: number;
};

/** One way to cut time into periods. */
export type Calendar = { at(moment: number): Period };

const periodOf = (kind: string, label: string, startsAt: number, endsAt: number): Period => ({
  key: `${kind}:${label}`,
  label,
  startsAt,
  endsAt,
});

const dateOf = (moment: number) => new Date(moment).toISOString().slice(0, 10);

/** Periods of one length, one of which begins at `from`. */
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

/** From Monday. A week belongs to the year of its Thursday. */
export const week = evenly('week', seasons.firstWeekStart, weekMs, monday => {
  const thursday = monday + 3 * dayMs;
  const year = new Date(thursday).getUTCFullYear();
  const number = 1 + Math.floor((thursday - Date.UTC(year, 0, 1)) / weekMs);
  return `${year}-W${String(number).padStart(2, '0')}`;
});

const seasonMs = seasons.seasonWeeks * weekMs;

/** Of Top Arena, Win Coin and Champions. Its label is its number. */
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

/** Weeks that end so long after Monday begins, each with the key of the week in which it ends. */
export const weekEnding = (afterMondayMs: number): Calendar => ({
  at(moment) {
    const { startsAt, ...names } = week.at(moment + weekMs - afterMondayMs);
    return { ...names, startsAt: startsAt + afterMondayMs - weekMs, endsAt: startsAt + afterMondayMs };
  },
});

/** The one period that never ends. */
export const ever: Period = { key: 'ever', label: 'ever', startsAt: 0, endsAt: Number.MAX_SAFE_INTEGER };
