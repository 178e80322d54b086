// Body pictures that take the place of the model's own: other kits, and the eight other skin tones of each body.
import { svg, webpOfSvg } from '../tools/picture.ts';
import type { Recipe } from '../tools/recipe.ts';
import { bodyMeshes } from './body/body.ts';
import { bodyPicture, skinTone, toneTints } from './picture/body-picture.ts';
import { face } from './picture/face.ts';
import { kits } from './picture/kit.ts';
import { bodyShade } from './picture/shade.ts';

const toneIcon = (tone: number) => {
  const skin = skinTone(tone);
  return webpOfSvg(
    svg(
      { width: 256, height: 256 },
      `<clipPath id="head"><ellipse cx="128" cy="128" rx="112" ry="108"/></clipPath>
       <radialGradient id="light" cx=".4" cy=".25" r=".9"><stop offset="0" stop-color="#fff" stop-opacity=".35"/><stop offset=".5" stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-color="#10204a" stop-opacity=".35"/></radialGradient>
       <g clip-path="url(#head)"><rect width="256" height="256" fill="${skin}"/>
       <g transform="translate(-64 -4) scale(.75)">${face('boy')}</g><rect width="256" height="256" fill="url(#light)"/></g>`,
    ),
  );
};

const recipe: Recipe = async write => {
  for (const kind of ['boy', 'girl'] as const) {
    const { main, head } = bodyMeshes(kind, true, ['main', 'head']);
    const shade = bodyShade(kind, [main, head]);
    for (const [name, kit] of Object.entries(kits)) {
      const file = `models/player/kits/${name}${kind === 'girl' ? '-girl' : ''}.webp`;
      write(file, await bodyPicture(kind, kit, shade));
    }
    for (let tone = 1; tone < toneTints.length; tone++) {
      write(`models/player/skins/${kind}-skin0${tone}.webp`, await bodyPicture(kind, kits.home, shade, tone));
    }
  }
  for (let tone = 5; tone < toneTints.length; tone++) {
    write(`models/player/skins/icon-skin0${tone}.webp`, await toneIcon(tone));
  }
};
export default recipe;
