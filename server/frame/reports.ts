import type { ClientErrorEvent, ErrorContext } from '../../src/shell/reports/errors.ts';
import { always } from './calls.ts';
import { now } from './clock.ts';
import { writeEvent } from './event-log.ts';
import type { Family } from './family.ts';
import { isRecord } from './fields.ts';
import { createLimit } from './limits.ts';

const mostEvents = 10;

/**
 * Anybody may report. The log keeps the last 10 MB at least, and one address writes less than 1 MB a day once its first
 * 300 kB are used up: so nobody pushes out within a week what others have reported.
 */
const countBytes = createLimit({ burst: 300_000, perSecond: 10 }, now);

/** What a line of the log holds beside the event itself: its time and where it comes from. */
const lineStartBytes = 70;

const keep = (source: string, event: object, address: string) => {
  countBytes(address, lineStartBytes + Buffer.byteLength(JSON.stringify(event)));
  writeEvent(source, event);
};

type ReportedError = ClientErrorEvent & ErrorContext;

/** The longest text of each field; whatever else a report holds is left out. */
const textLimits: Record<Exclude<keyof ReportedError, 'nativeVersion' | 'meta'>, number> = {
  kind: 20,
  message: 400,
  stack: 2000,
  release: 40,
  build: 80,
  screen: 40,
  stadium: 40,
  model: 40,
  graphics: 10,
  network: 10,
};
const longestMeta = 2000;

const cleaned = (event: unknown) => {
  if (!isRecord(event)) return null;
  const texts = Object.entries(textLimits).flatMap(([name, limit]) => {
    const value = event[name];
    return typeof value === 'string' ? [[name, value.slice(0, limit)]] : [];
  });
  const numbers = ['nativeVersion', 'fpsAvg', 'fpsSlow', 'pingMs'].flatMap(name =>
    typeof event[name] === 'number' ? [[name, event[name]]] : [],
  );
  const meta = isRecord(event.meta) ? JSON.stringify(event.meta).slice(0, longestMeta) : undefined;
  return { ...Object.fromEntries([...texts, ...numbers]), ...(meta && { meta }) };
};

export const reports: Family = {
  name: 'reports',
  status: () => ({ flags: { eventLog: { on: true } } }),
  calls: {
    'POST /events/client-error': always(({ body, address }) => {
      const reported = Array.isArray(body.events) ? body.events.slice(0, mostEvents) : [];
      for (const event of reported.map(cleaned)) {
        if (event) keep('client-error', event, address);
      }
    }),

    'POST /events/perf': always(({ body, player, address }) => {
      keep('perf', { player: player.id, ...cleaned(body) }, address);
    }),
  },
};
