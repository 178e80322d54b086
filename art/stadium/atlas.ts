// The picture that stands and goals are painted with: strips that repeat sideways, and a few plain colours.
import type { Picture } from '../tools/gltf.ts';
import { type Mesh, mapUvs, type Vec2 } from '../tools/mesh.ts';
import { downwards } from '../tools/pen/blends.ts';
import { faint, path, placed, rect, times } from '../tools/pen/marks.ts';
import { pixelsOfSvg, pngOfPixels, svg, webpOfSvg } from '../tools/picture.ts';
import { masonry } from './masonry.ts';
import type { Stands } from './theme.ts';

const size = { width: 1024, height: 512 };
const swatchSize = 64;
const gutter = 8;

type Strip = {
  height: number;
  /** how many metres the whole width of the picture covers */
  metres: number;
  draw: (stands: Stands, height: number) => string;
};

const across = (y: number, height: number, fill: string, opacity = 1) =>
  faint(opacity, rect(fill, 0, y, size.width, height));
const eachSeat = (seat: string) => times(8, k => placed({ x: k * 128 }, seat));
const snowLip = eachSeat(path('#F4F8FF', 'M0 0H128V14q-16 12-32 2t-34 2t-30-2t-32-2z'));

const strips = {
  seatBack: {
    height: 88,
    metres: 4.4,
    draw: ({ wall, seat }, height) =>
      across(0, height, wall) +
      across(0, height, '#000', 0.35) +
      eachSeat(
        rect(seat, 5, 3, 118, height + 30, { round: 26 }) +
          rect('url(#seatShade)', 5, 3, 118, height + 30, { round: 26 }) +
          faint(0.2, rect('#000', 46, height - 32, 36, 8, { round: 4 })),
      ),
  },
  seatPan: {
    height: 40,
    metres: 4.4,
    draw: ({ seat, benches }, height) =>
      across(0, height, seat) +
      across(height * 0.4, 5, '#fff', 0.2) +
      across(height - 8, 8, '#000', 0.2) +
      times(benches ? 2 : 8, k => faint(0.35, rect('#000', k * (benches ? 512 : 128) - 5, 0, 10, height))),
  },
  riser: {
    height: 80,
    metres: 8,
    draw: ({ wall, masonry: kind, snow }, height) =>
      across(0, height, wall) + masonry(kind, size.width) + across(0, 6, '#fff', snow ? 0.6 : 0.22),
  },
  wall: {
    height: 112,
    metres: 8,
    draw: ({ wall, trim, masonry: kind, snow }, height) =>
      across(0, height, wall) +
      masonry(kind, size.width) +
      across(0, 22, trim) +
      across(22, 5, '#000', 0.2) +
      (snow ? snowLip : ''),
  },
  /** round a white tube: brightest towards the shooter and towards the sun behind the goal */
  pipe: { height: 48, metres: 8, draw: (_, height) => across(0, height, 'url(#round)') },
} satisfies Record<string, Strip>;
export type StripName = keyof typeof strips;
const stripNames = Object.keys(strips) as StripName[];

const paints = {
  tread: ({ wall, snow }: Stands) => (snow ? '#B9C6DE' : wall),
  wallDark: ({ wall }: Stands) => wall,
  trim: ({ trim }: Stands) => trim,
  steel: () => '#EEF2F8',
};
export type Paint = keyof typeof paints;

const topOf = (name: StripName) =>
  stripNames
    .slice(0, stripNames.indexOf(name))
    .reduce((sum, above) => sum + strips[above].height + gutter * 2, gutter);
const swatchTop = size.height - swatchSize;

/** UVs from metres along the strip and its height, 0 at the top to 1 at the bottom. */
export const onStrip = (name: StripName, metres: number, down: number): Vec2 => [
  metres / strips[name].metres,
  (topOf(name) + 0.5 + down * (strips[name].height - 1)) / size.height,
];

export const colourUv = (paint: Paint): Vec2 => [
  ((Object.keys(paints).indexOf(paint) + 0.5) * swatchSize) / size.width,
  (swatchTop + swatchSize / 2) / size.height,
];

export const inColour = (mesh: Mesh, paint: Paint) => mapUvs(mesh, () => colourUv(paint));

export const asPipe = (tube: Mesh) =>
  mapUvs(tube, (_, __, vertex) => onStrip('pipe', 1, tube.uvs[vertex * 2]));

const shades =
  downwards('seatShade', { 0: ['#fff', 0.2], 0.3: ['#fff', 0], 1: ['#000', 0.35] }) +
  downwards('round', {
    0: '#B9C8E0',
    0.2: '#fff',
    0.34: '#fff',
    0.5: '#C6D3E8',
    0.75: '#fff',
    1: '#B9C8E0',
  });

const atlasSvg = (stands: Stands) => {
  const painted = stripNames.map(name => {
    const { height, draw } = strips[name];
    const body = draw(stands, height);
    // The strip's own rim goes on above and below it, so that no neighbour shines through from afar.
    const band = (y: number, high: number, from: number) =>
      `<svg y="${y}" width="${size.width}" height="${high}" viewBox="0 ${from} ${size.width} ${high}">${body}</svg>`;
    const top = topOf(name);
    return band(top - gutter, gutter, 0) + band(top + height, gutter, height - gutter) + band(top, height, 0);
  });
  const swatches = Object.values(paints).map((paint, k) =>
    rect(paint(stands), k * swatchSize, swatchTop, swatchSize, swatchSize),
  );
  return svg(size, shades, across(0, size.height, stands.wall), ...painted, ...swatches);
};

export const atlasPicture = async (stands: Stands): Promise<Picture> => ({
  name: 'main2',
  bytes: await webpOfSvg(atlasSvg(stands), 90),
});

/** White where the atlas changes with the colour of the seats: there the game puts a room's own. */
export const seatMask = async (stands: Stands): Promise<Uint8Array> => {
  const [white, black] = await Promise.all(
    ['#fff', '#000'].map(seat => pixelsOfSvg(atlasSvg({ ...stands, seat }))),
  );
  return pngOfPixels(
    white.map((value, k) => (k % 4 === 3 || value - black[k] > 40 ? 255 : 0)),
    size,
  );
};
