// Body pictures that take the place of the model's own: the eight other skin tones of each body.
import { skinTints } from '../../src/items/body/skin-tints.ts';
import { outwards } from '../tools/pen/blends.ts';
import { inside, placed, rect } from '../tools/pen/marks.ts';
import { svg, webpOfSvg } from '../tools/picture.ts';
import { oneFile, type Recipe } from '../tools/recipe.ts';
import type { BodyKind } from './body/forms.ts';
import { paintedBody } from './picture/body-picture.ts';
import { face } from './picture/face.ts';
import { markingsOf } from './picture/markings.ts';
import { clothOf, kits } from './picture/own-kits.ts';
import { skinTone } from './picture/skin.ts';

/**
 * The icon shows the boy's face for every tone. Skin, mask, face and markings are stacked in that
 * order inside an oval head, and the light goes over them last.
 */
const toneIcon = (tone: number) => {
  const marks = markingsOf(tone);
  // Keys are distances from the light's centre: a white gleam fades to nothing halfway out, then a
  // dark blue shade grows toward the rim.
  const light = { 0: ['#fff', 0.35], 0.5: ['#fff', 0], 1: ['#10204a', 0.35] } as const;
  return webpOfSvg(
    svg(
      { width: 256, height: 256 },
      outwards('light', light, { x: 0.4, y: 0.25, radius: 0.9 }),
      inside(
        'head',
        'M16 128A112 108 0 0 1 240 128A112 108 0 0 1 16 128Z',
        rect(skinTone(tone), 0, 0, 256, 256),
        placed({ x: -77, y: 6, scale: 0.8 }, marks.mask, face('boy', marks.ink), marks.face),
        rect('url(#light)', 0, 0, 256, 256),
      ),
    ),
  );
};

/** The body's own picture in another tone. */
export const toned = (kind: BodyKind, tone: number) => {
  // Order matters in both strings: the clothes go over the arm markings, and the face goes between
  // the mask and the face markings.
  const marks = markingsOf(tone);
  return paintedBody(marks.arms + clothOf(kits.home), marks.mask + face(kind, marks.ink) + marks.face, tone);
};

/**
 * Tones are row numbers of `skinTints`, and they also end up in the file names.
 */
const tones = [...skinTints.keys()];

/**
 * Tone 0 is skipped because the model's own picture already shows it. Painting waits until a
 * recipe's function is called.
 */
const picturesOf = (kind: BodyKind) =>
  tones
    .slice(1)
    .map(tone => oneFile(`models/player/skins/${kind}-skin0${tone}.webp`, () => toned(kind, tone)));

/**
 * Icons are made from tone 5 on, so the first five tones get none here.
 */
export default [
  ...picturesOf('boy'),
  ...picturesOf('girl'),
  ...tones.slice(5).map(tone => oneFile(`models/player/skins/icon-skin0${tone}.webp`, () => toneIcon(tone))),
] satisfies Recipe;
