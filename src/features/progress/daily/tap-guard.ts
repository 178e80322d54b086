const kinds = ['pointerdown', 'pointerup', 'click'];

/** Ignores taps on a sheet that has just opened by itself: they were meant for what lay under it. */
export const sheetTapGuard = (element: Element, ms: number, now = () => performance.now()) => {
  let since: number | null = null;
  let frame = 0;
  // The time begins when the sheet is in the page, as it may have to wait behind another one.
  const awaitPage = () => {
    if (element.isConnected) since ??= now();
    else frame = requestAnimationFrame(awaitPage);
  };
  const hold = (event: Event) => {
    if (!element.isConnected) return;
    since ??= now();
    if (now() - since >= ms) return end();
    if (!(element.closest('.live-modal') ?? element).contains(event.target as Node)) return;
    event.stopPropagation();
    event.preventDefault();
  };
  const end = () => {
    cancelAnimationFrame(frame);
    for (const kind of kinds) removeEventListener(kind, hold, true);
  };
  for (const kind of kinds) addEventListener(kind, hold, true);
  awaitPage();
  return end;
};
