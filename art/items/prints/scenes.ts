// Prints that show one large picture instead of a pattern.
import { lighter, mixed } from '../../tools/colour.ts';
import {
  around,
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
} from '../../tools/pen/marks.ts';
import { flower } from '../../tools/pen/signs.ts';
import {
  column,
  deeper,
  fading,
  glowing,
  gold,
  ink,
  leaf,
  type Print,
  pick,
  rainbow,
  row,
  scattered,
  softened,
  tiles,
  white,
  word,
} from './panel.ts';

/**
 * Composes panels round one subject, with x running from about -120 to 120 about the middle and y
 * downwards. A scene returns one string of SVG with the backdrop first and the foreground last,
 * and several scenes rely on this to hide loose ends under a later shape. Motifs such as the fish
 * are drawn round 0,0 at one size, then moved, turned and scaled by placed, while twice adds the
 * mirror image of a half. Scenes that use chance change with the order of their draws.
 */
const bolt = (fill: string) => path(fill, 'M14 -60L-30 8H-4L-16 62L32 -14H5L26 -60Z');
/**
 * It faces left, with the eye at -8 and the tail out to 26, so a positive x moves it away from
 * where it looks.
 */
const fish = (colour: string) =>
  oval(colour, 0, 0, 15, 10) +
  path(colour, 'M10 0L26 -10L22 0L26 10Z') +
  line(white, 3, 'M2 -8Q5 0 2 8') +
  disc(ink, -8, -2, 1.8);
/**
 * The tentacles come first so that the bell covers their upper ends. Each t mirrors the curve
 * before it, which makes the wave; even ones are 48 long and odd ones 60.
 */
const jelly = (colour: string) =>
  times(5, k => line(colour, 1.6, `M${k * 7 - 14} 0q6 10 0 20t0 20t0 ${8 + (k % 2) * 12}`)) +
  path(colour, 'M-22 2C-24 -28 24 -28 22 2Q0 8 -22 2Z') +
  faint(0.6, oval(white, -6, -10, 8, 4));
/**
 * T mirrors the control point, so a crest on the left becomes a dip on the right, and a negative
 * rise swaps them. A curve goes only halfway to its control point: a rise of 26 lifts the crest by
 * 13.
 */
const ridge = (fill: string, y: number, rise: number) =>
  path(fill, `M-120 ${y}Q-60 ${y - rise} 0 ${y}T120 ${y}V220H-120Z`);
const pixelHeart = ['.##.##.', '#o#####', '#######', '.#####.', '..###..', '...#...'];

export const scenes = {
  bolt: (a, b) =>
    softened(
      4,
      times(7, k => oval(b, k * 34 - 102, 36 + (k % 2) * 14, 28, 24)),
    ) +
    softened(5, placed({ y: 120, scale: 1.2 }, bolt(a))) +
    placed({ y: 120, scale: 1.1 }, edged(white, 3, bolt(a))),
  neon: (a, b) =>
    glowing(a, 3, 'M-62 30L-30 96V210M62 30L30 96V210') +
    glowing(b, 3, 'M-34 50L0 84L34 50M-110 150H-56V210M110 150H56V210'),
  lanes: a => times(6, k => path(a, `M-120 ${84 + k * 19}H${70 - k * 17}l-9 ${13 - k * 1.6}H-120Z`)),
  // Painted from back to front: mane, ears, face, then features. With 14 points a mane has one
  // about every 26 degrees, so the turn of 13 puts the inner points between the outer ones.
  lion: (a, b) =>
    placed(
      { y: 108 },
      star(b, 0, 0, 60, { points: 14, inner: 0.76 }) +
        placed({ turn: 13 }, star(deeper(a, 0.15), 0, 0, 49, { points: 14, inner: 0.76 })) +
        twice(disc(a, 23, -25, 9)) +
        path(a, 'M0 -32Q32 -32 29 0Q24 34 0 38Q-24 34 -29 0Q-32 -32 0 -32Z') +
        twice(path(ink, 'M6 -5L22 -14Q20 -2 6 -5Z') + oval(white, 8, 14, 10, 7)) +
        path(ink, 'M-8 4H8L0 13Z') +
        path('#7a1420', 'M-11 20Q0 16 11 20Q0 44 -11 20Z') +
        twice(path(white, 'M4 19H10L7 27Z')),
    ),
  melon: (a, b, _, chance) =>
    scattered(chance, 32, () => path(ink, 'M0 -7Q7 4 0 6Q-7 4 0 -7Z'), 25) +
    row(b, 166, 50) +
    row(a, 178, 50),
  // Cubing the draw keeps most squares close to c: 0.5 becomes 0.125 and mixes in just 0.075 of b.
  // The heart is 7 squares of 15 wide, so it starts at -52.5 to be centred. Squares are 15.2 wide
  // to overlap slightly and show no seams.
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
    scattered(chance, 30, () =>
      chance() < 0.5 ? ring(ink, 0, 0, 4, { width: 3 }) : leaf('#3f9a45', 0, 0, 8),
    ) +
    scattered(chance, 50, () => disc(a, 0, 0, 15) + around(5, disc(lighter(a), 0, -8, 1.8))) +
    row(b, 180, 40),
  // Black keys straddle the lines between white ones. Leaving out 2, 6 and 9 groups them in twos
  // and threes, as on a real keyboard.
  piano: (a, _, __, chance) =>
    scattered(chance, 44, () => oval(a, -4, 8, 6, 4.5) + line(a, 2.4, 'M1 8V-12q8 2 8 10'), 20) +
    row(white, 126, 90) +
    times(
      13,
      k =>
        rect(ink, k * 18 - 109, 126, 1.6, 90) +
        ([2, 6, 9].includes(k) ? '' : rect(ink, k * 18 - 113.5, 126, 11, 44, { round: 2 })),
    ),
  graffiti: (a, b, _, chance) =>
    softened(
      5,
      times(7, k => disc(rainbow[k % 6], chance() * 130 - 65, 70 + chance() * 90, 24)),
    ) +
    times(6, k => line(a, 3, `M${k * 19 - 48} 116v${16 + chance() * 34}`)) +
    placed({ x: -20, turn: -8 }, word('KICK', { colour: a, edge: b, y: 128, size: 54, maxWidth: 116 })),
  circuit: (a, b) =>
    placed(
      { y: 98 },
      around(
        4,
        times(5, k => {
          // A track leaves the chip at x and shifts by out at 45 degrees, since it goes down by
          // the same amount. For k = 0 it starts at -16 and ends its slant at -44,62, exactly
          // where far lies. Taking off more than 17 per step would make the outer tracks turn back
          // up.
          const [x, out] = [(k - 2) * 8, (k - 2) * 14];
          const far = 96 - Math.abs(k - 2) * 17;
          return (
            line(a, 2, `M${x} 20V34l${out} ${Math.abs(out)}V${far}`) +
            ring(a, x + out, far + 4, 3.4, { width: 2 })
          );
        }),
      ) +
        rect(b, -22, -22, 44, 44, { round: 4 }) +
        rect(a, -10, -10, 20, 20, { round: 2 }),
    ),
  // Odd rows move by half a step, 20. Rows are 13 apart and the discs 21 in radius, so a later row
  // covers most of the one before and leaves its upper arcs as waves.
  sea: (a, b) =>
    disc(b, 0, 84, 36) +
    times(7, down =>
      times(7, k =>
        placed(
          { x: (k - 3 - (down % 2) / 2) * 40 + 10, y: 132 + down * 13 },
          disc(a, 0, 0, 21) + times(3, n => ring(white, 0, 0, 20 - n * 6, { width: 1.8 })),
        ),
      ),
    ),
  blossom: (a, b, _, chance) =>
    line(b, 6, 'M-90 190Q-30 160 -10 116T60 50') +
    line(b, 3.4, 'M-22 140Q10 136 50 150M-8 110Q-30 90 -42 58') +
    times(34, () => {
      // One draw serves both x and y, which keeps the flowers along the branch: 0 gives -66,176
      // and 1 gives 64,56, before each is scattered by up to 32 and 35.
      const along = chance();
      return placed(
        { x: along * 130 - 66 + (chance() - 0.5) * 64, y: 176 - along * 120 + (chance() - 0.5) * 70 },
        flower(pick([a, white], chance), '#d9346a', 0, 0, 7 + chance() * 6),
      );
    }),
  // Bars in the sky's lower colour cut the sun into slices, and the ground from 136 hides its
  // foot. The floor lines fall at 0, 3.6, 14.4, 32.4 and 57.6 below the horizon; the widening gaps
  // give the depth.
  synthSun: (a, b, c) =>
    fading(c, a, a) +
    disc('#ffd84a', 0, 98, 44) +
    times(4, k => row(a, 98 + k * 10, 1.6 + k * 1.4)) +
    row(c, 136, 90) +
    times(5, k => row(b, 136 + k * k * 3.6, 1.6)) +
    times(13, k => line(b, 1.4, `M${(k - 6) * 16} 137L${(k - 6) * 46} 210`)),
  bang: (a, b) =>
    placed(
      { y: 110 },
      edged(ink, 5, star(a, 0, 0, 72, { points: 11, inner: 0.6 })) +
        star(b, 0, 0, 52, { points: 11, inner: 0.68 }),
    ) +
    placed({ x: -14, turn: -8 }, word('BAM!', { colour: white, edge: ink, y: 123, size: 40, maxWidth: 86 })),
  aquarium: (a, b, c, chance) =>
    fading(lighter(c), deeper(c)) +
    times(9, k => line(b, 5, `M${k * 26 - 104} 210q-10 -14 0 -28t0 ${-10 - chance() * 20}`)) +
    scattered(chance, 30, () => faint(0.6, ring(white, 0, 0, 3.4, { width: 1.2 }))) +
    placed({ x: -26, y: 76, scale: 1.2 }, fish(a)) +
    placed({ x: 28, y: 114, scale: 1.3, turn: 10 }, fish(gold)) +
    placed({ x: -30, y: 146, scale: 0.9, turn: -10 }, fish(a)),
  goal: (a, b) =>
    placed({ x: -22, turn: -9 }, word('GOAL', { colour: a, edge: b, y: 128, size: 56, maxWidth: 124 })),
  // The drips get uneven lengths without chance: (k * 7) % 5 runs 0, 2, 4, 1, 3, so they are 28,
  // 46, 64, 37 and 55 long. They begin at 80, under the row that ends at 96, which hides their
  // round tops.
  cone: (a, b) =>
    times(16, k => twice(line(b, 2.4, `M${k * 24 - 280} 220l200 -240`))) +
    row(a, -20, 116) +
    times(11, k => rect(a, k * 20 - 110, 80, 20.4, 28 + ((k * 7) % 5) * 9, { round: 10 })) +
    faint(0.5, line(white, 3, 'M-40 62q10 -12 26 -14')),
  // Ten spokes stand 36 degrees apart, and 0.588 and 0.809 are the sine and cosine of 36. A thread
  // thus ends on the next spoke at the same distance. Another number of spokes needs new factors.
  web: (a, b) =>
    placed(
      { x: 20, y: 76 },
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
        placed(
          { x: -26, y: 48 },
          twice(times(4, k => line(b, 3, `M0 0q14 ${k * 7 - 20} 23 ${k * 8 - 8}`))) +
            oval(b, 0, 0, 14, 13) +
            twice(disc('#fff', 5.5, -1, 5) + disc('#1d1c24', 4.5, 0, 2.4)),
        ),
    ),
  mountains: (a, b, c) =>
    fading(deeper(c, 0.15), c, '#ffe2a8') +
    disc('#fff3c4', 36, 84, 15) +
    path(a, 'M-120 170L-66 112L-48 128L-10 70L34 134L58 110L120 170V220H-120Z') +
    path(white, 'M-10 70L14 105L2 100L-6 112L-16 99L-32 104ZM58 110L72 124L58 122L48 120Z') +
    times(15, k => path(b, `M${k * 16 - 112} ${150 + (k % 3) * 7}l16 56h-32Z`)),
  skyline: (a, b, c, chance) =>
    fading(c, '#c2508a') +
    disc('#fff3c4', -32, 58, 11) +
    times(9, k => {
      // Windows fill three columns and ten rows: n = 7 is column 1, row 2, so it lies at x + 10,
      // top + 28. The top is drawn before the windows' own draws.
      const [x, top] = [k * 25 - 112, 84 + chance() * 56];
      return (
        rect(b, x, top, 24, 140) +
        times(30, n =>
          chance() < 0.65 ? rect(a, x + 3.5 + (n % 3) * 6.5, top + 6 + Math.floor(n / 3) * 11, 4, 6) : '',
        )
      );
    }),
  blueprint: a =>
    ring(a, 0, 106, 44, { width: 2.4 }) +
    placed({ y: 106 }, around(5, line(a, 2, 'M-10.600 14.600L10.600 14.600L19 26L14 41M19 26L35 26'))) +
    line(a, 1.2, 'M-44 166H44M-44 160v12M44 160v12M-60 62V150M-66 62h12M-66 150h12'),
  aurora: (a, b, _, chance) =>
    softened(
      5,
      times(48, k =>
        line(
          k % 16 < 11 ? a : b,
          5,
          `M${k * 5 - 120} ${122 + Math.sin(k / 3.4) * 24}v${-30 - chance() * 40}`,
        ),
      ),
    ) + times(15, k => path('#081226', `M${k * 16 - 112} ${160 + (k % 3) * 8}l14 50h-28Z`)),
  // Seeds turn by the golden angle, 137.5 degrees, and the square root spaces them evenly. The
  // last, k = 69, is 26.6 out, still inside the disc of 29.
  bigFlower: (a, b) =>
    placed(
      { y: 108 },
      placed({ turn: 11 }, flower(deeper(a, 0.15), a, 0, 0, 76, { petals: 16 })) +
        flower(a, a, 0, 0, 68, { petals: 16 }) +
        disc(b, 0, 0, 29) +
        times(70, k => placed({ turn: k * 137.5 }, disc(gold, 0, Math.sqrt(k) * 3.2, 1.3))),
    ),
  carpet: (a, b, c) =>
    tiles(22, 22, () => flower(b, a, 0, 0, 5, { petals: 4 })) +
    twice(
      column(a, 62, 20) +
        column(b, 51, 2) +
        times(12, k => placed({ x: 62, y: k * 18 }, flower(b, c, 0, 0, 7, { petals: 6 }))),
    ) +
    placed(
      { y: 110 },
      edged(b, 4, path(a, 'M0 -68Q14 -36 42 0Q14 36 0 68Q-14 36 -42 0Q-14 -36 0 -68Z')) +
        flower(b, c, 0, 0, 27, { petals: 12 }) +
        flower(c, gold, 0, 0, 14, { petals: 8 }),
    ) +
    row(a, 186, 30),
  jellyfish: (a, b) => {
    // Kept in a variable because it is painted twice: blurred as a glow, then sharp on top.
    const swarm =
      placed({ x: -18, y: 84, scale: 1.4, turn: -10 }, jelly(a)) +
      placed({ x: 36, y: 130, scale: 0.9, turn: 14 }, jelly(b)) +
      placed({ x: -46, y: 164, scale: 0.6 }, jelly(b));
    return softened(5, swarm) + swarm;
  },
  dunes: (a, b, c) =>
    fading('#5a2a8a', '#ff6a4a', c, c) +
    disc('#fff0b0', 10, 104, 24) +
    ridge(a, 124, 26) +
    ridge(mixed(a, b, 0.5), 150, -30) +
    ridge(b, 180, 28),
  hologram: (a, b) =>
    softened(16, disc(b, 0, 110, 50)) +
    placed(
      { y: 108 },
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
  // Ribs start at x 4, inside the spine's edge at 5, so the mirrored halves join it. Their ends
  // lie at 47, 53, 53, 47 and 41, which rounds the chest.
  bones: a =>
    rect(a, -5, 26, 10, 140, { round: 4 }) +
    twice(
      line(a, 6, 'M6 36Q26 42 48 32') +
        times(5, k =>
          line(
            a,
            7.5,
            `M4 ${54 + k * 17}Q${36 - k} ${66 + k * 17} ${56 - Math.abs(k - 1.5) * 6} ${52 + k * 17}`,
          ),
        ) +
        path(a, 'M0 166Q24 146 48 156Q50 186 14 196H0Z'),
    ),
} satisfies Record<string, Print>;
