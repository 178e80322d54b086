// The models of match items: things on the ball, things that are thrown, and things on heads.
import { Quaternion, Vector3 } from 'three';
import { radians } from '../../src/base/numbers.ts';
import { middlesOf, paintAt } from '../ball/ball.art.ts';
import { dyed, glowing, materials } from '../items/materials.ts';
import { modelFile } from '../items/model-file.ts';
import type { Clip, Model, Track } from '../tools/gltf.ts';
import { bend, type Mesh, merge, place, scaled, type Vec3 } from '../tools/mesh.ts';
import { downwards } from '../tools/pen/blends.ts';
import { filtered, line, path, placed, rect } from '../tools/pen/marks.ts';
import { svg, webpOfPixels, webpOfSvg } from '../tools/picture.ts';
import { oneFile } from '../tools/recipe.ts';
import { several } from '../tools/several.ts';
import { bell, sheet, spaced } from '../tools/sheet.ts';
import { lathe, sphere, tube } from '../tools/solids/plain.ts';
import { billows } from './light.ts';
import { blurFilter } from './shapes.ts';

const direction = (turnDeg: number, upDeg: number): Vec3 => {
  const [turn, up] = [radians(turnDeg), radians(upDeg)];
  return [Math.sin(turn) * Math.cos(up), Math.sin(up), Math.cos(turn) * Math.cos(up)];
};

/** Its picture is a map of the world, with the front in the middle. */
const globe = (round: number, down: number, at: (turnDeg: number, upDeg: number) => Vec3) =>
  sheet({
    us: spaced(-180, 180, round),
    vs: spaced(90, -90, down),
    at,
    uv: (turn, up) => [0.5 + turn / 360, 0.5 - up / 180],
  });

const fruit =
  (radius: number, height: number, ribs: number, depth: number) =>
  (turn: number, up: number): Vec3 => {
    const [x, y, z] = direction(turn, up);
    const swell = radius * (1 - depth * (1 - Math.abs(Math.cos(radians((turn * ribs) / 2))) ** 0.7));
    return [x * swell, y * height * (1 - 0.2 * bell(90 - Math.abs(up), 24)), z * swell];
  };

const spin = (node: string, axis: Vec3, seconds: number): Track => ({
  node,
  path: 'rotation',
  times: spaced(0, seconds, 4),
  values: spaced(0, 2 * Math.PI, 4).flatMap(angle =>
    new Quaternion().setFromAxisAngle(new Vector3(...axis).normalize(), angle).toArray(),
  ),
});

/** Thick in the middle and thin at both ends, bent round the ball. */
const crescent = (radius: number, degrees: number, thick: number, sides: number) =>
  tube(
    spaced(-degrees / 2, degrees / 2, 10).map(turn => scaled(direction(turn, turn * 0.22), radius)),
    along => thick * (0.16 + 0.84 * Math.sin(along * Math.PI) ** 0.7),
    { sides, creaseDeg: 80 },
  );

const circling = (mesh: Mesh, count: number, glow: string, axis: Vec3, seconds: number): Model => ({
  parts: [
    {
      name: 'swirl',
      mesh: merge(...several(count, one => place(mesh, { turnDeg: [0, (360 * one) / count, 0] }))),
      surface: glowing(glow),
    },
  ],
  clips: [{ name: 'idle', tracks: [spin('swirl', axis, seconds)] }],
});

const bananaball = () => {
  const banana = dyed(crescent(0.235, 96, 0.042, 6), ([x]) => (Math.abs(x) > 0.158 ? '#5a3410' : '#ffd21f'));
  return circling(banana, 3, '#a87800', [0, 1, 0], 0.9);
};

const rugbyball = () =>
  circling(dyed(crescent(0.27, 130, 0.014, 5), '#f0ffb0'), 2, '#c8ff5c', [0, 1, 0], 0.6);

/** The match ball's double. */
const fakeball = async (): Promise<Model> => {
  const size = { width: 256, height: 128 };
  const panels = middlesOf(sphere(1, 0));
  const pixels = several(size.width * size.height, pixel => {
    const [u, v] = [
      ((pixel % size.width) + 0.5) / size.width,
      (Math.floor(pixel / size.width) + 0.5) / size.height,
    ];
    return [...paintAt(direction(u * 360 - 180, 90 - v * 180), panels), 1].map(share => share * 255);
  });
  const picture = {
    name: 'fakeball',
    bytes: await webpOfPixels(Uint8ClampedArray.from(pixels.flat()), size),
  };
  const mesh = globe(20, 12, (turn, up) => scaled(direction(turn, up), 0.16));
  return { parts: [{ name: 'ball', mesh, surface: { name: 'leather', picture, roughness: 0.45 } }] };
};

const firecracker = (): Model => {
  const drum = (radius: number, top: number, bottom: number) =>
    lathe(
      [
        [0, top],
        [radius, top],
        [radius, bottom],
        [0, bottom],
      ],
      10,
    );
  const mesh = merge(
    dyed(drum(0.085, 0.13, -0.14), '#f01e22'),
    ...[0.1, -0.08].map(top => dyed(drum(0.092, top, top - 0.035), '#ffd23c')),
    dyed(
      tube(
        [
          [0, 0.13, 0],
          [0.005, 0.17, 0],
          [0.035, 0.2, 0],
        ],
        0.01,
        { sides: 4 },
      ),
      '#f2dfb0',
    ),
    dyed(place(sphere(0.028, 0), { at: [0.04, 0.205, 0] }), '#fff3a0'),
  );
  return { parts: [{ name: 'cracker', mesh, surface: glowing('#701408') }] };
};

/** It flies with its back (+z) to the thrower, and bursts on the near side of the head that it hits. */
const thrown = (body: Mesh, colours: string[], surface: (typeof materials)['gloss']): Model => {
  const drops = several(18, drop => {
    const [reach, size] = [0.2 + 0.11 * (drop % 3), 0.05 - 0.011 * (drop % 3)];
    const out = place(sphere(size, 1), {
      at: [reach, 0, 0.06 * (drop % 2) - reach * 0.2],
      scale: [2, 1, 0.7],
    });
    return dyed(place(out, { turnDeg: [0, 0, drop * 137.5] }), colours[drop % colours.length]);
  });
  const track = (node: string, path: Track['path'], keys: [number, ...Vec3][]): Track => ({
    node,
    path,
    times: keys.map(([seconds]) => seconds),
    values: keys.flatMap(([, ...value]) => value),
  });
  const crack: Clip = {
    name: 'crack',
    tracks: [
      track('body', 'translation', [
        [0, 0, 0, 0.28],
        [0.38, 0, -0.06, 0.24],
      ]),
      track('body', 'scale', [
        [0, 1.1, 1.1, 0.8],
        [0.08, 1.8, 1.7, 0.3],
        [0.38, 0.01, 0.01, 0.01],
      ]),
      track('Plane001', 'scale', [
        [0, 0.4, 0.4, 0.4],
        [0.1, 1.15, 1.15, 1.15],
        [0.38, 1.6, 1.6, 0.3],
      ]),
      track('Plane001', 'translation', [
        [0, 0, 0, 0.28],
        [0.15, 0, 0, 0.3],
        [0.38, 0, -0.22, 0.3],
      ]),
    ],
  };
  return {
    parts: [
      { name: 'body', mesh: body, surface },
      { name: 'Plane001', mesh: merge(...drops), surface },
    ],
    clips: [{ name: 'fly', tracks: [spin('body', [1, 0.3, 0.4], 0.5)] }, crack],
  };
};

const tomato = () => {
  const leaf = tube(
    [
      [0, 0.108, 0],
      [0.045, 0.122, 0],
      [0.095, 0.105, 0],
    ],
    along => 0.022 * (1.05 - along),
    { sides: 4, oval: 0.35 },
  );
  const greens = merge(
    ...several(5, one => place(leaf, { turnDeg: [0, one * 72, 0] })),
    tube(
      [
        [0, 0.1, 0],
        [0.008, 0.16, 0],
      ],
      0.012,
      { sides: 5 },
    ),
  );
  return thrown(
    merge(dyed(globe(20, 10, fruit(0.15, 0.13, 5, 0.06)), '#f0241a'), dyed(greens, '#3fb43a')),
    ['#e81e16', '#ff5a38', '#ffb050'],
    materials.gloss,
  );
};

const snowball = () => {
  const lumpy = bend(sphere(0.145, 2), point =>
    scaled(point, 0.88 + 0.24 * billows(point[0] * 18 + point[2] * 11, point[1] * 18 - point[2] * 7)),
  );
  return thrown(dyed(lumpy, '#f8fcff'), ['#ffffff', '#d8ecff'], materials.cloth);
};

const grin =
  'M-52-2L-32-34L-11-2zM52-2L32-34L11-2zM-7 14L0 2L7 14z' +
  'M-60 16L-36 26L-28 18L-19 28H19L28 18L36 26L60 16Q48 54 14 56L8 46H-8L-14 56Q-48 54-60 16z';

/** Large enough to swallow hair and hats. */
const pumpkinHead = async (): Promise<Model> => {
  const size = { width: 512, height: 256 };
  const ribs = 10;
  const face = (...layers: string[]) => placed({ x: 256, y: 124 }, ...layers);
  const grooves = several(ribs, rib =>
    filtered('soft', line('#b03c02', 7, `M${((rib + 0.5) * 512) / ribs} 0V256`)),
  );
  const rind = svg(
    size,
    downwards('rind', '#c85a08', '#ff921c', '#ff8412', '#c04c06'),
    blurFilter('soft', 3).replace(
      'x="-50%" y="-50%" width="200%" height="200%"',
      'filterUnits="userSpaceOnUse"',
    ),
    rect('url(#rind)', 0, 0, 512, 256),
    ...grooves,
    face(line('#4a1602', 7, grin), path('#ffc83c', grin)),
  );
  const candle = svg(size, rect('#200a00', 0, 0, 512, 256), face(path('#ffd860', grin)));
  const surface = {
    name: 'pumpkin',
    roughness: 0.5,
    picture: { name: 'rind', bytes: await webpOfSvg(rind) },
    glowPicture: { name: 'candle', bytes: await webpOfSvg(candle) },
  };
  const stalk = tube(
    [
      [0, 1.98, 0],
      [0, 2.08, 0],
      [0.03, 2.15, 0],
      [0.09, 2.18, 0],
    ],
    along => 0.075 - 0.04 * along ** 0.5,
    { sides: 6 },
  );
  const extras = { bone: 'Bip01_Head' };
  return {
    parts: [
      {
        name: 'pumpkin',
        mesh: place(globe(60, 16, fruit(0.46, 0.42, ribs, 0.08)), { at: [0, 1.69, 0] }),
        surface,
        extras,
      },
      { name: 'stalk', mesh: dyed(stalk, '#4a8a2a'), surface: materials.cloth, extras },
    ],
  };
};

const models = {
  bananaball,
  rugbyball,
  fakeball,
  'fakeball-firecracker': firecracker,
  tomato,
  snowball,
  'head-pumpkin': pumpkinHead,
};

export default Object.entries(models).map(([name, build]) =>
  oneFile(`models/items/matchitems/${name}.glb`, async () => modelFile(await build())),
);
