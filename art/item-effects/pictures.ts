// What the effects' particles look like. White and grey: each effect colours them.

import { billows, lightPicture, twinkle } from '../match-items/light.ts';
import { centred, heartPath } from '../match-items/shapes.ts';
import { litFromLeft } from '../tools/pen/blends.ts';
import { disc, line, outlined, path, placed, ring, starPath } from '../tools/pen/marks.ts';
import { onCircle } from '../tools/pen/signs.ts';
import { webpOfSvg } from '../tools/picture.ts';
import { several } from '../tools/several.ts';
import { bell, step } from '../tools/sheet.ts';

/**
 * This names a gradient by its id, so it paints only inside an SVG that defines that id; drawn
 * puts the definition in front of its content.
 */
const white = 'url(#white)';
const grey = '#b4b4b4';

/**
 * Gives back a function, so that a picture is not made until its entry in particlePictures is
 * called.
 */
const drawn =
  (...content: string[]) =>
  () =>
    webpOfSvg(centred(96, 52, litFromLeft('white', '#fff', '#f4f4f4', '#b8b8b8'), ...content), 92);

/**
 * Feather 0 is the longest and is turned to -52 degrees; each next one turns 15 further and is
 * 0.11 shorter, down to 0.56 of the length at 8 degrees. SVG paints later marks over earlier ones,
 * so the reversed order lays the longest feather on top, and the last path then covers the roots
 * of all five.
 */
const wing = [
  ...several(5, feather =>
    placed(
      { x: -36, y: 22, turn: -52 + feather * 15, scale: [1 - feather * 0.11, 1] },
      `<path d="M0 0C20-15 62-13 84-6C70 10 24 12 0 0z" fill="${white}" stroke="#9aa8c4" stroke-width="1.6"/>`,
    ),
  ).reverse(),
  path('#fff', 'M-38 24C-40 2-24-16-10-20C-8-8-12 2-8 8C-14 20-26 26-38 24z'),
];

export const particlePictures = {
  dot: () => lightPicture(64, (_x, _y, radius) => step(0.8, 0.35, radius)),
  glow: () => lightPicture(64, (_x, _y, radius) => bell(radius, 0.45)),
  glint: () => lightPicture(96, twinkle),
  smoke: () =>
    lightPicture(96, (x, y, radius) => step(0.9, 0.25, radius + 0.6 * (billows(x * 2.5, y * 2.5) - 0.5)), [
      '#d0d0d0',
      '#ffffff',
    ]),
  flame: () =>
    lightPicture(96, (x, y) => {
      // Half the flame's width at this height: it opens from nothing at y -0.9 and closes again
      // towards 0.95, so it stays below 0.52.
      const width = 0.52 * Math.sqrt(step(-0.9, -0.3, y)) * (1 - step(-0.45, 0.95, y));
      // The sideways sway sets in only from y -0.5, so the broad end stays put while the narrow
      // one bends. Adding 0.05 keeps the two edges of the fade apart even where the width is 0;
      // the last two factors then fade out the thin line that this leaves at either end.
      return (
        step(width + 0.05, width * 0.25, Math.abs(x - 0.13 * Math.sin(y * 4.5) * step(-0.5, 0.6, y))) *
        step(0.92, 0.6, y) *
        step(-0.9, -0.7, y)
      );
    }),
  star: drawn(outlined(white, '#fff', 6, starPath(0, 0, 44, { inner: 0.48 }))),
  heart: drawn(path(white, heartPath)),
  feather: drawn(
    path(white, 'M0-50C20-30 20 0 14 10L6 8L11 20Q6 30 0 34Q-16 22-17 0L-8 2L-16-12Q-12-36 0-50z'),
    line(grey, 2.6, 'M0-36V48'),
  ),
  petal: drawn(path(white, 'M0 44C-40 10-30-34-8-42L0-30L8-42C30-34 40 10 0 44z')),
  flake: drawn(
    ...several(6, arm =>
      placed({ turn: arm * 60 }, line('#fff', 5.5, 'M0 0V-46M-12-38L0-27L12-38M-8-21L0-14L8-21')),
    ),
  ),
  shard: drawn(path('#fff', 'M0-50L17-8L2 48L-16 2z'), path(grey, 'M0-50L17-8L2 48L3-4z')),
  paper: drawn(path(white, 'M-30-20Q0-30 30-18V20Q0 8-30 18z')),
  coin: drawn(
    path(white, 'M-44 0a44 44 0 1 0 88 0a44 44 0 1 0-88 0zM-11-11h22v22h-22z'),
    ring(grey, 0, 0, 35, { width: 4 }),
  ),
  wool: drawn(
    ...several(7, curl => disc(white, ...onCircle(curl / 7, 26), 19)),
    disc('#fff', 0, 0, 26),
    line('#d0d0d0', 3.5, 'M-10 4a11 11 0 1 1 12 8'),
  ),
  moon: drawn(
    disc(white, 0, 0, 44),
    disc('#cfcfcf', -14, -10, 10),
    disc('#bcbcbc', 16, 14, 12),
    disc('#cfcfcf', 14, -22, 6),
  ),
  bat: drawn(
    ...[1, -1].map(side =>
      placed(
        { scale: [side, 1] },
        path('#fff', 'M-1-10L3-10L8-20L10-6Q24-10 30-24Q46-14 50 6Q40-2 33 10Q24 2 17 15Q8 10-1 24z'),
      ),
    ),
  ),
  'wing-r': drawn(...wing),
  'wing-l': drawn(placed({ scale: [-1, 1] }, ...wing)),
};

/**
 * Taken from the keys, so a new picture above extends the type by itself.
 */
export type ParticlePicture = keyof typeof particlePictures;
