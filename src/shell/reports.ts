import { deviceModel, networkKind } from '../device/names.ts';
import { isPageHidden, webUpdatePlugin } from '../device/native.ts';
import { storedGpuName } from '../device/tier.ts';
import { serverOrigin } from '../net/origin.ts';
import type { Session } from '../net/session.ts';
import { appVersion, BUILD_VERSION, displayVersion } from '../net/version.ts';
import type { Prefs } from './prefs.ts';
import { describeError } from './reports/describe.ts';
import { type ClientErrorEvent, createErrorReporter } from './reports/errors.ts';
import { createPerfReporter } from './reports/performance.ts';
import type { Router } from './router.ts';

export { describeError } from './reports/describe.ts';
export type { ClientErrorEvent } from './reports/errors.ts';

const PERF_EVERY_MS = 600_000;

export type Telemetry = ReturnType<typeof installTelemetry>;
let current: Telemetry | null = null;

/** Reports an error that the game itself has noticed. Does nothing until reports have been set up. */
export const reportClientError = (event: ClientErrorEvent) => {
  current?.report(event);
};

/** Records a ping, in milliseconds. */
export const recordPing = (ms: number) => {
  current?.recordPing(ms);
};

/** Records the time between two frames, in milliseconds. Frames of a calm scene don't count. */
export const recordFrame = (ms: number) => {
  current?.recordFrame(ms);
};

type TelemetryParts = {
  session: Pick<Session, 'status' | 'flag' | 'peekToken'>;
  router: Pick<Router, 'current'>;
  prefs: Pick<Prefs, 'graphics'>;
  canvas: HTMLCanvasElement;
  /** The id of the present stadium. */
  stadium(): string;
};

const usedHeapMb = () => {
  const heap = (performance as { memory?: { usedJSHeapSize?: number } }).memory?.usedJSHeapSize;
  return typeof heap === 'number' ? Math.round(heap / 1_048_576) : undefined;
};

const aboutUncaught = ({ error, message, filename, lineno, colno }: ErrorEvent): ClientErrorEvent => {
  const fallback = message || 'Uncaught error';
  const words = error ? describeError(error, fallback) : { message: fallback };
  // The browser tells nothing about errors in other servers' scripts, so the page's state is reported.
  const blind = !error || words.message === 'Script error.';
  const facts = {
    file: filename?.split(/[?#]/)[0]?.split('/').at(-1)?.slice(0, 80) || undefined,
    line: lineno > 0 ? lineno : undefined,
    col: colno > 0 ? colno : undefined,
    readyState: blind ? document.readyState : undefined,
    heapMb: blind ? usedHeapMb() : undefined,
  };
  const meta = Object.fromEntries(Object.entries(facts).filter(([, value]) => value !== undefined));
  return { kind: 'error', ...words, meta };
};

/** Reports errors, and from time to time how smoothly the game runs, unless the server wants no reports. */
export const installTelemetry = ({ session, router, prefs, canvas, stadium }: TelemetryParts) => {
  const stop = new AbortController();
  const { signal } = stop;
  let nativeVersion: number | undefined;
  webUpdatePlugin()
    ?.info()
    .then(
      info => {
        if (typeof info?.nativeVersion === 'number') nativeVersion = info.nativeVersion;
      },
      () => {}, // The report is sent without it.
    );

  const server = {
    baseUrl: serverOrigin,
    version: appVersion,
    getToken: () => session.peekToken(),
    enabled: () => !session.status || session.flag('eventLog'),
  };
  const device = () => ({
    model: deviceModel(navigator.userAgent, storedGpuName()),
    graphics: prefs.graphics,
    network: networkKind(),
  });

  const errors = createErrorReporter({
    ...server,
    context: () => ({
      ...device(),
      release: displayVersion,
      build: BUILD_VERSION,
      nativeVersion,
      screen: router.current ?? undefined,
      stadium: stadium(),
    }),
  });
  const performanceReport = createPerfReporter({
    ...server,
    context: () => ({ ...device(), stadium: stadium() }),
  });

  const flushForGood = () => {
    void errors.flush(true);
    void performanceReport.flush(true);
  };

  addEventListener('error', event => errors.capture(aboutUncaught(event)), { signal });
  addEventListener(
    'unhandledrejection',
    ({ reason }) =>
      errors.capture({ kind: 'rejection', ...describeError(reason, 'Unhandled promise rejection') }),
    { signal },
  );
  canvas.addEventListener(
    'webglcontextlost',
    () => {
      errors.capture({
        kind: 'webgl',
        message: 'WebGL context lost',
        meta: { gpu: storedGpuName().slice(0, 80) },
      });
      void errors.flush(true);
    },
    { signal },
  );
  document.addEventListener('visibilitychange', () => isPageHidden() && flushForGood(), { signal });
  addEventListener('pagehide', flushForGood, { signal });
  const perfTimer = setInterval(() => {
    if (!isPageHidden()) void performanceReport.flush();
  }, PERF_EVERY_MS);

  const telemetry = {
    recordFrame: (ms: number) => performanceReport.collector.recordFrame(ms),
    recordPing: (ms: number) => performanceReport.collector.recordPing(ms),
    report: (event: ClientErrorEvent) => void errors.capture(event),
    flush: (keepAlive = false) => errors.flush(keepAlive),
    stop() {
      stop.abort();
      clearInterval(perfTimer);
      errors.stop();
      if (current === telemetry) current = null;
    },
  };
  current = telemetry;
  return telemetry;
};
