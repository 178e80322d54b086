// Lays a kit's steps of paint into the cloth half of the body picture.
import sharp from 'sharp';
import { emblem, inkFilter } from '../../../emblems/emblem.ts';
import { cloth, pictureSize, shortsSide } from '../../../figure/body/layout.ts';
import { chance } from '../../../tools/chance.ts';
import { placed } from '../../../tools/pen/marks.ts';
import { pixelsOfSvg, svg, webpOfSvg } from '../../../tools/picture.ts';
import { all, column, type Print, row, word } from '../../prints/panel.ts';
import { patterns } from '../../prints/patterns.ts';
import { prints } from '../../prints/repeating.ts';
import { scenes } from '../../prints/scenes.ts';
import { readSteps, type Step } from '../../prints/steps.ts';
import type { KitLook } from '../look.ts';
import { details } from './details.ts';

/** Each is drawn on a panel; `cut` is the cloth that pieces in 3D are cut from. */
type Zones = Record<'front' | 'back' | 'sleeves' | 'collar' | 'shorts' | 'socks' | 'cut', string>;

/** Of a panel, sleeves, shorts and socks show this stretch. */
const strip = { top: 60, bottom: 160 };

const plainZones: Record<string, (colour: string) => Partial<Zones>> = {
  sleeves: colour => ({ sleeves: all(colour) }),
  collar: colour => ({ collar: all(colour) }),
  shorts: colour => ({ shorts: all(colour) }),
  socks: colour => ({ socks: all(colour) }),
  legs: colour => ({ shorts: all(colour), socks: all(colour) }),
  /** Collar and cuffs. */
  trim: colour => ({ collar: all(colour), sleeves: row(colour, strip.bottom - 16, 40) }),
  /** Down the shorts' sides, and round the socks. */
  piping: colour => ({
    shorts: column(colour, shortsSide * 200 - 100, 13) + row(colour, strip.bottom - 8, 30),
    socks: row(colour, 0, strip.top + 20) + row(colour, strip.top + 36, 7),
  }),
};

const allOver: Record<string, Print> = { ...patterns, ...prints, ...scenes };
const onFront: Record<string, Print> = details;
/** The back of a shirt is for its number: these leave it plain. */
const emblematic = new Set([
  'lion',
  'graffiti',
  'bang',
  'goal',
  'bigStar',
  'sun',
  'crescent',
  'disc',
  'lozenge',
]);

const paintOf = ({ name, reach, colours }: Step, seed: number): Partial<Zones> => {
  if (name in plainZones) return plainZones[name](colours[0]);
  const [kind, text] = name.split('_');
  if (kind === 'crest') return { front: inkFilter + placed({ x: 31, y: 60, scale: 0.56 }, emblem(text)) };
  if (kind === 'word')
    return { front: word(text, { colour: colours[0], edge: colours[1], y: 128, size: 27 }) };
  const print = allOver[name] ?? onFront[name];
  if (!print) throw new Error(`No step of paint is called "${name}"`);
  const drawn = print(...colours, chance(seed));
  return {
    front: drawn,
    ...(name in allOver && !emblematic.has(name) && { back: drawn }),
    ...(reach >= 1 && { back: drawn, sleeves: drawn, cut: drawn }),
    ...(reach >= 2 && { shorts: drawn, socks: drawn }),
  };
};

export const paintZones = ({ colours, paint }: KitLook): Zones => {
  const ground = all(colours[0]);
  const zones: Zones = {
    front: ground,
    back: ground,
    sleeves: ground,
    collar: ground,
    shorts: ground,
    socks: ground,
    cut: ground,
  };
  for (const [index, step] of readSteps(paint, colours).entries()) {
    for (const [zone, drawn] of Object.entries(paintOf(step, index + 7))) zones[zone as keyof Zones] += drawn;
  }
  return zones;
};

type Box = readonly [x: number, y: number, width: number, height: number];

/** The panel from `top` to `bottom`, stretched over a box of the picture and a little beyond it. */
const laid = (drawing: string, [x, y, width, height]: Box, top: number, bottom: number, bleed = 2) => {
  const id = `box${x}_${y}`;
  const clip = `<rect x="${x - bleed}" y="${y - bleed}" width="${width + 2 * bleed}" height="${height + 2 * bleed}"/>`;
  const move = `translate(${x + width / 2} ${y}) scale(${width / 200} ${height / (bottom - top)}) translate(0 ${-top})`;
  return `<clipPath id="${id}">${clip}</clipPath><g clip-path="url(#${id})"><g transform="${move}">${drawing}</g></g>`;
};

const half = pictureSize / 2;
/** The back has fewer rows over the shoulders than a straight stretch would give it. */
const backShoulder = 11;

/** A fine print is saved more coarsely, until it takes no more than `mostBytes`. */
export const clothPicture = async (zones: Zones, mostBytes: number) => {
  const { shoulderRow, frontHemRow, backHemRow, sleeve } = cloth;
  const small = (drawing: string, box: Box, bleed?: number) =>
    laid(drawing, box, strip.top, strip.bottom, bleed);
  const drawn = [
    laid(zones.back, [half, backHemRow, half, shoulderRow - backHemRow], 200, backShoulder, 6),
    laid(zones.front, [half, shoulderRow, half, frontHemRow - shoulderRow], 0, 200, 4),
    small(zones.collar, cloth.collar, 5),
    small(zones.socks, cloth.socks, 5),
    small(zones.shorts, cloth.shorts, 5),
    small(zones.sleeves, sleeve.L, 4),
    small(zones.sleeves, sleeve.R, 3),
  ];
  const size = { width: half, height: pictureSize };
  const pixels = await pixelsOfSvg(svg(size, placed({ x: -half }, ...drawn)));
  for (const [scale, quality] of [
    [1, 82],
    [1, 55],
    [0.75, 60],
    [0.625, 50],
    [0.5, 45],
  ]) {
    const bytes = await sharp(pixels, { raw: { ...size, channels: 4 } })
      .removeAlpha()
      .resize(half * scale)
      .webp({ quality, smartSubsample: true })
      .toBuffer();
    if (bytes.length <= mostBytes) return bytes;
  }
  throw new Error('The print of this kit is too fine for the room that its pieces leave');
};

export const cutPicture = ({ cut }: Zones) =>
  webpOfSvg(svg({ width: 256, height: 256 }, laid(cut, [0, 0, 256, 256], 0, 200)), 60, {
    width: 192,
    height: 192,
  });
