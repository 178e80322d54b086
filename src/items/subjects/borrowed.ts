import type { Object3D } from 'three';
import type { StageSubject, SubjectSize } from '../../world/stage/view.ts';

export const figureSize: SubjectSize = { height: 2.1, radius: 0.56 };

/** Shows something on the stage that stands in the scene already, and stays there. */
export const borrowedSubject = (object: Object3D, size?: SubjectSize): StageSubject => ({
  object,
  borrowed: true,
  size,
});
