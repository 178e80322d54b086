// Midnight at the fair, with the sky full of rockets.
import { banded, block, boardStar, cone, disc, hoop, patch, turned, wire } from '../../tools/coated/forms.ts';
import { all, gores, halo, many, nth } from '../../tools/coated/shape.ts';
import { overFarEnd, overLobby } from '../kit/heavens.ts';
import { strings, tents } from '../kit/roofs.ts';
import { city } from '../kit/skylines.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Puts together a night fair of rockets, a big wheel and glowing bursts, and the theme that shows
 * them. One builder makes the bursts for the sky and for the small wheel among the props, and one
 * makes the rockets for the crate and the ornaments. Colours are mostly picked by a running number
 * from a short shared list, so neighbours differ.
 */
const [pink, gold, cyan, violet, white] = ['#FF5AA8', '#FFD45E', '#5AE0FF', '#9A6AFF', '#F8F4FF'];
/**
 * Cabins, crate, bursts and ornaments pick from this list by number, and litter and roof take it
 * whole. A change in its order or length therefore shows in all of them.
 */
const lights = [pink, gold, cyan, '#7CF08A'];

/**
 * Everything is drawn for radius 1 and scaled at the end. With 18 rays the long streaks are 20
 * degrees apart, and the short ones and the dots are leaned by 180 / 18 = 10 degrees to fall into
 * the gaps. The dots reach 1.12 and the halo 1.5 times the radius, so leave more room than the
 * radius alone.
 */
const burst = (radius: number, colour: string, rays = 18) => {
  // Used twice below, so it counts on the shape methods giving a new shape and leaving this one as
  // it was. It starts at 0.3, which keeps the middle of the burst open.
  const streak = patch([0, 0.3, 0.028, 0.92, 0, 1, -0.028, 0.92], [colour, '#FFFFFF']).glow();
  return all(
    streak.spokes(rays),
    streak
      .size(0.62)
      .lean(180 / rays)
      .spokes(rays),
    disc(0.03, colour, { sides: 4 })
      .glow()
      .at(0, 1.12)
      .lean(180 / rays)
      .spokes(rays),
    halo(1.5, colour).at(0, 0, -0.05),
  ).size(radius);
};

/**
 * The stick ends at 0.5 inside the body, which runs from 0.42 to 0.82, where the tip begins. Body
 * and tip take the same number of sides so that their edges line up.
 */
const rocket = (colour: string, sides = 8) =>
  all(
    turned([0.015, 0, 0.015, 0.5], '#D9B484', { sides: 4 }),
    banded({ foot: 0.09, top: 0.09, height: 0.4, count: 3 }, [colour, white], { sides }).up(0.42),
    turned([0, 0.82, 0.14, 0.82, 0, 1.06], gold, { sides }),
  );

/**
 * The rockets stand on the ground inside the crate and lean by 21, 7, -7 and -21 degrees. Odd ones
 * are larger and further back.
 */
const rocketCrate = () =>
  all(
    block(1.2, 0.6, 0.8, '#B8343E'),
    boardStar(0.2, gold).glow(0.5).at(0, 0.3, 0.41),
    many(4, k =>
      rocket(nth(lights, k))
        .size(1.6 + (k % 2) * 0.35)
        .lean(21 - k * 14)
        .at(k * 0.12 - 0.18, 0, (k % 2) * -0.2),
    ),
  );

/**
 * The hub is turned up to face forward, and the wheel sits 0.1 before the post, at its top of 1.3.
 */
const fireWheel = () =>
  all(
    cone({ foot: 0.4, top: 0.3, height: 0.2 }, violet, { sides: 8 }),
    cone({ foot: 0.05, top: 0.04, height: 1.3 }, white, { sides: 5 }),
    all(
      burst(0.72, gold, 12),
      turned([0.26, 0, 0, 0.06], gores(8, pink, white), { sides: 8 })
        .glow()
        .tip(90),
    ).at(0, 1.3, 0.1),
  );

/**
 * The cabins are placed by sine and cosine, 30 degrees apart on the ring of radius 13, because
 * spokes would tilt them; this way they hang upright. Cabin 3, for example, sits at x = 13, level
 * with the hub. The hub is lifted to 17.5, where the legs meet, which leaves the lowest cabin 1.9
 * above the ground.
 */
const bigWheel = () =>
  all(
    wire([7, 0, -1, 0, 17.5, -1], 0.5, white).paired(),
    all(
      hoop(13, 0.25, cyan, { steps: 24, sides: 4 }).glow(),
      hoop(8, 0.18, pink, { steps: 20, sides: 3 }).glow(),
      wire([0, 0, 0, 0, 13, 0], 0.13, white, { sides: 3 }).glow(0.7).spokes(12),
      boardStar(2.4, gold).glow().at(0, 0, 0.6),
      halo(7, gold).at(0, 0, 1),
      many(12, k =>
        all(
          cone({ foot: 0.9, top: 1.3, height: 1.1 }, nth(lights, k), { sides: 6 }).up(-2.6),
          cone({ foot: 1.4, top: 0, height: 0.9 }, nth(lights, k), { sides: 6 }).up(-0.8),
          halo(2.6, nth(lights, k)).at(0, -1.2, 1.2),
        )
          .glow(0.7)
          .at(13 * Math.sin((k * Math.PI) / 6), 13 * Math.cos((k * Math.PI) / 6), 1),
      ),
    ).up(17.5),
  );

export const theme: Theme = {
  id: 'fireworks',
  hour: { shade: [0.7, 0.58, 0.95], sun: [0.96, 0.88, 1] },
  sky: { colours: ['#6A2E94', '#2E1668', '#120A34'], stars: true },
  ground: { light: '#3E9C78', dark: '#2C8470', pattern: 'rays', drift: '#5A44A8', litter: lights },
  stands: { masonry: 'stripes', wall: '#48307E', trim: '#D94A94', seat: '#6A3AA8' },
  boards: {
    ground: '#24124E',
    ink: '#FF9AD0',
    sign: 'M50 0l5 36L78 10L62 42L98 34L66 52L96 72L61 61L70 96L50 66L30 96L39 61L4 72L34 52L2 34L38 42L22 10L45 36z',
    sponsors: ['KABOOMI', 'Sparkla'],
  },
  fans: { shirts: ['#7A44B0', '#C84A90', '#5A3694'], hat: 'party' },
  land: '#2A1C54',
  props: [rocketCrate, fireWheel],
  ornament: k => rocket(nth(lights, k), 5).lean(k % 2 ? 10 : -10),
  roof: strings(lights, true),
  // The tents call gives a function, so a second pair of brackets is needed to get the shape.
  landmark: () => all(bigWheel(), tents(pink, white)().size(2.2).at(32, 3, 0).paired()),
  neighbour: bigWheel,
  skyline: city(['#2A1A5E', '#38226E'], '#FFB0D8', 19),
  // Size and place are read from parallel lists, which need six entries for the far end and three
  // for the lobby; a missing one would pass undefined on.
  heavens: () =>
    all(
      many(6, k =>
        overFarEnd(
          burst([11, 7, 9, 12, 6, 8][k], nth(lights, k)),
          [-36, -58, -76, 38, 60, 76][k],
          [31, 36, 24, 31, 24, 33][k],
          -12,
        ),
      ),
      many(3, k => overLobby(burst([8, 5.5, 6][k], nth(lights, k)), [-32, -8, 34][k], [24, 28, 29][k])),
    ),
};

export default stadiumRecipe(theme);
