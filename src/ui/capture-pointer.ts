/**
 * Sends all of a finger's movements to the element, also when it leaves it. A finger that has been lifted already
 * can't be held any more, which does no harm.
 */
export const capturePointer = (element: Element, pointerId: number) => {
  try {
    element.setPointerCapture(pointerId);
  } catch {
    // The element still hears of everything that happens over it.
  }
};
