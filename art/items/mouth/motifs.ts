// What is drawn over a mouth, or in place of one, round the mouth's middle.
import { downwards } from '../../tools/pen/blends.ts';
import {
  disc,
  inside,
  line,
  outlined,
  oval,
  path,
  placed,
  polygon,
  rect,
  times,
  twice,
} from '../../tools/pen/marks.ts';
import { daisy, drop, sparkle, spiral } from '../../tools/pen/signs.ts';
import { black, pixelArt, white } from '../face/brushes.ts';

/**
 * The dark line of shut mouths and the rim of open ones. `opened.ts` writes the same value out for
 * the buck teeth, so a change here needs one there, or the teeth change their outline as the mouth
 * opens.
 */
const crease = '#431312';
/**
 * Fills an `opening` before its content, so it shows wherever teeth and tongue leave room. It is
 * also the gap of `gapTooth`, whose opened form in `opened.ts` repeats the value.
 */
const throat = '#6d1620';
/**
 * Shared by tongues inside a mouth and those that hang out of it, and by the red pixels of
 * `pixels`. The shark's tongue in `opened.ts` repeats the value.
 */
const tongue = '#f2566a';
/**
 * Shared by `goldTooth`, `braces` and `diamonds`. In the middle it reaches from y -8 to about 17,
 * since y grows downwards. What these motifs lay inside is placed by hand to fit, so a new outline
 * means moving the gold tooth, the wires and the brackets too.
 */
const grin = 'M-52 -15Q0 -1 52 -15C44 28 -44 28 -52 -15z';

/** An open mouth of any outline with what is seen inside it. */
const opening = (d: string, ...content: string[]) =>
  path(throat, d) + inside('opening', d, ...content) + line(crease, 3, d);

/**
 * Paints one block from -60 to 60, wider than any mouth here, and draws the gaps on it, so it must
 * stand inside an `opening` that cuts it to shape. `middle` is the line where the two rows meet.
 * The seven uprights, at x -42 to 42 in steps of 14, are added to the same path; each begins with
 * its own M, so `middle` can be any path.
 */
const teeth = (colour: string, gap: string, middle = 'M-56 -6Q0 18 56 -6') =>
  rect(colour, -60, -30, 120, 60) + line(gap, 1.6, middle + times(7, k => `M${k * 14 - 42} -20v44`));

/**
 * A row of eight pointed teeth, where the sign of `tip` gives the direction: above 0 they point
 * down from the upper jaw, below 0 they point up from the lower one. `shark` shifts its lower row
 * by 7, half a tooth, so that its points stand between the upper ones.
 */
const saw = (y: number, tip: number, shift: number) =>
  times(8, k => {
    // The middle of the tooth. Without a shift the teeth stand at -49, -35 and so on to 49, evenly
    // about the mouth's middle; with a shift of 7 they run from -42 to 56, and the opening cuts
    // off what sticks out.
    const x = k * 14 - 49 + shift;
    // Raises the teeth towards the corners, as the jaw curves, and the lower row twice as steeply.
    // With y -10 and tip 14 the base is near -10.2 at x 7 but -19.2 at x 49; with y 21 and tip -12
    // it goes from 21 at x 0 to 7.4 at x 42.
    const base = y - (x * x) / (tip > 0 ? 260 : 130);
    // A block 14 wide with a point on it. The root lies at `base - tip` and the point at `base +
    // tip`, so a negative `tip` turns the whole tooth over: base 21 and tip -12 put the root at 33
    // and the point at 9.
    return polygon(
      white,
      [x - 7, base - tip],
      [x + 7, base - tip],
      [x + 7, base],
      [x, base + tip],
      [x - 7, base],
    );
  });

/**
 * An ellipse as path data, because `opening` needs an outline that it can fill, cut with and draw
 * along. It takes two half arcs, since an SVG arc that ends where it starts draws nothing.
 * `round(14, 17)` starts at -14, goes 28 across and comes back, so the mouth is 28 wide and 34
 * high.
 */
const round = (wide: number, high: number) =>
  `M${-wide} 0a${wide} ${high} 0 1 0 ${wide * 2} 0a${wide} ${high} 0 1 0 ${-wide * 2} 0z`;
/**
 * A tongue outside the mouth, so unlike the content of `opening` nothing cuts it to shape. The
 * caller's order decides what covers its root: `tongueOut` draws the line of the mouth after it,
 * so the tongue seems to come from behind the lip, while `cat` draws it over the line.
 */
const lolling = (d: string, groove: string) =>
  outlined(tongue, '#8f1c30', 2.2, d) + line('#b82f48', 2, groove);

// biome-ignore format: a table
export const motifs = {
  snarl:
    opening('M-40 12Q-34 -4 -6 -4Q16 -6 26 -17Q44 -14 42 14Q0 8 -40 12z', teeth(white, '#a898a4', 'M-50 5L50 0')) +
    line(crease, 2.5, 'M38 -21q12 6 12 22'),
  gritted: opening(
    'M-36 -15Q0 -9 36 -15C54 -15 54 19 36 19Q0 13 -36 19C-54 19 -54 -15 -36 -15z', teeth(white, '#8f8290', 'M-56 2H56'),
  ),
  gapTooth: rect(throat, -12, -10, 13, 14) + line('#b9a9b4', 1.4, 'M-25 -11v8M14 -10v9M27 -12v7'),
  goldTooth: opening(grin, teeth(white, '#b9a9b4'), path('#ffc21f', 'M0 -12H28V3L0 6z')) + sparkle(white, 25, -10, 11),
  shout: opening(
    'M-26 -20Q0 -25 26 -20Q36 4 34 23Q0 17 -34 23Q-36 4 -26 -20z', rect(white, -40, -28, 80, 14),
    oval(tongue, 0, 21, 24, 14), oval('#3a0a12', 0, -6, 12, 7),
  ),
  pout:
    outlined('#e0607a', '#8f2440', 1.6, 'M-22 5Q-12 -15 0 -9Q12 -15 22 5Q18 21 0 21Q-18 21 -22 5z') +
    line(crease, 3, 'M-23 7Q0 -6 23 7') +
    oval('#ffc4d0', 3, 11, 8, 3),
  kiss:
    outlined('#e81f55', '#8f0f30', 1.6, 'M-19 0Q-14 -21 0 -13Q14 -21 19 0Q16 19 0 19Q-16 19 -19 0z') +
    oval(crease, 0, 0, 8, 3.5) +
    oval('#ffb0c4', -5, 11, 5, 2.4) +
    placed({ x: 42, y: -10, scale: 1.2, turn: 20 }, path('#ff2d62', 'M0 9C-15 -1 -9 -13 0 -5C9 -13 15 -1 0 9z')),
  dimples: twice(line(crease, 3, 'M46 -15q9 6 5 17')),
  shy: twice(oval('#f2506a', 44, -6, 14, 11) + line('#c41f3f', 3, 'M37 -1l5 -11M45 0l5 -11')),
  tongueOut: lolling('M-17 -3Q0 2 17 -4C22 32 -20 32 -17 -3z', 'M0 2v13') + line(crease, 4, 'M-38 -15Q0 10 38 -16'),
  whistle:
    oval('#c4524f', 8, 3, 16, 15) +
    oval(crease, 9, 3, 7, 8) +
    line(crease, 2.5, 'M-18 -9q7 12 0 24') +
    line('#1f3fb8', 3, 'M42 6v-22l13 -3v20') +
    disc('#1f3fb8', 38, 6, 5) +
    disc('#1f3fb8', 51, 2, 5),
  braces: opening(
    grin, teeth(white, '#c9bcc4'), line('#7a8494', 2.2, 'M-50 -11Q0 8 50 -11M-44 0Q0 24 44 0'),
    times(6, k => rect(k % 2 ? '#ff4f9a' : '#12b8e8', k * 14 - 38.5, -5 - (k * 14 - 35) ** 2 / 260, 7, 7) +
      rect('#8e9cb0', k * 14 - 38, 9 - (k * 14 - 35) ** 2 / 170, 6, 6)),
  ),
  buckTeeth: twice(outlined(white, crease, 2.2, 'M0 -4L16 -5V17Q8 21 0 18z')) + line(crease, 4, 'M-36 -15Q0 6 36 -15'),
  gasp: opening(round(14, 17), oval(tongue, 0, 16, 11, 8)),
  nervous: line(crease, 4.5, 'M-42 3q7 -13 14 0t14 0t14 0t14 0t14 0t14 0') + drop('#6fd0ff', 50, -13, 9),
  cat: twice(line(crease, 4.5, 'M0 -8C2 14 30 14 34 -8')) + lolling('M-10 6Q0 -6 10 6C10 24 -10 24 -10 6z', 'M0 6v7'),
  toothpick: line('#6a4218', 6.5, 'M10 3L55 19') + line('#ffe6a8', 4, 'M10 3L55 19'),
  guard: opening(
    'M-44 -12Q0 -20 44 -12C52 26 -52 26 -44 -12z', path('#1fd65a', 'M-50 -24H50V2Q0 14 -50 2z'),
    line('#0a5fd6', 5, 'M-44 -4l11 -6l11 10l11 -9l11 10l11 -10l11 9l11 -10l11 6'), line('#d8ffe0', 2, 'M-20 -13h24'),
  ),
  yawn:
    opening(round(27, 24), oval('#3a0a12', 0, -4, 15, 14), drop(tongue, 0, -11, 7), oval(tongue, 0, 23, 22, 12)) +
    line('#3a5fd6', 3, 'M38 -18h14l-14 14h14'),
  fangs: twice(outlined(white, crease, 1.8, 'M13 -5L28 -9L22 19z')) + drop('#d60f2a', 23, 24, 5),
  zipper: `${rect('#2a2f45', -48, -10, 96, 20, { round: 6 })}${times(11, k => rect('#dfe6f0', k * 8 - 44, k % 2 ? -2 : -7, 5, 9))}${outlined('#ffc933', '#7a5200', 1.6, 'M36 -7h14v12l3 20h-14l1 -20h-4z')}${oval('#7a5200', 46, 18, 3, 4)}`,
  drool:
    outlined('#a8e6ff', '#4aa8e0', 1.6, 'M10 6L30 0C28 14 34 18 32 26C30 32 20 32 20 25C20 16 18 12 10 6z') +
    line(white, 2.5, 'M27 20v5'),
  shark: opening('M-56 -20Q0 -8 56 -20C50 37 -50 37 -56 -20z', saw(-10, 14, 0), saw(21, -12, 7)),
  gum:
    disc('#d63a8a', 3, 3, 30) +
    disc('#ff7fbf', 2, 2, 28) +
    oval(white, -9, -11, 9, 5, { turn: -40 }) +
    line('#ffc4e2', 3, 'M8 23Q20 19 23 8'),
  grille: `<rect x="-50" y="-19" width="100" height="40" rx="9" fill="#a8b6c8" stroke="#3a4656" stroke-width="3"/>${rect('#0d1526', -39, -12, 78, 26)}${times(7, k => rect('#2ff5c0', k * 10.5 - 35, 1 - [4, 7, 11, 6, 10, 7, 3][k], 7, [8, 14, 22, 12, 20, 14, 6][k]))}${twice(disc('#3a4656', 44.5, 1, 2.6))}`,
  tusks:
    line(crease, 4.5, 'M-44 12Q0 0 44 12') +
    twice(outlined('#fff6dc', '#6a4a28', 2, 'M20 8Q22 -12 38 -24Q36 -6 40 11z')) +
    line(crease, 2.5, 'M-16 19Q0 23 16 19'),
  bill:
    outlined('#f07f0f', '#8f3f00', 2.2, 'M-42 2C-36 32 36 32 42 2z') +
    outlined('#ffb81f', '#8f3f00', 2.2, 'M-52 -4Q-28 -4 -18 -17Q0 -26 18 -17Q28 -4 52 -4C48 16 -48 16 -52 -4z') +
    twice(oval('#8f3f00', 8, -11, 2.4, 3.4)) +
    line('#ffe9a0', 3, 'M-20 1Q0 6 16 2'),
  stitches:
    line(black, 3.5, 'M-53 -13Q0 26 53 -13') +
    times(6, k => placed({ x: k * 18 - 45, y: 6.5 - (k * 18 - 45) ** 2 / 144, turn: 22 - k * 9 }, line('#f5eedc', 5.5, 'M-3 -8L3 8M3 -8L-3 8') + line(black, 2.6, 'M-3 -8L3 8M3 -8L-3 8'))),
  lipBite:
    outlined('#c4324f', '#7a1428', 1.5, 'M-34 -2Q-14 -19 0 -12Q14 -19 34 -7Q22 6 12 8Q-14 30 -34 -2z') +
    outlined(white, crease, 2, 'M-24 -3Q2 -9 28 -6Q22 8 8 7Q-8 2 -24 -3z') +
    line('#b9a9b4', 1.4, 'M2 -5v9M14 -6v11') +
    oval('#ff9fb4', -13, 9, 7, 2.6, { turn: 20 }),
  diamonds:
    downwards('ice', '#ffffff', '#6fd6ff') +
    opening(
      grin, rect('url(#ice)', -60, -16, 120, 36),
      line('#2a8fe0', 1.5, times(10, k => `M${k * 14 - 77} -20l40 40M${k * 14 - 49} -20l-40 40`)),
      line('#17407a', 2, 'M-56 -6Q0 18 56 -6'),
    ) +
    line('#ffc933', 3, grin) +
    sparkle(white, -30, -12, 13) +
    sparkle(white, 36, 12, 11),
  yummy:
    lolling('M4 8C-4 -32 52 -34 44 -6z', 'M24 0l3 -15') + line(crease, 4.5, 'M-44 -4Q0 24 46 -8') + oval('#ffc0c8', 30, -17, 6, 3, { turn: 20 }),
  pixels: pixelArt(10, { k: black, w: white, r: tongue }, 'kkkkkkkkkk', 'kwwwwwwwwk', '.kkkrrkkk.', '..kkkkkk..'),
  rose:
    line('#1f7a35', 4.5, 'M-55 8Q-10 -2 36 0') +
    path('#35b04f', 'M-38 4Q-48 -20 -22 -18Q-22 -2 -38 4zM-48 7l3 9l4 -10z') +
    daisy('#a80f28', '#a80f28', 41, -2, 19, { petals: 6 }) +
    disc('#f02848', 41, -2, 14) +
    spiral('#8f0a20', 41, -2, 12, { width: 2, turns: 2.2 }),
  evil:
    opening(
      'M-57 -24Q0 18 57 -24C44 34 -44 34 -57 -24z', rect('#fff3b0', -60, -30, 120, 60),
      line(crease, 2, 'M-50 -14l9 16l7 -6l7 16l8 -9l9 13l10 -10l10 10l9 -13l8 9l7 -16l7 6l9 -16'),
    ) +
    twice(line(crease, 3, 'M50 -27l10 6')),
} satisfies Record<string, string>;
