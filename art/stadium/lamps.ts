// Strings of little coloured lamps, each with a soft shine round it.
import type { Picture } from '../tools/gltf.ts';
import { type Mesh, merge, place, type Vec3 } from '../tools/mesh.ts';
import { pngOfPixels } from '../tools/picture.ts';
import { lathe, tube } from '../tools/solids.ts';
import { inColour } from './atlas.ts';
import { face, type Line } from './ribbon.ts';
import type { Paint } from './theme.ts';

const lampPaints: Paint[] = ['gold', 'red', 'gold', 'leaf', 'gold', 'blue'];

export type Lamps = { lamps: Mesh; wire: Mesh; halos: Mesh };

/** Lamps along a line, hanging in bows between every few of its points. */
export const lampString = (line: Line, bow: number, every = 6): Lamps => {
  const places = line.map(([x, y, z], k): Vec3 => {
    const t = (k % every) / every;
    return [x, y - 4 * bow * t * (1 - t), z];
  });
  const bulb = lathe(
    [
      [0, 0.1],
      [0.09, 0],
      [0, -0.1],
    ],
    4,
  );
  const lamps = places.map((at, k) =>
    inColour(
      place(bulb, { at: [at[0], at[1] - 0.06, at[2]], scale: [1, 1.3, 1] }),
      lampPaints[k % lampPaints.length],
    ),
  );
  const wire = inColour(tube(places, 0.014, { sides: 3, closedEnds: false }), 'dark');
  return { lamps: merge(...lamps), wire, halos: merge(...places.map(halo)) };
};

/** A soft shine round a lamp, as a card that looks at the middle of the pitch. */
const halo = ([x, y, z]: Vec3): Mesh => {
  const turn = (Math.atan2(-x, 36.7 - z) * 180) / Math.PI;
  const size = 0.42;
  const card = face(
    [
      [-size, -size, 0.1],
      [size, -size, 0.1],
      [size, size, 0.1],
      [-size, size, 0.1],
    ],
    'gold',
  );
  return place({ ...card, uvs: [0, 1, 1, 1, 1, 0, 0, 0] }, { at: [x, y - 0.06, z], turnDeg: [0, turn, 0] });
};

export const haloPicture = async (): Promise<Picture> => {
  const size = 64;
  const pixels = new Uint8Array(size * size * 4);
  for (let k = 0; k < size * size; k++) {
    const out = Math.hypot((k % size) + 0.5 - size / 2, Math.floor(k / size) + 0.5 - size / 2) / (size / 2);
    const shine = Math.max(0, 1 - out) ** 2.2;
    pixels.set([255, 226, 140, 190 * shine], k * 4);
  }
  return { name: 'halo', bytes: await pngOfPixels(pixels, { width: size, height: size }), type: 'image/png' };
};
