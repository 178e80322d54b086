import { createCleanups } from '../base/cleanups.ts';
import type { Api } from './api.ts';
import type { Session } from './session.ts';

const pingEveryMs = 10_000;

/** Longer than any call is waited for: a page that measures this was asleep meanwhile. */
const asleepMs = 10_000;

/** Measures one round trip to the server in milliseconds. Returns null when it doesn't answer. */
export const timeServer = async (api: Pick<Api, 'call'>): Promise<number | null> => {
  const askedAt = performance.now();
  try {
    await api.call('GET /status');
  } catch {
    return null;
  }
  const ms = performance.now() - askedAt;
  return ms < asleepMs ? Math.max(1, ms) : timeServer(api);
};

type LatencyParts = {
  api: Pick<Api, 'call'>;
  session: Pick<Session, 'state'>;
  show(ms: number | null): void;
};

/** Measures the connection at intervals. Returns a function that ends this. */
export const watchServerLatency = ({ api, session, show }: LatencyParts) => {
  const cleanups = createCleanups();
  const measure = async () => {
    const ms = session.state === 'ready' ? await timeServer(api) : null;
    if (!cleanups.done) show(ms);
  };
  void measure();
  cleanups.every(pingEveryMs, measure);
  return cleanups.run;
};
