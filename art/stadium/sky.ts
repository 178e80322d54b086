// A shell of painted sky round everything. Its picture goes round three times and covers what the cameras see of it.
import { chance } from '../tools/chance.ts';
import type { Part } from '../tools/gltf.ts';
import { mapUvs, type Vec3 } from '../tools/mesh.ts';
import { downwards } from '../tools/pen/blends.ts';
import { disc, faint, path, placed, rect, times } from '../tools/pen/marks.ts';
import { svg, webpOfSvg } from '../tools/picture.ts';
import { several } from '../tools/several.ts';
import { grid } from '../tools/solids/plain.ts';

export type Sky = {
  /** from the horizon up */
  colours: [string, string, string];
  /** their kind, and their lit and shaded colour */
  clouds?: [kind: keyof typeof clouds, light: string, shade: string];
  stars?: boolean;
};

const [width, height] = [1024, 320];
const pictureMetres = 90;

/** It ends within the reach of the shooter's camera behind the match goal, and leaves room behind the other. */
export const skyShell = { z: 60, halfX: 165, halfY: 110, halfZ: 133 };

const shell = () => {
  const { z, halfX, halfY, halfZ } = skyShell;
  const around = 48;
  // The rings run from the top down. At `halfY` the radius is zero and the ring shrinks to a
  // point; the last one lies below the ground, so no gap shows at the horizon. Each ring repeats
  // its first point at the end, so that the picture can run on to its full width there.
  const points = [halfY, 102, 90, 75, 60, 45, 30, 15, 0, -8].flatMap(y =>
    Array.from({ length: around + 1 }, (_, column): Vec3 => {
      const [angle, out] = [(-column / around) * Math.PI * 2, Math.sqrt(1 - (y / halfY) ** 2)];
      return [Math.sin(angle) * out * halfX, y, z + Math.cos(angle) * out * halfZ];
    }),
  );
  const mesh = grid(points, around + 1);
  // Height alone picks the picture's row: y = 45 reads its middle, and everything above 89.1 stays
  // at 0.01. The limits keep clear of the upper and lower edges.
  return mapUvs(mesh, ([, y], _, vertex) => [
    mesh.uvs[vertex * 2] * 3,
    Math.min(0.99, Math.max(0.01, 1 - y / pictureMetres)),
  ]);
};

type Painter = (next: () => number, light: string, shade: string) => string;

const clouds = {
  puffs: (next, light, shade) =>
    times(8, k => {
      // The steps of 3 modulo 4 put neighbouring clouds at different heights: 130, 232, 198, 164
      // and again. The size falls with y, so clouds near the horizon look farther away.
      const [x, y] = [(k + next() * 0.6) * 128, 130 + ((k * 3) % 4) * 34 + next() * 14];
      const size = (0.6 + next() * 0.5) * (1.5 - y / 300);
      // Drawn once per cloud, so that its shaded and its lit copy have the same outline.
      const radii = several(7, puff => (9 + next() * 9) * (1.25 - Math.abs(puff - 3) * 0.22));
      const cloud = (colour: string) =>
        times(7, puff => disc(colour, (puff - 3) * 14, -radii[puff], radii[puff])) +
        rect(colour, -56, -11, 112, 11, { round: 5.5 });
      const lit = placed({ x: -2, y: -4, scale: [0.94, 0.9] }, cloud(light));
      return faint(0.92, placed({ x, y, scale: size }, cloud(shade), lit));
    }),
  streaks: (next, light, shade) =>
    times(16, k => {
      const [x, y, long] = [k * 64 + next() * 50, 110 + next() * 150, 40 + next() * 70];
      const streak = (colour: string, down: number) =>
        path(
          colour,
          `M${x - long} ${y + down}q${long * 0.6} -5 ${long * 0.8} -9q${long * 0.3} -4 ${long * 0.5} 3l${long * 0.7} 6q${-long} 4 ${-long * 2} 0`,
        );
      return faint(0.4 + next() * 0.4, streak(light, 2), streak(shade, 0));
    }),
  aurora: (next, light, shade) =>
    downwards('veil', { 0: [shade, 0], 0.5: [shade, 0.3], 0.88: [light, 0.75], 1: [light, 0] }) +
    times(512, k => {
      // The sines take whole multiples of the angle, so the curtain's foot meets itself where the
      // picture repeats. The 512 strips of width 2 fill the 1024 exactly.
      const angle = (k / 512) * Math.PI * 2;
      const [foot, high] = [
        200 + 20 * Math.sin(angle * 3) + 10 * Math.sin(angle * 8 + 1),
        70 + 14 * Math.sin(angle * 21) + next() * 14,
      ];
      return faint(0.7 + 0.3 * Math.sin(angle * 5), rect('url(#veil)', k * 2, foot - high, 2, high));
    }),
} satisfies Record<string, Painter>;

const skySvg = ({ colours: [horizon, middle, top], clouds: told, stars }: Sky) => {
  // Clouds and stars share this one sequence, and the clouds draw from it first. One more draw in
  // a painter therefore moves every star too.
  const next = chance(21);
  const star = () => {
    // The cube keeps most stars small: a draw of 0.5 gives a radius of 0.45, while the largest
    // come near 1.15.
    const drawn = disc('#fff', next() * width, 14 + next() * 240, 0.35 + next() ** 3 * 0.8);
    return faint(0.4 + next() * 0.6, drawn);
  };
  const drawn = told ? clouds[told[0]](next, told[1], told[2]) : '';
  // Later marks cover earlier ones: air, stars, clouds. The clouds are set down three times, one
  // width apart, so what runs over one edge comes in at the other; a puff at x 1010 also appears
  // at -14.
  return svg(
    { width, height },
    downwards('air', { 0.2: top, 0.6: middle, 0.9: horizon }),
    rect('url(#air)', 0, 0, width, height),
    times(stars ? 320 : 0, star),
    times(3, k => placed({ x: (k - 1) * width }, drawn)),
  );
};

export const skyPart = async (sky: Sky): Promise<Part> => ({
  name: 'sky_shell',
  mesh: shell(),
  surface: {
    name: 'mat_sky_shell',
    picture: { name: 'sky', bytes: await webpOfSvg(skySvg(sky), 95) },
    unlit: true,
  },
});
