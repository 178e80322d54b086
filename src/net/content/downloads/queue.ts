/*
 * Runs file downloads, a limited number at once, with one job shared by the requests for the same
 * file. `enqueue` puts a job into `jobs` and `waiting`, `pump` starts the most urgent one that may
 * run, and `run` calls `fetchFile` until it succeeds or its retries are used up. An interrupted or
 * held-back job stays in `jobs` while it waits again, so its promise remains pending. Nothing here
 * watches the brakes, so `pump` has to be called when they are released.
 */
import type { PackFile } from '../lists/pack-manifest.ts';
import type { Brakes } from './brakes.ts';
import { type ContentEnv, limitsOf } from './env.ts';
import type { PackLibrary } from './library.ts';
import {
  ContentError,
  type ContentFault,
  type ContentSettings,
  DownloadInterrupted,
  type DownloadPriority,
  downloadPriorities,
} from './settings.ts';
import type { DownloadJob } from './transfer.ts';

type QueueParts = {
  env: ContentEnv;
  settings: ContentSettings;
  library: PackLibrary;
  brakes: Brakes;
  fetchFile: (job: DownloadJob) => Promise<void>;
};

/** The waits before the next tries of a download, by what went wrong. After the last one it has failed. */
const waitsAfter = ({ retryMs }: ContentSettings): Record<ContentFault, number[]> => ({
  http: retryMs,
  stall: retryMs,
  badHash: retryMs.slice(0, 1),
  full: [],
});

/** Downloads the most urgent files first, and only a few at the same time. */
export const createQueue = ({ env, settings, library, brakes, fetchFile }: QueueParts) => {
  const jobs = new Map<string, DownloadJob>();
  let waiting: DownloadJob[] = [];
  let running = 0;
  let runningBackground = 0;
  let nextSeq = 0;
  /** A pause between two downloads in the background, for weak devices. */
  let breath: ReturnType<typeof setTimeout> | undefined;

  const isBackground = ({ rank }: DownloadJob) => rank === downloadPriorities.background;

  // Removes the job before settling its promise, so that a failed file can be requested afresh. As
  // `received` is cleared first, the forced progress event counts no partial bytes of it.
  const finish = (job: DownloadJob, failure?: ContentError) => {
    jobs.delete(job.file.hash);
    library.received.delete(job.file.hash);
    for (const pack of job.packs) library.wait(pack, -1);
    if (failure) for (const pack of job.packs) library.tellProgress(pack, true);
    job.end(failure);
  };

  const run = async (job: DownloadJob) => {
    for (let attempt = 0; ; attempt++) {
      if (brakes.holdsBack(job.rank)) {
        waiting.push(job);
        return;
      }
      try {
        await fetchFile(job);
        finish(job);
        // Whoever awaits the promise settled by `finish` continues only after this synchronous
        // call, and so finds the pack record updated.
        library.fileStored(job.file.hash);
        return;
      } catch (error) {
        if (error instanceof DownloadInterrupted) {
          waiting.push(job);
          return;
        }
        const failure = error instanceof ContentError ? error : new ContentError('http', String(error));
        // With `retryMs` of 1000, 3000 and 10000, a fourth `http` failure finds no wait and ends
        // the job. The count is shared by all kinds: `badHash` after one `http` failure looks up
        // index 1 of a one-item list and fails at once.
        const waitMs = waitsAfter(settings)[failure.kind][attempt];
        if (waitMs === undefined) {
          finish(job, failure);
          return;
        }
        await env.sleep(waitMs);
      }
    }
  };

  const pump = () => {
    const { maxParallel, maxBackgroundParallel, backgroundYieldMs } = limitsOf(env, settings);
    // A job that comes back keeps its `seq`, so it regains its place before later ones of equal
    // rank.
    waiting.sort((a, b) => a.rank - b.rank || a.seq - b.seq);
    while (running < maxParallel) {
      const job = waiting.find(one => {
        if (brakes.holdsBack(one.rank)) return false;
        return !isBackground(one) || (runningBackground < maxBackgroundParallel && breath === undefined);
      });
      if (!job) return;
      waiting = waiting.filter(one => one !== job);
      // Remembered here because `enqueue` may raise the rank during the run, and the counter must
      // go down exactly if it went up.
      const background = isBackground(job);
      running++;
      if (background) runningBackground++;
      void run(job).then(() => {
        running--;
        if (background) runningBackground--;
        if (background && backgroundYieldMs > 0 && !brakes.kicking && brakes.mode === 'none') {
          breath ??= setTimeout(() => {
            breath = undefined;
            pump();
          }, backgroundYieldMs);
        }
        pump();
      });
    }
  };

  return {
    pump,
    isWanted: (hash: string) => jobs.has(hash),

    dropBreath() {
      clearTimeout(breath);
      breath = undefined;
    },

    /** Downloads a file. Settles when it is on the device. Requests for the same file share one download. */
    enqueue(file: PackFile, pack: string, priority: DownloadPriority, noEvict = false): Promise<void> {
      if (library.isComplete(file.hash)) return Promise.resolve();
      const rank = downloadPriorities[priority];
      const known = jobs.get(file.hash);
      if (known) {
        // The job stays `noEvict` only as long as each request for it asks for that.
        if (!noEvict) known.noEvict = false;
        // A pack is counted once per job, to match the single -1 in `finish`.
        if (!known.packs.has(pack)) {
          known.packs.add(pack);
          library.wait(pack, 1);
        }
        if (rank < known.rank) {
          known.rank = rank;
          pump();
        }
        return known.ended;
      }
      let end: DownloadJob['end'] = () => {};
      const ended = new Promise<void>((resolve, reject) => {
        end = failure => (failure ? reject(failure) : resolve());
      });
      const job: DownloadJob = { file, packs: new Set([pack]), rank, noEvict, seq: nextSeq++, ended, end };
      jobs.set(file.hash, job);
      library.wait(pack, 1);
      waiting.push(job);
      pump();
      return ended;
    },
  };
};
