// Kits: shirt, shorts and socks in the cloth half of the body picture.
import { path, placed, rect, sharplyLined } from '../../tools/pen/marks.ts';
import { letters } from '../../tools/picture.ts';
import { cloth, shortsSide } from '../body/layout.ts';

export type Kit = {
  shirt: string;
  trim: string;
  /** a second colour for the pattern */
  second: string;
  /**
   * A new name here also needs an entry in `patterns`, which the compiler demands.
   */
  pattern: 'plain' | 'sash' | 'hoops' | 'stripes' | 'halves' | 'yoke' | 'chevron';
  shorts: string;
  shortsTrim: string;
  socks: string;
  socksTrim: string;
  /**
   * Text rather than a numeral, since it is drawn as letters. Without it the back stays bare.
   */
  number?: string;
  /** colour of digits and crest */
  mark: string;
};

export const kits: Record<string, Kit> = {
  home: { shirt: '#ee2b2b', trim: '#ffffff', second: '#ffffff', pattern: 'sash', shorts: '#ffffff', shortsTrim: '#ee2b2b', socks: '#ee2b2b', socksTrim: '#ffffff', number: '10', mark: '#ffffff' },
  away: { shirt: '#2277ff', trim: '#ffd633', second: '#145bd6', pattern: 'stripes', shorts: '#17357f', shortsTrim: '#ffd633', socks: '#2277ff', socksTrim: '#ffd633', number: '7', mark: '#ffd633' },
  keeper: { shirt: '#ffcb1f', trim: '#24304d', second: '#ff9f1a', pattern: 'chevron', shorts: '#24304d', shortsTrim: '#ffcb1f', socks: '#ffcb1f', socksTrim: '#24304d', number: '1', mark: '#24304d' },
  'keeper-away': { shirt: '#2fd07a', trim: '#103d33', second: '#18ad5c', pattern: 'chevron', shorts: '#103d33', shortsTrim: '#2fd07a', socks: '#2fd07a', socksTrim: '#103d33', number: '1', mark: '#103d33' },
}; // biome-ignore format: a table

const { middle, shoulderRow, frontHemRow } = cloth;
const left = 512;

/** Pixels are wider than high on the shirt: its front is squeezed to 4/7, its back to 4/5. */
const onFront = (x: number, y: number, drawing: string) =>
  placed({ x: middle + x, y, scale: [1, 0.57] }, drawing);
/**
 * The back lies upside down in the picture, hence the half turn: a larger y in the drawing ends up
 * higher in the picture. A baseline at 74 placed at row 196 lands near row 137, as 196 - 74 * 0.8.
 */
const onBack = (y: number, drawing: string) => placed({ x: middle, y, turn: 180, scale: [1, 0.8] }, drawing);

/**
 * Functions of the colour, so that just the chosen pattern gets drawn.
 */
const patterns: Record<Kit['pattern'], (colour: string) => string> = {
  plain: () => '',
  sash: colour => path(colour, `M${left} 470 H640 L1024 715 V802 H990 L${left} 508z`),
  // The steps differ because back and front are squeezed differently: 140 rows at 4/5 and 100 rows
  // at 4/7 both come to 175 on the shirt.
  hoops: colour => [60, 200, 340, 520, 620, 720].map(y => rect(colour, left, y, 512, 50)).join(''),
  // Each x is the centre of a stripe 52 wide; at steps of 102 this leaves 50 pixels of shirt
  // between two stripes.
  stripes: colour => [-204, -102, 0, 102, 204].map(x => rect(colour, middle + x - 26, 0, 52, 802)).join(''),
  halves: colour => rect(colour, middle, 0, 256, 802),
  yoke: colour =>
    path(
      colour,
      `M${left} ${shoulderRow - 95} H1024 V${shoulderRow + 60} L${middle} ${shoulderRow + 120} L${left} ${shoulderRow + 60}z`,
    ),
  // Three bands, each 26 rows high and 90 rows lower in the middle than at the sides. Steps of 64
  // leave 38 rows between them.
  chevron: colour =>
    [0, 64, 128]
      .map(down =>
        path(
          colour,
          `M${left} ${560 + down} L${middle} ${650 + down} L1024 ${560 + down} V${586 + down} L${middle} ${676 + down} L${left} ${586 + down}z`,
        ),
      )
      .join(''),
};

/**
 * The star has the trim colour, so a field of that same colour would swallow it; the shirt colour
 * then steps in. In the home kit mark and trim are both '#ffffff', which gives a white star on
 * red. The comparison is between strings: '#fff' and '#ffffff' would count as different.
 */
const crest = ({ mark, shirt, trim }: Kit) =>
  onFront(
    74,
    588,
    sharplyLined(shirt, 3, path(trim, 'M-23 -26 Q0 -34 23 -26 V4 Q21 24 0 36 Q-21 24 -23 4z')) +
      path(mark === trim ? shirt : mark, 'M-16 -19 Q0 -25 16 -19 V2 Q14 18 0 27 Q-14 18 -16 2z') +
      path(trim, 'M0 -15 L4.5 -5 L15 -4 L7 3 L9.5 14 L0 8 L-9.5 14 L-7 3 L-15 -4 L-4.5 -5z'),
  );

/** Drawn in the 1024 pixels of the whole picture. */
export const clothOf = (kit: Kit) => {
  const sleeves = (['L', 'R'] as const)
    .map(side => {
      const [x, y, w, h] = cloth.sleeve[side];
      return rect(kit.shirt, x - 4, y - 4, w + 8, h + 8) + rect(kit.trim, x - 4, y + h - 13, w + 8, 18);
    })
    .join('');
  const [cx, cy, cw, ch] = cloth.collar;
  const [sx, sy, sw, sh] = cloth.socks;
  const [px, py, pw, ph] = cloth.shorts;
  // The outline is painted before the fill, so only its outer half shows, 5 of the 10 units, and
  // keeps the digits clear of a pattern without thinning them.
  const number =
    kit.number &&
    onBack(
      196,
      letters(kit.number, {
        x: 0,
        y: 74,
        size: 230,
        style: `fill="${kit.mark}" stroke="${kit.shirt}" stroke-width="10" paint-order="stroke"`,
      }),
    );
  // The shirt colour comes first, as it fills the whole cloth half; the limbs' and collar's
  // patches come after the pattern, which would otherwise cross them. A missing number must become
  // an empty string here, or the word "undefined" would land in the SVG. On the socks the wide
  // band ends at `sy + 29` and the thin one starts at `sy + 50`, with 21 rows of sock colour
  // between them.
  return `
    ${rect(kit.shirt, left, 0, 512, 1024)}
    ${patterns[kit.pattern](kit.second)}
    ${crest(kit)}
    ${number ?? ''}
    ${rect(kit.trim, left, 0, 512, 17)}${rect(kit.trim, left, frontHemRow - 11, 512, 16)}
    ${sleeves}
    ${rect(kit.trim, cx - 4, cy - 4, cw + 8, ch + 8)}
    ${rect(kit.socks, sx - 4, sy - 5, sw + 8, sh + 9)}${rect(kit.socksTrim, sx - 4, sy - 5, sw + 8, 34)}
    ${rect(kit.socksTrim, sx - 4, sy + 50, sw + 8, 9)}
    ${rect(kit.shorts, px - 4, py - 5, pw + 8, ph + 9)}${rect(kit.shortsTrim, px - 4, py + ph - 11, pw + 8, 16)}
    ${rect(kit.shortsTrim, px + pw * shortsSide - 9, py, 18, ph)}`;
};
