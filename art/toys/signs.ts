// Signs that icons, badges and trophies share. Each is about 100 across, round its middle, and faces +z.
import {
  bar,
  curl,
  fineBall,
  fineHoop,
  fineLevelHoop,
  fineTurned,
  plate,
  puck,
  ridgedStar,
  whole,
} from '../tools/coated/fine-forms.ts';
import { starPoints } from '../tools/coated/forms.ts';
import { all, type Coat, many, type Shape } from '../tools/coated/shape.ts';

/** The same on the back as well, for things that are seen from all sides. */
export const bothFaces = (shape: Shape) => all(shape, shape.turn(180));

/**
 * The outline gives only the right half, from the notch down to the tip, and `whole` adds the
 * left. Notch and tip are listed twice, which keeps them pointed despite the large `round`.
 */
export const heart = (coat: Coat = 'red') =>
  plate(whole([0, 24, 0, 24, 12, 46, 44, 44, 54, 8, 22, -26, 0, -46, 0, -46]), 26, coat, { round: 40 });

export const bolt = (coat: Coat = 'yellow') =>
  plate([-6, 50, 26, 50, 10, 12, 34, 12, -16, -52, -4, -8, -30, -8], 16, coat, { round: 2 });

export const arrow = (coat: Coat = 'green') =>
  plate(whole([0, 50, 42, 4, 17, 4, 17, -44]), 18, coat, { round: 5 });

export const sparkle = (radius: number, coat: Coat = '#ffffff') =>
  ridgedStar(radius, coat, { points: 4, inner: 0.34 });

export const shield = (face: Coat, rim: Coat = 'gold') => {
  const outline = whole([0, 52, 0, 52, 20, 40, 44, 40, 44, 40, 46, -22, 8, -50, 8, -50, 0, -55]);
  // The face keeps its full depth of 16 against the rim's 12, so it stands out by 2 in front and
  // behind.
  return all(
    plate(outline, 12, rim, { round: 40 }),
    plate(outline, 16, face, { round: 40 }).size(0.8, 0.82, 1),
  );
};

/**
 * A pair of colours runs from the foot of a piece to its top, so the flame goes from red to orange
 * and its core from amber to pale yellow.
 */
export const flame = (outer: Coat = ['#f0301c', '#ff9a1c'], inner: Coat = ['#ffc21e', '#fff3a0']) => {
  const outline = [
    0, -50, 36, -44, 46, -8, 32, 26, 32, 26, 22, 8, 18, 36, -6, 58, -6, 58, -4, 30, -22, 10, -30, 28, -30, 28,
    -46, -8, -36, -44,
  ];
  const core = [0, -42, 24, -36, 22, -8, 2, 16, 2, 16, -6, -6, -24, -16, -20, -38];
  return all(plate(outline, 18, outer, { round: 40 }), plate(core, 26, inner, { round: 40 }));
};

/**
 * Each point leans outwards by 16 degrees, which carries its tip from 28 up to about y = 27, z =
 * 45. The small ball at (0, 30, 46) sits on that tip, so tilt, height and ball have to change
 * together.
 */
export const crown = (metal: Coat = 'gold', jewel: Coat = 'red') =>
  all(
    fineTurned([0, -26, 34, -26, 37, -6, 33, -6, 0, -6], metal),
    fineBall(10, 'crimson').size(3).size(1, 0.8, 1).up(-4),
    fineLevelHoop(35, 5, metal).up(-26),
    all(
      plate([-19, -12, 19, -12, 0, 28], 6, metal).tip(16).at(0, 0, 37),
      fineBall(5, metal).size(1.3).at(0, 30, 46),
      fineBall(6, jewel).at(0, -10, 38),
    ).around(6),
  );

/** The one on the right, from its root. */
export const wing = (coat: Coat = 'white') =>
  many(4, k =>
    plate([0, -6, 36, -11, 62, 2, 62, 2, 34, 10, 0, 7], 8, coat, { round: 30 })
      .size(1 - k * 0.14, 1, 1 - k * 0.12)
      .lean(52 - k * 21),
  );

/**
 * Its lower end is near the origin (12 - 13.5 = -1.5), so `lean` swings it about its stalk.
 */
export const leaf = (coat: Coat) => fineBall(5, coat).size(1.25, 2.7, 0.7).up(12);

/**
 * The right branch runs from -90 to 50 degrees, and its leaves from -80 to 40, which leaves 10
 * bare at either end. `at` has to come before the last `lean`, which carries the leaves round the
 * middle.
 */
export const laurel = (coat: Coat = 'gold') =>
  all(
    fineHoop(44, 2, coat, { degrees: 140 }).lean(-90),
    many(6, k =>
      all(leaf(coat).lean(-32), leaf(coat).lean(26))
        .size(1 - k * 0.04)
        .at(44, 0)
        .lean(-80 + k * 24),
    ),
  ).paired();

export const sun = (heartCoat: Coat = 'yellow', rays: Coat = 'orange') =>
  all(fineBall(29, heartCoat).size(1, 1, 0.6), plate([-8, 30, 8, 30, 0, 52], 9, rays).spokes(10));

export const moon = (coat: Coat = 'gold') =>
  plate(
    [14, 50, 14, 50, -34, 46, -56, 0, -34, -48, 22, -54, 48, -18, 48, -18, 12, -28, -18, -6, -12, 30],
    18,
    coat,
    { round: 60 },
  );

export const snowflake = (coat: Coat = 'white') =>
  all(
    all(bar(0, 0, 0, 47, 4.5, coat), bar(0, 26, 13, 38, 3.8, coat).paired()).spokes(6),
    ridgedStar(18, coat, { points: 6, inner: 0.7 }),
  );

export const blossom = (petals: Coat = 'pink') =>
  all(fineBall(20, petals).size(1, 1.2, 0.45).up(27).spokes(5), fineBall(15, 'yellow').size(1, 1, 0.9));

export const mapleLeaf = (coat: Coat = ['#e5301f', '#ffb01f']) =>
  all(
    plate(
      whole([
        0, 52, 11, 32, 21, 36, 17, 8, 31, 22, 35, 13, 49, 15, 42, -4, 49, -10, 24, -24, 27, -35, 0, -28,
      ]),
      10,
      coat,
      { round: 2 },
    ),
    all(bar(0, -50, 0, 30, 2.6, 'darkWood'), bar(0, -20, 28, 2, 2, 'darkWood').paired()).at(0, 0, 4),
  );

/**
 * Each heart's tip ends up at -46 * 0.46 + 24, about 3 from the middle, so the four meet there.
 * The turn by 45 degrees leaves a gap below for the stalk.
 */
export const clover = () =>
  all(heart('green').size(0.46).up(24).spokes(4).lean(45), curl([0, 0, 3, 2, -30, 3.5, 12, -52, 4], 'green'));

/**
 * The discs shrink from 48 to 12 while their thickness grows from 10 to 16, so each shows 1 in
 * front of the one around it. The arrow starts inside the gold.
 */
export const target = (coat: Coat = 'red') =>
  all(
    many(4, k => puck(48 - k * 12, 10 + k * 2, k % 2 ? 'white' : coat)),
    puck(5, 19, 'gold'),
    all(bar(0, 0, 0, 62, 3, 'wood'), plate([0, 42, 12, 52, 12, 70, 0, 60], 4, 'teal').paired())
      .tip(50)
      .lean(-48)
      .at(0, 0, 6),
  );

export const burst = (coat: Coat, points = 12, inner = 0.8) =>
  plate(starPoints(50, { points, inner }), 10, coat, { round: 4 });

/**
 * The ring reaches from 39 to 47 and so hides the edge of the face, at 40.
 */
export const medallion = (metal: Coat, face: Coat) =>
  all(puck(48, 12, metal), puck(40, 14, face), bothFaces(fineHoop(43, 4, metal).at(0, 0, 6)));

export const coin = (metal: Coat = 'gold', face: Coat = '#f5a31a') =>
  all(medallion(metal, face), bothFaces(ridgedStar(30, metal).at(0, 0, 7)));

/**
 * The arc ends at 135 degrees, where the head is put on. The head's tip reaches about 162, short
 * of the second arrow, which starts at 180.
 */
export const circlingArrows = (coat: Coat = 'green') =>
  all(
    fineHoop(40, 7, coat, { degrees: 135 }),
    plate([-16, 0, 16, 0, 0, 22], 15, coat).at(40, -2).lean(135),
  ).spokes(2);
