// Drawings for the front of a garment: buttons, pockets, ties, straps.
import { lighter } from '../../../tools/colour.ts';
import {
  around,
  dashed,
  disc,
  edged,
  faint,
  line,
  oval,
  path,
  placed,
  rect,
  ring,
  star,
  times,
  twice,
} from '../../../tools/pen/marks.ts';
import { flower } from '../../../tools/pen/signs.ts';
import {
  column,
  deeper,
  gold,
  ink,
  leaf,
  type Print,
  row,
  softened,
  white,
  word,
} from '../../prints/panel.ts';

/**
 * Three discs, the later over the earlier: a deeper one set 1 lower and 0.6 wider, which shows as
 * a rim, then the button, then a faint white spot up and to the left. At the default radius of 4.5
 * the rim's radius is 5.1 and the spot's 1.35.
 */
const button = (fill: string, x: number, y: number, radius = 4.5) =>
  disc(deeper(fill, 0.4), x, y + 1, radius + 0.6) +
  disc(fill, x, y, radius) +
  faint(0.6, disc(white, x - radius * 0.3, y - radius * 0.3, radius * 0.3));
const seam = (colour: string, d: string) => dashed('4 4', line(colour, 1.5, d));

/**
 * The keys are the step names that paintOf looks up, after the plain zones and the all-over
 * prints, so a name used there hides a detail. Colours arrive by position, which is why an unused
 * one keeps its place as an underscore. Without a plus in the step, a detail is drawn on the front
 * only. Within each drawing the joined strings are painted in order, so moving a term changes what
 * covers what.
 */
export const details = {
  badge: (a, b, c) =>
    placed(
      { x: 32, y: 60 },
      edged(b, 3, path(a, 'M-10 -11Q0 -15 10 -11V2Q9 10 0 15Q-9 10 -10 2Z')) +
        star(c, 0, 0, 7, { inner: 0.45 }),
    ),
  vNeck: a => line(a, 7, 'M-34 0L0 36L34 0'),
  polo: (a, b) =>
    rect(a, -6, 0, 12, 56, { round: 3 }) +
    button(b, 0, 34, 2.4) +
    button(b, 0, 47, 2.4) +
    twice(edged(deeper(a), 1.6, path(a, 'M0 12L24 38L48 0H0Z'))),
  // Four buttons, at y 52, 86, 120 and 154.
  buttons: a => times(4, k => button(a, 0, 52 + k * 34)),
  bigButtons: (a, b) => times(3, k => button(k % 2 ? b : a, 0, 62 + k * 44, 11)),
  doubleButtons: (a, _, c) =>
    line(deeper(c, 0.2), 1.6, 'M-20 14L36 44V210') + twice(times(4, k => button(a, 22, 56 + k * 32))),
  placket: a => column(a, 0, 22),
  zip: a => column(a, 0, 5) + rect(deeper(a), -4, 36, 8, 16, { round: 3 }),
  // Each lace starts 14 lower than the one before and is 2 shorter at either end, to keep to the
  // narrowing V: the first runs from x -12 to 10, the third from -8 to 6.
  laces: a =>
    path('#0003', 'M-16 0L0 74L16 0Z') +
    times(3, k => twice(line(a, 2.4, `M${-12 + k * 2} ${22 + k * 14}L${10 - k * 2} ${34 + k * 14}`))),
  // The cords shorten by 2 at both ends as they go down, from 32 to either side at y 52 to 24 at y
  // 144. The button's x shrinks by the same amount, so it stays 2 past the cord's end.
  braids: a =>
    times(
      5,
      k =>
        line(a, 4, `M${k * 2 - 32} ${52 + k * 23}H${32 - k * 2}`) + twice(button(a, 34 - k * 2, 52 + k * 23)),
    ),
  // The V of shirt goes first, so that the lapels cover its edges; the last line runs on down from
  // 132, where the lapels meet.
  lapels: (a, b) =>
    path(a, 'M-40 -10L0 132L40 -10Z') +
    twice(edged(deeper(b, 0.35), 2, path(b, 'M34 -6L0 132L44 62L34 52L52 42Z'))) +
    line(deeper(b, 0.35), 1.6, 'M0 132V210'),
  vest: (a, b) => twice(edged(b, 7, path(a, 'M48 -20Q24 80 34 164Q60 186 130 170V-20Z'))),
  // The second band must come after the first, as it is the flap that lies on top where they
  // cross.
  wrap: (a, b) =>
    path(b, 'M-36 -10L0 56L36 -10Z') +
    line(deeper(a, 0.15), 12, 'M-38 0L0 60') +
    line(a, 12, 'M38 0L-44 136V210'),
  // The same curve twice, 40 wide and then 32, which leaves a border of 4 on either side.
  toga: (a, b) =>
    line(b, 40, 'M56 10Q16 110 -86 160') +
    line(a, 32, 'M56 10Q16 110 -86 160') +
    line(deeper(a, 0.15), 1.6, 'M50 10Q10 104 -86 152M62 14Q22 116 -86 168'),
  // The buckle sits on the strap's own line: at x 4 that line has come 56 of its 128 across, so it
  // is 77 of its 176 down, at y 87. Its lean from upright is atan(128 / 176), about 36 degrees.
  // Move the strap and both must be worked out again.
  strap: (a, b) =>
    line(a, 15, 'M-52 10L76 186') +
    placed({ x: 4, y: 87, turn: -36 }, edged(b, 6, rect(a, -7, -8, 14, 16, { round: 2 }))),
  crossStraps: (a, b) => twice(line(a, 11, 'M-50 10L66 176')) + button(b, 0, 82, 10),
  braces: (a, b) => twice(column(a, 32, 12) + rect(b, 24, 150, 16, 12, { round: 2 })),
  overalls: (a, b) =>
    twice(column(a, 30, 13)) +
    path(a, 'M-40 72H40V130Q50 152 120 152V220H-120V152Q-50 152 -40 130Z') +
    twice(button(b, 30, 80)) +
    seam(b, 'M-20 98H20V124L0 134L-20 124Z'),
  apron: (a, b) => edged(b, 8, path(a, 'M-34 62Q0 76 34 62Q66 140 50 220H-50Q-66 140 -34 62Z')),
  pouch: (a, _, c) =>
    edged(deeper(c), 3, path(lighter(c, 0.1), 'M-30 128H30L50 160V184H-50V160Z')) +
    twice(line(a, 3, 'M13 14V72')),
  // The flap is 1 wider than the pocket on each side, and is drawn later to cover its top edge.
  pockets: (a, _, c) =>
    twice(
      edged(deeper(c), 2.4, rect(c, 26, 140, 28, 30, { round: 4 })) + rect(a, 25, 138, 30, 8, { round: 2 }),
    ),
  // The pens come first because the pocket, from y 82 down, has to hide their lower ends.
  pens: (a, b) =>
    line(a, 4, 'M-48 72v14') +
    line(b, 4, 'M-40 68v18') +
    edged('#b8c2d0', 2.4, rect(white, -54, 82, 22, 22, { round: 3 })),
  tie: a => path(a, 'M-7 16H7L4 28L10 84L0 98L-10 84L-4 28Z'),
  belly: a => oval(a, 0, 128, 47, 66),
  // The ends of the seven lines follow the oval by a square: the middle one, k 3, starts at x -42
  // on the oval's centre line, y 126, while k 0 starts at -29.4 at y 66. Changing the count of
  // lines means changing the 3 as well.
  plated: (a, b) =>
    oval(a, 0, 126, 44, 84) +
    times(7, k =>
      line(
        b,
        2,
        `M${Math.abs(k - 3) ** 2 * 1.4 - 42} ${66 + k * 20}Q0 ${76 + k * 20} ${42 - Math.abs(k - 3) ** 2 * 1.4} ${66 + k * 20}`,
      ),
    ),
  breastplate: (a, b) =>
    twice(
      edged(
        b,
        4,
        times(3, k => rect(deeper(a, 0.08), 2, 108 + k * 22, 34 - k * 3, 19, { round: 7 })) +
          path(a, 'M2 36L56 40Q68 76 50 96Q22 110 2 96Z'),
      ) + faint(0.45, line(white, 3.4, 'M16 48H44')),
    ),
  tabard: (a, b) =>
    edged(b, 7, rect(a, -44, -20, 88, 240)) + placed({ y: 92 }, around(4, path(b, 'M-4 0L-12 -32H12L4 0Z'))),
  // Ovals from 100 by 92 down to 56 by 40, each over the last, so that only a band of each stays
  // visible. The 13 pleats fan from -72 to 72 degrees and start at y 40, the lower rim of the
  // smallest oval.
  broadCollar: (a, b) =>
    times(5, k => oval(k % 2 ? a : b, 0, 0, 100 - k * 11, 92 - k * 13)) +
    placed(
      {},
      times(13, k => placed({ turn: (k - 6) * 12 }, line(deeper(b), 1, 'M0 40V90'))),
    ),
  sailor: (a, b) =>
    twice(
      path(a, 'M0 84L74 20V-10H26Z') + line(white, 2.4, 'M10 66L64 18') + path(b, 'M0 80L20 122L4 116Z'),
    ) + disc(b, 0, 82, 7),
  // Each stripe of the first colour lies in the middle of a wider one of the second: the row from
  // 121 to 131 sits in that from 116 to 136, with 5 showing above and below.
  reflectors: (a, b) =>
    twice(column(b, 32, 18) + column(a, 32, 9)) +
    row(b, 116, 20) +
    row(a, 121, 10) +
    row(b, 156, 20) +
    row(a, 161, 10),
  // The list of colours needs one entry for each of the three buttons, which stand at x -19, 0 and
  // 19.
  console: (a, b) =>
    edged(deeper(a), 4, rect(a, -36, 60, 72, 62, { round: 8 })) +
    rect('#10202a', -28, 68, 56, 26, { round: 3 }) +
    line('#5df0b0', 2, 'M-24 82H-12L-6 72L2 90L8 82H24') +
    times(3, k => button([b, gold, '#35b6f5'][k], (k - 1) * 19, 108, 6)),
  rivets: (a, _, c) =>
    line(deeper(c, 0.35), 2, 'M-110 44H110M-110 140H110M-54 44V210M54 44V210') +
    twice(times(7, k => button(a, 61, 54 + k * 22, 2.4))),
  // The soft disc goes first to glow from behind the sharp ring and discs.
  core: (a, b) =>
    softened(7, disc(a, 0, 84, 26)) +
    ring(b, 0, 84, 19, { width: 6 }) +
    disc(a, 0, 84, 15) +
    disc(white, 0, 84, 8),
  medallion: (a, b) =>
    placed(
      { y: 96 },
      flower(a, a, 0, 0, 36, { petals: 12 }) + disc(b, 0, 0, 25) + flower(a, b, 0, 0, 19, { petals: 8 }),
    ),
  posy: (a, b) =>
    placed(
      { y: 128 },
      around(6, placed({ y: -30 }, leaf(b, 0, 0, 12))) + flower(a, gold, 0, 0, 25, { petals: 6 }),
    ),
  hazard: a =>
    placed(
      { y: 88 },
      ring(a, 0, 0, 30, { width: 3 }) +
        around(3, path(a, 'M-4 -7L-13 -22A26 26 0 0 1 13 -22L4 -7Z')) +
        disc(a, 0, 0, 5),
    ),
  skull: a =>
    placed(
      { y: 96 },
      oval(a, 0, 0, 21, 18) +
        rect(a, -12, 8, 24, 19, { round: 4 }) +
        twice(disc(ink, 8.5, 1, 6) + line(ink, 1.8, 'M4 20v7')),
    ),
  grin: a =>
    twice(path(a, 'M12 96L30 64L46 96Z')) +
    path(
      a,
      'M-8 116L0 102L8 116ZM-52 120L-28 132L-20 124L-10 136H10L20 124L28 132L52 120Q40 166 14 168L8 158L0 170Q-40 170 -52 120Z',
    ),
  // One arc and 15 repeats, each 15 wide, span the 240 from x -120 to 120. The t command mirrors
  // the last control point, so the arcs bulge up and down in turn.
  icing: a => [40, 182].map(y => line(a, 5, `M-120 ${y}q7.500 -10 15 0${'t15 0'.repeat(15)}`)).join(''),
  roundel: (a, b) =>
    disc(b, 0, 124, 29) + disc(a, 0, 124, 26) + word('1', { colour: ink, edge: a, y: 140, size: 50 }),
  sheriff: a => placed({ x: 44, y: 70 }, edged(deeper(a), 2, star(a, 0, 0, 13, { points: 6, inner: 0.55 }))),
  // Feathers get shorter and sit 7 lower each time, with tips from x 66 down to 33, in alternating
  // colours. The star comes last and covers their roots.
  wings: (a, b) =>
    placed(
      { y: 84 },
      twice(
        times(4, k =>
          placed({ y: k * 7 }, path(k % 2 ? b : a, `M4 0Q30 -22 ${66 - k * 11} -20Q${50 - k * 9} 4 4 10Z`)),
        ),
      ) + placed({ y: 10 }, star(a, 0, 0, 15, { inner: 0.45 })),
    ),
} satisfies Record<string, Print>;
