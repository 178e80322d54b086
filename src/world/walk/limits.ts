import table from '../../data/walk-limits.json' with { type: 'json' };
import overhangs from '../../data/walk-overhangs.json' with { type: 'json' };

export type Rectangle = { xMin: number; xMax: number; zMin: number; zMax: number };

/** Something in the way: it stands on the ground up to `top`, or hangs above it down to `bottom`. */
export type WalkBox = Rectangle & { top?: number; bottom?: number };

/** Where the eye of somebody who walks through a stadium may go. */
export type WalkLimits = {
  area: Rectangle;
  boxes: readonly WalkBox[];
  eye: { min: number; max: number; start: number };
  radius: number;
  /** Holes in the floor. */
  patches: readonly Rectangle[];
};

export const HALFWAY_Z = table.halfwayZ;
/** Nobody can pass over a thing of this height or more. */
export const STANDABLE_TOP = table.eye.max + table.radius - 0.25;
const highestEye = 12;

const models = new Map<string, Pick<WalkLimits, 'area' | 'boxes' | 'patches'>>(Object.entries(table.models));

const hanging = new Map<string, readonly WalkBox[]>(Object.entries(overhangs));

/** Awnings, branches and beams that one can walk under. */
const extraWalkBoxes = (model: string) => hanging.get(model) ?? [];

/** A stadium that the table doesn't know is walked like the classic one. */
export const walkLimitsFor = (model: string): WalkLimits => {
  const { area, boxes, patches } = models.get(model) ?? table.models.classic;
  return {
    area,
    boxes: [...boxes, ...extraWalkBoxes(model)],
    patches,
    eye: { ...table.eye, max: highestEye },
    radius: table.radius,
  };
};
