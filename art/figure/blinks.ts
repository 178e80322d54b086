// Eyes that blink: at an easy, uneven pace, and quicker to shut than to open.
import type { Pose } from './pose.ts';

/** Seconds since its start, and how far the lids are closed. */
const shutAt = (t: number) => {
  if (t < 0 || t > 0.24) return 0;
  if (t < 0.06) return t / 0.06;
  return t < 0.13 ? 1 : (0.24 - t) / 0.11;
};

/** Seconds between one blink and the next, in turn. */
const gaps = [2.6, 0.34, 3.1, 2.2, 3.7];

export const blinking = (times: number[], poses: Pose[]): Pose[] => {
  const length = times[times.length - 1];
  const starts: number[] = [];
  for (let t = 0.9; t < length - 0.4; t += gaps[(starts.length - 1) % gaps.length]) starts.push(t);
  return poses.map((pose, index) => ({
    ...pose,
    lids: Math.max(pose.lids, ...starts.map(start => shutAt(times[index] - start))),
  }));
};
