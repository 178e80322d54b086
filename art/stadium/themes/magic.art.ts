// A school of wizards, whose towers float in the evening sky.
import { ball, block, boardStar, cone, dome, hoop, limb, turned } from '../../tools/coated/forms.ts';
import { all, halo, many, nth } from '../../tools/coated/shape.ts';
import { overLobby } from '../kit/heavens.ts';
import { turret } from '../kit/houses.ts';
import { flame } from '../kit/ornaments.ts';
import { arcade, awning } from '../kit/roofs.ts';
import { hours } from '../light.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Builds floating islands, crystal clusters and a wizard's belongings, and uses them for nearly
 * all the scenery in the theme. Crystals are drawn one unit high and islands take a radius, so
 * callers can work out heights and clearances directly from the sizes they pass. Islands carry
 * turrets or crystals, and the whole group is then lifted into the air. The same crystal cluster
 * serves as ornament, skyline and obstacle, so a change to its shape shows in all of them.
 */
const [violet, deep, gold, spark] = ['#7A5AD8', '#43308E', '#FFD86B', '#6AF0E0'];

const crystal = (colour: string) =>
  turned([0.1, 0, 0.2, 0.72, 0, 1], ['#5A44B8', colour], { sides: 5 }).glow(0.6);
/**
 * The small crystals are leaned and moved outward before around copies them. Without that offset
 * first, all three would grow from the same point as the tall one.
 */
const crystals = (colour: string) =>
  all(
    crystal(colour),
    crystal(colour).size(0.6).lean(-28).at(0.1, 0).around(3),
    halo(0.8, colour).at(0, 0.5, -0.2),
  );

/**
 * Books are 0.24 thick but stacked 0.245 apart, so their faces never coincide. The pages stop
 * short of the cover at the sides yet stand 0.02 proud at the front, where they show. The top book
 * ends at 0.73, and the hat's 0.76 leaves a little room for its tilted brim.
 */
const hatOnBooks = () =>
  all(
    many(3, k =>
      all(
        block(1.3, 0.24, 0.95, nth(['#B8384A', '#2E8A8A', '#C9862E'], k)),
        block(1.2, 0.15, 0.95, '#FBF0D8').at(0.02, 0.045, 0.02),
      )
        .turn(k * 16 - 14)
        .up(k * 0.245),
    ),
    all(
      cone({ foot: 0.8, top: 0.5, height: 0.09 }, deep, { sides: 14 }),
      limb([0, 0, 0, 0.48, 0, 0.5, 0, 0.3, 0.1, 0.95, 0, 0.15, 0.42, 1.1, 0, 0.02], [deep, violet], {
        sides: 10,
      }),
      cone({ foot: 0.49, top: 0.44, height: 0.14 }, gold, { sides: 12 }).up(0.08),
      boardStar(0.14, gold).glow().at(-0.05, 0.48, 0.31),
      boardStar(0.1, gold).glow().at(0.5, 0.98),
    )
      .lean(6)
      .up(0.76),
  );

/**
 * The brew's radius of 0.62 is slightly more than the rim's inner 0.6, and it starts below the
 * rim, so its edge is hidden. Bubbles are moved off centre before turning, which winds them upward
 * at 0, 140, 280, 60 and 200 degrees.
 */
const cauldron = () =>
  all(
    turned([0, 0.2, 0.55, 0.3, 0.78, 0.7, 0.62, 1.15, 0.72, 1.25, 0.6, 1.25], '#3E3858', { sides: 12 }),
    cone({ foot: 0.06, top: 0.12, height: 0.35 }, '#3E3858', { sides: 5 }).at(0, 0, 0.45).around(3),
    dome(0.62, 0.16, spark).glow().up(1.2),
    many(5, k =>
      ball(0.17 - k * 0.02, spark, { sides: 7 })
        .glow(0.8)
        .at(0.3, 1.45 + k * 0.16)
        .turn(k * 140),
    ),
    flame('#B44AF0', '#FFC8FF').size(0.5).at(0, 0, 0.6),
    halo(1.3, '#3AC0B0').at(0, 1.5, 0.2),
  );

/**
 * The ground is at height 0 and the rock hangs 1.1 radii below it. With radius 9 the turf is 1.08
 * thick, which is why the school's buildings start at height 1, just inside the turf.
 */
const island = (radius: number) =>
  all(
    turned([0, -1.1, 0.35, -0.7, 0.7, -0.45, 1, 0], ['#4A3470', '#8A6AA4'], { sides: 7 }),
    cone({ foot: 1.04, top: 0.95, height: 0.12 }, '#6ACBA8', { sides: 7 }),
  ).size(radius);

const school = () =>
  all(
    island(9),
    turret(3, 9, '#EADCF4', [deep, violet]).up(1),
    turret(1.7, 6.5, '#D8C8EC', [deep, violet]).at(4.8, 1, 1).paired(),
    hoop(6.5, 0.14, gold, { steps: 24, sides: 3 }).glow().tip(75).lean(14).up(12),
    crystals(spark).size(3.5).at(-2.5, 1, 6),
  );

export const theme: Theme = {
  id: 'magic',
  hour: hours.sunset,
  sky: { colours: ['#FFC4A4', '#B878B4', '#4A3690'], clouds: ['streaks', '#FFC0C8', '#8A5AB0'], stars: true },
  ground: { light: '#7A68C4', dark: '#6452B0', pattern: 'petals', drift: '#46B0B8', litter: [gold, spark] },
  stands: { masonry: 'blocks', wall: '#6A5A94', trim: '#C9A850', seat: '#2E8088', benches: true },
  boards: {
    ground: '#2A1E62',
    ink: gold,
    sign: 'M56 6A45 45 0 1 0 90 72A38 38 0 0 1 56 6zM74 22l5 12l13 1l-10 9l3 13l-11-7l-11 7l3-13l-10-9l13-1z',
    sponsors: ['Abrakado', 'Wand & Wick'],
  },
  fans: { shirts: ['#54449E', '#3A7E96', '#43368A'], hat: 'wizard' },
  land: '#5A4A94',
  props: [hatOnBooks, cauldron],
  ornament: k => crystals(nth([spark, '#FF9AE8'], k)),
  roof: arcade('#9A88C4', gold, 0.5),
  // Every island must be lifted by more than 1.1 times its radius to float. The school's rock
  // hangs 9.9 × 0.92, about 9.1, so at 16 its tip is still some 6.9 above the ground.
  landmark: () =>
    all(
      school().size(0.92).up(16),
      all(island(5), turret(1.6, 5, '#EADCF4', violet)).at(-27, 19),
      all(island(4.5), crystals('#FF9AE8').size(8)).at(26, 17),
      all(island(3), crystals(spark).size(5)).at(46, 23),
      island(2.4).at(-46, 25),
      halo(24, '#FFD8F0').at(0, 22, -12),
    ),
  // The rock reaches 9.9 down, so a lift of 11 leaves its tip only 1.1 clear of the ground.
  neighbour: () => school().up(11),
  skyline: (next, k) =>
    crystals(nth(['#D8A8F0', '#A8C8F8'], k))
      .size(13 + next() * 10)
      .glow(0.2),
  heavens: () =>
    all(overLobby(all(island(4), crystals(spark).size(6)), -25, 23), overLobby(island(2.5), 52, 26)),
  overhangs: () => [
    ...[-11, 11].map(x => awning(x, 3.9, [violet, gold])),
    ...[-6, 0, 6].map(x => awning(x, 7.45, [deep, violet])),
  ],
  // Each pair holds x and z, and the height is fixed at 0. As a cluster is one unit high, the
  // scale is also its height.
  obstacles: () =>
    [
      [-12.5, -3.5],
      [16.5, -3.5],
      [-12.5, 75],
      [16.5, 75],
    ].map(([x, z]) => crystals(spark).size(3.718).at(x, 0, z)),
};

export default stadiumRecipe(theme);
