// A shell of painted sky round everything. Its picture goes round three times and covers what the cameras see of it.
import { chance } from '../tools/chance.ts';
import type { Part } from '../tools/gltf.ts';
import { mapUvs, type Vec3 } from '../tools/mesh.ts';
import { faint, placed, rect, times } from '../tools/pen/marks.ts';
import { svg, webpOfSvg } from '../tools/picture.ts';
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
  const points = [halfY, 102, 90, 75, 60, 45, 30, 15, 0, -8].flatMap(y =>
    Array.from({ length: around + 1 }, (_, column): Vec3 => {
      const [angle, out] = [(-column / around) * Math.PI * 2, Math.sqrt(1 - (y / halfY) ** 2)];
      return [Math.sin(angle) * out * halfX, y, z + Math.cos(angle) * out * halfZ];
    }),
  );
  const mesh = grid(points, around + 1);
  return mapUvs(mesh, ([, y], _, vertex) => [
    mesh.uvs[vertex * 2] * 3,
    Math.min(0.99, Math.max(0.01, 1 - y / pictureMetres)),
  ]);
};

type Painter = (next: () => number, light: string, shade: string) => string;

const clouds = {
  puffs: (next, light, shade) =>
    times(8, k => {
      const [x, y] = [(k + next() * 0.6) * 128, 130 + ((k * 3) % 4) * 34 + next() * 14];
      const size = (0.6 + next() * 0.5) * (1.5 - y / 300);
      const puffs = times(7, puff => {
        const radius = (9 + next() * 9) * (1.25 - Math.abs(puff - 3) * 0.22);
        return `<circle cx="${(puff - 3) * 14}" cy="${-radius}" r="${radius}"/>`;
      });
      const cloud = `${puffs}<rect x="-56" y="-11" width="112" height="11" rx="5.5"/>`;
      return `<g transform="translate(${x} ${y}) scale(${size})" opacity=".92"><g fill="${shade}">${cloud}</g><g fill="${light}" transform="translate(-2 -4) scale(.94 .9)">${cloud}</g></g>`;
    }),
  streaks: (next, light, shade) =>
    times(16, k => {
      const [x, y, long] = [k * 64 + next() * 50, 110 + next() * 150, 40 + next() * 70];
      const streak = (colour: string, down: number) =>
        `<path d="M${x - long} ${y + down}q${long * 0.6} -5 ${long * 0.8} -9q${long * 0.3} -4 ${long * 0.5} 3l${long * 0.7} 6q${-long} 4 ${-long * 2} 0" fill="${colour}"/>`;
      return `<g opacity="${0.4 + next() * 0.4}">${streak(light, 2)}${streak(shade, 0)}</g>`;
    }),
  aurora: (next, light, shade) =>
    `<linearGradient id="veil" x2="0" y2="1"><stop stop-color="${shade}" stop-opacity="0"/><stop offset=".5" stop-color="${shade}" stop-opacity=".3"/><stop offset=".88" stop-color="${light}" stop-opacity=".75"/><stop offset="1" stop-color="${light}" stop-opacity="0"/></linearGradient>` +
    times(512, k => {
      const angle = (k / 512) * Math.PI * 2;
      const [foot, high] = [
        200 + 20 * Math.sin(angle * 3) + 10 * Math.sin(angle * 8 + 1),
        70 + 14 * Math.sin(angle * 21) + next() * 14,
      ];
      return faint(0.7 + 0.3 * Math.sin(angle * 5), rect('url(#veil)', k * 2, foot - high, 2, high));
    }),
} satisfies Record<string, Painter>;

const skySvg = ({ colours: [horizon, middle, top], clouds: told, stars }: Sky) => {
  const next = chance(21);
  const star = () =>
    `<circle cx="${next() * width}" cy="${14 + next() * 240}" r="${0.35 + next() ** 3 * 0.8}" fill="#fff" opacity="${0.4 + next() * 0.6}"/>`;
  const drawn = told ? clouds[told[0]](next, told[1], told[2]) : '';
  return svg(
    { width, height },
    `<linearGradient id="air" x2="0" y2="1"><stop offset=".2" stop-color="${top}"/><stop offset=".6" stop-color="${middle}"/><stop offset=".9" stop-color="${horizon}"/></linearGradient>`,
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
