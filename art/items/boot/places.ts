// Where things can sit on a left boot.
import { radians } from '../../../src/base/numbers.ts';
import { several } from '../../tools/several.ts';
import { facing, shifted, sized, spun } from '../gear/limb.ts';
import { paired, type Wear } from '../wear.ts';
import { type Foot, footMiddle as middle } from './foot.ts';

/**
 * Sets wear 0.003 off the foot, facing straight out from the surface there. Here down is a share,
 * from 0 at the opening to 1 at the lower edge.
 */
export const on = (foot: Foot, turnDeg: number, down: number, ...wear: Wear[]) =>
  facing(foot.over(turnDeg, down, 0.003), foot.out(turnDeg, down), wear);
/**
 * Here y is metres up the leg. The direction is kept level, so a flared shaft does not tilt what
 * sits on it.
 */
export const onLeg = (foot: Foot, turnDeg: number, y: number, ...wear: Wear[]) =>
  facing(foot.round(turnDeg, y, 0.005), [Math.sin(radians(turnDeg)), 0, Math.cos(radians(turnDeg))], wear);
/**
 * Mirrors about the middle of this foot, not of the body: the wear is moved to x 0, paired and
 * moved back. A piece at x 0.198 gets its twin at 0.042.
 */
export const bothSides = (wear: Wear) => shifted([middle, 0, 0], paired(shifted([-middle, 0, 0], wear)));
/**
 * Keeps the wear upright whatever the slope, sunk 0.004 so that its base does not float.
 */
export const uprightOn = (foot: Foot, down: number, ...wear: Wear[]) =>
  shifted(foot.over(0, down, -0.004), wear);

/**
 * Each place takes a charm already coloured and sets its size and tilt for that spot.
 */
export const places: Record<string, (charm: Wear, foot: Foot) => Wear> = {
  toe: (charm, foot) => facing(foot.over(0, 0.6, 0.012), [0, 0.8, 1], charm),
  bigToe: (charm, foot) => facing(foot.over(0, 0.55, 0.022), [0.2, 0.6, 1], sized(1.5, charm)),
  instep: (charm, foot) => on(foot, 0, 0.3, shifted([0, 0, 0.012], charm)),
  side: (charm, foot) => on(foot, 88, 0.55, sized(0.85, charm)),
  // A low shoe's top would put this too far down, so 0.13 is the least height.
  ankle: (charm, foot) => onLeg(foot, 75, Math.max(0.13, foot.top - 0.06), shifted([0, 0, 0.008], charm)),
  shin: (charm, foot) => onLeg(foot, 10, foot.top - 0.05, shifted([0, 0, 0.012], charm)),
  heel: (charm, foot) =>
    bothSides(
      shifted(
        foot.round(112, 0.125 + foot.raise * 0.4, 0.016),
        spun([0, 68, 0], spun([0, 0, -26], sized(1.35, charm))),
      ),
    ),
  rim: (charm, foot) =>
    several(8, k => onLeg(foot, k * 45, foot.top - 0.014, spun([24, 0, 0], sized(0.85, charm)))),
  fringe: (charm, foot) =>
    several(8, k => onLeg(foot, k * 45, foot.top + 0.004, spun([150, 0, 0], sized(0.85, charm)))),
  // Nine charms, 40 degrees apart, just above the lower edge.
  tread: (charm, foot) =>
    several(9, k =>
      facing(
        foot.at(k * 40, 0.97),
        [Math.sin(radians(k * 40)), 0, Math.cos(radians(k * 40)) * 0.6],
        spun([38, 0, 0], sized(0.85, charm)),
      ),
    ),
  ridge: (charm, foot) =>
    [0.3, 0.48, 0.66].map(down =>
      uprightOn(foot, down, spun([16, 0, 0], spun([0, 70, 0], sized(0.8, charm)))),
    ),
  // The angles and heights are uneven on purpose of scatter; each pair is a turn and a share down.
  dotted: (charm, foot) =>
    [
      [25, 0.6],
      [-35, 0.55],
      [70, 0.62],
      [115, 0.45],
      [-100, 0.5],
    ].map(([turn, down]) => on(foot, turn, down, sized(0.65, charm))),
};
