/*
 * Fetches one content file over HTTP, going on after the bytes already stored, and puts it into
 * the cache once its length and hash match the manifest. `fetchFile` asks how much is stored, lets
 * a `Transfer` bring the rest, joins the pieces if there are any, checks the result and writes it
 * as a whole. While bytes arrive, `chunks` and `buffered` hold what isn't stored yet and `have`
 * says where the next piece begins, so these three must change together. The brakes can make a
 * transfer wait or stop, and `interruptHeldBack` reaches it through `running`.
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
  /**
   * The packs that are told about progress whenever bytes of this file arrive; one file can belong
   * to several.
   */
  packs: Set<string>;
  rank: number;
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

/**
 * `length` must be the sum of the chunk lengths: less makes `set` throw, more leaves zeros at the
 * end. Chunks of 3 and 2 bytes with length 5 go to offsets 0 and 3.
 */
const joined = (chunks: Uint8Array[], length: number): Bytes => {
  const whole = new Uint8Array(length);
  let end = 0;
  for (const chunk of chunks) {
    whole.set(chunk, end);
    end += chunk.length;
  }
  return whole;
};

/**
 * `noEvict` is looked at first, so it wins over the rank, even for a background job.
 */
const roomFor = ({ noEvict, rank }: DownloadJob): Room => {
  if (noEvict) return 'neverEvict';
  return rank === downloadPriorities.background ? 'evictIfItFits' : 'evictAndStore';
};

/** One download from its request to its last byte. What has come is kept when it has to stop. */
class Transfer {
  readonly job: DownloadJob;
  private readonly parts: TransferParts;
  private readonly abort = new AbortController();
  private reader: ReadableStreamDefaultReader<Uint8Array> | undefined;
  private stallTimer: ReturnType<typeof setTimeout> | undefined;
  /** How many bytes are stored. Those that came since then are in `chunks`. */
  private have: number;
  private chunks: Uint8Array[] = [];
  private buffered = 0;
  private interrupted = false;
  private stalled = false;

  constructor(job: DownloadJob, have: number, parts: TransferParts) {
    this.job = job;
    this.have = have;
    this.parts = parts;
  }

  /**
   * The flag is set before the abort, so that `failureOf` sees an interruption and not a network
   * error. The timer goes too, or it could still report a stall.
   */
  interrupt() {
    this.interrupted = true;
    clearTimeout(this.stallTimer);
    this.abort.abort();
    void this.reader?.cancel().catch(() => {});
  }

  /** Returns the file if it came in one go, or null if it now lies in pieces. */
  async run(): Promise<Bytes | null> {
    const { parts } = this.parts;
    try {
      await this.receive(await this.request());
      // With no piece in the store, `chunks` still holds the file from byte 0, and the detour over
      // the store isn't needed.
      if (!parts.has(this.job.file.hash)) return joined(this.chunks, this.buffered);
      if (this.buffered > 0) await this.writePart();
      return null;
    } catch (error) {
      throw await this.failureOf(error);
    } finally {
      clearTimeout(this.stallTimer);
      this.abort.abort();
    }
  }

  private async request(): Promise<Response> {
    const { env } = this.parts;
    this.startStallTimer();
    // Offsets count from zero: with 1000 bytes stored, `bytes=1000-` asks for the 1001st byte
    // onwards. With nothing stored no range is sent, and a plain 200 is expected.
    const answer = await env.fetch(`${env.serverUrl()}/content/files/${this.job.file.hash}`, {
      ...(this.have > 0 && { headers: { Range: `bytes=${this.have}-` } }),
      signal: this.abort.signal,
    });
    if (this.mustStop) throw new DownloadInterrupted();
    // The server can't serve that range, so the stored pieces are dropped. The 416 still fails two
    // lines below, but the next request begins at byte 0.
    if (answer.status === 416) await this.startAnew();
    const goesOn = answer.status === 206 && this.have > 0;
    if (answer.status !== 200 && !goesOn) throw new ContentError('http', `HTTP ${answer.status}`);
    // The server has sent the whole file, although only the rest was asked for.
    if (!goesOn && this.have > 0) await this.startAnew();
    return answer;
  }

  private async receive(answer: Response) {
    this.reader = answer.body?.getReader();
    if (!this.reader) {
      clearTimeout(this.stallTimer);
      return this.take(new Uint8Array(await answer.arrayBuffer()));
    }
    for (;;) {
      // The timer runs only while waiting for the network. Storing a piece or waiting for the end
      // of a kick must not count as a stall.
      clearTimeout(this.stallTimer);
      if (this.mustStop) await this.waitForKickEnd();
      this.startStallTimer();
      const { done, value } = await this.reader.read();
      // `cancel` makes a waiting read end with `done`, so this check has to come first. Otherwise
      // a cut-off download would pass for a complete one.
      if (this.interrupted) throw new DownloadInterrupted();
      if (done) return;
      await this.take(value);
    }
  }

  private async take(chunk: Uint8Array) {
    const { library, settings } = this.parts;
    const { file, packs } = this.job;
    this.chunks.push(chunk);
    this.buffered += chunk.length;
    const length = this.have + this.buffered;
    if (length > file.size) throw new ContentError('badHash', 'longer than the manifest says');
    library.received.set(file.hash, length);
    for (const pack of packs) library.tellProgress(pack);
    // Chunks are never split, so a piece may be larger than `partBytes`. If that were 100, chunks
    // of 60 and 70 bytes would be stored as one piece of 130.
    if (this.buffered >= settings.partBytes) await this.writePart();
  }

  private async writePart() {
    const bytes = joined(this.chunks, this.buffered);
    // `have` is the offset of this piece and moves on only after the write has succeeded. If the
    // write fails, the bytes stay in `chunks` and the count of stored bytes stays true.
    await this.parts.parts.write(this.job.file.hash, this.have, bytes, roomFor(this.job));
    this.have += bytes.length;
    this.chunks = [];
    this.buffered = 0;
  }

  private async startAnew() {
    const { parts, library } = this.parts;
    await parts.drop(this.job.file.hash);
    this.have = 0;
    library.received.set(this.job.file.hash, 0);
  }

  private get mustStop() {
    return this.interrupted || this.parts.brakes.holdsBack(this.job.rank);
  }

  /** During a kick a download only waits. Whatever else holds it back ends it. */
  private async waitForKickEnd() {
    const { brakes } = this.parts;
    if (brakes.mode !== 'none' && brakes.holdsBack(this.job.rank)) throw new DownloadInterrupted();
    await brakes.kickEnd();
    if (this.mustStop) throw new DownloadInterrupted();
  }

  private startStallTimer() {
    clearTimeout(this.stallTimer);
    this.stallTimer = setTimeout(() => {
      this.stalled = true;
      this.abort.abort();
    }, this.parts.settings.stallMs);
  }

  private async failureOf(error: unknown): Promise<Error> {
    const { settings, library, parts } = this.parts;
    const { hash } = this.job.file;
    if (this.interrupted || error instanceof DownloadInterrupted) {
      // A small rest isn't worth a write and is fetched again later. `received` then goes back to
      // `have`, because only stored bytes outlast the interruption.
      if (this.buffered >= settings.pauseFlushMinBytes) await this.writePart().catch(() => {});
      library.received.set(hash, this.have);
      return new DownloadInterrupted();
    }
    // The device is full, so the pieces of a file that can't be completed are deleted.
    if (error instanceof ContentError && error.kind === 'full') await parts.drop(hash);
    if (error instanceof ContentError) return error;
    if (this.stalled) return new ContentError('stall', 'no bytes for too long');
    return new ContentError('http', error instanceof Error ? error.message : String(error));
  }
}

/** Downloads one file. Its pieces are kept when the page closes, and it counts only if its hash is right. */
export const createTransfers = (all: TransferParts) => {
  const { env, library, budget, parts, brakes } = all;
  const running = new Set<Transfer>();

  const download = async (job: DownloadJob, have: number) => {
    if (brakes.holdsBack(job.rank)) throw new DownloadInterrupted();
    const transfer = new Transfer(job, have, all);
    running.add(transfer);
    return transfer.run().finally(() => running.delete(transfer));
  };

  return {
    async fetchFile(job: DownloadJob): Promise<void> {
      const { hash, size } = job.file;
      const have = await parts.length(hash, size);
      library.received.set(hash, have);
      // A file whose pieces are all stored needs no request. An empty file is the exception: 0 < 0
      // is false, yet nothing has been fetched, so its size is asked for separately.
      const inOneGo = have < size || size === 0 ? await download(job, have) : null;
      const bytes = inOneGo ?? (await parts.join(hash, size));
      const isRight = bytes?.length === size && (await env.digest(bytes)) === hash;
      if (!isRight) {
        await parts.drop(hash);
        library.received.set(hash, 0);
        throw new ContentError('badHash', bytes ? 'the bytes are not the file' : 'a part is missing');
      }
      const fits = await budget.makeRoom(size, roomFor(job));
      await parts.drop(hash);
      library.received.set(hash, 0);
      if (!fits) throw new ContentError('full', 'the cache is full');
      await budget.write(fileKey(hash), bytes, roomFor(job));
      // The entry comes last, so the bookkeeping lists the file only after its bytes have been
      // written.
      library.meta.files[hash] = { size, used: env.now() };
    },

    /** Stops the downloads that mustn't run now. What they have received is kept. */
    interruptHeldBack() {
      for (const transfer of [...running]) if (brakes.holdsBack(transfer.job.rank)) transfer.interrupt();
    },
  };
};
