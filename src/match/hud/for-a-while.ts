/** Shows elements for a time; a new call starts that time afresh. Without an end they stay until hidden. */
export const forAWhile = (...elements: HTMLElement[]) => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const hide = () => {
    clearTimeout(timer);
    for (const element of elements) element.hidden = true;
  };
  return {
    show(ms: number) {
      clearTimeout(timer);
      for (const element of elements) element.hidden = false;
      if (ms > 0) timer = setTimeout(hide, ms);
    },
    hide,
  };
};

const shakeMs = 420;

/** An animation starts over only when the page has seen its class gone. A look at the style does; no layout is needed. */
const letItBeSeen = (element: HTMLElement) => void getComputedStyle(element).animationName;

/** Shakes an element once; the result ends it early. */
export const shakeOnce = (element: HTMLElement, ...classes: string[]): (() => void) => {
  const all = ['fh-shake', ...classes];
  element.classList.remove(...all);
  letItBeSeen(element);
  element.classList.add(...all);
  const end = () => element.classList.remove(...all);
  const timer = setTimeout(end, shakeMs);
  return () => {
    clearTimeout(timer);
    end();
  };
};

/** Plays a class's animation from its start. */
export const restart = (element: HTMLElement, name: string) => {
  element.classList.remove(name);
  letItBeSeen(element);
  element.classList.add(name);
};
