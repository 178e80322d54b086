// Sun, sky and shade on the stands, worked out once for every vertex. The result is a place in a small
// picture of light colours (bright to the right, sunny towards the bottom), which the game multiplies with the paint.
import { clamp } from '../../src/base/numbers.ts';
import { cross, dot, type Mesh, mix, unit, type Vec3, vertexCount } from '../tools/mesh.ts';
import { pngOfPixels } from '../tools/picture.ts';
import type { Occluders } from '../tools/solids/occluders.ts';

/** Where the game's own sun stands, so that baked and live shadows fall the same way. */
export const towardsSun: Vec3 = unit([9.8, 14, -8]);

/** sRGB tints of what only the sky lights, and of what the sun or the floodlights reach. */
export type Hour = { shade: Vec3; sun: Vec3 };

export const hours = {
  noon: { shade: [0.88, 0.93, 1], sun: [1, 0.99, 0.95] },
  golden: { shade: [0.92, 0.86, 0.9], sun: [1, 0.96, 0.85] },
  sunset: { shade: [0.84, 0.72, 0.9], sun: [1, 0.9, 0.82] },
  dusk: { shade: [0.64, 0.72, 0.98], sun: [0.95, 0.93, 0.95] },
  night: { shade: [0.6, 0.6, 0.88], sun: [0.88, 0.88, 0.98] },
} satisfies Record<string, Hour>;

/** On the pitch the floodlights make up for most of what the hour takes away. */
export const floodlit = ({ shade, sun }: Hour): Hour => ({
  shade: mix(shade, hours.noon.shade, 0.5),
  sun: mix(sun, [1, 1, 1], 0.7),
});

/** How much of full light an open place in the shade gets. */
const skyStrength = 0.56;

const rampWidth = 128;
const rampHeight = 16;
/** Below the shade, the ramp goes on to the deep blue shade behind the goal. */
const deepest = -0.5;
const deepBlue: Vec3 = [0.76, 0.88, 1.04];

export const lightPicture = async ({ shade, sun }: Hour) => {
  const pixels = new Uint8Array(rampWidth * rampHeight * 4);
  for (let row = 0; row < rampHeight; row++) {
    const sunny = deepest + (1 - deepest) * (row / (rampHeight - 1));
    const tint = shade.map((value, k) =>
      sunny < 0 ? value * (1 + (deepBlue[k] - 1) * (sunny / deepest)) : value + (sun[k] - value) * sunny,
    );
    for (let column = 0; column < rampWidth; column++) {
      const bright = column / (rampWidth - 1);
      const colour = tint.map(value => Math.min(255, Math.round(bright * value * 255)));
      pixels.set([...colour, 255], (row * rampWidth + column) * 4);
    }
  }
  return {
    name: 'light',
    bytes: await pngOfPixels(pixels, { width: rampWidth, height: rampHeight }),
    type: 'image/png' as const,
  };
};

const clampedShare = (sunny: number) => Math.min(1, Math.max(deepest, sunny));

/** UV of a brightness (as the eye counts it, 0 to 1) and a share of sun in it. */
export const lightUv = (bright: number, sunny: number): [number, number] => [
  (Math.min(1, Math.max(0.02, bright)) * (rampWidth - 1) + 0.5) / rampWidth,
  (((clampedShare(sunny) - deepest) / (1 - deepest)) * (rampHeight - 1) + 0.5) / rampHeight,
];

/** How much of a place lies straight behind the match goal for the shooter, from 0 to 1: most in the lower rows. */
const behindGoal = (x: number, y: number, z: number) =>
  z > -5.9 || z < -24 ? 0 : clamp(1.25 - Math.abs(x) / 9, 0, 1) * clamp(1.3 - y / 7, 0, 1);

/** Darker and bluer straight behind the goal, so that the keeper is the brightest thing there. */
export const calmedBehindGoal = (mesh: Mesh): Mesh => {
  const uvs2 = mesh.uvs2!.slice();
  const [, deepV] = lightUv(0, deepest);
  for (let v = 0; v < vertexCount(mesh); v++) {
    const share = behindGoal(mesh.positions[v * 3], mesh.positions[v * 3 + 1], mesh.positions[v * 3 + 2]);
    uvs2[v * 2] *= 1 - 0.2 * share;
    uvs2[v * 2 + 1] += (deepV - uvs2[v * 2 + 1]) * share;
  }
  return { ...mesh, uvs2 };
};

const spread = (count: number): Vec3[] =>
  Array.from({ length: count }, (_, k) => {
    const radius = Math.sqrt((k + 0.5) / count);
    const angle = k * 2.399963;
    return [radius * Math.cos(angle), Math.sqrt(1 - radius * radius), radius * Math.sin(angle)];
  });
const skyRays = spread(20);
const sunRays = spread(4).map(([x, , z]) =>
  unit([towardsSun[0] + x * 0.06, towardsSun[1], towardsSun[2] + z * 0.06]),
);

/** The share of the half sky over a point that nothing hides within `reach`. */
export const openness = (occluders: Occluders, at: Vec3, normal: Vec3, reach: number) => {
  const a = unit(cross(Math.abs(normal[1]) > 0.9 ? [1, 0, 0] : [0, 1, 0], normal));
  const b = cross(normal, a);
  let open = 0;
  for (const [x, y, z] of skyRays) {
    const way = (k: number) => x * a[k] + y * normal[k] + z * b[k];
    if (!occluders.blocks(at[0], at[1], at[2], way(0), way(1), way(2), reach)) open++;
  }
  return open / skyRays.length;
};

/** Sky and sun that reach a point, in linear light, each from 0 to 1. */
const lightAt = (occluders: Occluders, at: Vec3, normal: Vec3): [number, number] => {
  // Light that comes off the ground and off walls is weaker than the sky's but never nothing.
  const sky = 0.22 + (0.6 + 0.12 * normal[1]) * openness(occluders, at, normal, 8);
  const facing = dot(normal, towardsSun);
  if (facing <= 0) return [sky, 0];
  const sunny = sunRays.filter(([dx, dy, dz]) => !occluders.blocks(at[0], at[1], at[2], dx, dy, dz, 40));
  return [sky, (facing * sunny.length) / sunRays.length];
};

/** The least light that any place gets: on a bright day it isn't quite dark under a roof either. */
const deepestShade = 0.3;

/** Brightness for the eye at a point, and the share of sun in it. */
export const brightnessAt = (occluders: Occluders, at: Vec3, normal: Vec3): [number, number] => {
  const [sky, sun] = lightAt(occluders, at, normal);
  const fromSky = sky * skyStrength;
  const fromSun = sun * (1 - skyStrength) * 1.35;
  const total = fromSky + fromSun;
  const bright = Math.min(1, total) ** (1 / 2.2);
  return [deepestShade + (1 - deepestShade) * bright, Math.min(1, (1.25 * fromSun) / (total || 1))];
};

/** Gives the mesh its second UV set; `least` lifts things that must be seen well even in the shade. */
export const bakeLight = (mesh: Mesh, occluders: Occluders, least = 0): Mesh => {
  const count = vertexCount(mesh);
  // The light is measured a little inside the vertex's own triangles: right on an edge, the next wall would hide it.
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
      const [bright, sunny] = brightnessAt(occluders, at, normal);
      uv = lightUv(least + (1 - least) * bright, sunny);
      seen.set(key, uv);
    }
    uvs2.push(...uv);
  }
  return { ...mesh, uvs2 };
};
