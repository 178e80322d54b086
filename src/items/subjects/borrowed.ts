import type { Object3D } from 'three';
import type { StageSubject, SubjectSize } from '../../world/stage/view.ts';
import { dresserOf } from '../figure/dresser.ts';

export const figureSize: SubjectSize = { height: 2.1, radius: 0.56 };

const aboveHat = 0.03;

/** The same with room for whatever the figure wears on its head, be it antlers. */
export const sizeWithHat = (figure: Object3D): SubjectSize => ({
  ...figureSize,
  get height() {
    return Math.max(figureSize.height, (dresserOf(figure)?.outfit.top ?? 0) + aboveHat);
  },
});

/** Shows something on the stage that stands in the scene already, and stays there. */
export const borrowedSubject = (object: Object3D, size?: SubjectSize): StageSubject => ({
  object,
  borrowed: true,
  size,
});
