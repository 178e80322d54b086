// What the player's figure wears. Kept on the device, so that it is dressed before the server answers.
import { createSignal } from '../base/signal.ts';
import { stored } from '../base/stored.ts';

const kept = stored('penalty.myOutfit');
const changed = createSignal<[outfit: readonly string[]]>();

const readKept = (): string[] => {
  const list = kept.read();
  return Array.isArray(list) && list.every(entry => typeof entry === 'string') ? list : [];
};

let outfit: readonly string[] = readKept();

/** The item ids of the outfit. The array stays the same object until the outfit changes. */
export const myOutfit = () => outfit;

export const setMyOutfit = (next: readonly string[]) => {
  outfit = next;
  kept.write(next);
  changed.tell(next);
};

export const onMyOutfit = changed.on;
