import { createCleanups } from '../../base/cleanups.ts';
import { onContentProgress } from '../../net/content/assets.ts';

type LoadBar = {
  from: number;
  /** The download that is waited for, and how much of the bar it fills. */
  pack?: string;
  packShare: number;
  draw(share: number): void;
};

const creepEveryMs = 120;

/**
 * Tells how far a stadium's loading has come, from 0 to 1. The value never falls, and rises slowly while nothing
 * is known.
 */
export const stadiumLoadBar = ({ from, pack, packShare, draw }: LoadBar) => {
  const cleanups = createCleanups();
  let share = 0;
  const set = (next: number) => {
    if (cleanups.done || !Number.isFinite(next)) return;
    share = Math.max(share, Math.min(1, next));
    draw(share);
  };
  set(from);
  cleanups.every(creepEveryMs, () => set(share + (0.9 - share) * 0.08));
  cleanups.add(
    onContentProgress(({ pack: loading, done, size }) => {
      if (loading === pack && size > 0) set(0.1 + (packShare * done) / size);
    }),
  );
  return { set, stop: cleanups.run };
};
