// A range of peaks at the edge of the land, in the clear colours that far mountains have. Each face has one tone: it
// lies in the sun or it doesn't.
import { type Mesh, merge, type Vec3 } from '../tools/mesh.ts';
import { onStrip } from './atlas.ts';
import { chance, softNoise } from './chance.ts';
import { lightUv, towardsSun } from './light.ts';
import { face } from './ribbon.ts';
import { skyCentreZ } from './sky.ts';

const around = 104;
/** how far out each row stands, and how much of the ridge's height it has */
const rows = [
  [0.7, 0],
  [0.76, 0.34],
  [0.82, 0.66],
  [0.88, 1],
  [0.95, 0.5],
];

/**
 * Shared by the ridge and the snow line, so a new seed changes both.
 */
const peaks = softNoise(61, 64);
const ridgeHeight = (angle: number) => {
  // Sampling on a circle gives the same noise at angle 0 and at a full turn, so the ridge closes
  // without a step.
  const at = (wide: number, shift: number) =>
    peaks(Math.sin(angle) * wide + 32 + shift, Math.cos(angle) * wide + 32);
  // Folding the noise makes a crest where it crosses 0.5: that gives 1, while 0 and 1 both give 0.
  const sharp = 1 - Math.abs(at(4.2, 0) * 2 - 1);
  const small = 1 - Math.abs(at(11, 9) * 2 - 1);
  // The power narrows the summits: a `sharp` of 0.5 adds about 6 of the possible 20.
  return 7 + 20 * sharp ** 1.7 + 7 * small;
};

export const mountains = (onLand: (angle: number, out: number) => Vec3): Mesh => {
  // Points and faces draw from one seeded sequence, so an added or removed call shifts all later
  // values.
  const next = chance(17);
  const points = rows.map(([out, share], row) =>
    Array.from({ length: around }, (_, k): Vec3 => {
      // Odd rows stand half a step further round. With `next()` between 0 and 1, the shift is at
      // most a quarter step either way, so neighbours can't change places.
      const angle = ((k + (row % 2) * 0.5 + (next() - 0.5) * 0.5) / around) * Math.PI * 2;
      const [x, , z] = onLand(angle, out + (next() - 0.5) * 0.03);
      const high = ridgeHeight(angle) * share;
      // The first row goes to -2 instead of 0, so the foot reaches below ground level.
      return [x, row ? high * (0.86 + 0.28 * next()) : -2, z];
    }),
  );
  const faces: Mesh[] = [];
  const add = (corners: Vec3[]) => {
    const sheet = face(corners, 'peak');
    const [nx, ny, nz] = sheet.normals;
    const sunny = nx * towardsSun[0] + ny * towardsSun[1] * 0.45 + nz * towardsSun[2] > 0.3;
    const height = corners.reduce((sum, [, y]) => sum + y / 3, 0);
    const angle = Math.atan2(corners[0][0], corners[0][2] - skyCentreZ);
    // Snow is chosen for a whole face by its mean height, which keeps the tone flat. Bare corners
    // get 1 - y / 24, at least 0.3: a height of 12 gives 0.5.
    const snow = height > 13 + 9 * peaks(angle * 5 + 32, 7);
    const strip = sunny ? 'peakSun' : 'peakShade';
    sheet.uvs = corners.flatMap(([, y]) =>
      onStrip(strip, 0, snow ? 0.05 : Math.max(0.3, 1 - Math.max(0, y) / 24)),
    );
    const turnedToSun = 0.5 + 0.5 * (nx * towardsSun[0] + nz * towardsSun[2]);
    const light = lightUv(0.9 + 0.1 * turnedToSun + 0.03 * (next() - 0.5), 0.6);
    faces.push({ ...sheet, uvs2: corners.flatMap(() => light) });
  };
  for (let row = 0; row + 1 < rows.length; row++) {
    for (let k = 0; k < around; k++) {
      const [a, b] = [points[row][k], points[row][(k + 1) % around]];
      const [c, d] = [points[row + 1][k], points[row + 1][(k + 1) % around]];
      // The diagonal changes with the row because the half-step shift changes sides. Each
      // triangle's tip then lies between the two ends of its base, which avoids long slivers.
      if (row % 2) {
        add([a, b, d]);
        add([a, d, c]);
      } else {
        add([a, b, c]);
        add([b, d, c]);
      }
    }
  }
  return merge(...faces);
};
