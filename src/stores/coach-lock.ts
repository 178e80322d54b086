import { createSignal } from '../base/signal.ts';

const changed = createSignal<[locked: boolean]>();
let locked = false;

/** True while the Coach teaches a new player. The lobby then shows only the two of them, and there is no chat. */
export const isTutorialLocked = () => locked;

export const setTutorialLocked = (on: boolean) => {
  if (on === locked) return;
  locked = on;
  changed.tell(on);
};

export const onTutorialLock = changed.on;
