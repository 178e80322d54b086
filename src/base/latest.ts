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
  return {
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
