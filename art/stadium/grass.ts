// The pitch: one flat sheet with mown stripes and baked shade, over it blades of grass and the lines.
import { hex } from '../tools/colour.ts';
import type { Part, Picture, Surface } from '../tools/gltf.ts';
import { emptyMesh, type Mesh, type Vec2 } from '../tools/mesh.ts';
import { webpOfPixels } from '../tools/picture.ts';
import { bladesPicture, bladeUv } from './blades.ts';
import { softNoise } from './chance.ts';
import { lightAt, mixLight } from './light.ts';
import { linesPicture, pitchLines, spotZ } from './lines.ts';
import type { Occluders } from './rays.ts';
import type { Theme } from './theme.ts';

export const lawn = { xMin: -21.4, xMax: 21.4, zMin: -6.05, zMax: 79.45 };
const [width, height] = [1024, 2048];
const halfway = 36.7173;

const stripe = spotZ / 4;

/** Light over the lawn on a grid, read between its points. */
const shadeOver = (occluders: Occluders, theme: Theme) => {
  const step = 0.7;
  const columns = Math.ceil((lawn.xMax - lawn.xMin) / step) + 1;
  const rows = Math.ceil((lawn.zMax - lawn.zMin) / step) + 1;
  const values = new Float32Array(columns * rows * 2);
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const x = Math.min(lawn.xMax - 0.1, lawn.xMin + 0.1 + column * step);
      const z = Math.min(lawn.zMax - 0.1, lawn.zMin + 0.1 + row * step);
      values.set(
        mixLight(lightAt(occluders, [x, 0.02, z], [0, 1, 0]), theme.day),
        (row * columns + column) * 2,
      );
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

const lawnPicture = async (theme: Theme, occluders: Occluders): Promise<Picture> => {
  const shade = shadeOver(occluders, theme);
  const [light, dark] = [hex(theme.grass.light), hex(theme.grass.dark)];
  const patches = softNoise(5);
  const pixels = new Uint8Array(width * height * 4);
  for (let row = 0; row < height; row++) {
    const z = lawn.zMin + ((row + 0.5) / height) * (lawn.zMax - lawn.zMin);
    const fromGoal = z > halfway ? 2 * halfway - z : z;
    // Each stripe is mown against its neighbour; the blades change over within a hand's width.
    const wave = Math.sin((fromGoal / stripe) * Math.PI);
    const mown = 0.5 + 0.5 * Math.min(1, Math.max(-1, wave * 14));
    for (let column = 0; column < width; column++) {
      const x = lawn.xMin + ((column + 0.5) / width) * (lawn.xMax - lawn.xMin);
      const cloudy =
        patches(x * 0.35, z * 0.35) * 0.45 +
        patches(x * 1.3 + 40, z * 1.3) * 0.3 +
        patches(x * 2.1 + 90, z * 6.3) * 0.25 -
        0.5;
      const worn =
        0.5 * Math.exp(-((x / 2.6) ** 2) - ((fromGoal - 0.9) / 0.8) ** 2) +
        0.35 * Math.exp(-((x / 0.9) ** 2) - ((fromGoal - spotZ - 0.4) / 0.9) ** 2);
      const [bright, sunny] = shade(x, z);
      const tone = mown + cloudy * 0.75;
      for (let k = 0; k < 3; k++) {
        const grass = dark[k] + (light[k] - dark[k]) * tone + [0.1, 0.055, 0.01][k] * worn;
        const tint = theme.day.shade[k] + (theme.day.sun[k] - theme.day.shade[k]) * sunny;
        pixels[(row * width + column) * 4 + k] = Math.max(0, Math.min(255, 255 * grass * bright * tint));
      }
      pixels[(row * width + column) * 4 + 3] = 255;
    }
  }
  return { name: 'lawn', bytes: await webpOfPixels(pixels, { width, height }, 86) };
};

const sheet = (): Mesh => {
  const mesh: Mesh = { ...emptyMesh(), uvs2: [] };
  for (const z of [lawn.zMin, lawn.zMax]) {
    for (const x of [lawn.xMin, lawn.xMax]) {
      mesh.positions.push(x, 0, z);
      mesh.normals.push(0, 1, 0);
      mesh.uvs.push(...bladeUv(x, z));
      mesh.uvs2!.push(x === lawn.xMin ? 0 : 1, z === lawn.zMin ? 0 : 1);
    }
  }
  mesh.triangles.push(0, 2, 1, 1, 2, 3);
  return mesh;
};

export const pitchParts = async (theme: Theme, occluders: Occluders): Promise<Part[]> => {
  // The two pictures are multiplied. The blades come first because only the first is kept sharp at a flat angle.
  const blades = await bladesPicture();
  const lawnSurface: Surface = {
    name: 'mat_lawn',
    picture: blades,
    light: await lawnPicture(theme, occluders),
    unlit: true,
  };
  const linesSurface: Surface = {
    name: 'mat_lines',
    picture: await linesPicture(),
    light: blades,
    unlit: true,
    alpha: 'BLEND',
  };
  return [
    { name: 'pitch_lawn', mesh: sheet(), surface: lawnSurface },
    { name: 'pitch_lines', mesh: pitchLines(), surface: linesSurface },
  ];
};
