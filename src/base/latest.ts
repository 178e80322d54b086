export type Turn = { readonly isLatest: boolean };

/**
 * Tells whether an answer is still the one that was asked for last:
 * `const mine = latest.begin(); const card = await load(); if (mine.isLatest) draw(card);`
 */
export const createLatest = () => {
  let newest = 0;
  const current = (): Turn => {
    const mine = newest;
    return {
      get isLatest() {
        return mine === newest;
      },
    };
  };
  /**
   * Asks for something that the server also tells of by itself: `news.ask(() => api.call('GET /knockout'))`. What was
   * told while the answer was on its way is newer (`news.drop()`), so that it is asked for again.
   */
  const ask = async <Answer>(load: () => Promise<Answer>): Promise<Answer> => {
    const mine = current();
    const answer = await load();
    return mine.isLatest ? answer : ask(load);
  };
  return {
    ask,
    /** Begins a new turn. All earlier ones are outdated from then on. */
    begin(): Turn {
      newest += 1;
      return current();
    },
    /** The running turn, for one more request within it. */
    current,
    /** Makes everything outdated that is still on its way. */
    drop() {
      newest += 1;
    },
  };
};
