// Draws a club's emblem: a shield with a thick rim and the club's symbol.
import { faint, filtered, lined, path, placed } from '../tools/pen/marks.ts';
import { symbols } from './symbols.ts';

/** The outlines of the shields, round 0 0 and about 60 wide and high. */
const outlines = {
  shield: 'M-25 -25Q-12 -27 0 -30Q12 -27 25 -25Q27 -8 24 5Q18 21 0 30Q-18 21 -24 5Q-27 -8 -25 -25Z',
  round: 'M0 -29A29 29 0 0 1 0 29A29 29 0 0 1 0 -29Z',
  badge: 'M-18 -28H18Q27 -27 27 -18V6Q26 14 19 18L0 30L-19 18Q-26 14 -27 6V-18Q-27 -27 -18 -28Z',
  gem: 'M0 -30L24 -18Q27 -16 27 -12V12Q27 16 24 18L0 30L-24 18Q-27 16 -27 12V-12Q-27 -16 -24 -18Z',
};
/**
 * Taken from the keys above, so a misspelt outline in the table of dresses fails the type check.
 */
type Outline = keyof typeof outlines;

/**
 * The colour matrix in inkFilter holds this same colour as fractions: 5, 16 and 43 of 255 are
 * about .02, .063 and .17. Change both together, or the line round the symbol will differ from the
 * one round the shield.
 */
const ink = '#05102b';

/**
 * The shapes run past the shield, to 32 or 40 from the middle, because emblem clips them to its
 * edge. A new pattern must reach as far, or the bare ground shows beside it. For example, half
 * covers everything right of x = 0, and rays is seven triangles that all start in the middle.
 */
const patterns = {
  plain: '',
  half: 'M0 -32H32V32H0Z',
  sash: 'M-32 8L8 -32H30L-32 30Z',
  chevron: 'M-32 6L0 -14L32 6V32H-32Z',
  stripes: 'M-20 -32H-10V32H-20ZM-1 -32H9V32H-1ZM18 -32H28V32H18Z',
  foot: 'M-32 8H32V32H-32Z',
  rays: 'M0 0L-8 -40H8ZM0 0L26 -32L36 -18ZM0 0L38 -2L36 14ZM0 0L26 34L12 40ZM0 0L-12 40L-26 34ZM0 0L-36 14L-38 -2ZM0 0L-36 -18L-26 -32Z',
};
type Pattern = keyof typeof patterns;

/**
 * Ground, second and rim are all plain strings, so the type check can't notice when two of them
 * change places; only their order tells them apart. With the pattern plain the second colour is
 * not used and is left empty.
 */
type Dress = [outline: Outline, ground: string, pattern: Pattern, second: string, rim: string];

/**
 * Every code needs a dress here and a drawing in symbols under the same key. The keys are typed as
 * any string, so the type check finds neither a missing nor a misspelt club; emblem does that when
 * it runs.
 */
const dresses: Record<string, Dress> = {
  amb: ['badge', '#5a2a0c', 'rays', '#74390f', '#ffc62e'],
  anc: ['shield', '#1c4fb0', 'foot', '#123a8c', '#ffffff'],
  arr: ['gem', '#d8263f', 'sash', '#a81530', '#ffffff'],
  bad: ['round', '#3f9a4a', 'half', '#2f8040', '#ffffff'],
  bel: ['shield', '#8a1f3c', 'half', '#a82a4a', '#ffe08a'],
  bri: ['badge', '#1f6f8a', 'plain', '', '#ffffff'],
  cas: ['shield', '#5b7fb5', 'half', '#6f93c8', '#dfe9fa'],
  com: ['round', '#1a1f5c', 'sash', '#272e7c', '#8fe6ff'],
  cop: ['gem', '#2a6a6a', 'plain', '', '#f0a060'],
  cor: ['round', '#0f6f8f', 'foot', '#0c5a78', '#ffc2cc'],
  cro: ['badge', '#5a2a9a', 'stripes', '#6a36b0', '#ffd84a'],
  dol: ['round', '#1278d8', 'foot', '#0c5cb4', '#ffffff'],
  dra: ['shield', '#b0182e', 'rays', '#c82a40', '#ffd84a'],
  ech: ['badge', '#3a5a9a', 'plain', '', '#c9f0d8'],
  fal: ['gem', '#c8501a', 'chevron', '#a83c10', '#ffffff'],
  fer: ['shield', '#0f5a3a', 'half', '#146a46', '#b6ff8f'],
  fla: ['badge', '#3a1020', 'rays', '#521628', '#ff9a3c'],
  fox: ['shield', '#1a5a8a', 'half', '#2268a0', '#ffd0a0'],
  gal: ['round', '#2f5fb0', 'half', '#3a6cc0', '#8fe6ff'],
  gra: ['gem', '#3c4660', 'chevron', '#4a5674', '#e6edf8'],
  hor: ['gem', '#f4f6fb', 'stripes', '#ffe48a', '#ffc62e'],
  ivy: ['badge', '#f4f6fb', 'half', '#dceee0', '#2f9a4a'],
  jad: ['shield', '#0a3a34', 'rays', '#0e4a42', '#5be8b4'],
  kin: ['badge', '#f4f6fb', 'foot', '#cfeaf8', '#28a8e0'],
  lan: ['shield', '#2a2450', 'rays', '#3a3268', '#ffd84a'],
  lyn: ['gem', '#2a5a3a', 'half', '#34694a', '#f0c07a'],
  map: ['round', '#ffffff', 'stripes', '#ffe6dc', '#e8402a'],
  mer: ['shield', '#0c2a6a', 'half', '#123684', '#ffd84a'],
  nor: ['badge', '#14184a', 'chevron', '#1c2464', '#5df0b0'],
  oak: ['round', '#2f7a3a', 'half', '#3a8a46', '#f0d8a0'],
  ori: ['gem', '#1c2470', 'plain', '', '#8fb4ff'],
  pan: ['round', '#c03a8a', 'half', '#d04a9a', '#ffffff'],
  qua: ['badge', '#8a4a1c', 'sash', '#a05a26', '#e6edf8'],
  rav: ['shield', '#9aa8d0', 'chevron', '#8492c0', '#e0e6fa'],
  sal: ['round', '#1a6aa8', 'half', '#145a94', '#ffffff'],
  sum: ['gem', '#d8344a', 'foot', '#b8243c', '#ffffff'],
  tig: ['shield', '#123a5a', 'stripes', '#184a70', '#ff9d2a'],
  vio: ['round', '#5a1f9a', 'rays', '#6c2cb4', '#dcb8ff'],
  wil: ['badge', '#1f6a8a', 'foot', '#2a5a2f', '#c8f0b0'],
};

/**
 * Returns a piece of SVG round 0 0, without an svg element of its own, so the caller places it and
 * supplies the filter named ink. The order of the list is the order of painting, and later parts
 * cover earlier ones: dark line, rim, shadow, ground with its pattern and gloss, and last the
 * symbol.
 */
export const emblem = (code: string): string => {
  // Stops the whole drawing instead of leaving an emblem half empty. An empty string in symbols
  // counts as missing too.
  if (!dresses[code] || !symbols[code]) throw new Error(`No emblem for the club ${code}`);
  const [outline, ground, pattern, second, rim] = dresses[code];
  const edge = outlines[outline];
  // Ids hold for the whole SVG, and many emblems share one sheet. With the code in the id each
  // shield is clipped by its own outline and not by that of another club.
  const clip = `clip-${code}`;
  // One outline in several sizes makes the thick rim. At the lowest point of the shield, 30 from
  // the middle, the rim reaches 29.25 and the ground 25.8. The shadow, 27 and moved down by 1.2,
  // ends at 28.2 below, but above it ends at -25.8, level with the ground, so it shows mostly on
  // the lower part of the rim. The symbol comes after the clipped group and is therefore not cut
  // off: a drawing that is too large would run over the rim.
  return [
    `<clipPath id="${clip}"><path d="${edge}" transform="scale(.86)"/></clipPath>`,
    lined(ink, 3, path(ink, edge)),
    placed({ scale: 0.975 }, path(rim, edge)),
    faint(0.28, placed({ y: 1.2, scale: 0.9 }, path(ink, edge))),
    `<g clip-path="url(#${clip})">`,
    path(ground, edge),
    pattern === 'plain' ? '' : path(second, patterns[pattern]),
    faint(0.1, path('#fff', 'M-40 -40H40V-14Q0 -4 -40 -14Z')),
    '</g>',
    // A dark line round the symbol keeps it apart from its ground, however small it gets.
    filtered('ink', placed({ y: 1, scale: 1.32 }, symbols[code])),
  ].join('');
};

/** Draws the dark line round the symbols. Every picture that shows an emblem must contain it once. */
export const inkFilter =
  '<filter id="ink" color-interpolation-filters="sRGB" x="-30%" y="-30%" width="160%" height="160%"><feMorphology in="SourceAlpha" operator="dilate" radius="1.3"/><feComponentTransfer><feFuncA type="linear" slope="1.500"/></feComponentTransfer><feColorMatrix values="0 0 0 0 .02 0 0 0 0 .063 0 0 0 0 .17 0 0 0 1 0"/><feMerge><feMergeNode/><feMergeNode in="SourceGraphic"/></feMerge></filter>';
