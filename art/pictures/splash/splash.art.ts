// The first picture of the game: a shot, a dive, and the name between them. The loading bar lies over the plain grass
// at the bottom.
import { readFileSync } from 'node:fs';
import sharp from 'sharp';
import { brand } from '../../../src/text/words/brand.ts';
import { downwards, outwards, rightwards } from '../../tools/pen/blends.ts';
import { disc, faint, filtered, oval, path, rect, times } from '../../tools/pen/marks.ts';
import { photograph, type View } from '../../tools/photo.ts';
import { letters, type Size, svg, webpOfPixels } from '../../tools/picture.ts';
import { oneFile, type Recipe } from '../../tools/recipe.ts';
import { finished, type Painting, painting } from '../../tools/relief.ts';
import { chance } from '../../tools/sound/sound.ts';
import { paintBall } from '../match-ball.ts';
import { paintWordMark } from '../word-mark.ts';
import { type Player, player } from './players.ts';

const size = { width: 1600, height: 900 };
/**
 * Boards are painted at twice their final size and finished() brings them down again. Sizes and
 * radii on a board are therefore multiplied by this, while places in the splash are not.
 */
const finer = 2;

const layer = async (board: Painting, left: number, top: number) => {
  const [width, height] = [board.width / finer, board.height / finer];
  const input = await sharp(Buffer.from(finished(board, finer)), { raw: { width, height, channels: 4 } })
    .png()
    .toBuffer();
  return { input, left, top };
};

/** The evening that the title shows as well, out of focus. */
const evening = () =>
  sharp(readFileSync(new URL('../../../src/features/arrival/title/winter.svg', import.meta.url)))
    .resize(size.width, size.height)
    .flatten({ background: '#0d2a73' })
    .blur(5)
    .modulate({ saturation: 1.1 })
    .png()
    .toBuffer();

const light = {
  sun: [0.35, 0.9, 0.7] as [number, number, number],
  rim: [0.45, 0.62, 0.95] as [number, number, number],
};

/**
 * Takes the final size and enlarges it itself, so callers pass plain picture pixels.
 */
const portrait = async (who: Player, view: View, { width, height }: Size) =>
  photograph([await player(who)], view, { width: width * finer, height: height * finer }, light);

/**
 * Placed at 0, 200 in the splash, its lower edge falls on 200 + 700 = 900, the bottom of the
 * picture. A new height needs a new place.
 */
const shooter = { width: 560, height: 700 };
const shooterPortrait = () =>
  portrait(
    { kind: 'girl', kit: 'home', tone: 0, clip: 'st_shoot_00', seconds: 1.66 },
    { from: [-0.3, 0.9, 7.6], to: [0.68, 1, 3.85], degrees: 36 },
    shooter,
  );
/**
 * Placed at 900, this one reaches 900 + 720 = 1620, so its last 20 columns fall outside the
 * splash.
 */
const keeper = { width: 720, height: 600 };
const keeperPortrait = () =>
  portrait(
    { kind: 'boy', kit: 'keeper', tone: 1, clip: 'gk_flyup_45_nb', seconds: 0.1 },
    { from: [-0.5, 0.2, 3.9], to: [-0.6, 0.5, 0.4], degrees: 38, roll: 17 },
    keeper,
  );

/**
 * The cube favours small flakes: a draw of 0.5 counts as 0.125, which for 1.2 to 4.5 gives a
 * radius of about 1.6. The draws share one sequence, so an added or moved call to next()
 * rearranges the later flakes.
 */
const flakes = (count: number, seed: number, [small, large]: [number, number]) => {
  const next = chance(seed);
  return times(count, () => {
    const radius = small + (large - small) * next() ** 3;
    const flake = disc('#fff', next() * size.width, next() * size.height, radius);
    return faint(0.35 + next() * 0.55, flake);
  });
};

/**
 * Works only in a drawing that defines the blend named shade, as behind does.
 */
const shadow = (x: number, y: number, wide: number, high: number) => oval('url(#shade)', x, y, wide, high);

/**
 * The end of the trail and the place of the painted ball both follow from this, so the ball can
 * move without coming loose from its trail.
 */
const ball = { x: 800, y: 560, radius: 66 };

/**
 * Later marks cover earlier ones. The trail widens from 10 at its start to 124 at the ball, which
 * is 132 across, so its blunt end disappears behind the ball.
 */
const behind = svg(
  size,
  outwards('shade', { 0: ['#052012', 0.7], 1: ['#052012', 0] }),
  outwards('halo', { 0: ['#fff3c4', 0.75], 0.5: ['#8fd4ff', 0.3], 1: ['#8fd4ff', 0] }),
  rightwards('trail', { 0: ['#ffe27a', 0], 1: ['#fff6d0', 0.95] }),
  downwards('night', {
    0: ['#05102b', 0.35],
    0.3: ['#05102b', 0],
    0.7: ['#05102b', 0],
    1: ['#05102b', 0.55],
  }),
  rect('url(#night)', 0, 0, 1600, 900),
  oval('url(#halo)', 800, 300, 700, 300),
  shadow(268, 822, 150, 26),
  shadow(1280, 806, 250, 30),
  flakes(150, 3, [1.2, 4.5]),
  '<filter id="soft"><feGaussianBlur stdDeviation="7"/></filter>',
  filtered(
    'soft',
    path(
      'url(#trail)',
      `M330 664Q560 566 ${ball.x} ${ball.y - ball.radius + 4}V${ball.y + ball.radius - 4}Q560 632 330 674Z`,
    ),
  ),
);

/**
 * Fewer but larger flakes than behind, with radii up to 11, to give depth in front of the players.
 */
const inFront = svg(
  size,
  letters(brand.studio, {
    x: 800,
    y: 432,
    size: 34,
    weight: 700,
    style: 'fill="#fff" stroke="#05102b" stroke-width="9" stroke-linejoin="round" paint-order="stroke"',
  }),
  flakes(34, 8, [2.5, 11]),
);

/**
 * The name, the players and the ball are painted separately and then stacked. The order matters
 * where they overlap: the name spans 380 to 1240 and so covers part of the keeper's layer from 900
 * on, while the shooter and the ball come after the name.
 */
const splash = async () => {
  const name = painting({ width: 860 * finer, height: 265 * finer });
  await paintWordMark(name, { unit: (860 / 672) * finer });
  const shot = painting({ width: 160 * finer, height: 160 * finer });
  paintBall(shot, { x: 80 * finer, y: 80 * finer, radius: ball.radius * finer, turn: [0.7, 0.5, 0.4] });

  const picture = await sharp(await evening())
    .composite([
      { input: Buffer.from(behind) },
      await layer(await keeperPortrait(), 900, 296),
      await layer(name, 380, 120),
      await layer(await shooterPortrait(), 0, 200),
      await layer(shot, ball.x - 80, ball.y - 80),
      { input: Buffer.from(inFront) },
    ])
    .webp({ quality: 84, effort: 5, smartSubsample: true })
    .toBuffer();
  return picture;
};

/** The two players without the background: the title shows them after the splash has gone. */
const cutOut = async (board: Painting, asked: Size) => webpOfPixels(finished(board, finer), asked, 84);

/**
 * The separate players use the same portraits and sizes as the splash, so a change of pose or view
 * reaches both.
 */
export default [
  oneFile('brand/splash.webp', splash),
  oneFile('brand/shooter.webp', async () => cutOut(await shooterPortrait(), shooter)),
  oneFile('brand/keeper.webp', async () => cutOut(await keeperPortrait(), keeper)),
] satisfies Recipe;
