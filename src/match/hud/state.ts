import type { KickOutcome } from '../../sim/index.ts';
import type { WindInfo } from './wind.ts';

export type HudRole = 'shooter' | 'keeper' | 'watcher';
export type HudPlayer = {
  name?: string | null;
  nation?: string | null;
  /** Two against two: the names of both players, which stand one below the other. */
  names?: readonly string[];
};
export type SideScore = { score: number; marks: readonly boolean[] };

export type HudScore = {
  mine: SideScore;
  theirs: SideScore;
  kicksEach: number;
  /** Who takes the kick that is about to be marked. */
  next: 'mine' | 'theirs' | null;
};

/**
 * `open` becomes true when the turn's banner has gone: then the match items come in, and the words for the keeper
 * change.
 */
export type HudTurn = { role: HudRole; round: number; suddenDeath: boolean; open: boolean };

/** `endsAt` is in the page's own time. */
export type HudClock = { endsAt: number; totalMs: number };

export const clockFor = (msLeft: number, totalMs = msLeft): HudClock => ({
  endsAt: performance.now() + Math.max(0, msLeft),
  totalMs,
});

export type OutcomeWord =
  | KickOutcome
  | 'postIn'
  | 'barIn'
  | 'cornerIn'
  | 'cornerOut'
  | 'ownGoal'
  | 'keeperPinballOut'
  | 'varGoal'
  | 'varNoGoal';

export type HudOutcome = {
  word: OutcomeWord;
  /** Whether the outcome is good for the player. */
  good: boolean;
  /** A bonus of a fun mode. */
  badge?: string | null;
};

/** Two against two: who plays, who looks on, and who is alone now. */
export type HudTeam = {
  shooter?: string;
  keeper?: string;
  sideline?: { text: string; camera: string; onCamera(): void };
  solo?: string;
};

/** All that a match's HUD shows for longer than a moment. */
export type HudState = {
  me: HudPlayer;
  them: HudPlayer;
  score: HudScore;
  /** What the match is, and what it is played for. */
  mode: string | null;
  prize: number;
  turbo: boolean;
  swipeSpeed: boolean;
  /** Against a robot on the page itself, with no connection to show. */
  offline: boolean;
  /** Round-trip time in milliseconds: null while it isn't known, undefined where there is no connection. */
  ping?: number | null;
  theirPing?: number | null;
  wind: WindInfo | null;
  turn: HudTurn | null;
  banner: string | null;
  clock: HudClock | null;
  /** True from the swipe to the next kick. */
  flying: boolean;
  outcome: HudOutcome | null;
  /** There is nothing to do until the other player has done something. */
  waiting: boolean;
  team: HudTeam;
  /** The match is over, and only the board stays. */
  over: boolean;
};

const nobody: SideScore = { score: 0, marks: [] };

export const emptyHud: HudState = {
  me: {},
  them: {},
  score: { mine: nobody, theirs: nobody, kicksEach: 0, next: null },
  mode: null,
  prize: 0,
  turbo: false,
  swipeSpeed: false,
  offline: false,
  wind: null,
  turn: null,
  banner: null,
  clock: null,
  flying: false,
  outcome: null,
  waiting: false,
  team: {},
  over: false,
};

/** What is taken off the screen when a match is over. */
export const onlyBoard = {
  wind: null,
  turn: null,
  banner: null,
  clock: null,
  flying: false,
  outcome: null,
  waiting: false,
} satisfies Partial<HudState>;

type Fields = Record<string, unknown>;
const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null;

/**
 * Compares two values by their content. The state is made anew for every frame and mostly says the same as before.
 */
export const saysSame = (a: unknown, b: unknown): boolean => {
  if (Object.is(a, b)) return true;
  if (!isRecord(a) || !isRecord(b)) return false;
  const names = Object.keys(a);
  return names.length === Object.keys(b).length && names.every(name => saysSame(a[name], b[name]));
};
