// The one picture that nearly everything of a stadium is painted with: strips that repeat sideways, and plain colours.

import type { Picture } from '../tools/gltf.ts';
import { type Mesh, type Vec2, vertexCount } from '../tools/mesh.ts';
import { pixelsOfSvg, pngOfPixels, svg, webpOfSvg } from '../tools/picture.ts';
import { chance } from './chance.ts';
import type { Paint, Theme } from './theme.ts';

const atlasSize = 1024;
const swatchSize = 32;
const gutter = 4;

type Strip = {
  height: number;
  /** how many metres the whole width of the picture covers */
  metres: number;
  /** seats take the colour that a room gives them */
  seats?: boolean;
  draw: (theme: Theme, height: number) => string;
};

const rect = (x: number, y: number, width: number, height: number, fill: string, more = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" fill="${fill}" ${more}/>`;
const times = (count: number, draw: (k: number) => string) =>
  Array.from({ length: count }, (_, k) => draw(k)).join('');

/** A mountain's colours from its top down into the haze. */
const heights = (height: number, top: string, rock: string, haze: string) => {
  const id = `heights${rock.slice(1)}`;
  return (
    `<linearGradient id="${id}" x1="0" y1="0" x2="0" y2="1"><stop offset=".2" stop-color="${top}"/><stop offset=".3" stop-color="${rock}"/><stop offset="1" stop-color="${haze}"/></linearGradient>` +
    rect(0, 0, atlasSize, height, `url(#${id})`)
  );
};

const seatCount = 8;
const seatWidth = atlasSize / seatCount;

const strips = {
  seatBack: {
    height: 104,
    metres: seatCount * 0.55,
    seats: true,
    draw: ({ colours, snow }, height) =>
      rect(0, 0, atlasSize, height, colours.concreteDark) +
      times(
        seatCount,
        k =>
          `<g transform="translate(${k * seatWidth} 0)">
          <rect x="7" y="6" width="${seatWidth - 14}" height="${height + 30}" rx="26" fill="${colours.seat}"/>
          <rect x="7" y="6" width="${seatWidth - 14}" height="${height + 30}" rx="26" fill="url(#seatShade)"/>
          <rect x="20" y="20" width="${seatWidth - 40}" height="${height - 34}" rx="16" fill="#000" opacity=".1"/>
          <rect x="20" y="23" width="${seatWidth - 40}" height="${height - 34}" rx="16" fill="${colours.seat}"/>
          <rect x="48" y="${height - 36}" width="${seatWidth - 96}" height="9" rx="4.5" fill="#000" opacity=".28"/>
          ${
            snow
              ? `<path d="M10 27 Q9 4 34 4 H${seatWidth - 34} Q${seatWidth - 9} 4 ${seatWidth - 10} 27 q-9 9 -18 1 q-12 -9 -24 -1 q-12 8 -22 0 q-14 -8 -26 1 q-10 6 -18 -1z" fill="#fff"/>`
              : `<path d="M22 11 H${seatWidth - 22}" stroke="#fff" stroke-width="5" stroke-linecap="round" opacity=".45"/>`
          }</g>`,
      ),
  },
  seatPan: {
    height: 48,
    metres: seatCount * 0.55,
    seats: true,
    draw: ({ colours }, height) =>
      rect(0, 0, atlasSize, height, colours.concreteDark) +
      times(
        seatCount,
        k =>
          `<rect x="${k * seatWidth + 9}" y="-20" width="${seatWidth - 18}" height="${height + 14}" rx="14" fill="${colours.seat}"/>
           <rect x="${k * seatWidth + 9}" y="${height - 22}" width="${seatWidth - 18}" height="16" rx="8" fill="#fff" opacity=".22"/>`,
      ),
  },
  step: {
    height: 32,
    metres: 8,
    draw: ({ colours }, height) =>
      rect(0, 0, atlasSize, height, colours.concrete) +
      rect(0, 0, atlasSize, 8, '#fff', 'opacity=".35"') +
      times(8, k => rect(k * 128, 0, 2, height, colours.concreteDark, 'opacity=".6"')),
  },
  wall: {
    height: 96,
    metres: 8,
    draw: ({ colours }, height) =>
      rect(0, 0, atlasSize, height, colours.wall) +
      rect(0, height - 34, atlasSize, 34, colours.accent) +
      rect(0, height - 40, atlasSize, 6, colours.white) +
      rect(0, 0, atlasSize, 12, colours.accentDark) +
      times(32, k => rect(k * 32 + 15, 12, 2, height - 52, colours.wallDark, 'opacity=".7"')),
  },
  planks: {
    height: 64,
    metres: 4,
    draw: ({ colours }, height) =>
      rect(0, 0, atlasSize, height, colours.wood) +
      times(16, k => {
        const tone = [0.06, 0, 0.1, 0.03, 0.08][k % 5];
        return (
          rect(k * 64, 0, 64, height, '#000', `opacity="${tone}"`) +
          rect(k * 64, 0, 4, height, '#000', 'opacity=".28"') +
          rect(k * 64 + 4, 0, 4, height, '#fff', 'opacity=".18"')
        );
      }),
  },
  roof: {
    height: 48,
    metres: 8,
    draw: ({ colours }, height) =>
      rect(0, 0, atlasSize, height, colours.roof) +
      times(
        16,
        k =>
          rect(k * 64, 0, 10, height, '#000', 'opacity=".16"') +
          rect(k * 64 + 10, 0, 8, height, '#fff', 'opacity=".3"'),
      ),
  },
  valance: {
    height: 64,
    metres: 8,
    draw: ({ colours }, height) =>
      rect(0, 0, atlasSize, height, colours.accentDark) +
      times(
        16,
        k =>
          `<path d="M${k * 64} 0 h64 v${height - 26} a32 24 0 0 1 -64 0z" fill="${k % 2 ? colours.white : colours.accent}"/>`,
      ) +
      rect(0, 0, atlasSize, 10, colours.gold),
  },
  candy: {
    height: 64,
    metres: 4,
    draw: ({ colours, posts }, height) =>
      rect(0, 0, atlasSize, height, posts === 'candy' ? colours.white : colours.steel) +
      (posts === 'candy'
        ? times(9, k => `<path d="M${k * 128 - 64} 0 h64 l64 ${height} h-64z" fill="${colours.accent}"/>`)
        : rect(0, 0, atlasSize, 8, '#fff', 'opacity=".5"')),
  },
  windows: {
    height: 112,
    metres: 8,
    draw: ({ colours }, height) =>
      rect(0, 0, atlasSize, height, colours.wall) +
      times(
        8,
        k => `<g transform="translate(${k * 128 + 24} 13)">
          <rect x="-7" y="-7" width="94" height="94" rx="12" fill="${colours.white}"/>
          <rect width="80" height="80" rx="7" fill="url(#pane)"/>
          <path d="M40 0 V80 M0 40 H80" stroke="${colours.white}" stroke-width="7"/>
          <rect x="-12" y="84" width="104" height="12" rx="5" fill="${colours.wood}"/></g>`,
      ) +
      rect(0, height - 8, atlasSize, 8, colours.wallDark),
  },
  needles: {
    height: 112,
    metres: 4,
    draw: ({ colours, snow }, height) => {
      const next = chance(6);
      const stroke = (tone: string, top: number, opacity: number) => {
        const [x, y] = [next() * atlasSize, top + next() * 20];
        const [lean, long] = [(next() - 0.5) * 14, 14 + next() * 14];
        return [-atlasSize, 0]
          .map(
            shift =>
              `<path d="M${x + shift} ${y} q${lean / 2} ${long / 2} ${lean} ${long}" stroke="${tone}" stroke-width="6" stroke-linecap="round" opacity="${opacity}" fill="none"/>`,
          )
          .join('');
      };
      const rows = times(6, row =>
        times(44, () => stroke(row % 2 ? colours.leaf : colours.leafDark, row * 17, 0.5)),
      );
      const lumps = times(24, k => {
        const [x, rise] = [(k * atlasSize) / 24 + next() * 14, 16 + next() * 30];
        return `<ellipse cx="${x}" cy="${height + 4}" rx="${22 + next() * 14}" ry="${rise}" fill="${snow ? '#fff' : colours.leaf}"/>`;
      });
      return (
        `<linearGradient id="needleShade" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="${colours.leafDark}"/><stop offset="1" stop-color="${colours.leaf}"/></linearGradient>` +
        rect(0, 0, atlasSize, height, 'url(#needleShade)') +
        rows +
        lumps
      );
    },
  },
  /** round a white tube: brightest towards the shooter and towards the sun behind the goal */
  pipe: {
    height: 48,
    metres: 8,
    draw: (_, height) =>
      `<linearGradient id="round" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#B9C8E0"/><stop offset=".2" stop-color="#fff"/><stop offset=".34" stop-color="#fff"/><stop offset=".5" stop-color="#C6D3E8"/><stop offset=".75" stop-color="#fff"/><stop offset="1" stop-color="#B9C8E0"/></linearGradient>` +
      rect(0, 0, atlasSize, height, 'url(#round)'),
  },
  peakSun: {
    height: 24,
    metres: 8,
    draw: ({ colours, sky }, height) => heights(height, colours.peakTop, colours.peak, sky.horizon),
  },
  peakShade: {
    height: 24,
    metres: 8,
    draw: ({ colours, sky }, height) => heights(height, colours.peakTopShade, colours.peakShade, sky.horizon),
  },
  land: {
    height: 32,
    metres: 8,
    draw: ({ colours }, height) =>
      `<linearGradient id="landShade" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="${colours.ground}"/><stop offset=".45" stop-color="${colours.hill}"/><stop offset="1" stop-color="${colours.hillFar}"/></linearGradient>` +
      rect(0, 0, atlasSize, height, 'url(#landShade)'),
  },
} satisfies Record<string, Strip>;

export type StripName = keyof typeof strips;

const paints: Paint[] = [
  'accent',
  'accentDark',
  'second',
  'concrete',
  'concreteDark',
  'wall',
  'wallDark',
  'roof',
  'roofEdge',
  'steel',
  'white',
  'dark',
  'wood',
  'seat',
  'gold',
  'leaf',
  'leafDark',
  'trunk',
  'ground',
  'hill',
  'hillFar',
  'peak',
  'peakShade',
  'peakTop',
  'peakTopShade',
  'window',
  'red',
  'blue',
];

const tops = {} as Record<StripName, number>;
let below = 0;
for (const name of Object.keys(strips) as StripName[]) {
  tops[name] = below + gutter;
  below += strips[name].height + gutter * 2;
}
const swatchTop = below;
if (swatchTop + swatchSize > atlasSize) throw new Error(`the atlas is full: ${swatchTop} rows of strips`);

/** UVs from metres along the strip and its height, 0 at the top to 1 at the bottom. */
export const onStrip = (name: StripName, metres: number, down: number): Vec2 => [
  metres / strips[name].metres,
  (tops[name] + 0.5 + down * (strips[name].height - 1)) / atlasSize,
];

export const colourUv = (paint: Paint): Vec2 => {
  const index = paints.indexOf(paint);
  const perRow = atlasSize / swatchSize;
  return [
    ((index % perRow) + 0.5) * (swatchSize / atlasSize),
    (swatchTop + (Math.floor(index / perRow) + 0.5) * swatchSize) / atlasSize,
  ];
};

/** Paints a whole shape in one colour. */
export const inColour = (mesh: Mesh, paint: Paint): Mesh => {
  const uv = colourUv(paint);
  return { ...mesh, uvs: Array.from({ length: vertexCount(mesh) }, () => uv).flat() };
};

/** Turns a shape's own UVs (0 to 1) into a piece of a strip `metres` long. */
export const inStrip = (mesh: Mesh, name: StripName, metres: number, swap = false): Mesh => {
  const uvs: number[] = [];
  for (let v = 0; v < vertexCount(mesh); v++) {
    const [a, b] = mesh.uvs.slice(v * 2, v * 2 + 2);
    uvs.push(...(swap ? onStrip(name, b * metres, a) : onStrip(name, a * metres, b)));
  }
  return { ...mesh, uvs };
};

const defs = ({ colours }: Theme) => `<defs>
  <linearGradient id="seatShade" x1="0" y1="0" x2="0" y2="1">
    <stop offset="0" stop-color="#fff" stop-opacity=".28"/><stop offset=".35" stop-color="#fff" stop-opacity="0"/>
    <stop offset="1" stop-color="#000" stop-opacity=".3"/></linearGradient>
  <linearGradient id="pane" x1="0" y1="0" x2="1" y2="1">
    <stop offset="0" stop-color="#FFF3C4"/><stop offset="1" stop-color="${colours.window}"/></linearGradient></defs>`;

export const atlasPicture = async (theme: Theme): Promise<Picture> => {
  const painted = (Object.keys(strips) as StripName[]).map(name => {
    const { height, draw } = strips[name];
    // The strip's own rim goes on above and below it, so that no neighbour shines through from afar.
    const body = draw(theme, height);
    const band = (y: number, size: number, shift: number) =>
      `<svg x="0" y="${y}" width="${atlasSize}" height="${size}" viewBox="0 ${shift} ${atlasSize} ${size}">${body}</svg>`;
    return (
      band(tops[name] - gutter, gutter, 0) +
      band(tops[name] + height, gutter, height - gutter) +
      band(tops[name], height, 0)
    );
  });
  const swatches = paints.map((paint, index) => {
    const perRow = atlasSize / swatchSize;
    const [x, y] = [(index % perRow) * swatchSize, swatchTop + Math.floor(index / perRow) * swatchSize];
    return rect(x, y, swatchSize, swatchSize, theme.colours[paint]);
  });
  const source = svg({ width: atlasSize, height: atlasSize }, defs(theme), ...painted, ...swatches);
  return { name: 'main2', bytes: await webpOfSvg(source, 92) };
};

/** White where the atlas shows seats: there the game puts a room's own seat colour. */
export const seatMask = async (theme: Theme): Promise<Uint8Array> => {
  const seat = theme.colours.seat;
  const source = svg(
    { width: atlasSize, height: atlasSize },
    rect(0, 0, atlasSize, atlasSize, '#000'),
    ...(Object.keys(strips) as StripName[])
      .filter(name => 'seats' in strips[name])
      .map(
        name =>
          `<svg x="0" y="${tops[name] - gutter}" width="${atlasSize}" height="${strips[name].height + gutter * 2}">${strips[
            name
          ]
            .draw(
              { ...theme, snow: false, colours: { ...theme.colours, concreteDark: '#000000', seat } },
              strips[name].height,
            )
            .replaceAll(seat, '#ffffff')
            .replace(/<rect[^>]*opacity[^>]*>/g, '')
            .replace(/<(rect|path)[^>]*(url|opacity)[^>]*>/g, '')}</svg>`,
      ),
  );
  const pixels = await pixelsOfSvg(source);
  return pngOfPixels(pixels, { width: atlasSize, height: atlasSize });
};
