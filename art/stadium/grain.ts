// What the ground is made of, seen from close by: a grey picture that lies over its colours and over the lines alike.
import { chance, softNoise } from '../tools/chance.ts';
import type { Picture } from '../tools/gltf.ts';
import type { Vec2 } from '../tools/mesh.ts';
import { webpOfPixels } from '../tools/picture.ts';

/** metres of ground on the picture */
const tile = 2.4;
const size = 512;
export const grainUv = (x: number, z: number): Vec2 => [x / tile, z / tile];

/** Single blades, bright and dark, that repeat without a seam. */
const blades = () => {
  const next = chance(11);
  const tone = new Float32Array(size * size).fill(0.95);
  for (let blade = 0; blade < 9000; blade++) {
    const long = 9 + next() * 17;
    const lean = (next() - 0.5) * 1.5;
    const bright = 0.76 + next() * 0.28;
    let [x, y] = [next() * size, next() * size];
    for (let step = 0; step < long; step++) {
      const t = step / long;
      const wide = 2.4 * (1 - t * 0.8);
      for (let across = 0; across < wide; across++) {
        const at = (Math.floor(y) & (size - 1)) * size + (Math.floor(x + across) & (size - 1));
        const side = across < wide / 2 ? 0.04 : -0.04;
        tone[at] += (Math.min(1, bright + t * 0.1 + side) - tone[at]) * (0.75 - 0.4 * t);
      }
      x += lean * (0.3 + t);
      y -= 1;
    }
  }
  return tone;
};

const coarse = softNoise(3, 16);
const fine = softNoise(4, 128);

/** A tone for every place of the picture, which is given in shares of its width. */
const toned = (toneAt: (u: number, v: number) => number) => () =>
  Float32Array.from({ length: size * size }, (_, k) =>
    toneAt((k % size) / size, Math.floor(k / size) / size),
  );

/** 1 on a seam that comes at every whole number, 0 from `width` away. */
const seam = (value: number, width: number) => Math.max(0, 1 - Math.abs(value - Math.round(value)) / width);

const grains = {
  blades,
  grit: toned((u, v) => 0.88 + 0.12 * fine(u * 128, v * 128)),
  smooth: toned((u, v) => 0.97 - 0.1 * seam(coarse(u * 16, v * 16) * 2, 0.05)),
  planks: toned((u, v) => {
    const plank = Math.floor(u * 5);
    const joint = Math.max(seam(u * 5, 0.06), seam(v + plank * 0.4, 0.008));
    return (
      0.84 +
      0.04 * ((plank * 3) % 4) +
      0.08 * (fine(u * 128, Math.sin(v * Math.PI * 2) + plank * 9) - 0.5) -
      0.4 * joint
    );
  }),
  plates: toned((u, v) => {
    const rivet = Math.hypot(seam(u * 2, 0.5) - 0.84, seam(v * 2, 0.5) - 0.84) < 0.06 ? 0.25 : 0;
    return (
      0.97 -
      0.12 * seam((u + v) * 16, 0.2) * seam((u - v) * 16, 0.45) -
      rivet -
      0.4 * Math.max(seam(u * 2, 0.025), seam(v * 2, 0.03))
    );
  }),
  /** lighter seams than faces, as if lit from below */
  grid: toned((u, v) => 0.74 + 0.3 * Math.max(seam(u * 2, 0.05), seam(v * 2, 0.07))),
};
export type Grain = keyof typeof grains;

export const grainPicture = async (grain: Grain): Promise<Picture> => {
  const tone = grains[grain]();
  const pixels = new Uint8Array(size * size * 4).fill(255);
  for (let k = 0; k < size * size; k++) {
    const soft = coarse(((k % size) / size) * 16, (Math.floor(k / size) / size) * 16) - 0.5;
    pixels.fill(255 * Math.min(1, tone[k] + soft * 0.06), k * 4, k * 4 + 3);
  }
  return { name: grain, bytes: await webpOfPixels(pixels, { width: size, height: size }, 70) };
};
