import type { Club } from '../crowd/fans.ts';
import type { Shape } from '../tools/coated/shape.ts';
import type { Boards } from './boards.ts';
import type { Ground } from './ground.ts';
import type { Hour } from './light.ts';
import type { Masonry } from './masonry.ts';
import type { PlanName } from './plan.ts';
import type { Sky } from './sky.ts';

export type Stands = {
  masonry: Masonry;
  /** sRGB hex, as all colours of a theme */
  wall: string;
  trim: string;
  seat: string;
  /** without backs, so that the masonry shows */
  benches?: boolean;
  /** a big arena's; the low ones leave more of the country in sight */
  steep?: boolean;
  snow?: boolean;
};

/** Something that hangs over the walk, in the world, and the rectangles of its underside. */
export type Overhang = {
  shape: Shape;
  boxes: { xMin: number; xMax: number; zMin: number; zMax: number; bottom: number }[];
};

/**
 * A place to play in. The three cameras of the game see little of it, and each another part:
 * the shooter's sees ground, boards, `props` and three rows of the stand; the keeper's the `landmark` before the
 * skyline; the lobby's the `roof`, the `neighbour` and the first prop, grown as high as a house.
 */
export type Theme = {
  id: string;
  /** `shell` when not told */
  plan?: PlanName;
  hour: Hour;
  sky: Sky;
  ground: Ground;
  stands: Stands;
  boards: Boards;
  fans: Club;
  /** the colour of the country outside */
  land: string;
  /**
   * Left and right of the match goal, of any size. Up to about 1,500 triangles each: they also stand in the corners.
   */
  props: [() => Shape, () => Shape];
  /** Stands in the corners in place of the props, for those that would look wrong as high as a house. */
  corner?: () => Shape;
  /**
   * In the aisle straight behind the match goal, where the plan has one. Keep its colours deep: the keeper stands
   * before it.
   */
  aisle?: () => Shape;
  /** The k-th of some fifty on the walls of the stands: about 1 m high and 100 triangles. */
  ornament: (k: number) => Shape;
  /** One bay over a long stand, 14.5 m wide. Its origin is the top of the back wall. */
  roof?: (k: number) => Shape;
  /** Behind the far stand, in metres: what is between 7 and 32 m up and within 60 m to each side is seen. */
  landmark: () => Shape;
  /** On a hill behind the left stand, of any size. */
  neighbour: () => Shape;
  /** The k-th of thirty things on the horizon, and of seventy before them; in metres. */
  skyline: (next: () => number, k: number) => Shape;
  flora?: (next: () => number, k: number) => Shape;
  /** What hangs in the sky, in the world. */
  heavens?: () => Shape;
  overhangs?: () => Overhang[];
  /** More things on the ground where one walks, in the world. */
  obstacles?: () => Shape[];
};
