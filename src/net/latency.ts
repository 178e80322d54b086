import { createCleanups } from '../base/cleanups.ts';
import type { Api } from './api.ts';
import type { Session } from './session.ts';

const pingEveryMs = 10_000;

/** Measures one round trip to the server in milliseconds. Returns null when it doesn't answer. */
export const timeServer = (api: Pick<Api, 'call'>): Promise<number | null> => {
  const askedAt = performance.now();
  return api.call('GET /status').then(
    () => Math.max(1, performance.now() - askedAt),
    () => null,
  );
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
