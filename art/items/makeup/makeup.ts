// Make-up lies over whatever eyes and mouth are worn, so it keeps to their edges.
import { lighter } from '../../tools/colour.ts';
import { disc, faint, line, oval, path, star, twice } from '../../tools/pen/marks.ts';
import { sparkle } from '../../tools/pen/signs.ts';
import { blurred } from '../../tools/pen/soft.ts';
import { strewn } from '../../tools/pen/strewn.ts';
import { aboutTheNose, paintedItem, white } from '../face/brushes.ts';
import type { Sitting } from '../studio/sittings.ts';
import { darker } from '../wear.ts';

/**
 * Each field is optional and adds its own layer, except `lipShape` and `wet`, which only change
 * how `lips` is drawn and do nothing without it.
 */
export type MakeupLook = {
  lips?: string;
  /**
   * Left out, it becomes `soft` through the default in `lipstick`, as for Plum Lips.
   */
  lipShape?: keyof typeof lipShapes;
  wet?: boolean;
  blush?: string;
  shadow?: string;
  liner?: string;
  /**
   * Colours the dots and one star on each cheek. Where `vary` is above 0.6 a white sparkle takes
   * the dot's place; at 0.5 the dot has radius 3.5.
   */
  glitter?: string;
  tears?: string;
};

/**
 * Replaces the usual close-up for items that are lips alone, which would be small in a view of the
 * whole face.
 */
const nearTheLips: Partial<Sitting> = { closeUp: { at: [0, 1.48, 0.2], across: 0.2 } };

/** The outline, and where the lips meet. */
const lipShapes = {
  soft: ['M-35 210Q-20 210 -10 205Q-4 205 0 209Q4 205 10 205Q20 210 35 208Q26 241 0 241Q-26 241 -35 210z', 'M-35 210Q0 234 35 208'],
  wide: ['M-45 203Q-24 208 -11 204Q-5 204 0 207Q5 204 11 204Q24 208 45 203Q34 244 0 244Q-34 244 -45 203z', 'M-45 203Q0 240 45 203'],
  bow: ['M-29 214Q-22 201 -12 197Q-4 197 0 205Q4 197 12 197Q22 201 29 214Q20 239 0 239Q-20 239 -29 214z', 'M-29 214Q-10 222 0 217Q10 222 29 214'],
  full: ['M-31 213Q-26 197 -9 199Q-3 200 0 203Q3 200 9 199Q26 197 31 213Q30 246 0 246Q-30 246 -31 213z', 'M-31 213Q0 229 31 213'],
} satisfies Record<string, [string, string]>; // biome-ignore format: a table

const lipstick = (colour: string, shape: keyof typeof lipShapes = 'soft', wet = false) =>
  path(colour, lipShapes[shape][0]) +
  line(darker(colour, 0.6), 3, lipShapes[shape][1]) +
  faint(
    wet ? 0.9 : 0.35,
    oval(white, 6, 231, 10, 2.6, { turn: -8 }),
    wet ? disc(white, -12, 231, 2) + oval(white, -9, 210, 4, 1.6) : '',
  );

/**
 * White in the mask keeps the shadow and the two black ovals cut it away, so no colour lies on the
 * eyes themselves. The white starts at x -256 because x 0 is the middle of the face.
 */
const eyeShadow = (colour: string) =>
  `<mask id="lid"><rect x="-256" width="512" height="512" fill="#fff"/>${twice(oval('#000', 56, 143, 35, 36))}</mask>
   <g mask="url(#lid)">${blurred(3, twice(path(colour, 'M22 134C20 92 70 90 112 100Q106 134 90 156z'), oval(lighter(colour, 0.45), 52, 104, 16, 5)))}</g>`;

export const makeupItem = async ({
  lips,
  lipShape,
  wet,
  blush,
  shadow,
  liner,
  glitter,
  tears,
}: MakeupLook) => {
  // Later entries lie over earlier ones: the soft blush is at the bottom, the liner covers the
  // shadow's edge, and the lips come last. Parts that the look lacks are falsy and are filtered
  // out.
  const drawing = [
    blush && blurred(8, faint(0.8, twice(oval(blush, 88, 198, 36, 22)))),
    shadow && eyeShadow(shadow),
    liner &&
      twice(
        path(liner, 'M60 108Q90 114 122 98Q110 128 91 142Q86 116 60 108z'),
        line(liner, 3.5, 'M40 177Q76 184 95 152'),
      ),
    glitter &&
      twice(
        strewn(26, [90, 196, 40, 22], (x, y, vary) =>
          vary > 0.6 ? sparkle(white, x, y, 8) : disc(glitter, x, y, 2 + vary * 3),
        ),
        star(glitter, 108, 172, 11),
      ),
    tears && twice(path(tears, 'M48 177L56 212L63 177zM70 174L76 194L80 168z')),
    lips && lipstick(lips, lipShape, wet),
  ];
  // Counts drawn layers, not fields: Pink Gloss has three fields but one layer and gets the
  // close-up, while Peach Blush has two layers and doesn't. A single layer other than lips fails
  // the second test.
  const lipsAlone = drawing.filter(Boolean).length === 1 && lips;
  return {
    ...(await paintedItem('makeup', aboutTheNose(drawing.filter(Boolean).join('')))),
    sitting: { body: 'girl' as const, ...(lipsAlone ? nearTheLips : {}) },
  };
};
