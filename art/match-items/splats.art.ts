// What lands on the player's screen. It stays until the kick is over, so it gets thinner: the player must still be able
// to aim.
import { clamp01, lerp, smoothstep } from '../../src/base/numbers.ts';
import type {
  SplatAnimation,
  SplatPiece,
  SplatShape,
} from '../../src/features/match-items/effects/splats/animation.ts';
import { seededRandom } from '../../src/sim/random.ts';
import { litFromLeft, outwards } from '../tools/pen/blends.ts';
import {
  disc,
  faint,
  filtered,
  line,
  outlined,
  path,
  placed,
  polygonPath,
  rect,
} from '../tools/pen/marks.ts';
import { onCircle } from '../tools/pen/signs.ts';
import { webpOfSvg } from '../tools/picture.ts';
import { oneFile } from '../tools/recipe.ts';
import { several } from '../tools/several.ts';
import { blurFilter, centred, rounded, splash, strewnBetween } from './shapes.ts';

/**
 * Edges in units whose y grows downwards, so top is the smaller of the two heights. It serves both
 * for places in the picture and for places on the page.
 */
type Box = [left: number, top: number, right: number, bottom: number];

/**
 * Goes round from the top left by way of the top right. Both `xy` and `uv` are made here, so the
 * nth corner of one belongs to the nth corner of the other.
 */
const corners = ([left, top, right, bottom]: Box): SplatShape['xy'] => [
  [left, top],
  [right, top],
  [right, bottom],
  [left, bottom],
];
/**
 * Goes back through Number so that zeros at the end drop out of the JSON: 0.50 is written as 0.5.
 */
const short = (value: number, digits = 2) => Number(value.toFixed(digits));

/**
 * The place and scale at which a blot comes to rest, not those at which it bursts.
 */
type Blot = { x: number; y: number; size: number };
/**
 * `frames` must be more than 11, because the run is divided by `frames - 11`. `slides` is a
 * distance in screen units, of which each blot takes 0.4 to 1.4 times.
 */
type Landing = { frames: number; slides: number; opacity: [fresh: number, settled: number]; seed: number };

/** The blots burst on the glass one after the other, and then run down it a little. */
const landing = (blots: Blot[], { frames, slides, opacity, seed }: Landing): SplatAnimation => {
  // Drawn once for each blot and outside `frameOf`, so a blot keeps its turn, delay and slide
  // through all frames. One more draw, or blots in another order, would change the blots that
  // follow.
  const random = seededRandom(seed).next;
  const pieces = blots.map(blot => ({
    ...blot,
    turn: random() * 2 * Math.PI,
    delay: random() * 3,
    slide: slides * (0.4 + random()),
  }));
  // Pieces keep the order of `blots` in every frame, so the overlaps do not flicker.
  const frameOf = (frame: number) =>
    pieces.map(({ x, y, size, turn, delay, slide }): SplatPiece => {
      // Quick at first, then slowing, over four frames. Without delay, frame 0 is already at 1 -
      // 0.75³ = 0.58 and frame 3 at 1. A delay of 2.5 gives 0 up to frame 1 and 0.33 in frame 2.
      // With delays below 3, each blot is full by frame 6, before the run starts.
      const burst = 1 - (1 - clamp01((frame + 1 - delay) / 4)) ** 3;
      // Stays 0 up to frame 10 and reaches 1 exactly in the last frame: of 48 frames that is
      // number 47, and 37 / 37 = 1.
      const run = smoothstep(clamp01((frame - 10) / (frames - 11)));
      // A blot bursts 1.3 times too large and draws in to its own size while it runs.
      const scale = size * burst * lerp(1.3, 1, run);
      const [cos, sin] = [Math.cos(turn) * scale, Math.sin(turn) * scale];
      // Ends at 1.14, so a blot that has run is a little longer than a fresh one.
      const sag = 1 + 0.14 * run;
      // Both cosines come first and then both sines, the same order as in `pumpkin`. Without the
      // sag it would be a plain turn and scale.
      const matrix = [cos, cos * sag, sin * sag, -sin].map(part => short(part));
      // Starts `slide` units above the blot's place and ends on it: with y 300 and slide 46 it
      // goes from 254 to 300.
      const place = [Math.round(x), Math.round(y + slide * (run - 1))];
      return [
        0,
        [matrix[0], matrix[1], matrix[2], matrix[3], place[0], place[1]],
        [1, 1, 1, short(burst * lerp(...opacity, run))],
      ];
    });
  // Both boxes measure 216 by 211, so the page is not stretched, only its empty margin is cut off.
  // Whatever a page draws more than about 105 units from its middle is lost.
  const shapes = [{ xy: corners([-108, -105.5, 108, 105.5]), uv: corners([20, 22, 236, 233]) }];
  return { fps: 30, pageSize: [256, 256], shapes, frames: several(frames, frameOf) };
};

/** Spread evenly over the whole screen, so that every throw covers some of it and none covers all. */
const tomatoBlots = () => {
  // A fixed seed, so each build gives the same blots.
  const random = seededRandom(11).next;
  // Six columns and four rows of cells, each 320 units wide and high.
  return several(24, cell => {
    const [column, row] = [cell % 6, Math.floor(cell / 6)];
    // Odd rows are shifted by 0.4 of a cell so that the columns do not line up. Cell 8 is column 2
    // in row 1: its x lies between 800 and 928, its y between 384 and 576.
    const [x, y] = [
      (column + 0.1 + (row % 2) * 0.4 + random() * 0.4) * 320,
      (row + 0.2 + random() * 0.6) * 320,
    ];
    return { x, y, size: 0.95 + random() * 0.6 };
  });
};

/**
 * Each entry is x, y and size. Moving an entry also gives it another turn, delay and slide, since
 * `landing` draws these in the order of the list.
 */
const snowBlots = [
  [1335, 243, 2.2], [845, 1052, 2.2], [1909, 1024, 2.2], [250, 200, 1.8], [790, 260, 1.7], [1820, 300, 1.7], [480, 620, 1.9],
  [1060, 640, 1.9], [1600, 660, 1.8], [60, 700, 1.4], [300, 1060, 1.8], [1380, 1080, 1.7], [2160, 640, 1.5], [1100, 1380, 1.3],
].map(([x, y, size]) => ({ x, y, size })); // biome-ignore format: a table

/** Melts its shapes into one wet puddle, with a darker edge and a shine on its swell. */
const juicy = `<filter id="juicy" x="-20%" y="-20%" width="140%" height="140%" color-interpolation-filters="sRGB">
<feGaussianBlur stdDeviation="2.4"/><feColorMatrix values="1 0 0 0 0 0 1 0 0 0 0 0 1 0 0 0 0 0 14 -5.5" result="puddle"/>
<feGaussianBlur stdDeviation="3" result="swell"/>
<feFlood flood-color="#8f0a0c"/><feComposite in2="swell" operator="out"/><feComposite in2="puddle" operator="atop" result="edged"/>
<feSpecularLighting in="swell" surfaceScale="6" specularConstant=".8" specularExponent="40"><feDistantLight azimuth="235" elevation="42"/></feSpecularLighting>
<feComposite in2="edged" operator="atop"/></filter>`;

/** Juice that has shot out: [where to in turns, how far, how thick]. */
const squirts = [
  [0.02, 88, 6], [0.09, 62, 8], [0.15, 95, 5], [0.2, 72, 4], [0.31, 58, 10], [0.43, 80, 5], [0.52, 56, 7],
  [0.6, 92, 7], [0.66, 68, 4], [0.79, 54, 9], [0.88, 76, 5],
].map(([turns, reach, thick]) =>
  path('#e0241a', polygonPath([onCircle(turns - 0.05, 36), onCircle(turns - 0.005, reach), onCircle(turns + 0.005, reach), onCircle(turns + 0.05, 36)])) +
  disc('#e0241a', ...onCircle(turns, reach), thick)); // biome-ignore format: a table

const tomatoPage = centred(
  256,
  128,
  juicy,
  litFromLeft('pulp', '#ff5a36', '#ec2c1c', '#d41a16'),
  blurFilter('soft', 2.5),
  '<g filter="url(#juicy)">',
  ...squirts,
  path(
    'url(#pulp)',
    rounded(several(11, lobe => onCircle(lobe / 11, 46 + 34 * Math.sin(lobe * lobe * 1.7) ** 2))),
  ),
  strewnBetween({ seed: 5, count: 9, near: 78, far: 98 }, (at, share) =>
    disc('#e0241a', ...at, 3 + 2.5 * share),
  ),
  '</g>',
  // Its chambers, each with a few seeds in their jelly.
  ...[
    { turn: 20, scale: 1.1, seeds: 4 },
    { turn: 135, scale: 0.85, seeds: 3 },
    { turn: 250, scale: 1, seeds: 4 },
  ].map(({ turn, scale, seeds }, chamber) =>
    placed(
      { turn },
      placed(
        { x: 3, y: -22, scale },
        faint(
          0.7,
          filtered('soft', path('#ff8a48', splash({ seed: chamber + 4, arms: 5, outer: 22, inner: 15 }))),
        ),
        strewnBetween({ seed: chamber + 9, count: seeds, near: 5, far: 14 }, ([x, y], vary) =>
          placed(
            { x, y, turn: vary * 120 - 60 },
            outlined('#ffe9a0', '#d9701a', 0.6, 'M0-5C3-1 3 4 0 4S-3-1 0-5z'),
          ),
        ),
      ),
    ),
  ),
  // Shreds of its skin.
  ...[75, 200, 310].map(degrees =>
    placed(
      { turn: degrees },
      placed(
        { y: -38 },
        path('#b80f12', 'M-17 5Q-6-10 18 0L9 3L5 9L-3 4z'),
        faint(0.8, line('#ffb0a0', 1.6, 'M-10 0Q-3-5 7-3')),
      ),
    ),
  ),
);

/**
 * Painted from back to front: mist, the soft lump, its bumps, each over a bluish shadow a little
 * below it, and crumbs. Squaring `share` keeps many crumbs small: 0.5 gives a radius of 1.6, where
 * 4 is the most. The farthest crumb ends at 104, just inside what `landing` cuts out.
 */
const snowPage = centred(
  256,
  128,
  litFromLeft('snow', '#ffffff', '#f4faff', '#c4defa'),
  blurFilter('mist', 9),
  blurFilter('soft', 1.6),
  faint(0.6, filtered('mist', disc('#eaf5ff', 0, 0, 70))),
  faint(0.92, filtered('soft', path('url(#snow)', splash({ seed: 3, arms: 17, outer: 92, inner: 56 })))),
  strewnBetween(
    { seed: 6, count: 26, near: 8, far: 52 },
    ([x, y], share) =>
      faint(0.7, filtered('soft', disc('#b4d2f5', x + 1.5, y + 2.5, 6 + 8 * share))) +
      filtered('soft', disc('#fff', x, y, 6 + 8 * share)),
  ),
  strewnBetween({ seed: 7, count: 70, near: 62, far: 100 }, (at, share) =>
    faint(0.9, disc('#fff', ...at, 0.8 + 3.2 * share ** 2)),
  ),
);

/** The eyes lie over the two halves of the goal, and the mouth over the ball. */
const carved =
  'M-36 52Q-200 70-372 44Q-310-110-190-186Q-80-110-36 52zM36 52Q200 70 372 44Q310-110 190-186Q80-110 36 52z' +
  'M-330 104L-210 122L-180 150L-140 112L-60 100H60L140 112L180 150L210 122L330 104Q280 226 130 240L100 204L66 246H-66L-100 204L-130 240Q-280 226-330 104z';

/**
 * The mask cuts the face out of everything in the group, the lines along its edge included. So
 * only the outer half of each line remains: 16, 12 and 4.5 units, one over the other, which gives
 * a rim that brightens towards the hole.
 */
const pumpkinPage = centred(
  1024,
  512,
  outwards('flesh', { 0: '#c85a0c', 0.55: '#7a2c06', 0.97: '#000' }),
  blurFilter('glow', 22),
  blurFilter('soft', 5),
  `<mask id="shell">${rect('#fff', -512, -512, 1024, 1024)}${path('#000', carved)}</mask>`,
  '<g mask="url(#shell)">',
  rect('url(#flesh)', -512, -512, 1024, 1024),
  ...several(9, rib =>
    faint(
      0.45,
      filtered('soft', line('#1c0800', 9, `M0-520C${(rib - 4) * 150}-380 ${(rib - 4) * 150} 380 0 520`)),
    ),
  ),
  strewnBetween({ seed: 2, count: 34, near: 270, far: 440 }, ([x, y], share) =>
    placed({ x, y, turn: share * 360 }, faint(0.45, path('#e8b868', 'M0-15C10-4 9 11 0 11S-10-4 0-15z'))),
  ),
  faint(0.75, filtered('glow', line('#ff8a1a', 56, carved))),
  line('#b84a08', 32, carved),
  line('#ffa52e', 24, carved),
  line('#ffd670', 9, carved),
  '</g>',
);

/** The pumpkin is larger than the head and sways on it. */
const pumpkin = (): SplatAnimation => {
  // `edge` is half the page, so the picture is drawn at its own size; `far` is how far the
  // surround reaches.
  const [edge, far] = [512, 1500];
  // Above, below, left and right of the page. They meet its edges without overlap, so swaying
  // uncovers nothing beside the pumpkin.
  const bands: Box[] = [
    [-far, -far, far, -edge],
    [-far, edge, far, far],
    [-far, -edge, -edge, edge],
    [edge, -edge, far, edge],
  ];
  // Five boxes in one shape, so they move as one. `xy` and `uv` must list them in the same order.
  // The bands have an empty box at 0, 0 and so repeat the colour in the page's top left corner.
  const shape = {
    xy: [[-edge, -edge, edge, edge] as Box, ...bands].flatMap(corners),
    uv: [[0, 0, 1024, 1024] as Box, ...bands.map((): Box => [0, 0, 0, 0])].flatMap(corners),
  };
  // At 24 frames a second this lasts about 6.7 seconds.
  const frames = several(160, (frame): SplatPiece[] => {
    // With whole cycles, frame 160 would equal frame 0, so the sway can repeat without a jump.
    const wave = (cycles: number, shift = 0) => Math.sin((frame / 160) * cycles * 2 * Math.PI + shift);
    // The scale stays between 0.95 and 1.05, the tilt within 0.05 radians, about 3 degrees.
    const [scale, tilt] = [1 + 0.05 * wave(3, 1), 0.05 * wave(2, 0.8)];
    // Four digits, because the bands reach 1500 units out: rounding to two could shift their ends
    // by 7.5 units from frame to frame, which would show as a tremble.
    const [cos, sin] = [short(Math.cos(tilt) * scale, 4), short(Math.sin(tilt) * scale, 4)];
    // The middle wanders from 410 to 550 across and from 292 to 332 down.
    return [[0, [cos, cos, sin, -sin, short(480 + 70 * wave(2), 1), short(312 + 20 * wave(3), 1)]]];
  });
  return { fps: 24, pageSize: [1024, 1024], shapes: [shape], frames };
};

/**
 * Each key names both files of a splat, its page and its animation.
 */
const splats = {
  tomato: {
    page: tomatoPage,
    // 1.6 seconds at 30 frames a second, with slides of 18 to 64 units.
    animation: () => landing(tomatoBlots(), { frames: 48, slides: 46, opacity: [0.96, 0.76], seed: 1 }),
  },
  snowball: {
    page: snowPage,
    animation: () => landing(snowBlots, { frames: 54, slides: 30, opacity: [0.8, 0.58], seed: 2 }),
  },
  pumpkin: { page: pumpkinPage, animation: pumpkin },
};

/**
 * The frames are worked out only when a recipe runs, whereas the pages are already put together on
 * import.
 */
export default Object.entries(splats).flatMap(([name, { page, animation }]) => [
  oneFile(`icons/itemfx/${name}.webp`, () => webpOfSvg(page, 84)),
  oneFile(`icons/itemfx/${name}.json`, () => JSON.stringify(animation())),
]);
