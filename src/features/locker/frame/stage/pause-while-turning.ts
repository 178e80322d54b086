/**
 * Turns pointer, wheel and view signals into one class on the page and the root element. A press
 * alone does nothing: a drag, a wheel step or a view that moves during a press switches the class
 * on through `mark`. `settle` takes it off after a rest, provided no pointer is held and the view
 * is still.
 */
const dragFromPx = 6;
const restMs = 260;

/** While the player turns the figure, the page's animations pause (`.lk-stage-spinning`), so that turning is smooth. */
export const pauseWhileTurning = (box: HTMLElement, page: HTMLElement) => {
  const listening = new AbortController();
  const options = { signal: listening.signal, passive: true, capture: true };
  let press: { x: number; y: number } | null = null;
  let moving = false;
  let marked = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const mark = (on: boolean) => {
    // Runs even when nothing changes, so a new turn cancels the switch-off that an earlier
    // `settle` had planned.
    clearTimeout(timer);
    if (on === marked) return;
    marked = on;
    for (const element of [page, document.documentElement]) element.classList.toggle('lk-stage-spinning', on);
  };
  const settle = () => {
    clearTimeout(timer);
    if (marked && !press && !moving) timer = setTimeout(mark, restMs, false);
  };
  const hold = ({ clientX: x, clientY: y }: PointerEvent) => {
    press = { x, y };
  };
  const drag = ({ clientX, clientY }: PointerEvent) => {
    if (press && Math.hypot(clientX - press.x, clientY - press.y) >= dragFromPx) mark(true);
  };
  const letGo = () => {
    press = null;
    settle();
  };
  const roll = () => {
    mark(true);
    settle();
  };

  box.addEventListener('pointerdown', hold, options);
  box.addEventListener('wheel', roll, options);
  // A drag may leave the box, so moves and releases are heard on the window.
  addEventListener('pointermove', drag, options);
  for (const end of ['pointerup', 'pointercancel']) addEventListener(end, letGo, options);

  return {
    viewMoves(now: boolean) {
      moving = now;
      if (moving && press) mark(true);
      settle();
    },
    clear: () => mark(false),
    dispose() {
      mark(false);
      listening.abort();
    },
  };
};
