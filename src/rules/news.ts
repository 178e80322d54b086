/**
 * Types the news request: an optional limit goes out, and only an unread count comes back.
 */
export type NewsCalls = {
  'GET /news': { query: { limit?: number }; answer: { unread: number } };
};
