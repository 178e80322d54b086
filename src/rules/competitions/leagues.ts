// The seven leagues with their rules and prizes. The page shows this table, and the server pays by it.
import { clamp } from '../../base/numbers.ts';
import type { StatProfile } from '../../sim/player-stats.ts';
import { stadiumOf } from '../match/stadiums.ts';
import type { BoxColour, PrizePart } from '../money/rewards.ts';
import type { ShirtMark } from '../people/people.ts';

export const STADIUM_ORDER = ['park', 'pro', 'champion', 'top'] as const;
export type StadiumKey = (typeof STADIUM_ORDER)[number];

/** The highest value that a stat can reach. A league with this cap is called uncapped. */
export const uncapped = 150;

export const STADIUM_CAPS: Record<StadiumKey, number> = { park: 40, pro: 52, champion: 72, top: uncapped };

export const medalsFor = { win: 3, draw: 1, loss: 0 };

export type PrizeBand = { places: [from: number, to: number]; parts: PrizePart[] };

export type LeagueRecord = {
  id: string;
  step: number;
  /** In English. */
  stadium: string;
  stadiumId: StadiumKey;
  minLevel: number;
  maxLevel: number | null;
  ticketsPerDay: number;
  ticketsHoldMax: number;
  profile: StatProfile & { statCap: number };
  prizes: PrizeBand[];
};

// biome-ignore format: a table
const terms = [
  //          tickets  stat cap  gear: floor, full, scale, most   ceiling
  ['park',     10, 16,  40,      12,  24, 0.45,  48,  175],
  ['pro',      12, 18,  52,      24,  42, 0.6,   72,  205],
  ['pro',      14, 22,  62,      32,  54, 0.7,   88,  222],
  ['champion', 16, 24,  72,      45,  72, 0.8,  108,  245],
  ['champion', 18, 27,  82,      55,  85, 0.88, 122,  262],
  ['champion', 20, 30,  90,      65,  98, 0.94, 135,  278],
  ['top',      25, 35, 150,      80, 120, 1,    160,  450],
] as const;

type Prize = [
  gold: number,
  cash: number,
  coupons: number,
  keys: number,
  box?: BoxColour,
  shirt?: ShirtMark['tier'],
];

// biome-ignore format: a table
const prizesByStep: Prize[][] = [
  // place 1                                  2 to 3                                   4 to 10                      from 11
  [[300,  180,  45,  1, 'purple', 'plain'],  [150,  105, 36,  0],                     [60,  45,  24, 0],           [0, 0, 18, 0]],
  [[500,  300,  60,  1, 'purple', 'plain'],  [250,  165, 48,  0],                     [100, 75,  36, 0],           [0, 0, 30, 0]],
  [[750,  420,  75,  1, 'purple', 'plain'],  [375,  225, 60,  1],                     [150, 105, 45, 0],           [0, 0, 36, 0]],
  [[1000, 600,  90,  1, 'purple', 'legend'], [500,  330, 75,  1],                     [200, 150, 54, 0],           [0, 0, 45, 0]],
  [[1400, 810,  105, 1, 'yellow', 'legend'], [700,  450, 90,  1, 'purple'],           [280, 210, 66, 1],           [0, 0, 54, 0]],
  [[1800, 1050, 135, 1, 'yellow', 'legend'], [900,  570, 105, 1, 'purple'],           [360, 270, 78, 1],           [0, 0, 66, 0]],
  [[2500, 1350, 165, 1, 'red',    'legend'], [1300, 750, 135, 1, 'yellow', 'plain'],  [550, 360, 90, 1, 'purple'], [0, 0, 75, 0]],
];

const partsOf = ([gold, cash, coupons, keys, colour, tier]: Prize): PrizePart[] => {
  const amounts = { gold, cash, coupons, keys };
  const money = (['gold', 'cash', 'coupons', 'keys'] as const)
    .filter(currency => amounts[currency] > 0)
    .map((currency): PrizePart => ({ kind: 'currency', currency, amount: amounts[currency] }));
  return [
    ...(tier ? [{ kind: 'shirt', tier } as const] : []),
    ...(colour ? [{ kind: 'box', colour } as const] : []),
    ...money,
  ];
};

export const LEAGUES: readonly LeagueRecord[] = terms.map((row, index) => {
  const [stadiumId, ticketsPerDay, ticketsHoldMax, statCap, ...gear] = row;
  const [gearFloor, gearFullCap, gearOverflowScale, gearMax, totalCeiling] = gear;
  const { name: stadium, minLevel, maxLevel } = stadiumOf(stadiumId)!;
  // biome-ignore format: a list
  const bands: PrizeBand['places'][] = [[1, 1], [2, 3], [4, 10], [11, stadiumId === 'top' ? 30 : 20]];
  return {
    id: `league_${index + 1}`,
    step: index + 1,
    stadiumId,
    stadium,
    minLevel,
    maxLevel,
    ticketsPerDay,
    ticketsHoldMax,
    profile: { statCap, gearFloor, gearFullCap, gearOverflowScale, gearMax, totalCeiling },
    prizes: bands.map((places, band) => ({ places, parts: partsOf(prizesByStep[index][band]) })),
  };
});

/** A league as records of the server name it, which may have only some of the fields. */
export type LeagueRef = { id?: string; step?: number; statCap?: number; stadium?: string } | null | undefined;

/** Finds a league by its id, else by its step. Without either it is the lowest. */
export const leagueOf = (ref?: LeagueRef): LeagueRecord =>
  LEAGUES.find(({ id }) => id === ref?.id) ?? LEAGUES.find(({ step }) => step === ref?.step) ?? LEAGUES[0];

/** The name that the server sends. The page has its own words for each step. */
export const leagueName = ({ step }: { step: number }) => `League ${step}`;

/** The name with its stadium. The boards take this form apart to translate it. */
export const fullLeagueName = (league: { step: number }) =>
  `${leagueName(league)} · ${leagueOf(league).stadium}`;

/** Reads a league's step from a number, or from a name such as `league_5`, `L5` or `League #5`. */
export const parseLeagueStep = (value: unknown): number | null => {
  if (typeof value === 'number') return Number.isFinite(value) && value >= 1 ? Math.round(value) : null;
  if (typeof value !== 'string') return null;
  const [, digits] = /^(?:league_|l|league\s*#?\s*)(\d+)$/i.exec(value.trim()) ?? [];
  return digits && Number(digits) >= 1 ? Number(digits) : null;
};

/** The stat cap of a league. If the server has sent one, it counts rather than the table's. */
export const capOfStep = (step: number, statCap?: number | null) =>
  statCap && Number.isFinite(statCap) && statCap > 0
    ? clamp(Math.round(statCap), 1, uncapped)
    : (LEAGUES[step - 1]?.profile.statCap ?? uncapped);

export const leagueStatCap = (ref?: LeagueRef) => capOfStep(leagueOf(ref).step, ref?.statCap);

const stadiumHints = { top: 'top', champ: 'champion', pro: 'pro', park: 'park' } as const;

export const leagueStadium = (ref?: LeagueRef): StadiumKey => {
  const name = ref?.stadium?.toLowerCase() ?? '';
  return Object.entries(stadiumHints).find(([hint]) => name.includes(hint))?.[1] ?? leagueOf(ref).stadiumId;
};

const stadiumNamed = (name?: string | null) => {
  const key = name
    ?.trim()
    .toLowerCase()
    .replace(/^top ?arena$/, 'top');
  return STADIUM_ORDER.find(known => known === key);
};

export const stadiumOfStep = (step: number, stadiumName?: string | null): StadiumKey =>
  stadiumNamed(stadiumName) ?? LEAGUES[step - 1]?.stadiumId ?? 'park';

export const stadiumCap = (stadiumName?: string | null) => {
  const key = stadiumNamed(stadiumName);
  return key ? { key, cap: STADIUM_CAPS[key] } : null;
};

export const stadiumBelow = (one: StadiumKey, other: StadiumKey) =>
  STADIUM_ORDER.indexOf(one) < STADIUM_ORDER.indexOf(other);
