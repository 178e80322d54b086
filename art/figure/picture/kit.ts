// Kits: shirt, shorts and socks in the cloth half of the body picture.
import { cloth } from '../body/layout.ts';

/**
 * The colours go into `fill` attributes just as they are written, so each must be a value that SVG
 * accepts. `second` has no effect with a plain pattern.
 */
export type Kit = {
  shirt: string;
  trim: string;
  /** a second colour for sash, hoops or halves */
  second: string;
  pattern: 'plain' | 'sash' | 'hoops' | 'stripes' | 'halves' | 'yoke';
  shorts: string;
  shortsTrim: string;
  socks: string;
  socksTrim: string;
};

/**
 * Keys are plain strings, so the compiler does not catch a misspelt kit name; looking one up gives
 * undefined at run time.
 */
export const kits: Record<string, Kit> = {
  home: { shirt: '#f4322c', trim: '#ffffff', second: '#ffffff', pattern: 'sash', shorts: '#ffffff', shortsTrim: '#f4322c', socks: '#f4322c', socksTrim: '#ffffff' },
  away: { shirt: '#1d6cf2', trim: '#ffd22e', second: '#1453c4', pattern: 'stripes', shorts: '#12306e', shortsTrim: '#ffd22e', socks: '#1d6cf2', socksTrim: '#ffd22e' },
  keeper: { shirt: '#ffc81f', trim: '#1c2436', second: '#ff9d12', pattern: 'yoke', shorts: '#1c2436', shortsTrim: '#ffc81f', socks: '#ffc81f', socksTrim: '#1c2436' },
  'keeper-away': { shirt: '#28c46a', trim: '#0e3b2a', second: '#16994d', pattern: 'yoke', shorts: '#0e3b2a', shortsTrim: '#28c46a', socks: '#28c46a', socksTrim: '#0e3b2a' },
}; // biome-ignore format: a table

const rect = (x: number, y: number, w: number, h: number, fill: string, more = '') =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" fill="${fill}" ${more}/>`;

/** Drawn in the 1024 pixels of the whole picture. */
export const clothOf = (kit: Kit) => {
  const { middle, shoulderRow, frontHemRow } = cloth;
  // All six drawings are built on each call and one is then picked by name. Stripes are placed by
  // their centres: 80 pixels apart and 36 wide, they leave 44 of shirt between them.
  const pattern = {
    plain: '',
    sash: `<path d="M${middle - 215} 540 L${middle + 215} 800 V720 L${middle - 130} 470 H${middle - 215}z" fill="${kit.second}"/>`,
    hoops: [90, 230, 370, 520, 620, 720].map(y => rect(512, y, 512, 50, kit.second)).join(''),
    stripes: [-160, -80, 0, 80, 160].map(x => rect(middle + x - 18, 0, 36, 802, kit.second)).join(''),
    halves: rect(middle, 0, 256, 802, kit.second),
    yoke: `<path d="M512 ${shoulderRow - 95} H1024 V${shoulderRow + 60} L${middle} ${shoulderRow + 120} L512 ${shoulderRow + 60}z" fill="${kit.second}"/>`,
  }[kit.pattern];
  const sleeves = (['L', 'R'] as const)
    .map(side => {
      const [x, y, w, h] = cloth.sleeve[side];
      // The patch spills 4 pixels over each side of its area, so that blending at the edge meets
      // the same colour. Of the cuff's 20 rows, 15 lie inside the area.
      return rect(x - 4, y - 4, w + 8, h + 8, kit.shirt) + rect(x - 4, y + h - 15, w + 8, 20, kit.trim);
    })
    .join('');
  const [cx, cy, cw, ch] = cloth.collar;
  const [sx, sy, sw, sh] = cloth.socks;
  const [px, py, pw, ph] = cloth.shorts;
  // Later shapes cover earlier ones, so the order matters. The hem's trim starts 12 rows above
  // `frontHemRow` and is 16 high; the shirt colour painted from 2 rows below it leaves 14 of them
  // and also wipes the pattern from the next 80 rows. Sleeves, collar, socks and shorts come last,
  // or the pattern would run across them.
  return `
    ${rect(512, 0, 512, 1024, kit.shirt)}
    ${pattern}
    ${rect(512, 0, 512, 16, kit.trim)}${rect(512, frontHemRow - 12, 512, 16, kit.trim)}
    ${rect(512, frontHemRow + 2, 512, 80, kit.shirt)}
    ${sleeves}
    ${rect(cx - 4, cy - 4, cw + 8, ch + 8, kit.trim)}
    ${rect(sx - 4, sy - 5, sw + 8, sh + 9, kit.socks)}${rect(sx - 4, sy - 5, sw + 8, 32, kit.socksTrim)}
    ${rect(px - 4, py - 5, pw + 8, ph + 9, kit.shorts)}${rect(px - 4, py + ph - 13, pw + 8, 18, kit.shortsTrim)}
    ${rect(px + pw / 2 - 9, py, 18, ph, kit.shortsTrim)}`;
};
