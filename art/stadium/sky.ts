// A shell of painted sky round everything, with clouds that the sun lights from one side.
import { hex } from '../tools/colour.ts';
import type { Part, Picture } from '../tools/gltf.ts';
import type { Mesh, Vec3 } from '../tools/mesh.ts';
import { webpOfPixels } from '../tools/picture.ts';
import { grid } from '../tools/solids.ts';
import { chance, softNoise } from './chance.ts';
import type { Theme } from './theme.ts';

const [width, height] = [2048, 512];
export const skyCentreZ = 36.7;
const [halfX, halfY, halfZ] = [130, 92, 110];
/** the shell goes a little below the ground, so that hills always stand before it */
const lowest = -0.08;

const shell = (): Mesh => {
  const [around, up] = [48, 12];
  const points: Vec3[] = [];
  for (let row = 0; row <= up; row++) {
    const rise = lowest + (1 - lowest) * (1 - (row / up) ** 1.4);
    const tilt = Math.asin(Math.min(1, rise));
    for (let column = 0; column <= around; column++) {
      const angle = (column / around) * Math.PI * 2;
      points.push([
        Math.sin(angle) * Math.cos(tilt) * halfX,
        Math.sin(tilt) * halfY,
        skyCentreZ + Math.cos(angle) * Math.cos(tilt) * halfZ,
      ]);
    }
  }
  const mesh = grid(points, around + 1);
  // Seen from inside: the other way round, with the picture's height following the angle above the ground.
  const uvs = mesh.uvs.map((value, k) => {
    if (k % 2 === 0) return value;
    const y = mesh.positions[((k - 1) / 2) * 3 + 1] / halfY;
    return (
      0.5 / height +
      (1 - (Math.asin(Math.max(-1, Math.min(1, y))) / (Math.PI / 2) + 0.09) / 1.09) * (1 - 1 / height)
    );
  });
  return {
    ...mesh,
    uvs,
    normals: mesh.normals.map(value => -value),
    triangles: mesh.triangles.map((_, k) => mesh.triangles[k - (k % 3) + [0, 2, 1][k % 3]]),
  };
};

const skyPicture = async ({ sky }: Theme): Promise<Picture> => {
  const [top, middle, horizon, white, dim] = [
    sky.top,
    sky.middle,
    sky.horizon,
    sky.cloud,
    sky.cloudShade,
  ].map(hex);
  const next = chance(21);
  const cover = new Float32Array(width * height);
  const lit = new Float32Array(width * height);
  for (let cloud = 0; cloud < sky.clouds; cloud++) {
    const [x, y] = [((cloud + next() * 0.7) / sky.clouds) * width, height * (0.4 + next() * 0.42)];
    const size = 16 + next() * 34;
    const flat = y + size * 0.35;
    const puffs = 9 + Math.floor(next() * 9);
    for (let puff = 0; puff < puffs; puff++) {
      const spread = (next() + next() - 1) * 2.4;
      const radius = size * (0.32 + 0.55 * next()) * (1 - Math.abs(spread) / 3.2);
      const [px, py] = [x + spread * size, flat - radius * (0.35 + next() * 0.75)];
      for (let row = Math.max(0, Math.floor(py - radius)); row < Math.min(height, py + radius); row++) {
        for (let column = Math.floor(px - radius * 1.35); column < px + radius * 1.35; column++) {
          const [dx, dy] = [(column - px) / (radius * 1.35), (row - py) / radius];
          const inside = 1 - dx * dx - dy * dy;
          if (inside <= 0 || row > flat) continue;
          const at = row * width + ((column + width) % width);
          const soft = Math.min(1, inside * 2.6) * Math.min(1, (flat - row) / (size * 0.22));
          const bright = 0.5 + 0.5 * Math.max(-1, Math.min(1, -dy * 0.95 + dx * 0.3));
          lit[at] = lit[at] * (1 - soft) + bright * soft;
          cover[at] = Math.max(cover[at], soft);
        }
      }
    }
  }
  const wisps = softNoise(31, 64);
  const pixels = new Uint8Array(width * height * 4);
  for (let row = 0; row < height; row++) {
    const rise = 1 - row / height;
    for (let column = 0; column < width; column++) {
      const at = row * width + column;
      const far = Math.min(1, Math.max(0, (rise - 0.06) / 0.26));
      const high = Math.min(1, Math.max(0, (rise - 0.3) / 0.6));
      const u = (column / width) * 64;
      const veil =
        Math.max(0, wisps(u * 0.5, rise * 26) * 0.6 + wisps(u, rise * 60) * 0.4 - 0.56) * 0.9 * (1 - high);
      for (let k = 0; k < 3; k++) {
        const clear = horizon[k] + (middle[k] - horizon[k]) * far ** 0.8;
        let value = clear + (top[k] - clear) * high;
        value += (white[k] - value) * veil;
        const puff = dim[k] + (white[k] - dim[k]) * Math.min(1, lit[at] * 1.25);
        value += (puff - value) * Math.min(1, cover[at]) * (0.78 + 0.2 * Math.min(1, far * 2));
        pixels[at * 4 + k] = 255 * value;
      }
      pixels[at * 4 + 3] = 255;
    }
  }
  return { name: 'sky', bytes: await webpOfPixels(pixels, { width, height }, 88) };
};

export const skyPart = async (theme: Theme): Promise<Part> => ({
  name: 'sky_shell',
  mesh: shell(),
  surface: { name: 'mat_sky_shell', picture: await skyPicture(theme), unlit: true },
});
