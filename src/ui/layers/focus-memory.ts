/**
 * Keeps the keyboard's place while buttons are drawn anew: call it before, and what it returns afterwards. The focus goes
 * to the button in the same place, as to "Wear" after "Buy". That answers whether one of them had the focus.
 */
export const snapshotFocus = (element: Element, buttons = 'button') => {
  const all = () => [...element.querySelectorAll<HTMLElement>(buttons)];
  const place = all().indexOf(document.activeElement as HTMLElement);
  return (): boolean => {
    if (place < 0) return false;
    (all()[place] ?? all().at(-1))?.focus({ preventScroll: true });
    return true;
  };
};
