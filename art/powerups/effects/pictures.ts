// What the effects' particles look like. White and grey: each effect colours them.
import { webpOfSvg } from '../../tools/picture.ts';
import { bell, step } from '../../tools/sheet.ts';
import { billows, lightPicture, twinkle } from '../light.ts';
import { centred, dot, fill, heartPath, line, lit, moved, onCircle, star, times } from '../shapes.ts';

/**
 * Points to the gradient that `drawn` puts into its SVG, so this paint works just for content
 * passed through `drawn`.
 */
const white = 'url(#white)';
const grey = '#b4b4b4';

/**
 * Gives back a function, like the entries made with `lightPicture`, so the shapes are put together
 * at load but turned into a picture when the entry is called.
 */
const drawn =
  (...content: string[]) =>
  () =>
    webpOfSvg(centred(96, 52, lit('white', '#fff', '#f4f4f4', '#b8b8b8'), ...content), 92);

/**
 * Five feathers fan out from one root, turned from -52 to 8 degrees in steps of 15, while their
 * length falls from 1 to 0.56. The list is reversed so that the longest is drawn last and lies on
 * top; the shoulder then hides the roots. Both wing pictures use this list, the left one mirrored.
 */
const wing = [
  ...times(5, feather =>
    moved(
      `translate(-36 22) rotate(${-52 + feather * 15}) scale(${1 - feather * 0.11} 1)`,
      fill('M0 0C20-15 62-13 84-6C70 10 24 12 0 0z', white, 'stroke="#9aa8c4" stroke-width="1.6"'),
    ),
  ).reverse(),
  fill('M-38 24C-40 2-24-16-10-20C-8-8-12 2-8 8C-14 20-26 26-38 24z', '#fff'),
];

/**
 * An effect's tint comes on top of these, so a strong colour here would mix with it.
 */
export const particlePictures = {
  // The limits run from the outside in, because the dot has to fade as the radius grows.
  dot: () => lightPicture(64, (_x, _y, radius) => step(0.8, 0.35, radius)),
  glow: () => lightPicture(64, (_x, _y, radius) => bell(radius, 0.45)),
  glint: () => lightPicture(96, twinkle),
  // The noise is added to the radius, which makes the edge ragged. A value of 0.5 changes nothing,
  // while 0.7 counts as 0.12 further out and so fades sooner.
  smoke: () =>
    lightPicture(96, (x, y, radius) => step(0.9, 0.25, radius + 0.6 * (billows(x * 2.5, y * 2.5) - 0.5)), [
      '#d0d0d0',
      '#ffffff',
    ]),
  flame: () =>
    lightPicture(96, (x, y) => {
      // The flame's half width at this height, narrowing towards both ends. Below, the edge fades
      // between `width + 0.05` and a quarter of the width; the extra 0.05 keeps those two limits
      // apart even where the width is 0.
      const width = 0.52 * Math.sqrt(step(-0.9, -0.3, y)) * (1 - step(-0.45, 0.95, y));
      return (
        step(width + 0.05, width * 0.25, Math.abs(x - 0.13 * Math.sin(y * 4.5) * step(-0.5, 0.6, y))) *
        step(0.92, 0.6, y) *
        step(-0.9, -0.7, y)
      );
    }),
  star: drawn(fill(star(5, 44, 21), white, 'stroke="#fff" stroke-width="6" stroke-linejoin="round"')),
  heart: drawn(fill(heartPath, white)),
  feather: drawn(
    fill('M0-50C20-30 20 0 14 10L6 8L11 20Q6 30 0 34Q-16 22-17 0L-8 2L-16-12Q-12-36 0-50z', white),
    line('M0-36V48', grey, 2.6),
  ),
  petal: drawn(fill('M0 44C-40 10-30-34-8-42L0-30L8-42C30-34 40 10 0 44z', white)),
  flake: drawn(
    ...times(6, arm =>
      moved(`rotate(${arm * 60})`, line('M0 0V-46M-12-38L0-27L12-38M-8-21L0-14L8-21', '#fff', 5.5)),
    ),
  ),
  shard: drawn(fill('M0-50L17-8L2 48L-16 2z', '#fff'), fill('M0-50L17-8L2 48L3-4z', grey)),
  paper: drawn(fill('M-30-20Q0-30 30-18V20Q0 8-30 18z', white)),
  coin: drawn(
    fill('M-44 0a44 44 0 1 0 88 0a44 44 0 1 0-88 0zM-11-11v22h22v-22z', white, 'fill-rule="evenodd"'),
    dot([0, 0], 35, 'none', `stroke="${grey}" stroke-width="4"`),
  ),
  wool: drawn(
    ...times(7, curl => dot(onCircle(curl / 7, 26), 19, white)),
    dot([0, 0], 26, '#fff'),
    line('M-10 4a11 11 0 1 1 12 8', '#d0d0d0', 3.5),
  ),
  moon: drawn(
    dot([0, 0], 44, white),
    dot([-14, -10], 10, '#cfcfcf'),
    dot([16, 14], 12, '#bcbcbc'),
    dot([14, -22], 6, '#cfcfcf'),
  ),
  bat: drawn(
    ...[1, -1].map(side =>
      moved(
        `scale(${side} 1)`,
        fill('M-1-10L3-10L8-20L10-6Q24-10 30-24Q46-14 50 6Q40-2 33 10Q24 2 17 15Q8 10-1 24z', '#fff'),
      ),
    ),
  ),
  'wing-r': drawn(...wing),
  'wing-l': drawn(moved('scale(-1 1)', ...wing)),
};

/**
 * Taken from the keys above, so a new picture extends the type by itself.
 */
export type ParticlePicture = keyof typeof particlePictures;
