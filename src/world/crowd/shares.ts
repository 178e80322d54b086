// How full the stands are.
import { createSignal } from '../../base/signal.ts';

/** The levels of the two players of a running match. */
export type MatchLevels = readonly [home: number, away: number];

const levelChanges = createSignal<[MatchLevels | null]>();
let levels: MatchLevels | null = null;

export const matchLevels = () => levels;
export const onMatchLevels = levelChanges.on;
export const setMatchLevels = (next: MatchLevels | null) => {
  levels = next;
  levelChanges.tell(next);
};

export const crowdShareRules = {
  /** From this level on every seat is taken. */
  fullAtLevel: 30,
  firstShare: 0.05,
  alwaysFull: new Set(['top', 'toparena']),
};

/** How much of the stands is full for a player of a level: the better the player, the more people come. */
export const shareForLevel = (level: number): number => {
  const { fullAtLevel, firstShare } = crowdShareRules;
  if (!Number.isFinite(level) || level <= 1) return firstShare;
  if (level >= fullAtLevel) return 1;
  return firstShare + ((1 - firstShare) * (level - 1)) / (fullAtLevel - 1);
};

/** In a match, the level of the better player counts. */
export const crowdLevelFrom = (mine: number | undefined, match: MatchLevels | null): number => {
  const playing = (match ?? []).filter(Number.isFinite);
  if (playing.length > 0) return Math.max(...playing);
  return mine !== undefined && Number.isFinite(mine) ? mine : 1;
};

export const crowdShareFor = (stadium: string, level: number): number =>
  crowdShareRules.alwaysFull.has(stadium) ? 1 : shareForLevel(level);
