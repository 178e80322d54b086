// Coated solids for what is seen from near, such as icons and cups: rounder, and with soft edges. In centimetres, each
// round its middle. A coat is a lacquer's name or a colour.
import { ExtrudeGeometry, Shape as Outline, Path, ShapePath, Vector2 } from 'three';
import { mergeVertices } from 'three/addons/utils/BufferGeometryUtils.js';
import { cross, dot, mix, positionAt, scaled, smoothNormals, unit, type Vec3 } from '../mesh.ts';
import { letters } from '../picture.ts';
import { spaced, through } from '../sheet.ts';
import type { StarForm } from '../solids/outlines.ts';
import { grid, sphere } from '../solids/plain.ts';
import { ball, hoop, limb, starPoints, turned, wire } from './forms.ts';
import { all, type Coat, coated, many } from './shape.ts';

const pairs = (numbers: number[]) =>
  Array.from({ length: numbers.length / 2 }, (_, k) => numbers.slice(k * 2, k * 2 + 2));

/** The rim swells outwards, so that thin tips keep their form. */
const pressed = (outlines: Outline[], depth: number, coat: Coat, swell: number) => {
  const rim = Math.min(depth * 0.4, swell * 1.3);
  const loose = new ExtrudeGeometry(outlines, {
    depth: depth - 2 * rim,
    bevelThickness: rim,
    bevelSize: swell,
    bevelSegments: 2,
    curveSegments: 4,
  }).translate(0, 0, rim - depth / 2);
  const { attributes, index } = mergeVertices(loose.deleteAttribute('normal').deleteAttribute('uv'));
  const [positions, triangles] = [[...attributes.position.array], [...index!.array]];
  const mesh = smoothNormals({ positions, normals: [], uvs: [], triangles }, 65);
  for (let k = 0; k < mesh.positions.length; k += 3) {
    const z = mesh.positions[k + 2];
    if (Math.abs(z) > depth / 2 - 1e-3) mesh.normals.splice(k, 3, 0, 0, Math.sign(z));
  }
  return coated(mesh, coat);
};

/** A board with a soft rim, its corners cut by `round`. A corner that stands twice in the outline stays sharp. */
export const plate = (outline: number[], depth: number, coat: Coat, { round = 3 } = {}) => {
  const corners = pairs(outline).map(([x, y]) => new Vector2(x, y));
  const points = corners.flatMap((corner, k) => {
    const [from, to] = [k - 1, k + 1].map(at => {
      const way = corners
        .at(at % corners.length)!
        .clone()
        .sub(corner);
      return way.clampLength(0, Math.min(round, way.length() / 2)).add(corner);
    });
    const bow = new Path().moveTo(from.x, from.y).quadraticCurveTo(corner.x, corner.y, to.x, to.y);
    return bow.getPoints(from.distanceTo(to) > 12 ? 5 : 2);
  });
  const apart = points.filter((point, k) => point.distanceTo(points.at(k - 1)!) > 0.05);
  return pressed([new Outline(apart)], depth, coat, Math.min(3, depth * 0.25));
};

/** The whole outline of which the right half is given, from one end of the middle line to the other. */
export const whole = (half: number[]) => [
  ...half,
  ...pairs(half)
    .filter(([x]) => x !== 0)
    .reverse()
    .flatMap(([x, y]) => [-x, y]),
];

export const tile = (width: number, height: number, depth: number, coat: Coat, { round = 6 } = {}) =>
  plate(whole([width / 2, height / 2, width / 2, -height / 2]), depth, coat, { round });

/** Its capitals stand round the middle. */
export const word = (text: string, size: number, coat: Coat, { depth = size * 0.14 } = {}) => {
  const drawn = letters(text, { x: 0, y: 0, size });
  const left = Number(/translate\((\S+)/.exec(drawn)![1]);
  const pen = new ShapePath();
  for (const [, command, numbers] of / d="([^"]*)"/.exec(drawn)![1].matchAll(/([MLQ])([^A-Z]*)/g)) {
    const [a, b, c, d] = numbers.split(' ').map((text, k) => (k % 2 ? -size * 0.31 - +text : left + +text));
    if (command === 'M') pen.moveTo(a, b);
    else if (command === 'L') pen.lineTo(a, b);
    else pen.quadraticCurveTo(a, b, c, d);
  }
  return pressed(pen.toShapes(), depth, coat, size * 0.018);
};

export const fineBall = (radius: number, coat: Coat) =>
  ball(radius, coat, { sides: radius > 12 ? 24 : radius > 5 ? 14 : 8 });

/** Comes off a lathe: radius and height in turn, from the foot up. */
export const fineTurned = (profile: number[], coat: Coat) => turned(profile, coat, { sides: 28 });

/** The same, smoothly through its points. */
export const vase = (profile: number[], coat: Coat) => {
  const rows = pairs(profile);
  const places = spaced(0, rows.length - 1, (rows.length - 1) * 3);
  return fineTurned(
    places.flatMap(place => through(rows, place)),
    coat,
  );
};

/** A thick disc that faces +z. */
export const puck = (radius: number, depth: number, coat: Coat) => {
  const [z, edge] = [depth / 2, Math.min(depth * 0.3, radius * 0.2)];
  const flat = radius - edge;
  const side = [0, z, flat - edge * 0.2, z, flat, z, radius - edge * 0.3, z - edge * 0.3, radius, z - edge];
  const profile = [...pairs(side).flatMap(([r, y]) => [r, -y]), ...pairs(side).reverse().flat()];
  return turned(profile, coat, { sides: radius > 12 ? 32 : 16 }).tip(90);
};

/** Faces +z. With fewer `degrees` it begins at +x and goes over the top. */
export const fineHoop = (radius: number, thick: number, coat: Coat, { degrees = 360 } = {}) =>
  hoop(radius, thick, coat, { degrees, steps: radius > 10 ? 28 : 16, sides: thick > 2.5 ? 10 : 6 });

export const fineLevelHoop = (radius: number, thick: number, coat: Coat) =>
  fineHoop(radius, thick, coat).tip(90);

/** Straight from x, y to x, y, with round ends. */
export const bar = (x: number, y: number, toX: number, toY: number, radius: number, coat: Coat) => {
  const long = Math.hypot(toX - x, toY - y);
  const end = (from: number, at: number) =>
    spaced(from, from + Math.PI / 2, 3).flatMap(a => [Math.cos(a) * radius, at + Math.sin(a) * radius]);
  return turned([...end(-Math.PI / 2, 0), ...end(0, long)], coat, { sides: radius > 3 ? 14 : 8 })
    .lean((Math.atan2(x - toX, toY - y) * 180) / Math.PI)
    .at(x, y);
};

/** Runs smoothly through points, each of x, y and radius. */
export const curl = (points: number[], coat: Coat) =>
  limb(
    points.flatMap((value, k) => (k % 3 === 2 ? [0, value] : [value])),
    coat,
    { sides: 10, steps: 4 },
  );

const faceted = (rows: Vec3[][], coat: Coat) =>
  coated(
    grid(
      rows.flatMap(row => [...row, row[0]]),
      rows[0].length + 1,
      5,
    ),
    coat,
  );

/** With a ridge from its middle to each point. */
export const ridgedStar = (
  radius: number,
  coat: Coat = 'gold',
  { points = 5, inner = 0.52 }: StarForm = {},
) => {
  const rim = pairs(starPoints(radius, { points, inner })).reverse();
  const row = (share: number, z: number) => rim.map(([x, y]): Vec3 => [x * share, y * share, z * radius]);
  return faceted([row(0, 0.34), row(1, 0.05), row(1, -0.05), row(0, -0.34)], coat);
};

/** Cut like a brilliant, its point down. */
export const gem = (radius: number, coat: Coat) => {
  const row = (out: number, y: number) =>
    Array.from({ length: 8 }, (_, k): Vec3 => {
      const angle = ((k + 0.5) * Math.PI) / 4;
      return scaled([Math.sin(angle) * out, y, Math.cos(angle) * out], radius);
    });
  return faceted([row(0, 0.7), row(0.62, 0.7), row(1, 0.22), row(0, -0.95)], coat);
};

export const football = (radius: number, leather: Coat = 'white', patches: Coat = 'navy') => {
  const solid = sphere(1, 0);
  const poles = Array.from({ length: 12 }, (_, k) => positionAt(solid, k));
  const panel = (pole: Vec3) => {
    const near = poles.filter(other => other !== pole && dot(other, pole) > 0.4);
    const side = unit(cross(pole, near[0]));
    const angleOf = (other: Vec3) => Math.atan2(dot(other, side), dot(other, cross(side, pole)));
    near.sort((a, b) => angleOf(a) - angleOf(b));
    const corners = near.map(other => mix(pole, other, 0.34));
    const rim = corners.flatMap((corner, k) => [corner, mix(corner, corners[(k + 1) % 5], 0.5)]);
    const points = [0, 0.5, 1].flatMap(share =>
      [...rim, rim[0]].map(point => scaled(unit(mix(pole, point, share)), 1.015)),
    );
    const seams = near.map(other =>
      wire(
        [0.33, 0.51].flatMap(share => unit(mix(pole, other, share))),
        0.022,
        patches,
        { sides: 4 },
      ),
    );
    return all(coated(grid(points, 11), patches), ...seams);
  };
  return all(
    ball(1, leather, { sides: 22 }),
    many(12, k => panel(poles[k])),
  )
    .turn(32)
    .tip(8)
    .size(radius);
};
