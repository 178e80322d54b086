import { kicksEach } from './stadiums.ts';

export type Side = 'home' | 'away';

export type ShootoutConfig = {
  kicksEach: number;
  /** A match that is level after this many kicks in all is a draw. */
  maxKicks: number;
  /** The most points for one kick; 1 if it is missing. */
  maxPointsPerKick?: number;
};

export type Kick = { side: Side; goal: boolean; points?: number };

/** The state of a match. It is never changed: each kick returns a new state. */
export type Shootout = {
  config: ShootoutConfig;
  first: Side;
  kicks: Kick[];
  over: boolean;
  /** null while the match goes on, and for a draw. */
  winner: Side | null;
};

/** From the keeper's first sight of a shot until the foot meets the ball. */
export const keeperRunUpSeconds = 0.37;

/** Whoever lets their time run out this often in a row has lost. */
export const mostMissedShots = 3;

export const defaultMatchConfig: Readonly<ShootoutConfig> = { kicksEach, maxKicks: 40 };

export const swapSide = (side: Side): Side => (side === 'home' ? 'away' : 'home');

export const sideOfSeat = (seatId: string): Side => (seatId.startsWith('home:') ? 'home' : 'away');

export const newShootout = (settings: Partial<ShootoutConfig> = {}, first: Side = 'home'): Shootout => {
  const config = { ...defaultMatchConfig, ...settings };
  const { kicksEach, maxKicks, maxPointsPerKick = 1 } = config;
  const sound =
    kicksEach >= 1 && maxKicks >= 2 * kicksEach && Number.isFinite(maxPointsPerKick) && maxPointsPerKick >= 1;
  if (!sound) throw new Error('bad match config');
  return { config, first, kicks: [], over: false, winner: null };
};

/** Returns null when the match is over. */
export const sideToKick = ({ first, kicks, over }: Shootout): Side | null => {
  if (over) return null;
  return kicks.length % 2 === 0 ? first : swapSide(first);
};

const kicksOf = ({ kicks }: Shootout, side: Side): Kick[] => kicks.filter(kick => kick.side === side);

export const sideKicks = (match: Shootout, side: Side): number => kicksOf(match, side).length;

export const sideMarks = (match: Shootout, side: Side): boolean[] =>
  kicksOf(match, side).map(({ goal }) => goal);

export const sidePoints = (match: Shootout, side: Side): number =>
  kicksOf(match, side).reduce((sum, { goal, points = goal ? 1 : 0 }) => sum + points, 0);

export const regulationDone = ({ config, kicks }: Shootout): boolean => kicks.length >= 2 * config.kicksEach;

/** A round is one kick of each side. After the end it is the round of the last kick. */
export const roundNumber = ({ kicks, over }: Shootout): number =>
  Math.floor(Math.max(0, kicks.length - (over ? 1 : 0)) / 2) + 1;

/** Returns 'undecided' while the match goes on, and null for a draw. */
export const shootoutWinner = (match: Shootout): Side | null | 'undecided' => {
  const { config, kicks } = match;
  const home = sidePoints(match, 'home');
  const away = sidePoints(match, 'away');
  if (!regulationDone(match)) {
    const stillPossible = (side: Side) =>
      (config.kicksEach - sideKicks(match, side)) * (config.maxPointsPerKick ?? 1);
    if (home + stillPossible('home') < away) return 'away';
    return away + stillPossible('away') < home ? 'home' : 'undecided';
  }
  if (kicks.length % 2 !== 0) return 'undecided';
  if (home !== away) return home > away ? 'home' : 'away';
  return kicks.length >= config.maxKicks ? null : 'undecided';
};

export const recordKickWithPoints = (match: Shootout, goal: boolean, points: number): Shootout => {
  const side = sideToKick(match);
  if (!side) throw new Error('the match is over');
  const next = { ...match, kicks: [...match.kicks, { side, goal, points }] };
  const winner = shootoutWinner(next);
  return winner === 'undecided' ? next : { ...next, over: true, winner };
};

export const recordKick = (match: Shootout, goal: boolean): Shootout =>
  recordKickWithPoints(match, goal, goal ? 1 : 0);
