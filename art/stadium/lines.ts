// The white lines of the pitch, and the shadows that the goals throw on them.
import { softNoise } from '../tools/chance.ts';
import type { Picture } from '../tools/gltf.ts';
import { emptyMesh, type Mesh, type Vec2 } from '../tools/mesh.ts';
import { pngOfPixels } from '../tools/picture.ts';
import { grainUv } from './grain.ts';

/**
 * Makes the markings of the pitch as one mesh lying just over the ground, and the picture that
 * colours it. `pitchLines` collects paths, and `stroke` and `spot` append them to the shared mesh,
 * counting indices from the vertices already there. White lines take the upper half of the picture
 * and shadows the lower, so the layout in `linesPicture` and the UVs in the two helpers must
 * change together.
 */
export const spotZ = 13.972;

/** Across: a white line with soft rims on top, a soft shadow below. */
export const linesPicture = async (): Promise<Picture> => {
  const [long, wide] = [256, 128];
  const next = softNoise(8, 32);
  const pixels = new Uint8Array(long * wide * 4);
  for (let row = 0; row < wide; row++) {
    const shadow = row >= wide / 2;
    // 0 in the middle of each half of the picture and almost 1 at its rims.
    const across = Math.abs(((row % 64) + 0.5) / 32 - 1);
    for (let column = 0; column < long; column++) {
      const rough = next((column / long) * 32, row / 4);
      // White is full up to about 0.53 from the middle and gone at about 0.62, with noise shifting
      // that edge. The clamp matters because a Uint8Array wraps values over 255.
      const cover = shadow
        ? 0.34 * Math.max(0, 1 - across) ** 0.8
        : Math.min(1, Math.max(0, (0.62 - across + (rough - 0.5) * 0.05) / 0.09)) * (0.86 + 0.14 * rough);
      pixels.set(
        shadow ? [11, 22, 24, cover * 255] : [255, 255, 255, cover * 255],
        (row * long + column) * 4,
      );
    }
  }
  return {
    name: 'marks',
    bytes: await pngOfPixels(pixels, { width: long, height: wide }),
    type: 'image/png',
  };
};

/** A painted line through points on the ground. */
const stroke = (mesh: Mesh, path: Vec2[], wide: number, shadow = false) => {
  const first = mesh.positions.length / 3;
  let run = 0;
  path.forEach(([x, z], k) => {
    // An inner point takes its direction from both neighbours, an end point from its only one. The
    // two must differ, or the division by `long` gives NaN.
    const [before, after] = [path[Math.max(0, k - 1)], path[Math.min(path.length - 1, k + 1)]];
    const long = Math.hypot(after[0] - before[0], after[1] - before[1]);
    const [sideX, sideZ] = [(after[1] - before[1]) / long, -(after[0] - before[0]) / long];
    if (k) run += Math.hypot(x - path[k - 1][0], z - path[k - 1][1]);
    for (const side of [-1, 1]) {
      const [px, pz] = [x + (side * sideX * wide) / 2, z + (side * sideZ * wide) / 2];
      // Shadows lie a millimetre below the lines, so the two don't flicker where they cross.
      mesh.positions.push(px, shadow ? 0.0015 : 0.0025, pz);
      mesh.normals.push(0, 1, 0);
      // V runs from 0.01 to 0.49 for lines and 0.51 to 0.99 for shadows, which keeps each clear of
      // the other half.
      mesh.uvs.push(run / 4, (shadow ? 0.75 : 0.25) + side * 0.24);
      mesh.uvs2!.push(...grainUv(px, pz));
    }
    if (k) {
      // Each point adds two vertices, so `a` is the first of the previous pair. This winding faces
      // up.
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
    // The extra last vertex is the centre of the fan. The rim's V of 0.07 is in the clear part of
    // the picture, so the spot fades out before its full radius.
    const out = k === sides ? 0 : radius;
    const [px, pz] = [x + Math.sin(angle) * out, z + Math.cos(angle) * out];
    mesh.positions.push(px, 0.0025, pz);
    mesh.normals.push(0, 1, 0);
    mesh.uvs.push(px, k === sides ? 0.25 : 0.07);
    mesh.uvs2!.push(...grainUv(px, pz));
    if (k < sides) mesh.triangles.push(first + sides, first + k, first + ((k + 1) % sides));
  }
};

const arc = (x: number, z: number, radius: number, from: number, to: number, parts = 32): Vec2[] =>
  Array.from({ length: parts + 1 }, (_, k): Vec2 => {
    // Degrees count from +z towards +x.
    const angle = ((from + ((to - from) * k) / parts) * Math.PI) / 180;
    return [x + Math.sin(angle) * radius, z + Math.cos(angle) * radius];
  });

/**
 * Wider than the line looks: the soft rims leave about 0.18 of it white.
 */
const lineWidth = 0.3;

export const pitchLines = (): Mesh => {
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
    // The second end is the first after a half turn.
    const at = (path: Vec2[]): Vec2[] => path.map(([x, z]) => (end ? [-x, far - z] : [x, z]));
    // Half the angle at which the arc meets the box line: 6.628 / 9.15 gives about 43.6 degrees.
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
    // These slopes are `towardsSun` from light.ts, 9.8 / 14 and 8 / 14, and must follow it. The
    // bar at 2.92 lands about 2.04 towards -x and 1.67 towards +z.
    const fall = (x: number, y: number): Vec2 => [x - y * 0.7, z + y * 0.571];
    const top = 2.92;
    stroke(mesh, [fall(-3.526, 0), fall(-3.526, top)], 0.34, true);
    stroke(mesh, [fall(3.526, 0), fall(3.526, top)], 0.34, true);
    stroke(mesh, [fall(-3.65, top), fall(3.65, top)], 0.3, true);
  }
  return mesh;
};
