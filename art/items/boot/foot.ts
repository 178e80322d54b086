// The shapes of boots: the figure's own boot, stretched, pointed, curled or lifted. All are left ones.
import { type Boot, bootAt } from '../../figure/body/boot.ts';
import { leg } from '../../figure/body/forms.ts';
import { add, cross, scaled, subtract, unit, type Vec3 } from '../../tools/mesh.ts';
import { step } from '../../tools/sheet.ts';

export type Shape = Boot & {
  /** the toe's width: below 1 it is pointed, above it fans out */
  wide?: number;
  /** metres that the toe is higher on top */
  bulb?: number;
  /** metres that the whole toe turns up */
  curl?: number;
  /** metres of room under the sole, for wheels and blades */
  raise?: number;
  /** metres that a shaft opens at its top */
  flare?: number;
  /** the pieces that every boot of this shape has */
  wear: string;
};

// biome-ignore format: a table
export const shapes = {
  cleat: { raise: 0.024, wide: 0.88, toe: 0.008, wear: 'sole:2 studs:3 laces:2' },
  sockCleat: { raise: 0.024, wide: 0.8, toe: 0.016, shaft: 0.2, wear: 'sole:2 studs:3' },
  sneaker: { puff: 0.003, bulb: 0.008, wear: 'sole:white laces:white tongue:1' },
  runner: { puff: 0.002, curl: 0.016, raise: 0.016, wear: 'wedge:white laces:2 tongue:3' },
  highTop: { puff: 0.004, shaft: 0.21, bulb: 0.008, wear: 'sole:white laces:white ladder:white' },
  platform: { puff: 0.006, raise: 0.045, bulb: 0.016, wear: 'wedge:2' },
  shoe: { wide: 0.85, raise: 0.012, wear: 'sole:black heel:black' },
  pointed: { wide: 0.4, toe: 0.05, raise: 0.012, wear: 'sole:black heel:black' },
  slipper: { wide: 0.9, wear: 'sole:2' },
  curled: { wide: 0.35, toe: 0.045, curl: 0.045, wear: 'sole:2' },
  clog: { puff: 0.01, wide: 0.6, toe: 0.025, curl: 0.035, bulb: 0.024, wear: 'sole:1' },
  plush: { puff: 0.016, bulb: 0.05, wear: 'sole:1' },
  long: { puff: 0.01, toe: 0.075, bulb: 0.045, wide: 1.1, wear: 'sole:1' },
  paw: { puff: 0.013, shaft: 0.2, bulb: 0.016, wide: 1.1, wear: 'sole:1' },
  hoof: { puff: 0.008, shaft: 0.24, toe: -0.06, bulb: 0.02, wear: 'sole:black' },
  flipper: { toe: 0.11, wide: 1.35, bulb: -0.012, wear: 'sole:1' },
  ankle: { puff: 0.006, shaft: 0.22, bulb: 0.016, wear: 'sole:black' },
  // These three open wide enough for trousers to be tucked in.
  boot: { puff: 0.005, shaft: 0.3, bulb: 0.01, flare: 0.016, wear: 'sole:black' },
  tall: { puff: 0.008, shaft: 0.345, wide: 0.8, raise: 0.016, flare: 0.018, wear: 'sole:black heel:black' },
  western: { puff: 0.003, shaft: 0.3, wide: 0.45, toe: 0.035, curl: 0.016, raise: 0.016, flare: 0.018, wear: 'sole:brown heel:brown' },
  heavy: { puff: 0.016, shaft: 0.26, bulb: 0.026, wear: 'sole:2' },
  skate: { shaft: 0.24, raise: 0.055, bulb: 0.014, wear: 'sole:2 laces:2 ladder:2' },
  vehicle: { puff: 0.01, toe: 0.02, raise: 0.024, bulb: 0.03, wear: 'sole:black' },
} satisfies Record<string, Shape>;

export const footMiddle = 0.12;

const cornersOfHalf = [13, 26, 40, 59, 83, 108, 133, 153, 167];
/** Where the corners of a ring round the foot lie: closest together at the toe and the heel, which curve the most. */
export const footTurns = [-180, ...cornersOfHalf.map(turn => -turn).reverse(), 0, ...cornersOfHalf, 180];

export const footOf = (shape: Shape) => {
  const { wide = 1, bulb = 0, curl = 0, raise = 0, flare = 0, shaft, toe = 0, puff = 0 } = shape;
  const tip = 0.222 + toe + puff;
  /** Moves a point of the plain boot to where it lies on this shape. */
  const bent = ([x, y, z]: Vec3): Vec3 => {
    const ahead = Math.max(0, (z - 0.06) / (tip - 0.06));
    const high = y + bulb * step(0.03, 0.17, z) * step(0.04, 0.095, y) + curl * ahead ** 3;
    return [
      footMiddle + (x - footMiddle) * (1 + (wide - 1) * ahead ** 1.5),
      high + raise * Math.max(0, 1 - y / 0.2),
      z,
    ];
  };
  const at = (turnDeg: number, down: number) => bent(bootAt(turnDeg, down, shape));
  const out = (turnDeg: number, down: number) =>
    unit(
      cross(
        subtract(at(turnDeg, Math.min(1, down + 0.04)), at(turnDeg, Math.max(0, down - 0.04))),
        subtract(at(turnDeg + 5, down), at(turnDeg - 5, down)),
      ),
    );
  const top = shaft ?? at(90, 0)[1];
  /** How far the shaft, or a low shoe's opening, stands off the leg. */
  const liftAt = (y: number) => puff + 0.013 + flare * step(top - 0.1, top, y);
  return {
    ...shape,
    raise,
    tip,
    top,
    bent,
    at,
    out,
    liftAt,
    over: (turnDeg: number, down: number, lift: number) =>
      add(at(turnDeg, down), scaled(out(turnDeg, down), lift)),
    round: (turnDeg: number, y: number, lift = 0) => leg.at(turnDeg, y, liftAt(y) + lift),
  };
};

export type Foot = ReturnType<typeof footOf>;
