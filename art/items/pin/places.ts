// Where a badge sits on each body's shirt, and how it leans there.
import { type BodyKind, torso } from '../../figure/body/forms.ts';
import type { Vec3 } from '../../tools/mesh.ts';

export const badgePlaces: Record<Exclude<BodyKind, 'market'>, Vec3> = {
  boy: torso.boy.at(-24, 1.13, 0.008),
  /** Straight behind the boy's, which hides it in the picture. */
  girl: torso.girl.at(-27, 1.13, 0.008),
};

export const badgeTurn: Vec3 = [-10, -19, 0];
