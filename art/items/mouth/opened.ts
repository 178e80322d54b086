// What a bought mouth shows when it opens wide: the same teeth, metal or thread that one sees while it is shut.
import { openInside } from '../../figure/picture/mouth.ts';
import { line, outlined, oval, path, rect, times, twice } from '../../tools/pen/marks.ts';
import { sparkle } from '../../tools/pen/signs.ts';
import { black, white } from '../face/brushes.ts';
import type { motifs } from './motifs.ts';

/** The colour of its lips, and what is seen between them, round the open mouth's middle. */
type Opened = { lips?: string; inside?: string };

/** Between the teeth that `openInside` draws. */
const gaps = line(
  '#b9a9b4',
  1.6,
  times(7, k => `M${k * 13 - 39} -30V${2 - (k * 13 - 39) ** 2 / 180}`),
);
const bow = (width: number, colour: string, y: number) =>
  line(colour, width, `M-50 ${y - 15}Q0 ${y + 15} 50 ${y - 15}`);
/** Points along the upper row of teeth, or the lower one. */
const saw = (colour: string, upper: boolean) =>
  times(7, k => {
    const x = k * 12 - 36;
    const edge = upper ? -4 - x ** 2 / 110 : 34 - x ** 2 / 62;
    return path(colour, `M${x - 6.5} ${edge}H${x + 6.5}L${x} ${edge + (upper ? 14 : -12)}z`);
  });

// biome-ignore format: a table
export const opened: Partial<Record<keyof typeof motifs, Opened>> = {
  gritted: { inside: openInside() + gaps },
  gapTooth: { inside: openInside() + rect('#6d1620', -6, -20, 12, 26) },
  goldTooth: { inside: openInside() + gaps + path('#ffc21f', 'M0 -20H14V1L0 3z') + sparkle(white, 12, -4, 9) },
  pout: { lips: '#e0607a' },
  kiss: { lips: '#e81f55' },
  braces: {
    inside: openInside() + gaps + bow(2.4, '#7a8494', -2) +
      times(6, k => rect(k % 2 ? '#ff4f9a' : '#12b8e8', k * 13 - 36, -6 - (k * 13 - 32.5) ** 2 / 110, 7, 7)),
  },
  buckTeeth: { inside: openInside() + twice(outlined(white, '#431312', 2, 'M0 -14H15V15Q8 19 0 16z')) },
  guard: { inside: openInside('#1fd65a') + bow(3, '#0a5fd6', -4) },
  fangs: { lips: '#6a0f2e', inside: openInside() + twice(path(white, 'M14 -6L27 -10L21 17z')) },
  zipper: {
    lips: '#2a2f45',
    inside: times(10, k => {
      const x = k * 8.5 - 38;
      return rect('#dfe6f0', x - 3, -6 - x ** 2 / 110, 5, 9) + rect('#dfe6f0', x + 1, 22 - x ** 2 / 55, 5, 9);
    }),
  },
  shark: { inside: oval('#f2566a', 0, 24, 20, 10) + saw(white, true) + saw(white, false) },
  grille: {
    lips: '#8e9cb0',
    inside: rect('#0d1526', -60, -36, 120, 84) +
      times(7, k => rect('#2ff5c0', k * 10.5 - 35, 8 - [8, 13, 17, 20, 16, 14, 7][k], 7, [16, 26, 34, 40, 32, 28, 14][k])),
  },
  tusks: { inside: openInside() + twice(outlined('#fff6dc', '#6a4a28', 1.6, 'M17 38Q18 10 28 2Q31 14 31 34z')) },
  bill: { lips: '#ffb81f', inside: rect('#b8481a', -60, -36, 120, 84) + oval('#f2646a', 0, 28, 24, 14) },
  stitches: { lips: black, inside: times(5, k => line('#f5eedc', 3.4, `M${k * 14 - 28} -30L${k * 14 - 26} 44`)) },
  diamonds: {
    lips: '#ffc933',
    inside: openInside('#b8ecff') + gaps.replaceAll('#b9a9b4', '#2a8fe0') + sparkle(white, -18, -8, 12) + sparkle(white, 22, -9, 11),
  },
  pixels: { lips: black },
  evil: { inside: saw('#fff3b0', true) + saw('#fff3b0', false) },
};
