import type { Object3D } from 'three';
import type { Place } from '../shell/context.ts';
import type { BlobShadowEntry } from '../world/air/blob-shadows.ts';

/** What stands in the scene, as far as the engine must know it: the lobby's row and the pitch. */
export type World = {
  /** Things whose shaders depend on the scene's lights, also while they aren't in the scene. */
  groups: Object3D[];
  /** Takes one of the two places into the scene and the other out of it. */
  show(place: Place): void;
  /** After the page or the shown place has changed. */
  resize(): void;
  /** Whether the lobby's people do more than breathe. */
  rowMoves(): boolean;
  /** Whether a kick is under way, for which every frame is drawn. */
  highAction(): boolean;
  /** Writes where shadows lie on the ground, for devices that can't have real ones; answers how many there are. */
  groundShadows(entries: BlobShadowEntry[]): number;
};
