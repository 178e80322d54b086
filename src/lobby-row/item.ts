import { type Object3D, Vector3 } from 'three';
import { radians } from '../base/numbers.ts';
import type { LobbyPerson } from '../rules/people/lobby.ts';
import { lineupSpots } from '../world/camera/presets.ts';

export type RowKind = 'you' | 'play' | 'entrance' | 'boss' | 'person' | 'market';

/** One figure or entrance of the lobby's row. */
export type LobbyRowItem = {
  /** Its slot, and its position on the rail. */
  readonly index: number;
  readonly kind: RowKind;
  readonly id: string;
  readonly root: Object3D;
  /** Only on the places for other people: who stands there, and how far they have faded in. */
  readonly person?: LobbyPerson | null;
  readonly fade?: number;
  /** Called only while the item is in view. */
  update(dt: number): void;
};

export const slotStep = new Vector3(...lineupSpots.step);

export const slotAt = (index: number) => new Vector3(...lineupSpots.first).addScaledVector(slotStep, index);

/** Puts an object on its slot, facing the camera. */
export const putOnSlot = (root: Object3D, index: number) => {
  root.position.copy(slotAt(index));
  root.rotation.y = radians(94);
};
