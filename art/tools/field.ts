// Soft shapes as distance fields: negative inside, zero on the surface, blended where they meet.
import { add, length, scaled, subtract, type Vec3 } from './mesh.ts';

export type Field = (x: number, y: number, z: number) => number;

export const ellipsoid = ([cx, cy, cz]: Vec3, [rx, ry, rz]: Vec3): Field => {
  const least = Math.min(rx, ry, rz);
  return (x, y, z) => {
    const [a, b, c] = [(x - cx) / rx, (y - cy) / ry, (z - cz) / rz];
    const far = Math.sqrt(a * a + b * b + c * c);
    const steep = Math.hypot(a / rx, b / ry, c / rz);
    return steep < 1e-6 ? -least : (far * (far - 1)) / steep;
  };
};

/** A ball drawn along a line while its size changes. */
export const cone = (from: Vec3, to: Vec3, radius: number, endRadius = radius): Field => {
  const line = subtract(to, from);
  const size = line[0] ** 2 + line[1] ** 2 + line[2] ** 2 || 1e-9;
  return (x, y, z) => {
    const t = Math.min(
      1,
      Math.max(0, ((x - from[0]) * line[0] + (y - from[1]) * line[1] + (z - from[2]) * line[2]) / size),
    );
    const [dx, dy, dz] = [x - from[0] - line[0] * t, y - from[1] - line[1] * t, z - from[2] - line[2] * t];
    return Math.sqrt(dx * dx + dy * dy + dz * dz) - radius - (endRadius - radius) * t;
  };
};

/** Joins shapes; they flow into each other over about `soft` metres. */
export const blend = (soft: number, ...fields: Field[]): Field => {
  if (fields.length === 1) return fields[0];
  return (x, y, z) => {
    let all = fields[0](x, y, z);
    for (let index = 1; index < fields.length; index++) {
      const own = fields[index](x, y, z);
      const near = Math.max(0, soft - Math.abs(all - own)) / (soft || 1);
      all = Math.min(all, own) - near * near * soft * 0.25;
    }
    return all;
  };
};

/** Takes `hollow` out of `body` with a rounded rim. */
export const carve = (soft: number, body: Field, hollow: Field): Field => {
  const inverse = blend(soft, (x, y, z) => -body(x, y, z), hollow);
  return (x, y, z) => -inverse(x, y, z);
};

export const grown =
  (field: Field, by: number): Field =>
  (x, y, z) =>
    field(x, y, z) - by;
export const bothSides =
  (field: Field): Field =>
  (x, y, z) =>
    field(Math.abs(x), y, z);

const step = 0.0015;
export const slopeOf = (field: Field, [x, y, z]: Vec3): Vec3 => [
  (field(x + step, y, z) - field(x - step, y, z)) / (2 * step),
  (field(x, y + step, z) - field(x, y - step, z)) / (2 * step),
  (field(x, y, z + step) - field(x, y, z - step)) / (2 * step),
];

/** The point of the surface that lies near a point. */
export const ontoSurface = (field: Field, point: Vec3, tries = 4): Vec3 => {
  let at = point;
  for (let t = 0; t < tries; t++) {
    const slope = slopeOf(field, at);
    const size = length(slope) ** 2;
    if (size < 1e-8) break;
    const far = Math.max(-0.05, Math.min(0.05, field(...at) / size));
    at = add(at, scaled(slope, -far));
  }
  return at;
};

/** How open a point of a surface lies, 0 (buried) to 1 (free), felt by looking outward a few steps. */
export const opennessAt = (field: Field, point: Vec3, normal: Vec3, reach = 0.12): number => {
  let shade = 0;
  let weight = 1;
  let sum = 0;
  const here = Math.min(0, field(...point));
  for (let tap = 1; tap <= 5; tap++) {
    const far = (reach * tap) / 5;
    const [x, y, z] = add(point, scaled(normal, far));
    shade += (weight * Math.max(0, far + here - field(x, y, z))) / far;
    sum += weight;
    weight *= 0.75;
  }
  return Math.max(0, 1 - shade / sum);
};
