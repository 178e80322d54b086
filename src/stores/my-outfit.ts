// What the player's own figure wears. Kept on the device, so that he looks himself before the server has answered.
import { createSignal } from '../base/signal.ts';
import { stored } from '../base/stored.ts';

const kept = stored('penalty.myOutfit');
const changed = createSignal<[outfit: readonly string[]]>();

const readKept = (): string[] => {
  const list = kept.read();
  return Array.isArray(list) && list.every(entry => typeof entry === 'string') ? list : [];
};

let outfit: readonly string[] = readKept();

/** The same list object until it changes. */
export const myOutfit = () => outfit;

export const setMyOutfit = (next: readonly string[]) => {
  outfit = next;
  kept.write(next);
  changed.tell(next);
};

export const onMyOutfit = changed.on;
