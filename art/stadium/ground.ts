// The pitch: one flat sheet with its pattern and baked shade, over it the grain and the lines.
import { clamp } from '../../src/base/numbers.ts';
import { chance, softNoise } from '../tools/chance.ts';
import { patch } from '../tools/coated/forms.ts';
import { many, nth } from '../tools/coated/shape.ts';
import { between, hex } from '../tools/colour.ts';
import type { Part, Picture, Surface } from '../tools/gltf.ts';
import { type Mesh, mapUvs, type Vec2, type Vec3 } from '../tools/mesh.ts';
import { webpOfPixels } from '../tools/picture.ts';
import { bell, spaced, step } from '../tools/sheet.ts';
import type { Occluders } from '../tools/solids/occluders.ts';
import { grid } from '../tools/solids/plain.ts';
import { type Grain, grainPicture, grainUv } from './grain.ts';
import { brightnessAt, floodlit } from './light.ts';
import { linesPicture, pitchLines, spotZ } from './lines.ts';
import type { Theme } from './theme.ts';

export type Ground = {
  light: string;
  dark: string;
  pattern: keyof typeof patterns;
  /** `blades` when not told */
  grain?: Grain;
  /** what creeps in from the boards and lies in patches: frost, sand, moss */
  drift?: string;
  /** the colours of leaves, petals or confetti */
  litter?: string[];
};

export const lawn = { xMin: -21.4, xMax: 21.4, zMin: -6.05, zMax: 79.45 };
const size = 1024;
const halfway = 36.7173;

const patches = softNoise(5);
/** 0 and 1 in turn for each whole step, changing over within a hand's width. */
const band = (steps: number, sharp = 12) => clamp(Math.sin(steps * Math.PI) * sharp, -1, 1) / 2 + 0.5;
const stripe = spotZ / 4;

/** From dark (0) to light (1), by x and the way from the nearer goal line. */
const patterns = {
  stripes: (_, z) => band(z / stripe),
  lanes: x => band(x / 1.77 + 0.5),
  checks: (x, z) => Math.abs(band(x / 2.35 + 0.5) - band(z / stripe)),
  tartan: (x, z) => (band(x / 2.35 + 0.5) + band(z / stripe)) / 2,
  diamonds: (x, z) => Math.abs(band(x / 2.6 + z / 5) - band(x / 2.6 - z / 5)),
  chevrons: (x, z) => band((z + Math.abs(x) * 1.3) / 3.2),
  rings: (x, z) => band(Math.hypot(x, z - spotZ) / 1.83),
  rays: (x, z) => band(Math.atan2(x, z + 5) * 7 + 0.5, 20),
  swirl: (x, z) => band((Math.atan2(x, z - spotZ) * 5) / Math.PI + Math.hypot(x, z - spotZ) / 3.4),
  ripples: (x, z) => band(z / 1.1 + Math.sin(x * 0.8) * 0.6 + patches(x * 0.3 + 9, z * 0.3) * 2, 1.2),
  petals: (x, z) =>
    band(Math.hypot(x, z - spotZ) / (2.2 + 0.5 * Math.abs(Math.cos(Math.atan2(x, z - spotZ) * 4))), 8),
  wild: (x, z) => step(0.35, 0.65, patches(x * 0.45 + 30, z * 0.25) * 0.7 + patches(x * 1.6, z + 70) * 0.3),
  craters: (x, z) => {
    const [column, row] = [Math.floor(x / 4), Math.floor(z / 5)];
    const luck = (k: number) => patches(column + 40 * k, row + 17);
    const [across, along] = [x - (column + 0.35 + 0.3 * luck(1)) * 4, z - (row + 0.3 + 0.4 * luck(2)) * 5];
    const out = Math.hypot(across, along) / (0.4 + 0.75 * luck(3));
    return 0.6 + 0.7 * bell(out - 1, 0.14) - step(1, 0.8, out) * (0.6 - along * 0.4);
  },
} satisfies Record<string, (x: number, z: number) => number>;

/** Light over the lawn on a grid, read between its points. */
const shadeOver = (occluders: Occluders) => {
  const step = 0.7;
  const columns = Math.ceil((lawn.xMax - lawn.xMin) / step) + 1;
  const rows = Math.ceil((lawn.zMax - lawn.zMin) / step) + 1;
  const values = new Float32Array(columns * rows * 2);
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const x = Math.min(lawn.xMax - 0.1, lawn.xMin + 0.1 + column * step);
      const z = Math.min(lawn.zMax - 0.1, lawn.zMin + 0.1 + row * step);
      values.set(brightnessAt(occluders, [x, 0.02, z], [0, 1, 0]), (row * columns + column) * 2);
    }
  }
  return (x: number, z: number): Vec2 => {
    const [u, v] = [(x - lawn.xMin) / step, (z - lawn.zMin) / step];
    const [column, row] = [Math.min(columns - 2, Math.floor(u)), Math.min(rows - 2, Math.floor(v))];
    const [a, b] = [u - column, v - row];
    const read = (k: number) => {
      const at = (row * columns + column) * 2 + k;
      const top = values[at] * (1 - a) + values[at + 2] * a;
      const bottom = values[at + columns * 2] * (1 - a) + values[at + columns * 2 + 2] * a;
      return top * (1 - b) + bottom * b;
    };
    return [read(0), read(1)];
  };
};

const lawnPicture = async ({ ground, hour }: Theme, occluders: Occluders): Promise<Picture> => {
  const shade = shadeOver(occluders);
  const { shade: cold, sun: warm } = floodlit(hour);
  const [light, dark, drift] = [ground.light, ground.dark, ground.drift ?? ground.light].map(hex);
  const pixels = new Uint8Array(size * size * 4).fill(255);
  for (let row = 0; row < size; row++) {
    const z = lawn.zMin + ((row + 0.5) / size) * (lawn.zMax - lawn.zMin);
    const fromGoal = z > halfway ? 2 * halfway - z : z;
    for (let column = 0; column < size; column++) {
      const x = lawn.xMin + ((column + 0.5) / size) * (lawn.xMax - lawn.xMin);
      const cloudy =
        patches(x * 0.3, z * 0.2) * 0.5 +
        patches(x * 1.3 + 40, z * 0.9) * 0.3 +
        patches(x * 5 + 90, z * 4) * 0.2 -
        0.5;
      const worn =
        (0.7 + cloudy) *
        (0.6 * bell(x, 2.4) * bell(fromGoal - 0.8, 1) + 0.4 * bell(x, 0.8) * bell(fromGoal - spotZ - 0.5, 1));
      // None of it between the penalty spot and the goal, where a white ball has to be seen.
      const outside = Math.max(
        step(1.5, -4.5, fromGoal),
        step(2.5, 10, Math.abs(x)) * 0.42,
        step(13, 21, Math.abs(x)),
      );
      const drifted = ground.drift ? step(0.05, 1, outside + cloudy * (0.45 + outside)) * 0.92 : 0;
      const tone = patterns[ground.pattern](x, fromGoal) + cloudy * 0.9;
      const [bright, sunny] = shade(x, z);
      const tint = between(cold, warm, sunny);
      // Brighter where the play is.
      const pool =
        0.97 + 0.13 * bell(x, 11) * bell(fromGoal - 11, 22) + 0.1 * bell(x, 3.4) * bell(fromGoal - 0.4, 1.8);
      for (let k = 0; k < 3; k++) {
        const own = dark[k] + (light[k] - dark[k]) * tone + [0.2, 0.07, 0.04][k] * worn;
        const colour = own + (drift[k] - own) * drifted;
        pixels[(row * size + column) * 4 + k] = clamp(255 * colour * bright * tint[k] * pool, 0, 255);
      }
    }
  }
  return { name: 'lawn', bytes: await webpOfPixels(pixels, { width: size, height: size }, 86) };
};

/** Lies where the cameras look, thickest behind the goal, and leaves the spot and the goal mouth clean. */
export const litter = ({ litter: colours = [] }: Ground) => {
  const next = chance(23);
  return many(colours.length && 1100, k => {
    const [x, z] = [-19 + next() * 31, -5.8 + next() ** 1.3 * 38];
    const clean = Math.abs(x) < 3.9 && z > -0.5 && z < 16;
    return patch([0, -1, 0.6, 0, 0, 1, -0.6, 0.1], nth(colours, k))
      .size(0.05 + next() * 0.06)
      .tip(-90)
      .turn(next() * 360)
      .at(clean && k % 5 ? x + Math.sign(x) * 3.9 : x, 0.003, z);
  });
};

/**
 * In many pieces: a renderer without a graphics chip can draw a piece in the wrong place while a camera passes over its
 * edge. The keeper's camera passes over the one behind the goal, so the first row is too narrow to be in the picture then.
 */
const sheet = (): Mesh => {
  const { xMin, xMax, zMin, zMax } = lawn;
  const rows = [zMin, ...spaced(zMin + 1.8, zMax, 11)];
  const mesh = grid(
    rows.flatMap(z => spaced(xMin, xMax, 6).map((x): Vec3 => [x, 0, z])),
    7,
  );
  const { uvs: uvs2 } = mapUvs(mesh, ([x, , z]) => [(x - xMin) / (xMax - xMin), (z - zMin) / (zMax - zMin)]);
  return { ...mapUvs(mesh, ([x, , z]) => grainUv(x, z)), uvs2 };
};

export const pitchParts = async (theme: Theme, occluders: Occluders): Promise<Part[]> => {
  // The two pictures are multiplied. The grain comes first because only the first is kept sharp at a flat angle.
  const { grain: kind = 'blades' } = theme.ground;
  const grain = await grainPicture(kind);
  const ground: Surface = {
    name: 'mat_lawn',
    picture: grain,
    light: await lawnPicture(theme, occluders),
    unlit: true,
  };
  const lines: Surface = {
    name: 'mat_lines',
    picture: await linesPicture(),
    // Paint covers planks and plates; only blades stick up through it.
    light: kind === 'blades' ? grain : undefined,
    unlit: true,
    alpha: 'BLEND',
  };
  return [
    { name: 'pitch_lawn', mesh: sheet(), surface: ground },
    { name: 'pitch_lines', mesh: pitchLines(), surface: lines },
  ];
};
