// Body pictures that take the place of the model's own: the eight other skin tones of each body.
import { svg, webpOfSvg } from '../tools/picture.ts';
import { oneFile, type Recipe } from '../tools/recipe.ts';
import type { BodyKind } from './body/forms.ts';
import { paintedBody } from './picture/body-picture.ts';
import { face } from './picture/face.ts';
import { clothOf, kits } from './picture/kit.ts';
import { markingsOf } from './picture/markings.ts';
import { skinTone, toneTints } from './picture/skin.ts';

const toneIcon = (tone: number) => {
  const skin = skinTone(tone);
  return webpOfSvg(
    svg(
      { width: 256, height: 256 },
      `<clipPath id="head"><ellipse cx="128" cy="128" rx="112" ry="108"/></clipPath>
       <radialGradient id="light" cx=".4" cy=".25" r=".9"><stop offset="0" stop-color="#fff" stop-opacity=".35"/><stop offset=".5" stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-color="#10204a" stop-opacity=".35"/></radialGradient>
       <g clip-path="url(#head)"><rect width="256" height="256" fill="${skin}"/>
       <g transform="translate(-77 6) scale(.8)">${face('boy', markingsOf(tone).ink)}${markingsOf(tone).face}</g><rect width="256" height="256" fill="url(#light)"/></g>`,
    ),
  );
};

/** The body's own picture in another tone. */
export const toned = (kind: BodyKind, tone: number) => {
  const marks = markingsOf(tone);
  return paintedBody(marks.arms + clothOf(kits.home), face(kind, marks.ink) + marks.face, tone);
};

const tones = [...toneTints.keys()];

const picturesOf = (kind: BodyKind) =>
  tones
    .slice(1)
    .map(tone => oneFile(`models/player/skins/${kind}-skin0${tone}.webp`, () => toned(kind, tone)));

export default [
  ...picturesOf('boy'),
  ...picturesOf('girl'),
  ...tones.slice(5).map(tone => oneFile(`models/player/skins/icon-skin0${tone}.webp`, () => toneIcon(tone))),
] satisfies Recipe;
