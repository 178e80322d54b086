import { type Stored, stored } from '../base/stored.ts';
import {
  builtInOrigins,
  configuredOrigin,
  fallbackOrigin,
  normalizeOrigin,
  preferredOrigins,
} from './version.ts';

const probeTimeoutMs = 2500;

type Transport = typeof fetch;

type OriginSettings = {
  configured: string;
  preferred: string[];
  fallback: string;
  builtIn: string[];
  /** The server that the page names, or else the one it comes from. */
  pageOrigin: () => string;
  store: Pick<Stored, 'get' | 'set'>;
};

/** A server that delivers the page writes `/` into it. Without that, the usual port of the page's host is used. */
const originOfPage = () => {
  if (typeof document === 'undefined') return 'http://localhost:2567';
  const named = document.querySelector<HTMLMetaElement>('meta[name="game-server"]')?.content ?? '';
  return named
    ? normalizeOrigin(new URL(named, location.href).href)
    : `${location.protocol}//${location.hostname}:2567`;
};

export const probeOrigin = async (
  origin: string,
  timeoutMs = probeTimeoutMs,
  transport: Transport = fetch,
  signal?: AbortSignal,
): Promise<string> => {
  const abort = new AbortController();
  const stop = () => abort.abort();
  const timer = setTimeout(stop, timeoutMs);
  signal?.addEventListener('abort', stop);
  try {
    const answer = await transport(`${origin}/status`, { cache: 'no-store', signal: abort.signal });
    if (!answer.ok) throw new Error(`HTTP ${answer.status}`);
    return origin;
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', stop);
  }
};

type ChoiceOptions = { env?: string; force?: boolean; timeoutMs?: number; transport?: Transport };

export const createOriginChoice = (settings: OriginSettings) => {
  const { configured, preferred, fallback, builtIn, pageOrigin, store } = settings;
  let chosen: string | null = null;
  let decided = false;
  let pending: Promise<string> | null = null;

  const isKnownServerOrigin = (origin: string) => builtIn.includes(normalizeOrigin(origin));

  const storedServerOrigin = () => {
    const origin = store.get() ?? '';
    return preferred.includes(origin) ? origin : null;
  };

  const rememberServerOrigin = store.set;

  const serverOrigin = (): string => {
    const origin = normalizeOrigin(configured) || pageOrigin();
    if (!isKnownServerOrigin(origin)) return origin;
    return chosen ?? storedServerOrigin() ?? (preferred.includes(origin) ? origin : (preferred[0] ?? origin));
  };

  const choose = async (timeoutMs: number, transport: Transport): Promise<string> => {
    const race = new AbortController();
    const probes = preferred.map(origin => probeOrigin(origin, timeoutMs, transport, race.signal));
    const quickest = await Promise.any(probes).catch(() => null);
    race.abort();
    if (quickest) rememberServerOrigin(quickest);
    const found = quickest ?? (await probeOrigin(fallback, timeoutMs, transport).catch(() => null));
    decided = found !== null;
    if (found === null) return serverOrigin();
    chosen = found;
    return found;
  };

  const chooseServerOrigin = async ({
    env = configured,
    force = false,
    timeoutMs = probeTimeoutMs,
    transport = fetch,
  }: ChoiceOptions = {}): Promise<string> => {
    if (!isKnownServerOrigin(env)) return normalizeOrigin(env) || serverOrigin();
    if (!force) {
      if (decided && chosen) return chosen;
      if (pending) return pending;
    }
    const choice = choose(timeoutMs, transport).finally(() => {
      if (pending === choice) pending = null;
    });
    pending = choice;
    return choice;
  };

  return {
    serverOrigin,
    chooseServerOrigin,
    isKnownServerOrigin,
    isBuiltInServerOrigin: (origin = configured) => isKnownServerOrigin(origin),
  };
};

export const { serverOrigin, chooseServerOrigin, isKnownServerOrigin, isBuiltInServerOrigin } =
  createOriginChoice({
    configured: configuredOrigin,
    preferred: preferredOrigins,
    fallback: fallbackOrigin,
    builtIn: builtInOrigins,
    pageOrigin: originOfPage,
    store: stored('penalty.serverOrigin'),
  });
