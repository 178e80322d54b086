// Pictures of light, worked out pixel by pixel.
import { clamp01, lerp, smoothstep } from '../../src/base/numbers.ts';
import { between, hex } from '../tools/colour.ts';
import { webpOfPixels } from '../tools/picture.ts';
import { bell, step } from '../tools/sheet.ts';

/** How strong the light is at a place; x and y run from -1 to 1, y upwards. */
export type Glow = (x: number, y: number, radius: number, angle: number) => number;

const lattice = (x: number, y: number) => {
  const hash = Math.imul(Math.imul(x, 374761393) + Math.imul(y, 668265263), 1274126177);
  return (Math.imul(hash ^ (hash >>> 13), 1103515245) >>> 8) / 2 ** 24;
};

const noise = (x: number, y: number) => {
  const [column, row] = [Math.floor(x), Math.floor(y)];
  const across = (at: number) => lerp(lattice(column, at), lattice(column + 1, at), smoothstep(x - column));
  return lerp(across(row), across(row + 1), smoothstep(y - row));
};

/** From 0 to 1, with about one billow to the unit. */
export const billows = (x: number, y: number) =>
  0.58 * noise(x + 9, y + 5) + 0.28 * noise(x * 2.1, y * 2.1) + 0.14 * noise(x * 4.3, y * 4.3);

/** Thin rays from the middle, `reach` long. */
export const rays =
  (count: number, reach: number, width: number, turn = 0): Glow =>
  (_x, _y, radius, angle) => {
    const left = Math.max(0, 1 - radius / reach);
    const aside = (Math.abs(Math.sin(((angle + turn) * count) / 2)) * 2 * radius) / count;
    return bell(aside, width * left + 1e-4) * left ** 0.6;
  };

export const twinkle: Glow = (...at) =>
  rays(4, 0.98, 0.09)(...at) +
  0.6 * rays(4, 0.5, 0.07, Math.PI / 4)(...at) +
  bell(at[2], 0.2) +
  0.2 * bell(at[2], 0.45);

/** `colours` run from where it is faint to where it is strongest. */
export const lightPicture = (size: number, glow: Glow, colours = ['#ffffff', '#ffffff'], opacity = 1) => {
  const ramp = colours.map(hex);
  const pixels = new Uint8Array(size * size * 4);
  for (let pixel = 0; pixel < size * size; pixel++) {
    const x = (((pixel % size) + 0.5) / size) * 2 - 1;
    const y = 1 - ((Math.floor(pixel / size) + 0.5) / size) * 2;
    const radius = Math.hypot(x, y);
    const strength = clamp01(glow(x, y, radius, Math.atan2(x, y))) * step(1, 0.9, radius);
    const place = Math.min(ramp.length - 1.001, strength * (ramp.length - 1));
    const colour = between(ramp[Math.floor(place)], ramp[Math.floor(place) + 1], place % 1);
    pixels.set(
      [...colour, strength * opacity].map(share => Math.round(share * 255)),
      pixel * 4,
    );
  }
  return webpOfPixels(pixels, { width: size, height: size }, 92);
};
