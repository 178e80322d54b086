import type { Picture } from '../tools/gltf.ts';
import type { Vec2 } from '../tools/mesh.ts';
import { webpOfPixels } from '../tools/picture.ts';
import { chance, softNoise } from './chance.ts';

/** metres of lawn on the picture of blades */
const tile = 2.4;
export const bladeUv = (x: number, z: number): Vec2 => [x / tile, z / tile];

/** Single blades, bright and dark, that repeat without a seam. They lie over lawn and lines alike. */
export const bladesPicture = async (): Promise<Picture> => {
  const size = 512;
  const next = chance(11);
  const tone = new Float32Array(size * size).fill(0.95);
  const tufts = softNoise(3, 16);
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
  const pixels = new Uint8Array(size * size * 4);
  for (let k = 0; k < size * size; k++) {
    const soft = tufts(((k % size) / size) * 16, (Math.floor(k / size) / size) * 16) - 0.5;
    const value = Math.min(1, tone[k] + soft * 0.08);
    pixels.set([255 * value * 0.985, 255 * value, 255 * value * 0.95, 255], k * 4);
  }
  return { name: 'blades', bytes: await webpOfPixels(pixels, { width: size, height: size }, 80) };
};
