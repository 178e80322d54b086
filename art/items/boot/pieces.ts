// The pieces of a left boot.
import { leg } from '../../figure/body/forms.ts';
import { mix, place, type Vec3 } from '../../tools/mesh.ts';
import { several } from '../../tools/several.ts';
import { spaced } from '../../tools/sheet.ts';
import { puffyDisc, puffyLeaf } from '../../tools/solids/flat.ts';
import { hoop, horn, rod } from '../../tools/solids/long.ts';
import { blob, brick, lump, turnedFromTop } from '../../tools/solids/round.ts';
import { charms, eye } from '../gear/charms.ts';
import { facing, shifted, sized, spun } from '../gear/limb.ts';
import { rainbow } from '../prints/panel.ts';
import { cloth, darker, gloss, lit, metal, paired, soot, type Wear } from '../wear.ts';
import { type Foot, footMiddle as middle } from './foot.ts';
import { bothSides, on, onLeg, uprightOn } from './places.ts';
import { type Piece, rings, soles } from './soles.ts';

/** A roll round the leg. */
const collar = (foot: Foot, from: number, to: number, thick: number, flare = 0) =>
  rings(
    [
      [from, -0.02],
      [from, thick * 0.6 + flare],
      [(from + to) / 2, thick + flare / 2],
      [to, thick * 0.6],
      [to, -0.006],
    ],
    foot.round,
    12,
  );

/**
 * A band over the instep whose ends slant down towards the sole. With down 0.3 and a reach of 100
 * degrees the middle lies at 0.3 and the ends at 0.3 + 0.6 = 0.9; a larger down or reach could
 * carry the ends past the upper's lower edge at 1.
 */
const across = (foot: Foot, down: number, reachDeg: number, radius: number, flat = 1) =>
  horn(
    spaced(-reachDeg, reachDeg, reachDeg > 50 ? 6 : 2).map(turn =>
      foot.over(turn, down + (Math.abs(turn) / 100) ** 2 * 0.6, 0.003),
    ),
    [radius],
    { steps: 1, sides: 4, flat },
  );

/**
 * The tyre's profile starts and ends at radius 0, so both faces are closed. It is turned with its
 * axis upright, tipped by 90 degrees, and then faced along x so that the axle points sideways. The
 * hub lies at 0.011, level with the outer face.
 */
const wheel = (at: Vec3, radius: number, tyre: string, hub: string): Wear =>
  facing(
    at,
    [1, 0, 0],
    gloss(
      tyre,
      place(
        turnedFromTop(
          [
            [0, 0.011],
            [radius, 0.011],
            [radius, -0.011],
            [0, -0.011],
          ],
          { sides: 8, creaseDeg: 60 },
        ),
        { turnDeg: [90, 0, 0] },
      ),
    ),
    metal(hub, puffyDisc(radius * 0.5, { z: 0.011, corners: 6 })),
  );
/**
 * A pair at equal angles on either side of the toe, which is at 0 degrees.
 */
const eyes = (foot: Foot, down: number, radius: number, white?: string, turnDeg = 26) =>
  [-turnDeg, turnDeg].map(turn => on(foot, turn, down, eye(radius, white)));
const toes = (foot: Foot, count: number, make: (k: number) => Wear) =>
  several(count, (k, share) => {
    // A share of 0.5 gives 0, straight ahead; 0 and 1 would give -38 and 38. Dividing by 130 below
    // splays the outer toes slightly, to about 0.29 sideways for 1 forward.
    const turn = (share - 0.5) * 76;
    return facing(foot.at(turn, 0.9), [turn / 130, 0, 1], make(k));
  });
/**
 * Looked up by name in bootItem, with the soles in the same table. A piece added here under a
 * sole's name would replace that sole, because the spread comes first.
 */
export const pieces: Record<string, Piece> = {
  ...soles,
  // Closes the opening with a shallow funnel: out 0 brings all points together 0.012 below the
  // top, and out 1 puts them on the rim. The rim is the leg's ring for a boot with a shaft and the
  // foot's own edge for a low shoe, so both the points and the number of sides depend on shaft.
  lining: (a, _, __, foot) =>
    cloth(
      darker(a, 0.5),
      rings(
        [
          [0, 0],
          [1, 0],
        ],
        (turn, out) =>
          mix(
            [middle, foot.top - 0.012, -0.016],
            foot.shaft ? leg.at(turn, foot.top, foot.liftAt(foot.top)) : foot.at(turn, 0),
            out,
          ),
        foot.shaft ? 12 : undefined,
      ),
    ),
  // A low shoe has three laces, starting near its opening; a boot with a shaft has two, starting
  // lower down.
  laces: (a, _, __, foot) =>
    cloth(
      a,
      (foot.shaft ? [0.26, 0.4] : [0.14, 0.28, 0.41]).map(down => across(foot, down, 27, 0.0075)),
    ),
  // Laces up the shaft, at heights in metres rather than shares of the foot. The top has to lie
  // above 0.178, and higher still with a raise, or the range runs downwards.
  ladder: (a, _, __, foot) =>
    cloth(
      a,
      spaced(0.16 + foot.raise * 0.3, foot.top - 0.018, foot.top > 0.25 ? 3 : 1).map(y =>
        horn(
          [-32, 0, 32].map(turn => foot.round(turn, y, 0.004)),
          [0.007],
          { steps: 1, sides: 4 },
        ),
      ),
    ),
  tongue: (a, _, __, foot) => cloth(a, blob(foot.over(0, 0.02, 0.008), [0.036, 0.032, 0.013])),
  // At 100 degrees this reaches past the sides, towards the heel, so it wraps most of the foot.
  strap: (a, _, __, foot) => gloss(a, across(foot, 0.3, 100, 0.014)),
  toeStrap: (a, _, __, foot) => gloss(a, across(foot, 0.58, 68, 0.012)),
  // Heights are in metres up the leg. Each belt is a band 0.022 high whose two edges sink 0.002
  // into the shaft, so no gap shows behind it. The buckle sits at the same height, 60 degrees
  // round from the toe.
  belts: (a, b, _, foot) =>
    spaced(0.17, foot.top - 0.03, foot.top > 0.25 ? 2 : 1).map(y => [
      cloth(
        a,
        rings(
          [
            [y + 0.011, -0.002],
            [y + 0.009, 0.006],
            [y - 0.009, 0.006],
            [y - 0.011, -0.002],
          ],
          foot.round,
          10,
        ),
      ),
      onLeg(foot, 60, y, metal(b, brick([0, 0, 0.002], [0.03, 0.028, 0.012]))),
    ]),
  trim: (a, _, __, foot) => gloss(a, collar(foot, foot.top + 0.004, foot.top - 0.018, 0.01)),
  roll: (a, _, __, foot) => cloth(a, collar(foot, foot.top + 0.012, foot.top - 0.05, 0.024)),
  // The flare counts in full at the upper edge, by half in the middle and not at all below. The
  // cuff stands off by about 0.033, 0.025 and 0.007, so it leans outwards at the top.
  turnDown: (a, _, __, foot) => cloth(a, collar(foot, foot.top + 0.006, foot.top - 0.075, 0.012, 0.026)),
  // Three rolls 0.045 high and 0.044 apart, so each overlaps the next by 0.001 and no shaft shows
  // between them. The colours go a, b, a.
  puffy: (a, b, _, foot) =>
    several(3, k =>
      gloss(k % 2 ? b : a, collar(foot, foot.top + 0.005 - k * 0.044, foot.top - 0.04 - k * 0.044, 0.016)),
    ),
  toes: (a, _, __, foot) => toes(foot, 3, () => cloth(a, place(lump(0.034), { scale: [0.9, 1, 1.15] }))),
  // The first toe is the bigger one. It has the lowest turn, which on a left boot is the side
  // towards the other foot; mirroring puts it right on the other boot.
  bareToes: (a, _, __, foot) => toes(foot, 4, k => cloth(a, lump(k ? 0.019 : 0.025, { sides: 6 }))),
  talons: (a, _, __, foot) =>
    toes(foot, 3, () => shifted([0, 0.004, 0.012], spun([-90, 180, 0], sized(1.2, charms.claw(a))))),
  // One half is made beside the middle and mirrored, which leaves the cleft between them. Its
  // place is measured from the tip, so it follows shapes with a shorter or longer toe.
  cloven: (a, _, __, foot) =>
    bothSides(gloss(a, blob([middle + 0.038, 0.046, foot.tip - 0.05], [0.046, 0.046, 0.0599]))),
  curlTip: (a, b, _, foot) => {
    // All the points below are measured from this one on the toe, so the curl starts in the right
    // place on raised, pointed or curled shapes.
    const [x, y, z] = foot.at(0, 0.85);
    return [
      cloth(
        a,
        horn(
          [
            [x, y - 0.012, z - 0.03],
            [x, y + 0.016, z + 0.018],
            [x, y + 0.06, z + 0.012],
            [x, y + 0.07, z - 0.02],
          ],
          [0.028, 0.016, 0.005],
          { steps: 2, sides: 6 },
        ),
      ),
      metal(b, blob([x, y + 0.066, z - 0.03], 0.018)),
    ];
  },
  // The rod starts on the toe and ends 0.022 beyond the tip. The four leaves hang from the rim at
  // 45, 135, 225 and 315 degrees, clear of the exact front, back and sides.
  peel: (a, b, _, foot) => [
    cloth(
      b,
      rod(foot.at(0, 0.88), [middle, foot.at(0, 0.88)[1] + 0.035, foot.tip + 0.022], 0.016, { tip: 0.012 }),
    ),
    several(4, k => onLeg(foot, 45 + k * 90, foot.top, spun([112, 0, 0], cloth(a, puffyLeaf(0.1, 0.036))))),
  ],
  // The undefined only skips the white so that the angle can be given.
  face: (a, _, __, foot) => [
    eyes(foot, 0.66, 0.013, undefined, 20),
    on(foot, 0, 0.8, gloss(a, lump(0.014, { sides: 6 }))),
  ],
  // Here a colours the white of the eyes, not a part of its own.
  goggle: (a, _, __, foot) => eyes(foot, 0.5, 0.016, a, 24),
  sideEyes: (a, _, __, foot) => eyes(foot, 0.68, 0.013, a, 46),
  longEars: (a, b, _, foot) => uprightOn(foot, 0.42, spun([-14, 0, 0], charms.ears(a, b))),
  ears: (a, b, _, foot) => uprightOn(foot, 0.46, sized([1.35, 0.55, 1.4], charms.ears(a, b))),
  horn: (a, _, __, foot) => uprightOn(foot, 0.56, spun([24, 0, 0], sized(1.45, charms.spike(a)))),
  // Ignores the row's colours and takes rainbow entries 0 to 5, so that list needs at least six.
  // The puffs stand 60 degrees apart round the rim.
  mane: (_, __, ___, foot) => several(6, k => onLeg(foot, k * 60, foot.top, charms.puff(rainbow[k]))),
  dorsal: (a, _, __, foot) => uprightOn(foot, 0.42, spun([0, 90, 0], charms.fin(a))),
  // The inner spin turns each leaf edge-on, in line with the foot; the outer one then tips the two
  // to different angles. Swapping the spins would change the fork.
  tailFin: (a, _, __, foot) =>
    shifted(
      foot.at(180, 0.55),
      [-40, -105].map(turn => spun([turn, 0, 0], spun([0, 90, 0], gloss(a, puffyLeaf(0.105, 0.034))))),
    ),
  // Points are measured from the middle of the foot, where x is 0. That lets paired mirror the one
  // eye across the neck before uprightOn moves the whole swan into place.
  swan: (a, b, _, foot) =>
    uprightOn(
      foot,
      0.62,
      cloth(
        a,
        horn(
          [
            [0, -0.01, 0],
            [0, 0.04, 0.018],
            [0, 0.09, -0.004],
            [0, 0.122, 0.016],
            [0, 0.11, 0.046],
          ],
          [0.026, 0.014, 0.014, 0.019],
          { steps: 2, sides: 6 },
        ),
      ),
      gloss(b, rod([0, 0.111, 0.042], [0, 0.092, 0.08], 0.013, { tip: 0.002 })),
      paired(gloss(soot, blob([0.016, 0.12, 0.03], 0.005))),
    ),
  // Height and heel are fixed, and only the front follows the foot, ending 0.03 beyond its tip.
  // The b line swings 0.016 to either side over eight points, from z 0.07 to 0.28.
  sausage: (a, b, _, foot) => [
    gloss(
      a,
      horn(
        [
          [middle, 0.125, 0.04],
          [middle, 0.135, 0.18],
          [middle, 0.125, foot.tip + 0.03],
        ],
        [0.034, 0.038, 0.038, 0.036, 0.018],
      ),
      blob([middle, 0.09, -0.11], 0.036),
    ),
    gloss(
      b,
      horn(
        several(8, (k): Vec3 => [middle + (k % 2 ? 0.016 : -0.016), 0.17, 0.07 + k * 0.03]),
        [0.007],
        { steps: 1, sides: 4 },
      ),
    ),
  ],
  // The back wheel is fixed at z -0.05 and the front one follows the tip, so longer shapes get a
  // longer wheelbase. The rollers below stay put on any shape.
  wheels: (a, b, _, foot) =>
    bothSides([-0.05, foot.tip - 0.08].map(z => wheel([middle + 0.078, 0.037, z], 0.04, a, b))),
  rollers: (a, b) => bothSides([-0.045, 0.15].map(z => wheel([middle + 0.052, 0.034, z], 0.028, a, b))),
  // The five discs run from z -0.065 to 0.195, centred on the block's own 0.065. At 0.094 from the
  // middle they lie just outside its face, so they are not buried in it.
  tracks: (a, b) =>
    bothSides([
      cloth(a, brick([middle + 0.075, 0.036, 0.065], [0.036, 0.072, 0.35], { bevel: 0.016 })),
      several(5, k =>
        facing(
          [middle + 0.094, 0.036, -0.065 + k * 0.065],
          [1, 0, 0],
          metal(b, puffyDisc(0.024, { corners: 7 })),
        ),
      ),
    ]),
  // The runner bends up at the front, and three posts reach to 0.06. Nothing here reads the foot,
  // so the shape needs enough raise for the blade to fit under it; skate has 0.055.
  blade: a =>
    metal(
      a,
      horn(
        [
          [middle, 0.018, -0.11],
          [middle, 0.017, 0.1],
          [middle, 0.024, 0.21],
          [middle, 0.055, 0.245],
        ],
        [0.012],
        { steps: 1, sides: 4 },
      ),
      [-0.05, 0.05, 0.15].map(z => rod([middle, 0.01, z], [middle, 0.06, z], 0.008, { tip: 0.018 })),
    ),
  // Seventeen points, 1.05 radians apart, make about 2.7 turns, while the height climbs from 0.007
  // to 0.058. With steps at 1, a larger angle between points would make the coil visibly more
  // angular.
  coils: a =>
    metal(
      a,
      [-0.035, 0.13].map(z =>
        horn(
          several(
            17,
            (k): Vec3 => [
              middle + Math.sin(k * 1.05) * 0.048,
              0.007 + k * 0.0032,
              z + Math.cos(k * 1.05) * 0.048,
            ],
          ),
          [0.007],
          { steps: 1, sides: 4 },
        ),
      ),
    ),
  // Two glowing hoops under the heel and two under the toe: the wider at height 0.008, the one
  // 0.02 smaller at 0.034.
  hover: a =>
    lit(
      a,
      [-0.03, 0.14].flatMap(z =>
        [0, 1].map(k =>
          place(hoop(0.08 - k * 0.02, 0.007, { corners: 12 }), {
            turnDeg: [90, 0, 0],
            at: [middle, 0.008 + k * 0.026, z],
          }),
        ),
      ),
    ),
  // The nozzle is at the group's origin, so the flame needs only to be turned upside down to come
  // out of it. The flame's colours are fixed; a and b colour the body and the band.
  rocket: (a, b) =>
    shifted(
      [middle + 0.04, 0.09, -0.125],
      gloss(
        a,
        turnedFromTop(
          [
            [0, 0.17],
            [0.03, 0.115],
            [0.034, 0.05],
            [0.022, 0],
          ],
          { sides: 8 },
        ),
      ),
      metal(
        b,
        turnedFromTop(
          [
            [0.034, 0.1],
            [0.037, 0.085],
            [0.034, 0.07],
          ],
          { sides: 8 },
        ),
      ),
      spun([180, 90, 0], charms.flame('#ff7a1a', '#ffe14a')),
    ),
  // A thin rod runs from the shaft down to the foot, and a thicker sleeve covers its upper end.
  // Both start near the rim, so the shape should have a shaft long enough for the sleeve's 0.08.
  pistons: (a, b, _, foot) =>
    bothSides([
      metal(a, rod(foot.round(110, foot.top - 0.02, 0.012), foot.over(130, 0.7, 0.014), 0.008)),
      gloss(b, rod(foot.round(110, foot.top - 0.01, 0.012), foot.round(116, foot.top - 0.09, 0.016), 0.016)),
    ]),
  // The profile's centre is 0.01 lower than its rim, which makes the mouth look hollow without an
  // inside. The cloud sits above it, at 0.1.
  chimney: (a, b, _, foot) =>
    uprightOn(
      foot,
      0.6,
      metal(
        a,
        turnedFromTop(
          [
            [0, 0.07],
            [0.036, 0.08],
            [0.018, 0.045],
            [0.018, -0.01],
          ],
          { sides: 8 },
        ),
      ),
      shifted([0, 0.1, -0.01], spun([0, 60, 0], charms.cloud(b))),
    ),
  cannon: (a, _, __, foot) =>
    uprightOn(
      foot,
      0.42,
      gloss(
        a,
        blob([0, 0, 0], [0.05, 0.036, 0.05]),
        rod([0, 0.016, 0], [0, 0.04, 0.13], 0.011),
        rod([0, 0.036, 0.11], [0, 0.041, 0.135], 0.017),
      ),
    ),
  // Turned edge-on, so the star lies in line with the foot behind the heel.
  spur: (a, _, __, foot) =>
    shifted(foot.over(180, 0.55, 0.034), spun([0, 90, 0], sized(0.7, charms.star(a)))),
  lamps: (a, b, _, foot) => [-22, 22].map(turn => on(foot, turn, 0.82, sized(0.8, charms.lamp(a, b)))),
  // The second arm is set 0.03 higher and 120 degrees further round, so the two do not match.
  arms: (a, _, __, foot) =>
    [80, 200].map((turn, k) =>
      onLeg(
        foot,
        turn,
        0.16 + k * 0.03,
        cloth(
          a,
          horn(
            [
              [0, 0, -0.01],
              [0, 0.008, 0.04],
              [0, 0.07, 0.048],
            ],
            [0.02, 0.021, 0.02, 0.01],
            { sides: 6 },
          ),
        ),
      ),
    ),
};
