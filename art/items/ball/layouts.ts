// The ways to lay a flat drawing on a ball: once on its front, all the way round, or once on each panel.
import { pixelDirections } from '../../ball/cube-sphere.ts';
import { add, cross, dot, positionAt, scaled, subtract, unit, type Vec3 } from '../../tools/mesh.ts';
import { sphere } from '../../tools/solids/plain.ts';
import { named } from '../gear/look.ts';

/**
 * For each pixel of the ball's picture: its place in the drawing in degrees, its panel, and degrees to the next seam.
 */
export type Layout = Record<'x' | 'y' | 'panel' | 'toSeam', Float32Array>;
type Spot = [x: number, y: number, panel?: number, toSeam?: number];

const degrees = 180 / Math.PI;
const twentyFaces = sphere(1, 0);
const twelve = Array.from({ length: 12 }, (_, corner) => positionAt(twentyFaces, corner));
const twenty = Array.from({ length: 20 }, (_, face) =>
  unit(
    twentyFaces.triangles
      .slice(face * 3, face * 3 + 3)
      .map(corner => twelve[corner])
      .reduce(add),
  ),
);
const eight = [-1, 1].flatMap(x => [-1, 1].flatMap(y => [-1, 1].map(z => unit([x, y, z]))));
const six = [0, 1, 2].flatMap(axis =>
  [1, -1].map(sign => [0, 1, 2].map(k => (k === axis ? sign : 0)) as Vec3),
);

const fromMiddle = (right: number, up: number, out: number): [number, number] => {
  const far = (Math.acos(Math.min(1, out)) * degrees) / (Math.hypot(right, up) || 1);
  return [right * far, -up * far];
};

/** A drawing's top points to a neighbouring panel, so that what reaches a seam goes on beyond it. */
const panelled = (middles: Vec3[]) => {
  const frames = middles.map(middle => {
    const out = unit(middle);
    const closeness = (other: Vec3) => dot(unit(other), out) + other[1] * 0.001;
    const next = middles.filter(other => other !== middle).sort((a, b) => closeness(b) - closeness(a))[0];
    const up = unit(subtract(next, scaled(out, dot(next, out))));
    return { out, up, right: cross(up, out) };
  });
  return (at: Vec3): Spot => {
    let [panel, best, second] = [0, -2, -2];
    for (let k = 0; k < middles.length; k++) {
      const facing = dot(at, middles[k]);
      second = Math.max(second, Math.min(best, facing));
      if (facing > best) [panel, best] = [k, facing];
    }
    const { out, up, right } = frames[panel];
    const apart = 3.4 / Math.sqrt(middles.length);
    return [
      ...fromMiddle(dot(at, right), dot(at, up), dot(at, out)),
      panel,
      ((best - second) / apart) * degrees,
    ];
  };
};

const spots: Record<string, (at: Vec3) => Spot> = {
  front: ([x, y, z]) => fromMiddle(x, y, z),
  top: ([x, y, z]) => fromMiddle(x, -z, y),
  /** The back mirrors the front, so that any print goes round without a break. */
  both: ([x, y, z]) => fromMiddle(x, y, Math.abs(z)),
  /** Its 240 degrees of width are stretched all the way round. */
  map: ([x, y, z]) => [(Math.atan2(x, z) * degrees) / 1.5, -Math.asin(y) * degrees],
  4: panelled(eight.filter(([x, y, z]) => x * y * z < 0)),
  6: panelled(six),
  8: panelled(eight),
  12: panelled(twelve),
  20: panelled(twenty),
  /** A football's: the five-cornered panels come first, and lie a little deeper. */
  32: panelled([...twelve.map(middle => scaled(middle, 0.974)), ...twenty]),
};

const layouts = new Map<string, Layout>();
let directions: Vec3[] | undefined;

export const layoutOf = (name: string): Layout => {
  const known = layouts.get(name);
  if (known) return known;
  directions ??= pixelDirections();
  const [x, y, panel, toSeam] = [0, 1, 2, 3].map(() => new Float32Array(directions!.length));
  const spotOf = named(spots, name);
  directions.forEach((at, pixel) => {
    [x[pixel], y[pixel], panel[pixel] = 0, toSeam[pixel] = 90] = spotOf(at);
  });
  layouts.set(name, { x, y, panel, toSeam });
  return layouts.get(name)!;
};
