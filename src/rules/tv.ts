/**
 * A call with an optional `limit` that answers a total.
 */
export type TvCalls = {
  'GET /tv': { query: { limit?: number }; answer: { liveTotal: number } };
};
