// The television that stands for famous matches: its screen shows an overhead kick, and a golden star stands on top.
import { lacquered, withShade } from '../tools/coated/lacquer.ts';
import type { Clip, Part, Picture, Surface } from '../tools/gltf.ts';
import { type Mesh, merge, place, type Vec3 } from '../tools/mesh.ts';
import { downwards, outwards } from '../tools/pen/blends.ts';
import {
  bluntLine,
  disc,
  faint,
  line,
  lined,
  type Point,
  path,
  polygon,
  rect,
  times,
} from '../tools/pen/marks.ts';
import { svg, webpOfSvg } from '../tools/picture.ts';
import { slab } from '../tools/solids/flat.ts';
import { lathe, sphere, tube } from '../tools/solids/plain.ts';
import { boardStar } from './shapes.ts';

const middle = 1.0;

/** A striker in the air, upside down, with the ball just leaving the boot. */
const scene = async (): Promise<Picture> => {
  const dark = '#3B1D3F';
  const farPoint = (degrees: number): Point => {
    const angle = (degrees * Math.PI) / 180;
    return [330 + 600 * Math.cos(angle), 150 + 600 * Math.sin(angle)];
  };
  const rays = times(18, k => polygon('#fff', [330, 150], farPoint(k * 20), farPoint(k * 20 + 10)));
  const source = svg(
    { width: 512, height: 384 },
    downwards('dusk', { 0: '#FF8B3D', 0.62: '#FFD468', 1: '#FFEFB0' }),
    outwards('edge', { 0.6: ['#3B1030', 0], 1: ['#3B1030', 0.75] }, { radius: 0.72 }),
    rect('url(#dusk)', 0, 0, 512, 384),
    faint(0.16, rays),
    // the pitch
    path('#3F8F4A', 'M0 318 Q256 292 512 318V384H0z'),
    faint(0.7, bluntLine('#fff', 5, 'M0 332 Q256 308 512 332')),
    // trunk, legs with their boots, arms and head
    line('#D8263B', 56, 'M214 236 L276 216'),
    line(dark, 27, 'M280 212 L334 186 L356 116'),
    line('#fff', 25, 'M352 118 L378 104'),
    line(dark, 27, 'M278 224 L330 250 L388 238'),
    line('#fff', 22, 'M388 238 L402 216'),
    line(dark, 20, 'M208 222 L166 182 L132 190'),
    line(dark, 20, 'M206 246 L190 292 L158 306'),
    disc(dark, 166, 246, 34),
    path('#1E0F24', 'M138 226q16-26 46-10l-6 18z'),
    // the ball
    lined(dark, 7, disc('#fff', 404, 62, 30)),
    path(dark, 'M404 48l14 10-5 16h-18l-5-16z'),
    line('#fff', 7, 'M356 70l-46 20M362 88l-36 26M352 50l-44 4'),
    // the glass, with the lines of an old tube
    rect('url(#edge)', 0, 0, 512, 384),
    faint(
      0.1,
      times(48, k => rect('#3B1030', 0, k * 8, 512, 2)),
    ),
    faint(0.5, line('#fff', 14, 'M40 60Q60 28 160 26')),
  );
  return { name: 'famous_goal', bytes: await webpOfSvg(source, 90) };
};

const screen = (): Mesh => {
  const mesh = place(slab({ width: 0.74, height: 0.56, depth: 0.08, round: 0.12, bevel: 0.035 }), {
    at: [-0.13, middle + 0.01, 0.25],
  });
  const uvs: number[] = [];
  for (let v = 0; v < mesh.positions.length; v += 3) {
    uvs.push((mesh.positions[v] + 0.13) / 0.74 + 0.5, 0.5 - (mesh.positions[v + 1] - middle - 0.01) / 0.56);
  }
  return { ...mesh, uvs };
};

const set = (): Mesh => {
  const knob = lathe(
    [
      [0, 0.05],
      [0.045, 0.05],
      [0.06, 0.03],
      [0.062, 0],
    ],
    20,
  ); // from its front to its foot
  const legs = [-1, 1].flatMap(x =>
    [-1, 1].map(z =>
      merge(
        lacquered(
          tube(
            [
              [x * 0.36, 0.62, z * 0.14],
              [x * 0.47, 0.02, z * 0.23],
            ],
            t => 0.042 - 0.016 * t,
            { sides: 10 },
          ),
          'darkWood',
        ),
        lacquered(place(sphere(0.032, 1), { at: [x * 0.47, 0.03, z * 0.23] }), 'gold'),
      ),
    ),
  );
  const grille = Array.from({ length: 6 }, (_, k) =>
    lacquered(
      place(slab({ width: 0.16, height: 0.018, depth: 0.02, round: 0.009, bevel: 0.004 }), {
        at: [0.44, middle - 0.24 + k * 0.035, 0.247],
      }),
      'gold',
    ),
  );
  return merge(
    lacquered(
      place(slab({ width: 1.2, height: 0.84, depth: 0.44, round: 0.15, bevel: 0.05 }), {
        at: [0, middle, 0],
      }),
      'wood',
    ),
    lacquered(
      place(slab({ width: 1.08, height: 0.72, depth: 0.04, round: 0.12, bevel: 0.012 }), {
        at: [0, middle, 0.225],
      }),
      'cream',
    ),
    lacquered(
      place(slab({ width: 0.82, height: 0.64, depth: 0.05, round: 0.15, bevel: 0.02 }), {
        at: [-0.13, middle + 0.01, 0.235],
      }),
      'gold',
    ),
    lacquered(
      place(slab({ width: 0.9, height: 0.4, depth: 0.12, round: 0.1, bevel: 0.04 }), {
        at: [0, middle, -0.24],
      }),
      'darkWood',
    ),
    ...[0.24, 0.08].map(y =>
      lacquered(place(knob, { at: [0.44, middle + y, 0.24], turnDeg: [90, 0, 0] }), 'red'),
    ),
    ...grille,
    ...legs,
    lacquered(
      place(
        lathe(
          [
            [0, 0.08],
            [0.1, 0.07],
            [0.16, 0.03],
            [0.17, 0],
          ],
          24,
        ),
        { at: [0, middle + 0.415, -0.02] },
      ),
      'gold',
    ),
  );
};

const rod = (sign: number): Mesh =>
  merge(
    lacquered(
      tube(
        [
          [0, 0, 0],
          [sign * 0.3, 0.4, 0],
        ],
        t => 0.012 - 0.004 * t,
        { sides: 8 },
      ),
      'silver',
    ),
    lacquered(place(sphere(0.034, 2), { at: [sign * 0.3, 0.4, 0] }), 'red'),
  );

const turning = (): Clip => {
  const times = Array.from({ length: 17 }, (_, k) => k * 0.3);
  const values = times.flatMap(time => {
    const half = (time / 4.8) * Math.PI;
    return [0, Math.sin(half), 0, Math.cos(half)];
  });
  return { name: 'star_turns', tracks: [{ node: 'legend_star', path: 'rotation', times, values }] };
};

export const television = async (paint: Surface): Promise<{ parts: Part[]; clips: Clip[] }> => {
  const shown = await scene();
  const glass: Surface = {
    name: 'mat_screen',
    picture: shown,
    glowPicture: shown,
    glow: [0.35, 0.35, 0.35],
    roughness: 0.2,
  };
  const top: Vec3 = [0, middle + 0.47, -0.02];
  return {
    parts: [
      { name: 'legend_set', mesh: withShade(set()), surface: paint },
      { name: 'legend_screen', mesh: screen(), surface: glass },
      { name: 'legend_rods', mesh: merge(rod(-1), rod(1)), surface: paint, at: top },
      {
        name: 'legend_star',
        mesh: lacquered(boardStar(0.17, { inner: 0.08 / 0.17, depth: 0.07, bevel: 0.02 }), 'gold'),
        surface: paint,
        at: [0, middle + 0.66, -0.02],
      },
    ],
    clips: [turning()],
  };
};
