const kinds = ['pointerdown', 'pointerup', 'click'];

/** A sheet that comes by itself must not take a tap that was meant for what lay under it. Returns what ends the guard. */
export const sheetTapGuard = (element: Element, ms: number, now = () => performance.now()) => {
  let since: number | null = null;
  let frame = 0;
  // It may wait behind another sheet.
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
