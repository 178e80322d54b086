// Pictures are drawn as SVG and saved as WebP. Letters are drawn as outlines, so no machine's own fonts matter.
import { readFileSync } from 'node:fs';
import opentype, { type Font, type Path } from 'opentype.js';
import sharp, { type Sharp } from 'sharp';

export type Size = { width: number; height: number };

export const svg = ({ width, height }: Size, ...content: string[]) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content.join('')}</svg>`;

/** `quality` 100 keeps every pixel as it is. A drawing made larger than its `size` comes out finer. */
export const webpOfSvg = async (source: string, quality = 88, size?: Size): Promise<Uint8Array> => {
  const drawn = sharp(Buffer.from(source), { unlimited: true });
  return webpOptions(size ? drawn.resize(size.width, size.height) : drawn, quality).toBuffer();
};

/** RGBA bytes, row by row from the top. */
export const webpOfPixels = async (
  pixels: Uint8Array | Uint8ClampedArray,
  { width, height }: Size,
  quality = 88,
): Promise<Uint8Array> =>
  webpOptions(sharp(Buffer.from(pixels), { raw: { width, height, channels: 4 } }), quality).toBuffer();

export const pngOfPixels = async (pixels: Uint8Array, { width, height }: Size): Promise<Uint8Array> =>
  sharp(Buffer.from(pixels), { raw: { width, height, channels: 4 } })
    .png()
    .toBuffer();

export const pixelsOfSvg = async (source: string): Promise<Uint8Array> =>
  sharp(Buffer.from(source), { unlimited: true }).ensureAlpha().raw().toBuffer();

const webpOptions = (image: Sharp, quality: number) =>
  image.webp(
    quality === 100
      ? { lossless: true, effort: 4 }
      : { quality, alphaQuality: 95, effort: 4, smartSubsample: true },
  );

type Weight = 400 | 500 | 600 | 700 | 800;
const fonts = new Map<string, Font>();
const fontFor = (text: string, weight: Weight) => {
  const script = /[\u0600-\u06ff]/.test(text) ? 'arabic' : 'latin';
  const file = `../../node_modules/@fontsource/baloo-bhaijaan-2/files/baloo-bhaijaan-2-${script}-${weight}-normal.woff`;
  let font = fonts.get(file);
  if (!font) {
    const bytes = readFileSync(new URL(file, import.meta.url));
    font = opentype.parse(
      bytes.buffer.slice(bytes.byteOffset, bytes.byteOffset + bytes.byteLength) as ArrayBuffer,
    );
    fonts.set(file, font);
  }
  return font;
};

type Lettering = {
  x: number;
  /** the base line */
  y: number;
  size: number;
  weight?: Weight;
  align?: 'start' | 'middle' | 'end';
  /** squeezes the line into this width */
  maxWidth?: number;
  /** more SVG attributes, such as fill and stroke */
  style?: string;
};

/** The font library's own writer turns numbers very close to 0 into NaN, and a reader stops drawing there. */
const pathData = (path: Path) =>
  path.commands
    .map(command => {
      const at = ['x1', 'y1', 'x2', 'y2', 'x', 'y'].filter(name => name in command);
      return (
        command.type +
        at.map(name => (command as unknown as Record<string, number>)[name].toFixed(2)).join(' ')
      );
    })
    .join('');

export const widthOf = (text: string, size: number, weight: Weight = 800) =>
  fontFor(text, weight).getAdvanceWidth(text, size);

/** A line of text as an SVG path. */
export const letters = (
  text: string,
  { x, y, size, weight = 800, align = 'middle', maxWidth, style = '' }: Lettering,
) => {
  const font = fontFor(text, weight);
  const full = font.getAdvanceWidth(text, size);
  const squeeze = maxWidth && full > maxWidth ? maxWidth / full : 1;
  const start = x - full * squeeze * { start: 0, middle: 0.5, end: 1 }[align];
  const outline = pathData(font.getPath(text, 0, 0, size));
  return `<path transform="translate(${start.toFixed(2)} ${y}) scale(${squeeze.toFixed(4)} 1)" d="${outline}" ${style}/>`;
};
