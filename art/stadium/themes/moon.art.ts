// A base in a crater, with the Earth overhead.
import {
  ball,
  banded,
  block,
  board,
  cone,
  disc,
  dome,
  drum,
  hoop,
  lamp,
  levelHoop,
  limb,
  pane,
  patch,
  rock,
  turned,
} from '../../tools/coated/forms.ts';
import { all, gores, many } from '../../tools/coated/shape.ts';
import { overFarEnd, overLobby, sun } from '../kit/heavens.ts';
import { lattice, pennant } from '../kit/houses.ts';
import { awning } from '../kit/roofs.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Assembles a rocket, an astronaut, domed buildings and a dish into a lunar base, with planets
 * hung in a starry sky. The models are drawn at very different scales: the rocket is one unit high
 * and the dish about the same, while the habitat is over sixteen. Callers therefore have to choose
 * sizes to bring them together, as the landmark and the neighbour do. The planets are flat patches
 * layered in front of a disc, and small z steps decide which layer is seen.
 */
const [white, grey, orange, glass] = ['#F4F7FF', '#8A92AC', '#F0622E', '#58D0FF'];

/**
 * Fins and nozzle aside, the outline ends at height 1, so the size given is the rocket's height.
 * Hull and nose share the edge at radius 0.115, height 0.78. The orange band is about 0.006 wider
 * than the hull and is widened again by 1.02, so that it is not lost in the white. Portholes step
 * back from z 0.178 to 0.161 as the hull narrows, staying just outside it.
 */
const rocket = () =>
  all(
    turned([0.09, 0.1, 0.14, 0.2, 0.175, 0.42, 0.16, 0.62, 0.115, 0.78], white, { sides: 14 }),
    turned([0.115, 0.78, 0.06, 0.91, 0, 1], orange, { sides: 14 }),
    turned([0.162, 0.3, 0.174, 0.36], orange, { sides: 14 }).size(1.02, 1, 1.02),
    board([0.14, 0.42, 0.3, 0.24, 0.33, 0, 0.25, 0.13, 0.11, 0.18], 0.03, orange).around(4),
    many(2, k =>
      all(hoop(0.05, 0.014, grey, { steps: 10, sides: 4 }), disc(0.05, glass).glow()).at(
        0,
        0.5 + k * 0.15,
        0.178 - k * 0.017,
      ),
    ),
    cone({ foot: 0.1, top: 0.07, height: 0.07 }, grey).up(0.04),
  );

/**
 * The visor is narrower than the helmet but moved forward, so its front at about 0.46 comes
 * through the helmet's 0.43 and only that part shows. The arms are separate limbs because their
 * poses differ: one is raised to 1.45, the other ends at x -0.7 beside the flag pole at -0.74.
 */
const astronaut = () =>
  all(
    ball(0.38, white).size(1, 1.15, 0.85).up(0.85),
    block(0.66, 0.7, 0.3, grey, { bevel: 0.06 }).at(0, 0.6, -0.36),
    ball(0.43, white, { sides: 12 }).up(1.55),
    ball(0.33, ['#1E2858', '#F2B04A']).size(1.05, 0.85, 0.8).at(0, 1.55, 0.2),
    block(0.3, 0.2, 0.1, orange).at(0, 0.82, 0.3),
    all(
      cone({ foot: 0.15, top: 0.17, height: 0.6 }, white, { sides: 8 }),
      ball(0.19, grey, { sides: 7 }).size(1, 0.7, 1.3).at(0, 0.1, 0.06),
    )
      .at(0.18, 0)
      .paired(),
    limb([0.3, 1.08, 0, 0.13, 0.58, 1.15, 0.05, 0.12, 0.68, 1.45, 0.08, 0.12], white, { sides: 6, steps: 2 }),
    limb([-0.3, 1.08, 0, 0.13, -0.52, 0.92, 0.05, 0.12, -0.7, 1, 0.1, 0.12], white, { sides: 6, steps: 2 }),
    ball(0.14, orange, { sides: 6 }).at(0.69, 1.53, 0.08),
    pennant(orange).size(-1.6, 1.6, 1.6).turn(-70).at(-0.74, 0, 0.1),
  );

/**
 * The bowl's outline runs out to 0.45 and back along the inside, which gives it thickness. It is
 * tipped first and turned second, so the turn changes the direction it faces and leaves its
 * elevation alone.
 */
const dish = () =>
  all(
    cone({ foot: 0.2, top: 0.05, height: 0.6 }, grey, { sides: 4 }),
    all(
      turned([0, 0, 0.28, 0.06, 0.45, 0.2, 0.26, 0.1, 0, 0.05], white, { sides: 14 }),
      turned([0.015, 0, 0.01, 0.4], grey, { sides: 3 }),
      rock(0.045, orange).glow().up(0.42),
    )
      .tip(52)
      .turn(25)
      .up(0.62),
  );

/**
 * The layers stack without gaps: wall to 7, window band to 8.1, dome to 16.1, with the lamp just
 * above. The band's radius is 0.1 more than the wall's so that it stands out. Fourteen gores match
 * the fourteen sides, giving each face of the dome a single colour.
 */
const habitat = () =>
  all(
    drum(9, 7, grey, { sides: 14 }),
    drum(9.1, 1.1, glass, { sides: 14 }).glow().up(7),
    dome(9, 8, gores(14, white, '#D4DCF0'), { sides: 14 }).up(8.1),
    lamp(0.4, '#FF5A4A').up(16.6),
  );

/**
 * Land lies at z 0.02 and clouds at 0.04, so the clouds pass in front. All points stay within
 * radius 1, the furthest land point being about 0.95 out, otherwise land would stick out past the
 * globe. The cloud positions come from two lists of four indexed by k, so adding a cloud means
 * extending both.
 */
const earth = () =>
  all(
    sun(1, '#2E7CE0', '#2A56B8'),
    patch(
      [
        -0.75, 0.5, -0.4, 0.82, -0.05, 0.7, -0.2, 0.45, -0.05, 0.3, -0.35, 0.1, -0.15, -0.1, 0.05, -0.3, -0.2,
        -0.8, -0.38, -0.4, -0.5, 0, -0.8, 0.2,
      ],
      '#5ECB6E',
    )
      .glow()
      .at(0, 0, 0.02),
    patch(
      [0.25, 0.6, 0.6, 0.7, 0.92, 0.25, 0.7, 0.1, 0.75, -0.3, 0.5, -0.6, 0.42, -0.1, 0.2, 0.1, 0.38, 0.35],
      '#7CD06A',
    )
      .glow()
      .at(0, 0, 0.02),
    many(4, k =>
      disc(0.05, white)
        .size(5 - (k % 2), 1, 1)
        .glow()
        .at([-0.4, 0.4, 0.1, -0.5][k], [0.4, -0.2, 0.86, -0.55][k], 0.04),
    ),
  );

export const theme: Theme = {
  id: 'moon',
  hour: { shade: [0.66, 0.68, 0.9], sun: [1, 1, 1] },
  sky: { colours: ['#2A2858', '#12102E', '#08071A'], stars: true },
  ground: { light: '#9A9EB4', dark: '#747892', pattern: 'craters', grain: 'grit' },
  stands: { masonry: 'rivets', wall: '#646C8C', trim: '#D86034', seat: '#39426A' },
  boards: {
    ground: '#161A3C',
    ink: '#8AE0FF',
    sign: 'M50 2Q72 22 68 58L84 78V92L62 78H38L16 92V78L32 58Q28 22 50 2zM50 28a9 9 0 1 0 .1 0zM42 83h16L50 99z',
    sponsors: ['ORBITTO', 'Krater Cheese'],
  },
  fans: { shirts: ['#B8C0D4', '#C9663A', '#9AA4BE'], hat: 'space' },
  land: '#8A8EA6',
  props: [astronaut, rocket],
  ornament: () =>
    all(
      banded({ foot: 0.09, top: 0.03, height: 0.9, count: 4 }, [orange, grey], { sides: 5 }),
      levelHoop(0.14, 0.02, glass, { steps: 6, sides: 3 }).glow().up(0.62),
      lamp(0.06, glass).up(0.95),
    ),
  // Four cells at 1.45 spacing span 5.65 of the panel's 6, and two rows end at 2.87 of its 3, so a
  // border stays visible. The panel is tipped before it is raised, which keeps its lower edge at
  // the post. Copies stand 7.25 apart, leaving 1.25 between panels.
  roof: () =>
    all(
      cone({ foot: 0.12, top: 0.12, height: 2.4 }, grey, { sides: 4 }),
      all(
        block(6, 3, 0.12, '#C9D0E4'),
        many(2, k =>
          pane(1.3, 1.3, ['#1E3A9A', '#3E6AD8'])
            .glow(0.6)
            .row(4, 1.45)
            .at(0, 0.12 + k * 1.45, 0.08),
        ),
      )
        .tip(-20)
        .at(0, 1.4, 0.5),
    ).row(2, 7.25),
  // The rocket stands at x -4 and its hull is about 4.7 wide to each side at the height of the
  // orange arm. The arm spans -14.5 to -7.5, so it reaches from the tower into the hull. Moving
  // the rocket or the tower means adjusting the arm.
  landmark: () =>
    all(
      rocket().size(29).at(-4, 4),
      lattice(3, 27, orange).at(-15, 0),
      block(7, 0.6, 1.5, orange).at(-11, 21),
      habitat().at(-34, 0, 2),
      habitat().size(0.8).at(16, 0, 4),
      dish().size(17).at(48, 0, 4),
    ),
  // At 0.04 the habitat's radius shrinks from 9 to 0.36, in proportion to the dish beside it.
  neighbour: () => all(dish(), habitat().size(0.04).at(-0.65, 0)),
  // The outline rises to a rim, drops inside to height 9 and ends in a floor at 6, forming a
  // crater. A draw of 0.5 puts the rim at 13.5. The rim starts from 9 so that draws of zero or
  // more never put it below the inner edge.
  skyline: next => turned([24, 0, 13, 9 + next() * 9, 10, 9, 0, 6], ['#565A78', '#B4B8CC'], { sides: 9 }),
  // The ring's radius of 4.4 against the planet's 2.6 leaves a visible gap between them. Planet
  // and ring are grouped before being placed, so they move as one.
  heavens: () =>
    all(
      overFarEnd(earth().size(10), 33, 30),
      overLobby(earth().size(6), -22, 27),
      overFarEnd(
        all(
          sun(2.6, '#E8B87A', '#5A4030'),
          hoop(4.4, 0.3, '#F4DCB0', { steps: 20, sides: 3 }).glow().tip(72).lean(20),
        ),
        -58,
        33,
      ),
    ),
  overhangs: () => [awning(9, 3.9, [orange, white])],
};

export default stadiumRecipe(theme);
