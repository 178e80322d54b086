/** The page's clock may be a little ahead of the server's. Asked too early, the server would answer as before the end. */
const aheadMs = 1000;
/** How soon to ask again while no later end is known, as when the line was lost just then. */
const againAfterMs = 10_000;

/**
 * Says when to ask the server for what follows something that ends: `renewal.endsAt(view.endsAt)` after each answer, and
 * `if (renewal.isDue()) load()` every second. An end that is past when it comes is never due: if each answer named it
 * again, the page would ask for ever.
 */
export const createRenewal = (now: () => number) => {
  let end: number | undefined;
  let dueAt = Infinity;
  return {
    endsAt(at = Infinity) {
      if (at !== end) dueAt = at <= now() ? Infinity : at + aheadMs;
      end = at;
    },
    isDue() {
      if (now() < dueAt) return false;
      dueAt = now() + againAfterMs;
      return true;
    },
  };
};
