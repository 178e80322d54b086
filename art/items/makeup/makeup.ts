// Make-up lies over whatever eyes and mouth are worn, so it keeps to their edges.
import { disc, path, star } from '../../pictures/flags/shapes.ts';
import {
  aboutTheNose,
  blurred,
  faint,
  line,
  oval,
  paintedItem,
  sparkle,
  strewn,
  twice,
  white,
} from '../face/brushes.ts';
import { darker, lighter } from '../head/wear.ts';
import type { Sitting } from '../studio/sittings.ts';

export type MakeupLook = {
  lips?: string;
  wet?: boolean;
  blush?: string;
  shadow?: string;
  liner?: string;
  glitter?: string;
  tears?: string;
};

const nearTheLips: Partial<Sitting> = { closeUp: { at: [0, 1.48, 0.2], across: 0.2 } };

const lipstick = (colour: string, wet = false) =>
  path(
    colour,
    'M-35 210Q-20 210 -10 205Q-4 205 0 209Q4 205 10 205Q20 210 35 208Q26 241 0 241Q-26 241 -35 210z',
  ) +
  line(darker(colour, 0.6), 3, 'M-35 210Q0 234 35 208') +
  faint(
    wet ? 0.9 : 0.35,
    oval(white, 6, 231, 10, 2.6, -8),
    wet ? disc(white, -12, 231, 2) + oval(white, -9, 210, 4, 1.6) : '',
  );

const eyeShadow = (colour: string) =>
  `<mask id="lid"><rect x="-256" width="512" height="512" fill="#fff"/>${twice(oval('#000', 56, 143, 35, 36))}</mask>
   <g mask="url(#lid)">${blurred(3, twice(path(colour, 'M22 134C20 92 70 90 112 100Q106 134 90 156z'), oval(lighter(colour, 0.45), 52, 104, 16, 5)))}</g>`;

export const makeupItem = async ({ lips, wet, blush, shadow, liner, glitter, tears }: MakeupLook) => {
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
    lips && lipstick(lips, wet),
  ];
  const lipsAlone = drawing.filter(Boolean).length === 1 && lips;
  return {
    ...(await paintedItem('makeup', aboutTheNose(drawing.filter(Boolean).join('')))),
    sitting: { body: 'girl' as const, ...(lipsAlone ? nearTheLips : {}) },
  };
};
