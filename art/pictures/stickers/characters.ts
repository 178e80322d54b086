// The characters of the stickers: fans, animals, robots and monsters. A face lies round 0 0 and is about 170 wide.
import type { StickerPackName } from '../../../src/rules/items/stickers.ts';
import { disc, line, lined, oval, path, placed, twice } from '../../tools/pen/marks.ts';
import { ink } from './moods.ts';

/**
 * Parts are pieces of SVG, where y grows downwards, so a hat has negative y. Note the difference
 * between the strings: head is bare path data, behind, marks and front are finished markup, and
 * screen is a colour.
 */
export type Character = {
  colours: [light: string, dark: string];
  /** the head's outline; a plain round one without */
  head?: string;
  behind?: string;
  /** on the head, under the face */
  marks?: string;
  /** over the face, such as a nose or a hat */
  front?: string;
  /**
   * Each entry is a place and a scale, and the length of the list sets the number of eyes.
   */
  eyes?: [x: number, y: number, size: number][];
  mouth?: [x: number, y: number, size: number];
  /** faces of light on a dark screen */
  screen?: string;
};

/**
 * What is left out of this call gets no outline, which is how the insides of ears and the stripes
 * of a scarf stay soft.
 */
const inked = (drawing: string) => lined(ink, 6, drawing);

/**
 * The order hides the joints. The bobble reaches down to -89 but the crown, drawn after it, begins
 * at -98; the band then covers the crown's lower edge at -46.
 */
const beanie = (colour: string, band: string) =>
  inked(
    disc('#ffffff', 0, -104, 15) +
      path(colour, 'M-76 -46Q-76 -98 0 -98Q76 -98 76 -46Z') +
      path(band, 'M-84 -58Q0 -78 84 -58L82 -34Q0 -54 -82 -34Z'),
  );
/**
 * A curve of this kind rises halfway to its control point, so the middle of the upper edge is at
 * -59 and not at -72. Both edges bow alike, which keeps the band 22 high.
 */
const headband = (colour: string) => inked(path(colour, 'M-86 -46Q0 -72 86 -46L84 -24Q0 -50 -84 -24Z'));
/**
 * The stripes follow outside inked, so they lie over both the colour and the outline.
 */
const scarf = (colour: string, stripe: string) =>
  inked(
    path(colour, 'M-78 52Q0 96 78 52L72 84Q0 116 -72 84Z') + path(colour, 'M34 84L66 76L72 116L42 122Z'),
  ) + line(stripe, 9, 'M-44 76L-40 92M-4 84V100M38 76L42 92M44 106L66 101');

/**
 * The type is needed: without it the list would widen to string[], which does not fit the pair in
 * colours.
 */
const sunny: [string, string] = ['#ffe36a', '#ffb11f'];
const fans: Character[] = [
  { colours: sunny, front: beanie('#e8304f', '#ffffff') },
  { colours: sunny, front: headband('#2f86f5') },
  { colours: sunny, front: beanie('#2f86f5', '#ffd84a') },
  { colours: ['#ffe36a', '#ffc03a'], front: scarf('#e8304f', '#ffffff') },
  { colours: ['#ff9a5c', '#e8401f'] },
  { colours: sunny, front: beanie('#1f9d55', '#ffffff') },
  { colours: ['#fff0a0', '#ffc84a'], front: scarf('#2f86f5', '#ffffff') },
  { colours: sunny },
  { colours: sunny, front: beanie('#ff6f8a', '#ffffff') },
  { colours: sunny, front: beanie('#5a3fc0', '#c9b8ff') },
];

const snout = (colour: string) => oval(colour, 0, 34, 48, 38);
/**
 * The shape hangs on y: with 16 its upper corners are at 10 and its tip is at 25, in the upper
 * part of the snout, which spans -4 to 72.
 */
const nose = (colour = ink, y = 16) =>
  path(colour, `M-12 ${y - 6}Q0 ${y - 12} 12 ${y - 6}Q10 ${y + 6} 0 ${y + 9}Q-10 ${y + 6} -12 ${y - 6}Z`);
/**
 * Just the right ear is drawn, with a positive x, and twice supplies the left one.
 */
const roundEars = (colour: string, inner: string, x = 62, y = -64) =>
  twice(inked(disc(colour, x, y, 28)) + disc(inner, x, y, 14));
const pointedEars = (colour: string, inner: string) =>
  twice(
    inked(path(colour, 'M24 -70Q54 -122 84 -112Q92 -70 78 -32Z')) +
      path(inner, 'M46 -74Q62 -98 76 -98Q80 -70 72 -52Z'),
  );
/**
 * Sits on the lower half of the snout, below the nose. Characters with another muzzle give their
 * own place.
 */
const low: Character['mouth'] = [0, 44, 0.82];

/**
 * The mane of the first one is a ring of 28 points whose reach alternates between 118 by 112 and
 * 100 by 96, which makes 14 tufts. For k = 0 the point is 0, -112 at the top; for k = 7 it is 100,
 * 0 at the side. An even count is needed for the ring to close without two equal points side by
 * side.
 */
const animals: Character[] = [
  {
    colours: ['#ffd98a', '#f0a840'],
    behind: inked(
      path(
        '#b5551c',
        `M${Array.from({ length: 28 }, (_, k) => `${(Math.sin((k * Math.PI) / 14) * (k % 2 ? 100 : 118)).toFixed(1)} ${(-Math.cos((k * Math.PI) / 14) * (k % 2 ? 96 : 112)).toFixed(1)}`).join('L')}Z`,
      ),
    ),
    marks: snout('#fff0cf'),
    front: nose('#6a2f12'),
    mouth: low,
  },
  {
    colours: ['#f4d3a4', '#d9a05c'],
    marks: oval('#9a5a28', 36, -18, 34, 36) + snout('#fff6e6'),
    front: twice(inked(path('#9a5a28', 'M60 -72Q104 -66 104 -4Q100 34 80 30Q64 8 66 -30Z'))) + nose(),
    mouth: low,
  },
  {
    colours: ['#b9c4d8', '#7f8db0'],
    behind: pointedEars('#8f9cbc', '#ffc2d4'),
    marks: snout('#eef2fa'),
    front: nose('#ff7d9a') + twice(line(ink, 4, 'M52 26L88 18M52 36L88 40')),
    mouth: low,
  },
  {
    colours: ['#2c3f78', '#16224a'],
    marks: twice(oval('#ffffff', 32, 4, 42, 54)) + oval('#ffffff', 0, 40, 60, 40),
    front: inked(path('#ff9a1f', 'M-20 12Q0 -2 20 12Q10 32 0 34Q-10 32 -20 12Z')),
    mouth: [0, 58, 0.55],
  },
  {
    colours: ['#b5764a', '#7a4522'],
    behind: roundEars('#8f5830', '#e0b088'),
    marks: snout('#e8c49c'),
    front: nose(),
    mouth: low,
  },
  {
    colours: ['#ff9a3f', '#e8651a'],
    behind: pointedEars('#f07a24', '#fff0dc'),
    marks: twice(path('#fff6ea', 'M86 0Q56 12 0 70V90Q70 90 86 0Z')) + snout('#fff6ea'),
    front: nose(),
    mouth: low,
  },
  {
    colours: ['#ffffff', '#c6d4ec'],
    behind: twice(
      inked(path('#e4ecf8', 'M14 -70Q6 -134 32 -136Q62 -134 54 -62Z')) +
        path('#ffb8cc', 'M26 -80Q22 -120 34 -122Q48 -118 42 -76Z'),
    ),
    front: nose('#ff7d9a'),
    mouth: low,
  },
  {
    colours: ['#9be35a', '#4aa82c'],
    behind: twice(inked(disc('#7fd044', 42, -70, 32))),
    marks: oval('#d8f7b0', 0, 44, 62, 36),
    eyes: [
      [-42, -66, 0.86],
      [42, -66, 0.86],
    ],
    mouth: [0, 14, 1.25],
  },
  {
    colours: ['#ffc2d0', '#f58aa6'],
    behind: pointedEars('#f79ab2', '#ff7d9a'),
    front: inked(oval('#ff9ab4', 0, 20, 30, 21)) + twice(oval('#a83a5c', 10, 20, 5, 7)),
    mouth: [0, 58, 0.7],
  },
  {
    colours: ['#ffffff', '#cfdcf0'],
    behind: twice(inked(disc('#1d2238', 62, -64, 28))),
    marks: twice(oval('#6a7596', 35, -10, 29, 35, { turn: 20 })),
    front: nose(),
    mouth: low,
  },
];

/**
 * Traces a rectangle with rounded corners from the upper left, clockwise. wide and high are half
 * measures, so the defaults give 180 by 160. round must not exceed either of them, or the straight
 * sides would run backwards.
 */
const plate = (round: number, wide = 90, high = 80) =>
  `M${-wide + round} ${-high}H${wide - round}Q${wide} ${-high} ${wide} ${-high + round}V${high - round}Q${wide} ${high} ${wide - round} ${high}H${-wide + round}Q${-wide} ${high} ${-wide} ${high - round}V${-high + round}Q${-wide} ${-high} ${-wide + round} ${-high}Z`;
/**
 * The stem ends at -74, while the robot's head begins at -80. As the antenna is drawn behind the
 * head, those 6 units hide its foot.
 */
const antenna = (colour: string, x = 0) =>
  inked(path('#c9d4ea', `M${x - 5} -110H${x + 5}V-74H${x - 5}Z`) + disc(colour, x, -112, 13));
/**
 * Starts at 84, inside the head's edge at 90, for the same reason: a bolt that began at the edge
 * could show a gap.
 */
const bolts = (colour: string) =>
  twice(inked(path(colour, 'M84 -24H104Q110 -24 110 -16V16Q110 24 104 24H84Z')));
/**
 * Draws a dome whose top is at -101, halfway from its foot at -76 to the control point.
 */
const dial = (colour: string) => inked(path(colour, 'M-50 -76Q0 -126 50 -76Z'));

/**
 * extra is spread last, so whatever it holds replaces the values set here, including behind with
 * its bolts.
 */
const robot = (
  light: string,
  dark: string,
  round: number,
  top: string,
  sides: string,
  extra: Partial<Character> = {},
): Character => ({
  colours: [light, dark],
  head: plate(round),
  behind: top + bolts(sides),
  screen: '#0d2450',
  ...extra,
});
const robots: Character[] = [
  robot('#ffffff', '#b9c9e6', 34, antenna('#ff4d6d'), '#ffd84a'),
  robot('#8fe6ff', '#2f9fe0', 26, antenna('#ffd84a', -40) + antenna('#ffd84a', 40), '#ffffff'),
  robot('#ffd84a', '#f09a12', 60, dial('#ff8a2a'), '#c9d4ea'),
  robot('#b8c4dc', '#7484a8', 20, antenna('#4fb8ff'), '#7484a8'),
  robot('#ff8a7a', '#d8263f', 18, dial('#ffd84a'), '#5a1226'),
  robot('#4a5a8a', '#1f2a52', 40, antenna('#5df09a'), '#5df09a'),
  robot('#c9f0d8', '#5cc08a', 50, antenna('#ffffff', 34), '#ffffff'),
  robot('#ffb25c', '#e86a1a', 34, antenna('#8fe6ff', -44) + antenna('#8fe6ff', 44), '#8a3a0c'),
  robot('#ffb8d0', '#e86a9a', 60, dial('#ffffff'), '#ffffff'),
  robot('#c9b8ff', '#7a5cd8', 28, antenna('#ffd84a'), '#ffd84a'),
];

/**
 * The path describes the right horn; its foot must lie within the head's outline, which then
 * covers it.
 */
const horns = (colour: string, d = 'M34 -72Q40 -116 74 -118Q66 -94 76 -60Z') => twice(inked(path(colour, d)));
/**
 * Drawn with its upper edge at 0 and moved down by 36 at the end of the file, which puts the teeth
 * between 36 and 52, at the height of the mouths.
 */
const fangs = twice(inked(path('#ffffff', 'M12 0L24 0L18 16Z')));
/**
 * Not mirrored, so the four spots look scattered.
 */
const spots = (colour: string) =>
  disc(colour, -56, -40, 11) + disc(colour, 60, 34, 13) + disc(colour, -50, 48, 9) + disc(colour, 44, -58, 8);
/** A head of fur: tufts all round. */
const fur = (tufts: number, far = 98, near = 84) =>
  `M${Array.from({ length: tufts * 2 }, (_, k) => {
    const angle = (Math.PI * k) / tufts;
    const reach = k % 2 ? near : far;
    return `${(Math.sin(angle) * reach).toFixed(1)} ${(-Math.cos(angle) * reach * 0.96).toFixed(1)}`;
  }).join('L')}Z`;
/**
 * The upper half is a plain dome; the lower edge swings up and down between about 58 and 104 to
 * form the drips.
 */
const slime =
  'M-86 -10Q-86 -86 0 -86Q86 -86 86 -10V70Q76 96 62 74Q48 58 36 80Q22 104 6 80Q-8 60 -22 82Q-38 102 -50 76Q-66 58 -74 80Q-86 86 -86 60Z';
const one: Character['eyes'] = [[0, -16, 1.6]];
const three: Character['eyes'] = [
  [-46, -6, 0.72],
  [0, -32, 0.86],
  [46, -6, 0.72],
];

/**
 * The loop after this list gives fangs to places 0, 4 and 7 by number, so moving an entry moves
 * the teeth to another monster. It sets front outright and would replace one written here. In the
 * furry heads the first number counts the tufts: fur(17) has 34 points, going out and in by turns.
 */
const monsters: Character[] = [
  { colours: ['#b48aff', '#6a35d0'], head: fur(17), behind: horns('#ffe08a'), mouth: [0, 38, 1] },
  { colours: ['#7df0b0', '#1fa868'], head: slime, eyes: one, mouth: [0, 38, 0.9] },
  {
    colours: ['#ff9cc4', '#d84a8a'],
    behind: horns('#ffffff', 'M20 -80Q22 -112 44 -124Q50 -96 54 -68Z'),
    marks: spots('#b8306c'),
    eyes: three,
  },
  { colours: ['#ffc27a', '#e8781f'], head: slime, marks: spots('#b8541a') },
  { colours: ['#ff8a5c', '#c8281f'], head: fur(14, 102, 82), behind: horns('#3a1020') },
  {
    colours: ['#9be35a', '#3f9a2c'],
    behind: horns('#fff0c0', 'M60 -56Q94 -92 112 -76Q106 -44 82 -28Z'),
    marks: spots('#2f7a22'),
  },
  {
    colours: ['#c9d4ea', '#7f90b8'],
    head: 'M-84 92V-4Q-84 -90 0 -90Q84 -90 84 -4V92L58 72L30 94L0 72L-30 94L-58 72Z',
  },
  { colours: ['#ffd84a', '#e8921a'], head: fur(20, 96, 86), eyes: one, mouth: [0, 42, 0.9] },
  {
    colours: ['#ff7d92', '#c8285c'],
    behind: horns('#ffd84a', 'M14 -82Q18 -126 40 -122Q40 -98 50 -72Z'),
    marks: spots('#a01a48'),
  },
  { colours: ['#8a9aff', '#3f48c0'], head: slime, eyes: three, mouth: [0, 40, 0.9] },
];
// Teeth show where a mouth is wide open.
for (const place of [0, 4, 7]) monsters[place].front = placed({ y: 36 }, fangs);

/** Ten a pack, each worn with the mood of its place. */
export const characters: Record<StickerPackName, Character[]> = {
  'Classic Faces': fans,
  'Animal Kingdom': animals,
  Robots: robots,
  Monsters: monsters,
};
