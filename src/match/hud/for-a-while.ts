/**
 * Shows elements for a time, which starts anew with each call. With 0 milliseconds they stay until they are
 * hidden.
 */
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

/**
 * The browser restarts an animation only if it has noticed that the class was gone. Reading the computed style
 * makes it notice, without laying out the page.
 */
const letItBeSeen = (element: HTMLElement) => void getComputedStyle(element).animationName;

/** Shakes an element once. The returned function ends the shake early. */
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

/** Plays a class's animation from its start, even if the element has the class: `restart(button, 'sent')`. */
export const restart = (element: HTMLElement, name: string) => {
  element.classList.remove(name);
  letItBeSeen(element);
  element.classList.add(name);
};
