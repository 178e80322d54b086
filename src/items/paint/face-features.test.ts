/*
 * Tries out fitting eyes and mouths to skin tones, and keeping them above face paint, on flat
 * faces with a few odd pixels. The functions change their first argument in place, so the cases
 * read single pixels back from it.
 */
import { expect, it } from 'vitest';
import { fitFeature, type Pixels, restoreFeatures } from './face-features.ts';

/**
 * As wide as the units in which places are measured, so coordinates here need no scaling.
 */
const size = 512;
const [skin, tone, paint] = [
  [220, 137, 112],
  [67, 14, 8],
  [0, 90, 255],
];

/**
 * A spot of three values stays opaque; a fourth value sets its alpha.
 */
const face = (colour: number[], spots: [x: number, y: number, colour: number[]][] = []): Pixels => {
  const data = Uint8ClampedArray.from({ length: size * size * 4 }, (_, at) => colour[at % 4] ?? 255);
  for (const [x, y, spot] of spots) data.set(spot, (y * size + x) * 4);
  return { data, width: size, height: size };
};

const colourAt = ({ data }: Pixels, x: number, y: number) => [
  ...data.subarray((y * size + x) * 4).slice(0, 3),
];

it('puts new eyes on a toned face without their patch of default skin, and takes the old ones away', () => {
  const toned = face(tone, [[200, 120, [255, 255, 255]]]);
  // Blue is 34 off the skin, just enough for full weight (16 + 18); then 16 off, which still
  // counts as skin; then alpha 7, below the faintest that counts.
  const eyes = face(skin, [
    [300, 120, [220, 137, 146]],
    [301, 120, [220, 137, 128]],
    [302, 120, [0, 0, 0, 7]],
  ]);
  fitFeature(toned, face(skin), eyes, 'eyes');
  expect([200, 300, 301, 302].map(x => colourAt(toned, x, 120))).toEqual([tone, [220, 137, 146], tone, tone]);
});

it('leaves no light rim round a dark line on a dark face, and keeps a brown iris as it is', () => {
  const brown = [110, 68, 56];
  // The block is 7 pixels wide and the soft edge reaches 2, so x = 200 gives up its share of skin
  // while the centre, 203, keeps its colour.
  const iris = Array.from({ length: 49 }, (_, k): [number, number, number[]] => [
    200 + (k % 7),
    120 + Math.floor(k / 7),
    brown,
  ]);
  const toned = face(tone);
  fitFeature(toned, face(skin), face(skin, iris), 'eyes');
  expect(colourAt(toned, 200, 123)[0]).toBeLessThan(tone[0]);
  expect(colourAt(toned, 203, 123)).toEqual(brown);
});

it('a shadow that fades into the skin fades into a dark face as well', () => {
  // Darkens over 20 columns, then stays at 20 for ten more.
  const shadow = Array.from({ length: 30 * 12 }, (_, k): [number, number, number[]] => {
    const deep = Math.min(1, ((k % 30) + 1) / 20);
    return [200 + (k % 30), 120 + Math.floor(k / 30), skin.map(value => value * (1 - deep) + 20 * deep)];
  });
  const toned = face(tone);
  fitFeature(toned, face(skin), face(skin, shadow), 'eyes');
  for (let x = 200; x < 230; x++) expect(colourAt(toned, x, 126)[0]).toBeLessThanOrEqual(tone[0] + 2);
});

it('colours bought brows, but no pupil, as a magic skin tells at the foot of its face', () => {
  const [dark, ink] = [
    [30, 20, 20],
    [47, 122, 58],
  ];
  // The spot at (28, 488) differs from the bare skin at (128, 488), which marks a magic skin. Its
  // ink has full strength at row 90 and none from row 120 down, so the pupil at 140 stays dark.
  const toned = face([75, 88, 74], [[28, 488, ink]]);
  fitFeature(
    toned,
    face(skin),
    face(skin, [
      [200, 90, dark],
      [200, 140, dark],
    ]),
    'eyes',
  );
  const [brow, pupil] = [90, 140].map(row => colourAt(toned, 200, row));
  expect(brow[1]).toBeGreaterThan(90);
  expect(Math.max(...pupil)).toBeLessThan(40);
});

it("the light on a bought mouth's lower lip is warm on people's skins, and has a magic skin's own colour", () => {
  const [blue, ink] = [
    [127, 200, 255],
    [47, 111, 214],
  ];
  // The light is 18, 32 and 34 above the skin, within the limits for lit skin; the toothpick's red
  // is 35 above, over the limit of 26.
  const [light, toothpick] = [
    [238, 169, 146],
    [255, 230, 168],
  ];
  const mouth = face(skin, [
    [256, 228, light],
    [270, 228, toothpick],
  ]);
  const [dark, magic] = [face(tone), face(blue, [[28, 488, ink]])].map(toned => {
    fitFeature(toned, face(skin), mouth, 'mouth');
    return [256, 270].map(x => colourAt(toned, x, 228));
  });
  expect(dark).toEqual([light, toothpick]);
  expect(magic[0].every((part, channel) => part >= blue[channel])).toBe(true);
  expect(magic[1]).toEqual(toothpick);
});

it('brings eyes and mouth back over face paint, and nothing else', () => {
  const dark = [30, 20, 20];
  // An eye, the mouth, a dark spot outside both, and a place in the eye's region that is left as
  // bare skin below.
  const spots: [number, number][] = [
    [200, 120],
    [256, 220],
    [256, 400],
    [210, 120],
  ];
  const painted = face(paint);
  restoreFeatures(
    painted,
    face(
      skin,
      spots.slice(0, 3).map(([x, y]) => [x, y, dark]),
    ),
  );
  expect(spots.map(([x, y]) => colourAt(painted, x, y))).toEqual([dark, dark, paint, paint]);
});
