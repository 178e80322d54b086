// A quiet temple in a bamboo grove, behind its great red gate.
import { ball, block, board, cone, dome, levelHoop, turned, wire } from '../../tools/coated/forms.ts';
import { all, type Coat, halo, many } from '../../tools/coated/shape.ts';
import { pagoda } from '../kit/houses.ts';
import { paperLantern } from '../kit/ornaments.ts';
import { bamboo } from '../kit/plants.ts';
import { hours } from '../light.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Puts together a temple scene whose recurring part is the red gate, drawn at many sizes from its
 * half-width, clearance and thickness. The same builder frames the gong, forms the roofs, stands
 * before the neighbouring temple and spans the walk. The theme at the end collects these shapes
 * for stadiumRecipe. Because the gate derives its beams from its three arguments, a change to its
 * formula alters all of those uses.
 */
const [red, black, stone, jade, paper] = ['#E8502E', '#2E2A30', '#AEB0A4', '#3E8A74', '#FFF4D8'];
const gold: Coat = ['#D9981E', '#FFE27A'];

/** Its posts stand `half` to each side; the lower beam's underside is at `clear`. */
const gate = (half: number, clear: number, thick: number) =>
  all(
    all(
      cone({ foot: thick * 0.6, top: thick * 0.5, height: clear + thick * 2.4 }, red),
      cone({ foot: thick * 0.7, top: thick * 0.68, height: clear * 0.12 }, black),
    )
      .at(half, 0)
      .paired(),
    block(half * 2 + thick * 3, thick * 0.6, thick * 0.5, red).up(clear),
    block(thick * 1.1, thick * 1.6, thick * 0.6, gold).up(clear + thick * 0.6),
    many(2, k =>
      board(
        [
          0,
          0,
          half,
          0.1 * thick,
          half + thick * (2 + k * 0.6),
          thick * 0.6,
          half + thick * (2.3 + k * 0.6),
          thick * 1.25,
          half,
          0.7 * thick,
          0,
          0.6 * thick,
        ],
        thick * (1 + k * 0.3),
        k ? black : red,
      )
        .paired()
        .up(clear + thick * (2 + k * 0.6)),
    ),
  );

/**
 * sides goes to all three lathed parts so that their faces line up. The roof starts at 0.77, just
 * below the top of the lit box at 0.78, leaving no slit.
 */
const stoneLantern = (sides = 6) =>
  all(
    turned([0.26, 0, 0.24, 0.08, 0.1, 0.14, 0.09, 0.45, 0.26, 0.55, 0, 0.56], stone, { sides }),
    turned([0.16, 0.55, 0.16, 0.78], '#FFD070', { sides }).glow(),
    turned([0, 0.77, 0.38, 0.77, 0.14, 0.92, 0.04, 0.97, 0.07, 1.04, 0, 1.12], [stone, '#7A9A6A'], { sides }),
    halo(0.45, '#FFC860').at(0, 0.66, 0.2),
  );

/**
 * The disc, its boss and its rim are modelled lying flat and tipped upright as one group. It is
 * centred at 0.82 with radius 0.54, so it hangs clear of the beam at 1.5; the wires bridge the
 * space between.
 */
const gong = () =>
  all(
    gate(0.75, 1.5, 0.15),
    all(
      dome(0.54, 0.08, gold, { sides: 16 }),
      dome(0.2, 0.16, gold),
      levelHoop(0.54, 0.04, '#A8701E', { steps: 16 }),
    )
      .glow(0.3)
      .tip(90)
      .up(0.82),
    wire([0.15, 1.5, 0, 0.12, 1.32, 0], 0.015, black).paired(),
  );

const temple = () =>
  all(
    pagoda({ storeys: 3, wide: 14, high: 6, shrink: 0.22 }, gold, jade, '#FFE27A').glow(0.4),
    turned([0.7, 0, 0.3, 1, 0.6, 1.6, 0.15, 2.2, 0, 5], gold, { sides: 6 }).up(20),
  );

/** The gate over the far goal has a plaque that hangs a metre lower than its beam. */
const gateOverTheWalk = () => ({
  shape: all(gate(19.2, 12.04, 1.5), block(4, 1.2, 0.5, paper).up(11.04))
    .turn(180)
    .at(0, 0, 77.6),
  boxes: [
    { xMin: -21.5, xMax: 21.5, zMin: 76.5, zMax: 78.75, bottom: 12.04 },
    { xMin: -2, xMax: 2, zMin: 77.25, zMax: 78, bottom: 11.04 },
  ],
});

export const theme: Theme = {
  id: 'shrine',
  hour: hours.golden,
  sky: { colours: ['#FFF0BC', '#F0E4B8', '#84C0D0'], clouds: ['streaks', '#FFFBE8', '#F4ECCC'] },
  ground: { light: '#7AA860', dark: '#629656', pattern: 'rings', drift: '#D8D2B4', litter: ['#B8CC6A'] },
  stands: { masonry: 'stakes', wall: '#8AA058', trim: '#C9482E', seat: '#7A5A3C', benches: true },
  boards: {
    ground: '#2A4E40',
    ink: '#FFD890',
    sign: 'M0 12Q50 26 100 12L94 30H78V42H90V52H78V96H66V52H34V96H22V52H10V42H22V30H6zM34 31V42H45V31zM55 31V42H66V31z',
    sponsors: ['Matcha Ma', 'Koi & Crane'],
  },
  fans: { shirts: ['#4A6E8A', '#E4DCC4', '#3A5A74'], hat: 'reed' },
  land: '#7AA860',
  props: [() => all(stoneLantern(8).size(2.3, 1.8, 2.3), bamboo().size(2.1).at(-0.6, 0, -0.4)), gong],
  // The wrapper matters: passing stoneLantern itself would turn the index k into its number of
  // sides.
  ornament: k => (k % 2 ? stoneLantern(4) : paperLantern('#FF9A3A')),
  // The two gates stand 7.25 apart, but each upper beam reaches 2.4 + 0.5 × 2.9 = 3.85 to either
  // side, so neighbouring tips cross by 0.45. The paper lamps reach up to 2.4, under the beams at
  // 2.6.
  roof: () => all(gate(2.4, 2.6, 0.5).row(2, 7.25), ball(0.4, paper, { sides: 6 }).glow().row(2, 7.25).up(2)),
  // The temple is scaled before it is raised, so the lift stays 4 and sinks it one unit into the
  // plinth, which is 5 high. The bamboo alternates sides while moving outward: x = -30, 34, -38
  // and so on to 50.
  landmark: () =>
    all(
      temple().size(1.15).up(4),
      cone({ foot: 17, top: 14, height: 5 }, stone, { sides: 4 }),
      many(6, k =>
        bamboo()
          .size(24 + (k % 3) * 3)
          .at((k % 2 ? 1 : -1) * (30 + k * 4), 0, 6),
      ),
    ),
  neighbour: () => all(temple().at(0, 0, -5), gate(7, 8, 1.3).at(0, 0, 9)),
  // Two tall rocks, each with its own draw. A draw of 0.5 gives scale 0.9 and so a height of 27.
  skyline: next =>
    many(2, k =>
      turned([11, 0, 9, 14, 7, 24, 4, 29, 0, 30], ['#9AB49A', '#5E9470'], { sides: 7 })
        .size(0.6 + next() * 0.6)
        .at(k * 14 - 7, 0, k * 5),
    ),
  flora: next => bamboo().size(15 + next() * 6),
  // Besides its shape, this overhang carries boxes written by hand from the gate's numbers. The
  // lower beam is 19.2 × 2 + 1.5 × 3 = 42.9 wide, which the box covers with ±21.5, and the bottoms
  // repeat the clearance 12.04 and the plaque's 11.04. Changing the gate means changing the boxes
  // too.
  overhangs: () => [gateOverTheWalk()],
};

export default stadiumRecipe(theme);
