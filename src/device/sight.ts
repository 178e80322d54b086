/** A phone held upright: "Rotate your phone" covers the page then, by the same words in `start/page.css`. */
const upright = globalThis.matchMedia?.('(orientation: portrait) and (pointer: coarse)');

/** Whether the player sees the game: not while they use another app, nor while they hold the phone upright. */
export const isInSight = () => !globalThis.document?.hidden && !upright?.matches;

/** Called whenever that may have changed. */
export const onSightChange = (listener: () => void, signal?: AbortSignal) => {
  document.addEventListener('visibilitychange', listener, { signal });
  upright?.addEventListener('change', listener, { signal });
};
