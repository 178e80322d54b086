// What each of our clubs wears, by the code of its emblem.
import type { Palette } from './row.ts';

/**
 * One row of the table below. The numbers are written out because they follow no formula: amb has
 * shirts 215, 216 and 217, but com has 233, 234 and 308, so a keeper's kit cannot be worked out
 * from the home one. The order within shirts carries the meaning, and the tuple type checks only
 * that there are three numbers, not that they stand in the right order. Swapping two of them
 * compiles and dresses the club in the wrong kit.
 */
export type Club = {
  /**
   * The name as shown in Persian script. Some names, such as those of anc and kin, hold a
   * zero-width non-joiner, which is easy to lose when retyping; a copy without it looks almost the
   * same but does not compare equal. Use the row's code as the key, not this name.
   */
  persian: string;
  /**
   * The colours are told apart by position, so their order matters. Do not count on the first one
   * being dark or strong: it is pure white for gal, map and sal, and nearly white for ivy.
   */
  colours: Palette;
  /**
   * A plain string, so a misspelt pattern still compiles here. It does not identify a club either,
   * since bad and fer both have 'pillar' and differ in their colours.
   */
  pattern: string;
  /** numbers of the kits: home, away, keeper */
  shirts: [number, number, number];
  /**
   * Need not be unique: bri and cas both have 122. Finding a club from its glove number can
   * therefore give two answers.
   */
  glove: number;
  /**
   * Different for each club, running from 7 to 45 without a gap. The numbers do not quite follow
   * the order of the rows, though: cas has 20 and stands between 12 and 13, so do not derive one
   * from a row's position.
   */
  outfit: number;
  /** A club without a league has no official set. */
  league?: string;
};

// biome-ignore format: a table
const table = {
  amb: { persian: 'امبر تاون', colours: ['#ffb21f', '#5a2a0c', '#fff3d6'], pattern: 'hoops', shirts: [215, 216, 217], glove: 93, outfit: 7, league: 'Crown League' },
  anc: { persian: 'انکر اس‌سی', colours: ['#1c4fb0', '#ffffff', '#ff4d4d'], pattern: 'breton', shirts: [218, 219, 220], glove: 94, outfit: 8, league: 'Harbour League' },
  arr: { persian: 'ارو سیتی', colours: ['#d8263f', '#ffffff', '#ffd84a'], pattern: 'chevron', shirts: [221, 222, 223], glove: 95, outfit: 9, league: 'Highland League' },
  bad: { persian: 'بجر ویل', colours: ['#1b2036', '#ffffff', '#3f9a4a'], pattern: 'pillar', shirts: [224, 225, 226], glove: 96, outfit: 10, league: 'Sun League' },
  bel: { persian: 'بل روورز', colours: ['#8a1f3c', '#ffe08a', '#7fc4ee'], pattern: 'twinSash', shirts: [227, 228, 229], glove: 121, outfit: 11, league: 'Iron League' },
  bri: { persian: 'بریج اند', colours: ['#1f6f8a', '#ffffff', '#ffb347'], pattern: 'band', shirts: [230, 231, 232], glove: 122, outfit: 12, league: 'Frontier League' },
  cas: { persian: 'کاسل مور', colours: ['#5b7fb5', '#dfe9fa', '#22345c'], pattern: 'quarters', shirts: [346, 347, 361], glove: 122, outfit: 20 },
  com: { persian: 'کامت اف‌سی', colours: ['#1a1f5c', '#8fe6ff', '#ffffff'], pattern: 'sash', shirts: [233, 234, 308], glove: 123, outfit: 13, league: 'Crown League' },
  cop: { persian: 'کاپر هیل', colours: ['#d9803a', '#2a6a6a', '#fff0dc'], pattern: 'halves', shirts: [235, 236, 237], glove: 124, outfit: 14, league: 'Harbour League' },
  cor: { persian: 'کورال بی', colours: ['#ff7f8f', '#0f6f8f', '#ffffff'], pattern: 'waves', shirts: [238, 239, 309], glove: 125, outfit: 15, league: 'Forest League' },
  cro: { persian: 'کراون پارک', colours: ['#5a2a9a', '#ffd84a', '#ffffff'], pattern: 'pinstripes', shirts: [240, 241, 242], glove: 126, outfit: 16, league: 'Iron League' },
  dol: { persian: 'دلفین اس‌سی', colours: ['#35b6f5', '#ffffff', '#0c3c84'], pattern: 'swoosh', shirts: [243, 244, 245], glove: 127, outfit: 17, league: 'River League' },
  dra: { persian: 'دراگون گیت', colours: ['#b0182e', '#ffd84a', '#22141a'], pattern: 'scales', shirts: [246, 247, 310], glove: 128, outfit: 18, league: 'Crown League' },
  ech: { persian: 'اکو ولی', colours: ['#c9f0d8', '#3a5a9a', '#1c2a4a'], pattern: 'rings', shirts: [248, 249, 311], glove: 129, outfit: 19, league: 'Harbour League' },
  fal: { persian: 'فالکون ریج', colours: ['#e8621f', '#ffffff', '#3a2416'], pattern: 'vee', shirts: [250, 251, 252], glove: 130, outfit: 21, league: 'Highland League' },
  fer: { persian: 'فرن اتلتیک', colours: ['#0f5a3a', '#b6ff8f', '#ffffff'], pattern: 'pillar', shirts: [253, 254, 312], glove: 131, outfit: 22, league: 'Sun League' },
  fla: { persian: 'فلیم یونایتد', colours: ['#3a1020', '#ff7a2c', '#ffd84a'], pattern: 'flames', shirts: [255, 256, 313], glove: 132, outfit: 23, league: 'Star League' },
  fox: { persian: 'فاکس هالو', colours: ['#ff8a2a', '#1a5a8a', '#ffffff'], pattern: 'yoke', shirts: [257, 258, 315], glove: 133, outfit: 24, league: 'Island League' },
  gal: { persian: 'گیل پورت', colours: ['#ffffff', '#2f5fb0', '#8fe6ff'], pattern: 'diagonals', shirts: [259, 260, 316], glove: 134, outfit: 25, league: 'Crown League' },
  gra: { persian: 'گرانیت اف‌سی', colours: ['#6a7490', '#232a3c', '#e6edf8'], pattern: 'shards', shirts: [261, 262, 314], glove: 135, outfit: 26, league: 'Highland League' },
  hor: { persian: 'هورنت لین', colours: ['#ffc62e', '#1c1c24', '#ffffff'], pattern: 'honeycomb', shirts: [263, 264, 317], glove: 136, outfit: 27, league: 'Forest League' },
  ivy: { persian: 'آیوی واندررز', colours: ['#f4f6fb', '#2f9a4a', '#16482a'], pattern: 'leaves', shirts: [265, 266, 267], glove: 137, outfit: 28, league: 'Iron League' },
  jad: { persian: 'جید روورز', colours: ['#22c493', '#0a3a34', '#ffffff'], pattern: 'diamonds', shirts: [268, 269, 270], glove: 138, outfit: 29, league: 'River League' },
  kin: { persian: 'کینگ‌فیشر اف‌سی', colours: ['#28a8e0', '#ff8a2a', '#ffffff'], pattern: 'split', shirts: [271, 272, 273], glove: 139, outfit: 30, league: 'Crown League' },
  lan: { persian: 'لنترن‌کی', colours: ['#2a2450', '#ffd84a', '#ff6a4a'], pattern: 'dots', shirts: [274, 275, 276], glove: 140, outfit: 31, league: 'Harbour League' },
  lyn: { persian: 'لینکس فارست', colours: ['#2a5a3a', '#f0c07a', '#ffffff'], pattern: 'zigzag', shirts: [277, 278, 279], glove: 141, outfit: 32, league: 'Highland League' },
  map: { persian: 'میپل تاون', colours: ['#ffffff', '#e8402a', '#5a1a12'], pattern: 'sides', shirts: [280, 281, 282], glove: 142, outfit: 33, league: 'Sun League' },
  mer: { persian: 'مریدین اس‌سی', colours: ['#0c2a6a', '#ffd84a', '#ffffff'], pattern: 'grid', shirts: [283, 284, 285], glove: 143, outfit: 34, league: 'Star League' },
  nor: { persian: 'نورث‌لایت', colours: ['#14184a', '#5df0b0', '#b78cff'], pattern: 'fade', shirts: [286, 287, 288], glove: 144, outfit: 35, league: 'Polar League' },
  oak: { persian: 'اوک‌فیلد', colours: ['#6a4424', '#f0d8a0', '#3a9a46'], pattern: 'checks', shirts: [289, 290, 318], glove: 145, outfit: 36, league: 'Crown League' },
  ori: { persian: 'اوریون سیتی', colours: ['#8fb4ff', '#1c2470', '#ffffff'], pattern: 'stars', shirts: [319, 320, 321], glove: 146, outfit: 37, league: 'Highland League' },
  pan: { persian: 'پنتر کریک', colours: ['#e0489a', '#1a1420', '#ffffff'], pattern: 'claws', shirts: [322, 323, 324], glove: 147, outfit: 38, league: 'Forest League' },
  qua: { persian: 'کواری بویز', colours: ['#e6edf8', '#8a4a1c', '#2a2f3c'], pattern: 'bricks', shirts: [325, 326, 327], glove: 148, outfit: 39, league: 'Iron League' },
  rav: { persian: 'ریون تاور', colours: ['#1a1c2c', '#9aa8d0', '#e0e6fa'], pattern: 'chevrons', shirts: [328, 329, 330], glove: 149, outfit: 40, league: 'Frontier League' },
  sal: { persian: 'سالت هاربر', colours: ['#ffffff', '#1a6aa8', '#ffc94a'], pattern: 'saltire', shirts: [331, 332, 333], glove: 150, outfit: 41, league: 'Crown League' },
  sum: { persian: 'سامیت اف‌سی', colours: ['#d8344a', '#ffffff', '#26325c'], pattern: 'peaks', shirts: [334, 335, 336], glove: 151, outfit: 42, league: 'Harbour League' },
  tig: { persian: 'تایگر کوست', colours: ['#ff9d2a', '#123a5a', '#ffffff'], pattern: 'tiger', shirts: [337, 338, 339], glove: 152, outfit: 43, league: 'Forest League' },
  vio: { persian: 'وایولت استار', colours: ['#9a4ae0', '#dcb8ff', '#2c1050'], pattern: 'halftone', shirts: [340, 341, 342], glove: 153, outfit: 44, league: 'Sun League' },
  wil: { persian: 'ویلو گرین', colours: ['#9ad87a', '#1f6a8a', '#ffffff'], pattern: 'twinStripe', shirts: [343, 344, 345], glove: 154, outfit: 45, league: 'Star League' },
} satisfies Record<string, Club>;

/**
 * Taken from the table's own keys, so adding a row is enough to add its code, and removing one
 * makes code that names it fail to compile. This works because satisfies checks the rows without
 * widening the keys to string; annotating the table as Record<string, Club> would turn this type
 * into plain string.
 */
export type ClubCode = keyof typeof table;
/**
 * The same object as the table, not a copy, under a wider type: a change made through it is seen
 * by everyone who imports it. The wider type lets league be read for any code, giving undefined
 * for cas, the one row without it. Callers have to handle that case before looking for a league's
 * set. The type covers known codes only, so a code that arrives as plain text must be checked
 * first, as an unknown one has no row. Going through the keys gives the clubs in the order
 * written, which is alphabetical by code.
 */
export const clubs: Record<ClubCode, Club> = table;
