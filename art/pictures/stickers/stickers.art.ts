// Stickers and faces for the chat and the match: every character with the mood of its place on the page.
import { soldStickerPacks, stickerFile, stickersInPack } from '../../../src/rules/items/stickers.ts';
import { outwards } from '../../tools/pen/blends.ts';
import {
  faint,
  filtered,
  inside,
  lined,
  oval,
  path,
  placed,
  rect,
  sharplyLined,
} from '../../tools/pen/marks.ts';
import { svg, webpOfSvg } from '../../tools/picture.ts';
import { oneFile, type Recipe } from '../../tools/recipe.ts';
import { type Character, characters } from './characters.ts';
import { ink, moodNames, moods } from './moods.ts';

const size = { width: 256, height: 256 };
/**
 * Two half arcs, since an SVG arc that ends where it starts draws nothing. The path serves both as
 * the head's outline and as the shape that holds the marks in.
 */
const round = 'M0 -86A88 86 0 0 1 0 86A88 86 0 0 1 0 -86Z';

/** Light that draws a face on a screen: no dark lines, and no colours but its own. */
const onScreen = (drawing: string) => filtered('lit', drawing);

/**
 * `key` goes into the ids of the skin gradient and the head shape, so two drawings in one SVG need
 * different keys, or one could take the other's skin. `bare` leaves out the hands and the signs
 * around the head. `moodName` has to be a key of `moods`.
 */
const drawn = (who: Character, moodName: string, key: string, bare = false): string => {
  const mood = moods[moodName];
  // Eyes and mouth are given as x, y and scale, measured from the middle of the head.
  const {
    colours,
    head = round,
    eyes = [
      [-35, -12, 1],
      [35, -12, 1],
    ],
    mouth = [0, 32, 1],
  } = who;
  // Eyes must be listed from left to right, as the index decides the side. Of two, the first gets
  // -1 and the second 1; of three, the middle one counts as right, because 2 < 2 is false.
  // Anything worn over the eyes sits at their mean height.
  const face =
    eyes
      .map(([x, y, big], index) =>
        placed({ x, y, scale: big }, mood.eye(index * 2 < eyes.length - 1 ? -1 : 1)),
      )
      .join('') +
    (mood.over
      ? placed({ y: eyes.reduce((sum, [, y]) => sum + y, 0) / eyes.length, scale: 1.06 }, mood.over)
      : '') +
    placed({ x: mouth[0], y: mouth[1], scale: mouth[2] }, mood.mouth);
  // The order is the stacking order: signs around the head go behind it, and hands come last, in
  // front of the face and whatever the character wears.
  return [
    outwards(`skin-${key}`, { 0: colours[0], 1: colours[1] }, { x: 0.4, y: 0.28, radius: 0.85 }),
    bare ? '' : (mood.around ?? ''),
    placed(
      { x: 128, y: 134, scale: 0.92 },
      who.behind ?? '',
      lined(ink, 7, path(`url(#skin-${key})`, head)),
      inside(
        `head-${key}`,
        head,
        who.marks ?? '',
        faint(0.45, oval('#ffffff', -34, -66, 34, 12, { turn: -24 })),
      ),
      // A nose lies under the mouth's line but over the muzzle; hats lie over everything.
      who.screen
        ? sharplyLined(ink, 6, rect(who.screen, -74, -62, 148, 126, { round: 28 })) +
            onScreen(placed({ scale: 0.86 }, face))
        : face,
      who.front ?? '',
    ),
    bare ? '' : (mood.hands ?? ''),
  ].join('');
};

/** Cut out with a white rim, like one from a real sheet. */
const filters = `
  <filter id="rim" x="-20%" y="-20%" width="140%" height="140%" color-interpolation-filters="sRGB">
    <feMorphology in="SourceAlpha" operator="dilate" radius="7" result="wide"/>
    <feGaussianBlur in="wide" stdDeviation="2.5"/>
    <feComponentTransfer result="smooth"><feFuncA type="linear" slope="6" intercept="-2.5"/></feComponentTransfer>
    <feFlood flood-color="#ffffff"/><feComposite in2="smooth" operator="in" result="white"/>
    <feOffset in="smooth" dy="5"/><feGaussianBlur stdDeviation="4"/>
    <feColorMatrix values="0 0 0 0 .02 0 0 0 0 .06 0 0 0 0 .17 0 0 0 .45 0" result="shadow"/>
    <feMerge><feMergeNode in="shadow"/><feMergeNode in="white"/><feMergeNode in="SourceGraphic"/></feMerge>
  </filter>
  <filter id="lit" color-interpolation-filters="sRGB">
    <feColorMatrix values="-.3 0 0 0 .45 0 -.2 0 0 .98 0 0 0 0 1 0 0 0 1 0"/>
  </filter>`;

/**
 * The keys become file names and the values pick moods by name, so a mood renamed there must be
 * renamed here too.
 */
const chatFaces = { smile: 'goal', angry: 'angry', cry: 'cry', proud: 'cool' };

/**
 * The order of the sold packs gives the page numbers in the file names below. Each name needs an
 * entry in `characters`, because the packs are walked as soon as the module loads.
 */
const packs = soldStickerPacks.map(({ name }) => characters[name]);

/**
 * Stickers are numbered through all pages: place 3 on page 2 is 2 * stickersInPack + 3. A pack
 * longer than `stickersInPack` would run into the next page's numbers.
 */
const stickers = packs.flatMap((pack, page) =>
  pack.map((who, place) =>
    oneFile(`icons/stickers/${stickerFile(page * stickersInPack + place)}.webp`, () => {
      const drawing = drawn(who, moodNames[place], 'a');
      // Shrinks the drawing about (128, 132) and lifts it by 2. The field's left edge lands at 128
      // - 0.94 * 128 = 7.68, which leaves room for the rim's spread of 7. The filter goes on
      // afterwards, so the rim itself is not shrunk.
      const sticker = placed({ x: 128, y: 130, scale: 0.94 }, placed({ x: -128, y: -132 }, drawing));
      return webpOfSvg(svg(size, filters, filtered('rim', sticker)), 90);
    }),
  ),
);

const faces = Object.entries(chatFaces).map(([name, mood]) =>
  oneFile(`icons/emoji/face-${name}-1.webp`, () => {
    // With colours alone, this character falls back on the default head, eyes and mouth.
    const plain: Character = { colours: mood === 'angry' ? ['#ff9a5c', '#e8401f'] : ['#ffe36a', '#ffb11f'] };
    const drawing = drawn(plain, mood, 'a', true);
    // Scales about (128, 134), the middle of the head, and so centres the face. Its half width
    // becomes 88 * 0.92 * 1.14, about 92, before the outline.
    const face = placed({ x: 128, y: 128, scale: 1.14 }, placed({ x: -128, y: -134 }, drawing));
    return webpOfSvg(svg(size, filters, face), 90);
  }),
);

/** Three of a pack's stickers, the first in front. */
const covers = packs.map((pack, page) =>
  oneFile(`icons/stickers/pack-${page}.webp`, () => {
    // `place` picks character and mood together, so the cover matches the real sticker. It also
    // keeps the ids of the three drawings apart.
    const one = (place: number, x: number, y: number, big: number, turn: number) => {
      const drawing = drawn(pack[place], moodNames[place], `p${place}`, true);
      // Rimmed one by one and after scaling: overlapping stickers keep their own edges, equally
      // thick at 0.52 and at 0.7.
      return filtered('rim', placed({ x, y, scale: big, turn }, placed({ x: -128, y: -132 }, drawing)));
    };
    // Later ones cover earlier ones, so place 0 comes last.
    const fan = [one(1, 72, 84, 0.52, -14), one(2, 184, 84, 0.52, 14), one(0, 128, 162, 0.7, 0)];
    return webpOfSvg(svg(size, filters, ...fan), 90);
  }),
);

export default [...stickers, ...covers, ...faces] satisfies Recipe;
