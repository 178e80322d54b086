// What is sewn or painted on a glove, fingers up: their tips at y 20, the knuckles at 80, the wrist at 152 and the
// thumb at x -90. The fingers stand at x -40, 0 and 38.
import { disc, faint, line, oval, path, placed, rect, ring, times } from '../../tools/pen/marks.ts';
import { all, glowing, type Print, row, tiles, word } from '../prints/panel.ts';

/**
 * The x of each upright finger. The thumb slants, so it has a path of its own.
 */
const fingers = [-41, -1, 39];
const thumb = 'M-50 136L-92 94';
/**
 * The thumb is not among these, so a print that wants it has to add it separately, as spines and
 * lights do.
 */
const alongFingers = (draw: (x: number) => string) => fingers.map(draw).join('');

/**
 * gloveSurface draws these on both halves of the picture, the back and the palm.
 */
export const backs: Record<string, Print> = {
  cuff: a => row(a, 150, 90),
  cuffBands: (a, b) => row(a, 150, 90) + row(b, 166, 9) + row(b, 186, 9),
  ribbed: (a, b) => row(a, 150, 90) + times(17, k => rect(b, k * 12 - 98, 152, 3.5, 80)),
  fingers: a => row(a, -20, 98) + rect(a, -130, 0, 62, 130),
  tips: a => row(a, -20, 62) + rect(a, -130, 0, 46, 130),
  // Multiplying x by 0.4 draws the lines together toward the wrist: the finger at 39 ends at 15.6.
  spines: a => alongFingers(x => line(a, 11, `M${x} 30V78L${x * 0.4} 140`)) + line(a, 11, thumb),
  lights: a =>
    alongFingers(x => glowing(a, 5, `M${x} 32V50M${x} 64V86L${x * 0.4} 130`)) + glowing(a, 5, thumb),
  joints: a => [42, 62, 82].map(y => row(a, y, 4)).join(''),
  seams: a => times(3, k => line(a, 4, `M${k * 24 - 24} 96L${k * 17 - 17} 136`)),
  handBones: a =>
    alongFingers(x => line(a, 15, `M${x} 26V42M${x} 62V76M${x * 0.9} 96L${x * 0.45} 126`)) +
    line(a, 15, thumb) +
    oval(a, 0, 148, 26, 9) +
    line(a, 13, 'M-13 170V230M13 170V230'),
  // handsOf looks for this name in the paint and mirrors the picture back, so that the digit reads
  // the right way round. Renaming it here means changing that test too.
  one: (a, b) => word('1', { colour: a, edge: b, y: 144, size: 92 }),
  arrow: (a, b) =>
    path(b, 'M-70 120L0 66L70 120V150L0 100L-70 150Z') + path(a, 'M-70 112L0 58L70 112V134L0 84L-70 134Z'),
  // Five leaves climb each side from y 142 to 82, and their turn goes from 60 degrees to -12, so
  // the two branches close inward at the top.
  laurel: a =>
    [-1, 1]
      .map(side =>
        times(5, k =>
          placed(
            { x: side * (12 + Math.sin(k * 0.6) * 26), y: 142 - k * 15, turn: side * (60 - k * 18) },
            oval(a, 0, 0, 6, 12),
          ),
        ),
      )
      .join(''),
  target: (a, b) =>
    disc(b, 0, 108, 46) +
    ring(a, 0, 108, 41, { width: 10 }) +
    ring(a, 0, 108, 22, { width: 10 }) +
    disc(a, 0, 108, 7),
  // Each repeat is one wave of 32 units, so eight of them run from x -120 to 136.
  frosting: a =>
    line(a, 7, `M-120 140${'q8 -14 16 0t16 0'.repeat(8)}M-120 66${'q8 -14 16 0t16 0'.repeat(8)}`),
};

/** Only on the palm. */
export const palms: Record<string, Print> = {
  // It ends at y 150, where the cuff prints begin.
  palm: a => row(a, -20, 170),
  // From row 12 down the tile is an empty string, so the dots stop there.
  grip: (a, b) =>
    row(a, -20, 170) +
    faint(
      0.55,
      tiles(15, 13, (_, down) => (down < 12 ? disc(b, 0, 0, 3.2) : '')),
    ),
  paw: a => oval(a, 0, 116, 34, 25) + alongFingers(x => oval(a, x, 50, 12, 17)) + disc(a, -82, 102, 12),
  suckers: (a, b) =>
    alongFingers(x => times(5, k => disc(a, x, 34 + k * 24, 10) + disc(b, x, 34 + k * 24, 5))),
  fruit: (a, b) => all(a) + tiles(30, 28, () => oval(b, 0, 0, 3, 5.5)),
};
