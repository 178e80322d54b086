type Locked = { reason: string; onLocked?: () => void };

const lockHandlers = new WeakMap<Element, () => void>();

/** Locks a control with the reason that the player is told, or unlocks it when there is none. */
export const setLocked = (element: HTMLElement, reason?: string | null, onLocked?: () => void): void => {
  lockHandlers.delete(element);
  element.classList.toggle('live-locked', Boolean(reason));
  if (!reason) {
    delete element.dataset.locked;
    return;
  }
  element.dataset.locked = reason;
  if (onLocked) lockHandlers.set(element, onLocked);
};

export const lockOf = (element: HTMLElement): Locked | null => {
  const reason = element.dataset.locked;
  return reason ? { reason, onLocked: lockHandlers.get(element) } : null;
};
