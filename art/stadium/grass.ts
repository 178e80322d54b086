// The pitch: one flat sheet with mown stripes and baked shade, blades of grass as its second picture, and the lines.
import type { Part, Picture, Surface } from '../tools/gltf.ts';
import { emptyMesh, type Mesh, type Vec2 } from '../tools/mesh.ts';
import { pngOfPixels, webpOfPixels } from '../tools/picture.ts';
import { chance, rgbOf, softNoise } from './chance.ts';
import { lightAt, mixLight } from './light.ts';
import type { Occluders } from './rays.ts';
import type { Theme } from './theme.ts';

export const lawn = { xMin: -21.4, xMax: 21.4, zMin: -6.05, zMax: 79.45 };
const [width, height] = [1024, 2048];
const bladeTile = 2.4;
const halfway = 36.7173;

const spotZ = 13.972;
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
  const [light, dark] = [rgbOf(theme.grass.light), rgbOf(theme.grass.dark)];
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

/** Single blades, bright and dark, that repeat without a seam. They lie over lawn and lines alike. */
const bladesPicture = async (): Promise<Picture> => {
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

/** Across: a white line with soft rims on top, a soft shadow below. */
const marksPicture = async (): Promise<Picture> => {
  const [long, wide] = [256, 128];
  const next = softNoise(8, 32);
  const pixels = new Uint8Array(long * wide * 4);
  for (let row = 0; row < wide; row++) {
    const shadow = row >= wide / 2;
    const across = Math.abs(((row % 64) + 0.5) / 32 - 1);
    for (let column = 0; column < long; column++) {
      const rough = next((column / long) * 32, row / 4);
      const cover = shadow
        ? 0.42 * Math.max(0, 1 - across) ** 0.8
        : Math.min(1, Math.max(0, (0.62 - across + (rough - 0.5) * 0.05) / 0.09)) * (0.86 + 0.14 * rough);
      pixels.set(shadow ? [8, 46, 40, cover * 255] : [255, 255, 255, cover * 255], (row * long + column) * 4);
    }
  }
  return {
    name: 'marks',
    bytes: await pngOfPixels(pixels, { width: long, height: wide }),
    type: 'image/png',
  };
};

const bladeUv = (x: number, z: number): Vec2 => [x / bladeTile, z / bladeTile];

/** A painted line through points on the ground. */
const stroke = (mesh: Mesh, path: Vec2[], wide: number, shadow = false) => {
  const first = mesh.positions.length / 3;
  let run = 0;
  path.forEach(([x, z], k) => {
    const [before, after] = [path[Math.max(0, k - 1)], path[Math.min(path.length - 1, k + 1)]];
    const long = Math.hypot(after[0] - before[0], after[1] - before[1]);
    const [sideX, sideZ] = [(after[1] - before[1]) / long, -(after[0] - before[0]) / long];
    if (k) run += Math.hypot(x - path[k - 1][0], z - path[k - 1][1]);
    for (const side of [-1, 1]) {
      const [px, pz] = [x + (side * sideX * wide) / 2, z + (side * sideZ * wide) / 2];
      mesh.positions.push(px, shadow ? 0.0015 : 0.0025, pz);
      mesh.normals.push(0, 1, 0);
      mesh.uvs.push(run / 4, (shadow ? 0.75 : 0.25) + side * 0.24);
      mesh.uvs2!.push(...bladeUv(px, pz));
    }
    if (k) {
      const a = first + k * 2 - 2;
      mesh.triangles.push(a, a + 2, a + 1, a + 1, a + 2, a + 3);
    }
  });
};

const spot = (mesh: Mesh, x: number, z: number) => {
  const first = mesh.positions.length / 3;
  const [sides, radius] = [20, 0.17];
  for (let k = 0; k <= sides; k++) {
    const angle = (k / sides) * Math.PI * 2;
    const out = k === sides ? 0 : radius;
    const [px, pz] = [x + Math.sin(angle) * out, z + Math.cos(angle) * out];
    mesh.positions.push(px, 0.0025, pz);
    mesh.normals.push(0, 1, 0);
    mesh.uvs.push(px, k === sides ? 0.25 : 0.07);
    mesh.uvs2!.push(...bladeUv(px, pz));
    if (k < sides) mesh.triangles.push(first + sides, first + k, first + ((k + 1) % sides));
  }
};

const arc = (x: number, z: number, radius: number, from: number, to: number, parts = 32): Vec2[] =>
  Array.from({ length: parts + 1 }, (_, k): Vec2 => {
    const angle = ((from + ((to - from) * k) / parts) * Math.PI) / 180;
    return [x + Math.sin(angle) * radius, z + Math.cos(angle) * radius];
  });

const lineWidth = 0.3;

const marks = (): Mesh => {
  const mesh: Mesh = { ...emptyMesh(), uvs2: [] };
  const [touch, goalLine, far] = [19.9, 0, 73.4346];
  const lines: [Vec2[], number?][] = [
    [
      [
        [-touch, goalLine],
        [-touch, far],
      ],
    ],
    [
      [
        [touch, far],
        [touch, goalLine],
      ],
    ],
    [
      [
        [-touch, 36.7],
        [touch, 36.7],
      ],
    ],
    [arc(0, 36.7, 9.15, 0, 360, 72)],
  ];
  for (const end of [0, 1]) {
    const at = (path: Vec2[]): Vec2[] => path.map(([x, z]) => (end ? [-x, far - z] : [x, z]));
    const open = (Math.acos((20.6 - spotZ) / 9.15) * 180) / Math.PI;
    const corner = (x: number) => arc(x, 0, 1.1, x < 0 ? 0 : -90, x < 0 ? 90 : 0, 10);
    lines.push(
      [
        at([
          [-touch - 0.06, 0],
          [touch + 0.06, 0],
        ]),
      ],
      [
        at([
          [-9.2, 0],
          [-9.2, 7],
        ]),
      ],
      [
        at([
          [-9.26, 7],
          [9.26, 7],
        ]),
      ],
      [
        at([
          [9.2, 7],
          [9.2, 0],
        ]),
      ],
      [
        at([
          [-15.6, 0],
          [-15.6, 20.6],
        ]),
      ],
      [
        at([
          [-15.66, 20.6],
          [15.66, 20.6],
        ]),
      ],
      [
        at([
          [15.6, 20.6],
          [15.6, 0],
        ]),
      ],
      [at(arc(0, spotZ, 9.15, -open, open))],
      [at(corner(-touch))],
      [at(corner(touch))],
    );
  }
  for (const [path, wide = lineWidth] of lines) stroke(mesh, path, wide);

  for (const z of [spotZ, 36.7, far - spotZ]) spot(mesh, 0, z);

  // The frame's shadow: the sun stands behind the goal, to its right.
  for (const z of [0, far]) {
    const fall = (x: number, y: number): Vec2 => [x - y * 0.7, z + y * 0.571];
    const top = 2.92;
    stroke(mesh, [fall(-3.526, 0), fall(-3.526, top)], 0.34, true);
    stroke(mesh, [fall(3.526, 0), fall(3.526, top)], 0.34, true);
    stroke(mesh, [fall(-3.65, top), fall(3.65, top)], 0.3, true);
  }
  return mesh;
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
  const marksSurface: Surface = {
    name: 'mat_marks',
    picture: await marksPicture(),
    light: blades,
    unlit: true,
    alpha: 'BLEND',
  };
  return [
    { name: 'pitch_lawn', mesh: sheet(), surface: lawnSurface },
    { name: 'pitch_marks', mesh: marks(), surface: marksSurface },
  ];
};
