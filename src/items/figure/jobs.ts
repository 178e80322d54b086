// Does the GPU work of dressing, a figure a frame.
import { nextFrame, SLICE_MS } from '../../world/models/warm-up.ts';
import { type Priority, ranks } from '../models/priority.ts';

type Job = { owner: object; rank: number; run(): void; drop(): void };

let jobs: Job[] = [];
let working = false;

const work = async () => {
  working = true;
  while (jobs.length > 0) {
    await nextFrame();
    const began = performance.now();
    const [first] = jobs;
    // A figure's further steps follow in the same frame as long as they are short.
    while (jobs.length > 0 && jobs[0].owner === first.owner && performance.now() - began < SLICE_MS) {
      jobs.shift()!.run();
    }
  }
  working = false;
};

/** Runs a job when its turn comes. Resolves when it has run or was dropped, and rejects with what it throws. */
export const inTurn = (owner: object, priority: Priority, job: () => void): Promise<void> =>
  new Promise((resolve, reject) => {
    const rank = ranks[priority];
    const run = () => {
      try {
        resolve(job());
      } catch (error) {
        reject(error);
      }
    };
    const place = jobs.findIndex(other => other.rank > rank);
    jobs.splice(place < 0 ? jobs.length : place, 0, { owner, rank, run, drop: resolve });
    if (!working) void work();
  });

export const dropJobs = (owner: object) => {
  const dropped = jobs.filter(job => job.owner === owner);
  jobs = jobs.filter(job => job.owner !== owner);
  for (const { drop } of dropped) drop();
};

let spentMs = 0;
let fresh: Promise<void> | null = null;

/**
 * Runs a change in this frame, or later when other figures have used up the time: a whole row may change at the
 * same moment.
 */
export const whenFrameAllows = async (change: () => void) => {
  while (fresh && spentMs > SLICE_MS) await fresh;
  fresh ??= nextFrame().then(() => {
    spentMs = 0;
    fresh = null;
  });
  const began = performance.now();
  try {
    change();
  } finally {
    spentMs += performance.now() - began;
  }
};
