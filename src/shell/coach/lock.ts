const listeners = new Set<(locked: boolean) => void>();
let locked = false;

/** While the Coach holds a new player, the lobby shows only the two of them and there is no chat. */
export const isTutorialLocked = () => locked;

export const setTutorialLocked = (on: boolean) => {
  if (on === locked) return;
  locked = on;
  for (const listener of [...listeners]) listener(on);
};

export const onTutorialLock = (listener: (locked: boolean) => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};
