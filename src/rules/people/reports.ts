/**
 * Types two reports: a list of error events, and performance figures where only `pingMs` may be
 * missing.
 */
export type ReportCalls = {
  'POST /events/client-error': { body: { events: object[] } };
  'POST /events/perf': {
    body: {
      model: string;
      stadium: string;
      graphics: string;
      network: string;
      fpsAvg: number;
      fpsSlow: number;
      pingMs?: number;
    };
  };
};
