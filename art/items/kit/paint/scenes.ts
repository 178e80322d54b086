// Prints that are one picture.
import {
  around,
  at,
  blurred,
  both,
  column,
  darker,
  edged,
  faint,
  flower,
  glow,
  gold,
  gradient,
  ink,
  leaf,
  lighter,
  line,
  mixed,
  oval,
  type Print,
  pick,
  rainbow,
  rect,
  ring,
  row,
  scattered,
  shape,
  star,
  tiles,
  times,
  white,
  word,
} from './pen.ts';

/**
 * Drawn around 0 0, from y -60 to 62, so that it can be scaled and turned in place.
 */
const bolt = (fill: string) => shape(fill, 'M14 -60L-30 8H-4L-16 62L32 -14H5L26 -60Z');
/**
 * Faces left, with the tail on the right.
 */
const fish = (colour: string) =>
  oval(colour, 0, 0, 15, 10) +
  shape(colour, 'M10 0L26 -10L22 0L26 10Z') +
  line(white, 3, 'M2 -8Q5 0 2 8') +
  oval(ink, -8, -2, 1.8);
/**
 * The arms go first, so that the bell covers their tops; their last stretch is 8 or 20 long in
 * turn.
 */
const jelly = (colour: string) =>
  times(5, k => line(colour, 1.6, `M${k * 7 - 14} 0q6 10 0 20t0 20t0 ${8 + (k % 2) * 12}`)) +
  shape(colour, 'M-22 2C-24 -28 24 -28 22 2Q0 8 -22 2Z') +
  faint(0.6, oval(white, -6, -10, 8, 4));
/**
 * The T command mirrors the curve, so a positive rise makes a hill on the left and a dip on the
 * right, and a negative one the reverse. The curve reaches only half of rise: 26 lifts it by 13.
 * Everything below is filled, down to y 220.
 */
const ridge = (fill: string, y: number, rise: number) =>
  shape(fill, `M-120 ${y}Q-60 ${y - rise} 0 ${y}T120 ${y}V220H-120Z`);
/**
 * A dot leaves the ground bare, o is a white glint, and a hash takes the first colour. Rows must
 * stay 7 long to be centred by the offset used in pixels.
 */
const pixelHeart = ['.##.##.', '#o#####', '#######', '.#####.', '..###..', '...#...'];

/**
 * Each scene joins its strings from back to front. Colours and chance come by position, so a scene
 * that skips one holds its place with underscores.
 */
export const scenes = {
  // The larger, blurred bolt lies beneath the sharp one as its glow.
  bolt: (a, b) =>
    blurred(
      4,
      times(7, k => oval(b, k * 34 - 102, 36 + (k % 2) * 14, 28, 24)),
    ) +
    blurred(5, at(0, 120, bolt(a), 1.2)) +
    at(0, 120, edged(white, 3, bolt(a)), 1.1),
  neon: (a, b) =>
    glow(a, 3, 'M-62 30L-30 96V210M62 30L30 96V210') +
    glow(b, 3, 'M-34 50L0 84L34 50M-110 150H-56V210M110 150H56V210'),
  lanes: a => times(6, k => shape(a, `M-120 ${84 + k * 19}H${70 - k * 17}l-9 ${13 - k * 1.6}H-120Z`)),
  // The mane is two stars of 14 points. Their points are about 25.7 degrees apart, so turning the
  // back one by 13 puts its tips between those of the front. The ears come before the face, which
  // covers their inner sides.
  lion: (a, b) =>
    at(
      0,
      108,
      star(b, 60, 14, 0.76) +
        at(0, 0, star(darker(a, 0.15), 49, 14, 0.76), 1, 13) +
        both(oval(a, 23, -25, 9)) +
        shape(a, 'M0 -32Q32 -32 29 0Q24 34 0 38Q-24 34 -29 0Q-32 -32 0 -32Z') +
        both(shape(ink, 'M6 -5L22 -14Q20 -2 6 -5Z') + oval(white, 8, 14, 10, 7)) +
        shape(ink, 'M-8 4H8L0 13Z') +
        shape('#7a1420', 'M-11 20Q0 16 11 20Q0 44 -11 20Z') +
        both(shape(white, 'M4 19H10L7 27Z')),
    ),
  // The second row starts 12 lower than the first and covers the rest of it, leaving a band of 12.
  melon: (a, b, _, chance) =>
    scattered(chance, 32, () => shape(ink, 'M0 -7Q7 4 0 6Q-7 4 0 -7Z'), 25) +
    row(b, 166, 50) +
    row(a, 178, 50),
  // Cubing chance keeps most cells near the third colour: 0.5 mixes in only 0.075 of the second.
  // With no shift, cell edges fall on odd multiples of 7.5, as do those of the heart, from x -52.5
  // and y 67.5. Squares are 0.2 larger than their spacing, to leave no hairlines.
  pixels: (a, b, c, chance) =>
    tiles(15, 15, () => rect(mixed(c, b, chance() ** 3 * 0.6), -7.5, -7.5, 15.2, 15.2), 0) +
    pixelHeart
      .flatMap((text, y) =>
        [...text].map((mark, x) =>
          mark === '.' ? '' : rect(mark === 'o' ? white : a, x * 15 - 52.5, 67.5 + y * 15, 15.2, 15.2),
        ),
      )
      .join(''),
  pizza: (a, b, _, chance) =>
    scattered(chance, 30, () => (chance() < 0.5 ? ring(ink, 3, 0, 0, 4) : leaf('#3f9a45', 8))) +
    scattered(chance, 50, () => oval(a, 0, 0, 15) + around(5, oval(lighter(a), 0, -8, 1.8))) +
    row(b, 180, 40),
  // White keys are 18 wide. Leaving out the black ones at 2, 6 and 9 groups the rest in twos and
  // threes, as on a keyboard.
  piano: (a, _, __, chance) =>
    scattered(chance, 44, () => oval(a, -4, 8, 6, 4.5) + line(a, 2.4, 'M1 8V-12q8 2 8 10'), 20) +
    row(white, 126, 90) +
    times(
      13,
      k =>
        rect(ink, k * 18 - 109, 126, 1.6, 90) +
        ([2, 6, 9].includes(k) ? '' : rect(ink, k * 18 - 113.5, 126, 11, 44, 2)),
    ),
  // The drips are drawn before the word, so that it hides where they start. There are seven clouds
  // but six rainbow colours, so the remainder wraps round to the first.
  graffiti: (a, b, _, chance) =>
    blurred(
      5,
      times(7, k => oval(rainbow[k % 6], chance() * 130 - 65, 70 + chance() * 90, 24)),
    ) +
    times(6, k => line(a, 3, `M${k * 19 - 48} 116v${16 + chance() * 34}`)) +
    at(-20, 0, word('KICK', a, b, 128, 54, 116), 1, -8),
  circuit: (a, b) =>
    at(
      0,
      98,
      around(
        4,
        times(5, k => {
          // The five tracks leave the chip 8 apart and spread by 14 each. The outermost slants
          // from 34 to 62, exactly where its far end lies, so it has no straight stretch left; a
          // wider spread would make it double back. Rings are centred 4 further on, to sit at the
          // ends. The chip is painted last, over the tracks' beginnings.
          const [x, out] = [(k - 2) * 8, (k - 2) * 14];
          const far = 96 - Math.abs(k - 2) * 17;
          return line(a, 2, `M${x} 20V34l${out} ${Math.abs(out)}V${far}`) + ring(a, 2, x + out, far + 4, 3.4);
        }),
      ) +
        rect(b, -22, -22, 44, 44, 4) +
        rect(a, -10, -10, 20, 20, 2),
    ),
  // Rows run downward here, each covering the lower part of the row above: they are 13 apart and
  // the discs have a radius of 21, so only scales remain. Odd rows are moved by 20, half a disc's
  // spacing.
  sea: (a, b) =>
    oval(b, 0, 84, 36) +
    times(7, down =>
      times(7, k =>
        at(
          (k - 3 - (down % 2) / 2) * 40 + 10,
          132 + down * 13,
          oval(a, 0, 0, 21) + times(3, n => ring(white, 1.8, 0, 0, 20 - n * 6)),
        ),
      ),
    ),
  blossom: (a, b, _, chance) =>
    line(b, 6, 'M-90 190Q-30 160 -10 116T60 50') +
    line(b, 3.4, 'M-22 140Q10 136 50 150M-8 110Q-30 90 -42 58') +
    times(34, () => {
      // Drawn once and used for both x and y, so that the flowers gather along the slope of the
      // main branch, from -66, 176 to 64, 56, before each strays from it.
      const along = chance();
      return at(
        along * 130 - 66 + (chance() - 0.5) * 64,
        176 - along * 120 + (chance() - 0.5) * 70,
        flower(pick([a, white], chance), '#d9346a', 7 + chance() * 6),
      );
    }),
  // The bars over the sun take the colour that the gradient holds from its middle down, so they
  // look like gaps; they thicken from 1.6 to 5.8. The ground then covers the sun's foot. Its cross
  // lines lie at 136 plus 3.6 times k squared, so the gaps widen toward the viewer.
  synthSun: (a, b, c) =>
    gradient(c, a, a) +
    oval('#ffd84a', 0, 98, 44) +
    times(4, k => row(a, 98 + k * 10, 1.6 + k * 1.4)) +
    row(c, 136, 90) +
    times(5, k => row(b, 136 + k * k * 3.6, 1.6)) +
    times(13, k => line(b, 1.4, `M${(k - 6) * 16} 137L${(k - 6) * 46} 210`)),
  bang: (a, b) =>
    at(0, 110, edged(ink, 5, star(a, 72, 11, 0.6)) + star(b, 52, 11, 0.68)) +
    at(-14, 0, word('BAM!', white, ink, 123, 40, 86), 1, -8),
  aquarium: (a, b, c, chance) =>
    gradient(lighter(c), darker(c)) +
    times(9, k => line(b, 5, `M${k * 26 - 104} 210q-10 -14 0 -28t0 ${-10 - chance() * 20}`)) +
    scattered(chance, 30, () => faint(0.6, ring(white, 1.2, 0, 0, 3.4))) +
    at(-26, 76, fish(a), 1.2) +
    at(28, 114, fish(gold), 1.3, 10) +
    at(-30, 146, fish(a), 0.9, -10),
  goal: (a, b) => at(-22, 0, word('GOAL', a, b, 128, 56, 124), 1, -9),
  // The drips use no chance: the remainder gives five lengths, 28, 46, 64, 37 and 55, over and
  // over. They are 0.4 wider than their spacing, so that they join up.
  cone: (a, b) =>
    times(16, k => both(line(b, 2.4, `M${k * 24 - 280} 220l200 -240`))) +
    row(a, -20, 116) +
    times(11, k => rect(a, k * 20 - 110, 80, 20.4, 28 + ((k * 7) % 5) * 9, 10)) +
    faint(0.5, line(white, 3, 'M-40 62q10 -12 26 -14')),
  // Ten spokes are 36 degrees apart. 0.588 and 0.809 are the sine and cosine of 36, so each arc
  // ends on the next spoke at the same distance from the centre; another number of spokes needs
  // other factors. The control point lies inside the circle, which makes the threads sag inward.
  web: (a, b) =>
    at(
      20,
      76,
      around(
        10,
        line(
          a,
          1.5,
          `M0 0V-160${times(7, k => {
            const far = 18 + k * 19;
            return `M0 ${-far}Q${far * 0.26} ${-far * 0.8} ${far * 0.588} ${-far * 0.809}`;
          })}`,
        ),
      ) +
        line(a, 2, 'M-26 -20V40') +
        at(
          -26,
          48,
          both(times(4, k => line(b, 3, `M0 0q14 ${k * 7 - 20} 23 ${k * 8 - 8}`))) +
            oval(b, 0, 0, 14, 13) +
            both(oval('#fff', 5.5, -1, 5) + oval('#1d1c24', 4.5, 0, 2.4)),
        ),
    ),
  // The snow repeats the corners of the two peaks at -10, 70 and 58, 110, so moving a peak means
  // moving its cap.
  mountains: (a, b, c) =>
    gradient(darker(c, 0.15), c, '#ffe2a8') +
    oval('#fff3c4', 36, 84, 15) +
    shape(a, 'M-120 170L-66 112L-48 128L-10 70L34 134L58 110L120 170V220H-120Z') +
    shape(white, 'M-10 70L14 105L2 100L-6 112L-16 99L-32 104ZM58 110L72 124L58 122L48 120Z') +
    times(15, k => shape(b, `M${k * 16 - 112} ${150 + (k % 3) * 7}l16 56h-32Z`)),
  skyline: (a, b, c, chance) =>
    gradient(c, '#c2508a') +
    oval('#fff3c4', -32, 58, 11) +
    times(9, k => {
      // Towers are 24 wide and 25 apart, with roofs between y 84 and 140. Each has ten rows of
      // three windows, about two thirds of them lit.
      const [x, top] = [k * 25 - 112, 84 + chance() * 56];
      return (
        rect(b, x, top, 24, 140) +
        times(30, n =>
          chance() < 0.65 ? rect(a, x + 3.5 + (n % 3) * 6.5, top + 6 + Math.floor(n / 3) * 11, 4, 6) : '',
        )
      );
    }),
  blueprint: a =>
    ring(a, 2.4, 0, 106, 44) +
    at(0, 106, around(5, line(a, 2, 'M-10.600 14.600L10.600 14.600L19 26L14 41M19 26L35 26'))) +
    line(a, 1.2, 'M-44 166H44M-44 160v12M44 160v12M-60 62V150M-66 62h12M-66 150h12'),
  // Strokes as wide as their spacing merge into a curtain, in runs of 11 of one colour and 5 of
  // the other. The trees are added after the blur to stay sharp.
  aurora: (a, b, _, chance) =>
    blurred(
      5,
      times(48, k =>
        line(
          k % 16 < 11 ? a : b,
          5,
          `M${k * 5 - 120} ${122 + Math.sin(k / 3.4) * 24}v${-30 - chance() * 40}`,
        ),
      ),
    ) + times(15, k => shape('#081226', `M${k * 16 - 112} ${160 + (k % 3) * 8}l14 50h-28Z`)),
  // 16 petals are 22.5 degrees apart, so a turn of 11 shows the back ones between those in front.
  // The seeds turn by 137.5 degrees each, the golden angle, and move out with the square root of
  // k, which spreads them evenly; the last is about 26.6 out, inside the heart's 29.
  bigFlower: (a, b) =>
    at(
      0,
      108,
      at(0, 0, flower(darker(a, 0.15), a, 76, 16), 1, 11) +
        flower(a, a, 68, 16) +
        oval(b, 0, 0, 29) +
        times(70, k => at(0, 0, oval(gold, 0, Math.sqrt(k) * 3.2, 1.3), 1, k * 137.5)),
    ),
  carpet: (a, b, c) =>
    tiles(22, 22, () => flower(b, a, 5, 4)) +
    both(column(a, 62, 20) + column(b, 51, 2) + times(12, k => at(62, k * 18, flower(b, c, 7, 6)))) +
    at(
      0,
      110,
      edged(b, 4, shape(a, 'M0 -68Q14 -36 42 0Q14 36 0 68Q-14 36 -42 0Q-14 -36 0 -68Z')) +
        flower(b, c, 27, 12) +
        flower(c, gold, 14, 8),
    ) +
    row(a, 186, 30),
  jellyfish: (a, b) => {
    // Kept as one string because it is drawn twice, blurred as a glow and then sharp on top.
    const swarm =
      at(-18, 84, jelly(a), 1.4, -10) + at(36, 130, jelly(b), 0.9, 14) + at(-46, 164, jelly(b), 0.6);
    return blurred(5, swarm) + swarm;
  },
  // The ridges go from far to near, each hiding the foot of the one behind; the middle one has a
  // negative rise so that its hill falls on the other side.
  dunes: (a, b, c) =>
    gradient('#5a2a8a', '#ff6a4a', c, c) +
    oval('#fff0b0', 10, 104, 24) +
    ridge(a, 124, 26) +
    ridge(mixed(a, b, 0.5), 150, -30) +
    ridge(b, 180, 28),
  // The half-widths of 48, 34, 20 and 6 draw the meridians of a globe, and the same half-heights
  // its parallels.
  hologram: (a, b) =>
    blurred(16, oval(b, 0, 110, 50)) +
    at(
      0,
      108,
      times(
        4,
        k =>
          `<ellipse rx="${48 - k * 14}" ry="48" fill="none" stroke="${a}" stroke-width="2"/><ellipse ry="${48 - k * 14}" rx="48" fill="none" stroke="${a}" stroke-width="2"/>`,
      ),
    ) +
    faint(
      0.3,
      times(40, k => row(a, k * 5, 1)),
    ),
  // The ribs' outer ends follow the chest: x is 47, 53, 53, 47 and 41 from top to bottom.
  bones: a =>
    rect(a, -5, 26, 10, 140, 4) +
    both(
      line(a, 6, 'M6 36Q26 42 48 32') +
        times(5, k =>
          line(
            a,
            7.5,
            `M4 ${54 + k * 17}Q${36 - k} ${66 + k * 17} ${56 - Math.abs(k - 1.5) * 6} ${52 + k * 17}`,
          ),
        ) +
        shape(a, 'M0 166Q24 146 48 156Q50 186 14 196H0Z'),
    ),
} satisfies Record<string, Print>;
