import type { NetworkKind } from '../../device/names.ts';
import type { GraphicsTier } from '../../device/tier.ts';
import { postReport, type ReportServer } from './post.ts';

export type ClientErrorEvent = {
  kind: 'error' | 'rejection' | 'webgl' | 'desync' | 'asset' | 'webupdate';
  message: string;
  stack?: string;
  /** Further facts. For a desync these are `matchId` and `kick`. */
  meta?: Record<string, unknown>;
};

export type ErrorContext = {
  release: string;
  build: string;
  nativeVersion?: number;
  screen?: string;
  stadium?: string;
  model: string;
  graphics: GraphicsTier;
  network: NetworkKind;
};

type Options = ReportServer & {
  enabled(): boolean;
  context(): ErrorContext;
  dedupWindowMs?: number;
  flushDelayMs?: number;
  maxPerSession?: number;
  now?(): number;
};

const BATCH = 10;
const MOST_KEYS = 64;
const KEY_CHARACTERS = 120;

/** Warnings of the browser that don't come from an error in the game. */
const ignored = /ResizeObserver loop (?:limit exceeded|completed with undelivered notifications)/i;

const keyOf = ({ kind, meta }: ClientErrorEvent, message: string) => {
  const start = message.slice(0, KEY_CHARACTERS);
  return kind === 'desync' ? [kind, meta?.matchId, meta?.kick, start].join('|') : `${kind}|${start}`;
};

/** Collects errors and sends them together. The same error counts once a minute, and the total is limited. */
export const createErrorReporter = ({
  enabled,
  context,
  dedupWindowMs = 60_000,
  flushDelayMs = 2000,
  maxPerSession = 15,
  now = Date.now,
  ...server
}: Options) => {
  const queue: object[] = [];
  const acceptedAt = new Map<string, number>();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let sent = 0;
  let stopped = false;

  const seenLately = (key: string) => {
    const at = acceptedAt.get(key);
    if (at !== undefined && now() - at < dedupWindowMs) return true;
    acceptedAt.set(key, now());
    if (acceptedAt.size > MOST_KEYS) {
      for (const [old, time] of acceptedAt) if (now() - time > dedupWindowMs) acceptedAt.delete(old);
    }
    return false;
  };

  const flushSoon = () => {
    timer ??= setTimeout(() => void flush(), flushDelayMs);
  };

  const flush = async (keepAlive = false): Promise<boolean> => {
    clearTimeout(timer);
    timer = undefined;
    if (queue.length === 0) return false;
    const events = queue.splice(0, BATCH);
    sent += events.length;
    const taken = await postReport(server, '/events/client-error', { events }, keepAlive);
    if (queue.length > 0) flushSoon();
    return taken;
  };

  return {
    /** Returns whether the error will be reported. */
    capture(event: ClientErrorEvent): boolean {
      if (stopped || !enabled()) return false;
      const message = event.message.trim().slice(0, 400);
      if (!message || ignored.test(message) || sent + queue.length >= maxPerSession) return false;
      if (seenLately(keyOf(event, message))) return false;

      const { release, build, nativeVersion, screen, stadium, model, graphics, network } = context();
      const { meta } = event;
      // Fields that are undefined are left out of the JSON.
      queue.push({
        kind: event.kind,
        message,
        stack: event.stack?.slice(0, 2000) || undefined,
        release,
        build,
        nativeVersion,
        screen: screen || undefined,
        stadium: stadium || undefined,
        model,
        graphics,
        network,
        meta: meta && Object.keys(meta).length > 0 ? meta : undefined,
      });
      if (queue.length >= BATCH) void flush();
      else flushSoon();
      return true;
    },
    flush,
    stop() {
      stopped = true;
      clearTimeout(timer);
      timer = undefined;
      queue.length = 0;
    },
  };
};
