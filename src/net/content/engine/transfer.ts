/*
 * Downloads content files in pieces that can be resumed and passes them to the cache after a check
 * of length and hash. For each job `fetchFile` calls `download`, which keeps its whole state in
 * local variables shared by its inner functions, and then joins, checks and stores the result.
 * Only a small object with the job and its `interrupt` goes into `running`, which is how
 * `interruptHeldBack` gets at a download under way. Failures leave `download` as a
 * `DownloadInterrupted` or a `ContentError`.
 */
import type { PackFile } from '../lists/pack-manifest.ts';
import type { Brakes } from './brakes.ts';
import type { Budget, Room } from './budget.ts';
import type { ContentEnv } from './env.ts';
import type { PackLibrary } from './library.ts';
import type { DownloadParts } from './parts.ts';
import { ContentError, type ContentSettings, DownloadInterrupted, downloadPriorities } from './settings.ts';
import { type Bytes, fileKey } from './stores.ts';

/** A file that has been asked for. */
export type DownloadJob = {
  file: PackFile;
  packs: Set<string>;
  rank: number;
  /**
   * Forbids throwing out other files to make room for this one, for its pieces as well as for the
   * finished file.
   */
  noEvict: boolean;
  seq: number;
  ended: Promise<void>;
  end: (failure?: ContentError) => void;
};

type TransferParts = {
  env: ContentEnv;
  settings: ContentSettings;
  library: PackLibrary;
  budget: Budget;
  parts: DownloadParts;
  brakes: Brakes;
};

const joined = (chunks: Uint8Array[], length: number): Bytes => {
  const whole = new Uint8Array(length);
  let end = 0;
  for (const chunk of chunks) {
    whole.set(chunk, end);
    end += chunk.length;
  }
  return whole;
};

const roomFor = ({ noEvict, rank }: DownloadJob): Room => {
  if (noEvict) return 'neverEvict';
  return rank === downloadPriorities.background ? 'evictIfItFits' : 'evictAndStore';
};

/** Downloads one file. Its pieces are kept when the page closes, and it counts only if its hash is right. */
export const createTransfers = ({ env, settings, library, budget, parts, brakes }: TransferParts) => {
  // Holds a download from just before its request until its `finally`, whether it succeeds or not.
  const running = new Set<{ job: DownloadJob; interrupt: () => void }>();

  /** Returns the file if it came in one go, or null if it now lies in pieces. */
  const download = async (job: DownloadJob, from: number): Promise<Bytes | null> => {
    const { hash, size } = job.file;
    if (brakes.holdsBack(job.rank)) throw new DownloadInterrupted();
    const abort = new AbortController();
    // Counts stored bytes only. `have + buffered` is what has been received: with 500 stored and
    // 80 in `chunks`, that is 580.
    let have = from;
    let chunks: Uint8Array[] = [];
    let buffered = 0;
    let interrupted = false;
    let stalled = false;
    let stallTimer: ReturnType<typeof setTimeout> | undefined;
    let reader: ReadableStreamDefaultReader<Uint8Array> | undefined;

    const stopStallTimer = () => clearTimeout(stallTimer);
    const startStallTimer = () => {
      stopStallTimer();
      stallTimer = setTimeout(() => {
        stalled = true;
        abort.abort();
      }, settings.stallMs);
    };
    // Asks the brakes anew at each call, because their state can change during any await.
    const isStopped = () => interrupted || brakes.holdsBack(job.rank);
    const writePart = async () => {
      const bytes = joined(chunks, buffered);
      await parts.write(hash, have, bytes, roomFor(job));
      have += bytes.length;
      chunks = [];
      buffered = 0;
    };
    const startAnew = async () => {
      await parts.drop(hash);
      have = 0;
      library.received.set(hash, 0);
    };
    const take = async (chunk: Uint8Array) => {
      chunks.push(chunk);
      buffered += chunk.length;
      // Checked as the bytes arrive, so a body that is too long is given up at the first chunk
      // past `size` and not read to its end.
      if (have + buffered > size) throw new ContentError('badHash', 'longer than the manifest says');
      library.received.set(hash, have + buffered);
      for (const pack of job.packs) library.tellProgress(pack);
      if (buffered >= settings.partBytes) await writePart();
    };

    const transfer = {
      job,
      interrupt: () => {
        interrupted = true;
        stopStallTimer();
        abort.abort();
        // The cancelled reader may reject because of the abort. Nobody waits for that promise, so
        // the rejection is swallowed here.
        void reader?.cancel().catch(() => {});
      },
    };
    running.add(transfer);
    try {
      startStallTimer();
      const answer = await env.fetch(`${env.serverUrl()}/content/files/${hash}`, {
        ...(have > 0 && { headers: { Range: `bytes=${have}-` } }),
        signal: abort.signal,
      });
      if (isStopped()) throw new DownloadInterrupted();
      if (answer.status === 416) await startAnew();
      // A 206 is accepted only if a range was asked for. With `have` at 0 it ends as an http
      // failure, because the bytes might not begin at the start of the file.
      const goesOn = answer.status === 206 && have > 0;
      if (answer.status !== 200 && !goesOn) throw new ContentError('http', `HTTP ${answer.status}`);
      // The server has sent the whole file, although only the rest was asked for.
      if (!goesOn && have > 0) await startAnew();

      reader = answer.body?.getReader();
      if (!reader) {
        stopStallTimer();
        await take(new Uint8Array(await answer.arrayBuffer()));
      }
      while (reader) {
        stopStallTimer();
        if (isStopped()) {
          // A pause that holds this rank back ends the download at once. Otherwise it waits for
          // the end of the kick with the response still open, and the state is checked again
          // because a pause may have begun meanwhile.
          if (brakes.mode !== 'none' && brakes.holdsBack(job.rank)) throw new DownloadInterrupted();
          await brakes.kickEnd();
          if (isStopped()) throw new DownloadInterrupted();
        }
        startStallTimer();
        const { done, value } = await reader.read();
        if (interrupted) throw new DownloadInterrupted();
        if (done) break;
        await take(value);
      }
      // Once a piece is in the store, `chunks` holds only the tail. It is written as the last
      // piece, however small, so that `parts.join` finds the file complete.
      if (!parts.has(hash)) return joined(chunks, buffered);
      if (buffered > 0) await writePart();
      return null;
    } catch (error) {
      if (interrupted || error instanceof DownloadInterrupted) {
        // A failure to store the rest is ignored, since `have` then still counts only what was
        // stored before and the next download goes on from there.
        if (buffered >= settings.pauseFlushMinBytes) await writePart().catch(() => {});
        library.received.set(hash, have);
        throw new DownloadInterrupted();
      }
      // The device is full, so the pieces of a file that can't be completed are deleted.
      if (error instanceof ContentError && error.kind === 'full') await parts.drop(hash);
      // The order of these tests decides what is reported. An error that already has a kind keeps
      // it, and an abort by the stall timer becomes `stall` before the general `http` can claim
      // it.
      if (error instanceof ContentError) throw error;
      if (stalled) throw new ContentError('stall', 'no bytes for too long');
      throw new ContentError('http', error instanceof Error ? error.message : String(error));
    } finally {
      stopStallTimer();
      running.delete(transfer);
      // After a failure the response may still be open, and this ends it. After a complete
      // download it has no effect.
      abort.abort();
    }
  };

  return {
    async fetchFile(job: DownloadJob): Promise<void> {
      const { hash, size } = job.file;
      const have = await parts.length(hash, size);
      library.received.set(hash, have);
      const inOneGo = have < size || size === 0 ? await download(job, have) : null;
      // `??` falls back only on null. An empty file that came in one go is an array of length 0
      // and is kept as it is.
      const bytes = inOneGo ?? (await parts.join(hash, size));
      const isRight = bytes?.length === size && (await env.digest(bytes)) === hash;
      if (!isRight) {
        await parts.drop(hash);
        library.received.set(hash, 0);
        throw new ContentError('badHash', bytes ? 'the bytes are not the file' : 'a part is missing');
      }
      // Room is made before the pieces are dropped, and the pieces go in either case: the whole
      // file replaces them, or it doesn't fit and they would only take up space.
      const fits = await budget.makeRoom(size, roomFor(job));
      await parts.drop(hash);
      library.received.set(hash, 0);
      if (!fits) throw new ContentError('full', 'the cache is full');
      await budget.write(fileKey(hash), bytes, roomFor(job));
      library.meta.files[hash] = { size, used: env.now() };
    },

    /** Stops the downloads that mustn't run now. What they have received is kept. */
    interruptHeldBack() {
      // Goes through a copy, so downloads can leave `running` without affecting the loop. Those
      // whose rank may still run are left alone.
      for (const { job, interrupt } of [...running]) if (brakes.holdsBack(job.rank)) interrupt();
    },
  };
};
