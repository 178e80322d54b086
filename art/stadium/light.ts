// Sun, sky and shade of a winter or summer day, worked out once for every vertex. The result is a place in a small
// picture of light colours (bright to the right, sunny towards the bottom), which the game multiplies with the paint.

import { type Mesh, unit, type Vec3, vertexCount } from '../tools/mesh.ts';
import { pngOfPixels } from '../tools/picture.ts';
import type { Occluders } from './rays.ts';

/** Where the game's own sun stands, so that baked and live shadows fall the same way. */
export const towardsSun: Vec3 = unit([9.8, 14, -8]);

export type Daylight = {
  /** sRGB tint of what only the sky lights, and of what the sun lights, each with its strongest part at 1 */
  shade: Vec3;
  sun: Vec3;
  /** how much of full light an open place in the shade gets */
  skyStrength: number;
};

const rampWidth = 128;
const rampHeight = 16;

export const lightPicture = async ({ shade, sun }: Daylight) => {
  const pixels = new Uint8Array(rampWidth * rampHeight * 4);
  for (let row = 0; row < rampHeight; row++) {
    const sunny = row / (rampHeight - 1);
    for (let column = 0; column < rampWidth; column++) {
      const bright = column / (rampWidth - 1);
      const colour = shade.map((value, k) => bright * (value + (sun[k] - value) * sunny));
      pixels.set([...colour.map(value => Math.round(value * 255)), 255], (row * rampWidth + column) * 4);
    }
  }
  return {
    name: 'light',
    bytes: await pngOfPixels(pixels, { width: rampWidth, height: rampHeight }),
    type: 'image/png' as const,
  };
};

/** UV of a brightness (as the eye counts it, 0 to 1) and a share of sun in it. */
export const lightUv = (bright: number, sunny: number): [number, number] => [
  (Math.min(1, Math.max(0.02, bright)) * (rampWidth - 1) + 0.5) / rampWidth,
  (Math.min(1, Math.max(0, sunny)) * (rampHeight - 1) + 0.5) / rampHeight,
];

const spread = (count: number): Vec3[] =>
  Array.from({ length: count }, (_, k) => {
    const radius = Math.sqrt((k + 0.5) / count);
    const angle = k * 2.399963;
    return [radius * Math.cos(angle), Math.sqrt(1 - radius * radius), radius * Math.sin(angle)];
  });
const skyRays = spread(56);
const sunRays = spread(10).map(([x, , z]): Vec3 => {
  const side: Vec3 = unit([-towardsSun[2], 0, towardsSun[0]]);
  const up: Vec3 = [
    side[1] * towardsSun[2] - side[2] * towardsSun[1],
    side[2] * towardsSun[0] - side[0] * towardsSun[2],
    side[0] * towardsSun[1] - side[1] * towardsSun[0],
  ];
  const wide = 0.05;
  return unit(towardsSun.map((value, k) => value + wide * (x * side[k] + z * up[k])) as Vec3);
});

/** Sky and sun that reach a point, in linear light: the sky's part 0 to 1, the sun's part 0 to 1. */
export const lightAt = (occluders: Occluders, at: Vec3, normal: Vec3, reach = 18): [number, number] => {
  const [nx, ny, nz] = normal;
  const guide: Vec3 = Math.abs(ny) > 0.9 ? [1, 0, 0] : [0, 1, 0];
  const a = unit([
    guide[1] * nz - guide[2] * ny,
    guide[2] * nx - guide[0] * nz,
    guide[0] * ny - guide[1] * nx,
  ]);
  const b: Vec3 = [ny * a[2] - nz * a[1], nz * a[0] - nx * a[2], nx * a[1] - ny * a[0]];
  let sky = 0;
  for (const [x, y, z] of skyRays) {
    const dx = x * a[0] + y * nx + z * b[0];
    const dy = x * a[1] + y * ny + z * b[1];
    const dz = x * a[2] + y * nz + z * b[2];
    const open = !occluders.blocks(at[0], at[1], at[2], dx, dy, dz, reach);
    // Light that comes off the ground and off walls is weaker than the sky's but never nothing.
    sky += open ? (dy > 0 ? 0.8 + 0.2 * dy : 0.62) : 0.22;
  }
  const facing = nx * towardsSun[0] + ny * towardsSun[1] + nz * towardsSun[2];
  let sun = 0;
  if (facing > 0) {
    for (const [dx, dy, dz] of sunRays) if (!occluders.blocks(at[0], at[1], at[2], dx, dy, dz, 90)) sun++;
  }
  return [sky / skyRays.length, (Math.max(0, facing) * sun) / sunRays.length];
};

/** Nothing is black on a bright day: light finds its way under every roof. */
const deepestShade = 0.3;

/** Brightness for the eye and share of sun, from the two parts. */
export const mixLight = ([sky, sun]: [number, number], { skyStrength }: Daylight): [number, number] => {
  const fromSky = sky * skyStrength;
  const fromSun = sun * (1 - skyStrength) * 1.35;
  const total = fromSky + fromSun;
  const bright = Math.min(1, total) ** (1 / 2.2);
  return [deepestShade + (1 - deepestShade) * bright, Math.min(1, (1.25 * fromSun) / (total || 1))];
};

/** Gives the mesh its second UV set; `least` lifts things that must be seen well even in the shade. */
export const bakeLight = (mesh: Mesh, occluders: Occluders, day: Daylight, least = 0): Mesh => {
  const count = vertexCount(mesh);
  // Each vertex is looked at from a little inside its own triangles: on an edge it would sit in its neighbour's wall.
  const inside = new Float64Array(count * 3);
  const shares = new Uint16Array(count);
  for (let t = 0; t < mesh.triangles.length; t += 3) {
    for (let axis = 0; axis < 3; axis++) {
      let sum = 0;
      for (let c = 0; c < 3; c++) sum += mesh.positions[mesh.triangles[t + c] * 3 + axis];
      for (let c = 0; c < 3; c++) inside[mesh.triangles[t + c] * 3 + axis] += sum / 3;
    }
    for (let c = 0; c < 3; c++) shares[mesh.triangles[t + c]]++;
  }
  const uvs2: number[] = [];
  const seen = new Map<string, [number, number]>();
  for (let v = 0; v < count; v++) {
    const at: Vec3 = [0, 0, 0];
    const normal = mesh.normals.slice(v * 3, v * 3 + 3) as Vec3;
    for (let axis = 0; axis < 3; axis++) {
      const own = mesh.positions[v * 3 + axis];
      const middle = shares[v] ? inside[v * 3 + axis] / shares[v] : own;
      at[axis] = own + Math.max(-0.25, Math.min(0.25, (middle - own) * 0.12)) + normal[axis] * 0.03;
    }
    const key = `${at.map(value => Math.round(value * 50))},${normal.map(value => Math.round(value * 20))}`;
    let uv = seen.get(key);
    if (!uv) {
      const [bright, sunny] = mixLight(lightAt(occluders, at, normal), day);
      uv = lightUv(least + (1 - least) * bright, sunny);
      seen.set(key, uv);
    }
    uvs2.push(...uv);
  }
  return { ...mesh, uvs2 };
};
