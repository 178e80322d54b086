// Under floodlights by the river of a big city.
import { ball, block, hoop, lamp, limb, pane, turned, wire } from '../../tools/coated/forms.ts';
import { all, gores, many } from '../../tools/coated/shape.ts';
import { car } from '../kit/cars.ts';
import { fullMoon, overFarEnd, overLobby } from '../kit/heavens.ts';
import { lampString, streetLamp } from '../kit/ornaments.ts';
import { steelWing } from '../kit/roofs.ts';
import { city } from '../kit/skylines.ts';
import { floodlight } from '../kit/sport.ts';
import { hours } from '../light.ts';
import { stadiumRecipe } from '../stadium.ts';
import type { Theme } from '../theme.ts';

/**
 * Builds the shapes of a night-time city ground and gathers them, with colours and board
 * lettering, into one theme object. Small builders return fresh shapes when called; the theme
 * holds most of them uncalled, and stadiumRecipe turns the finished object into the default
 * export. The colours unpacked here are matched by position, so the order of the two lists must
 * agree.
 */
const [yellow, red, pale, steel, white] = ['#FFC53A', '#E0503C', '#9CC4E8', '#39456A', '#F4F6FA'];

/**
 * Serves twice: as a prop, and on the roof of cabHouse. The street lamp standing behind the car is
 * part of the shape, so it goes up to the roof as well.
 */
const taxi = () =>
  all(
    car(yellow, '#5C86C8'),
    pane(0.2, 0.16, '#22252E').row(9, 0.4).at(0, 0.98, 0.87),
    block(0.7, 0.3, 0.5, white).glow().at(-0.2, 2),
    lamp(0.2, '#FFF6D8').at(1.95, 0.9, 0.55),
    streetLamp(steel).size(3.7).at(-1.2, 0, -1.2),
  );

const sausageStand = () =>
  all(
    block(1.5, 0.75, 0.8, white, { bevel: 0.04 }).up(0.25),
    pane(0.14, 0.6, red).row(5, 0.28).at(0, 0.32, 0.41),
    hoop(0.22, 0.06, steel, { steps: 10 }).at(0.48, 0.28, 0.46).paired(),
    wire([0.68, 1, 0, 0.68, 1.7, 0], 0.025, white).paired(),
    turned([0, 1.6, 1.05, 1.6, 0.3, 1.9, 0, 1.9], gores(8, red, white), { sides: 8 }),
    lampString(1.7, 4, [yellow]).size(0.6).at(0, 1.56, 0.7),
    all(
      ball(0.2, '#E8B060').size(2.6, 1, 1),
      limb([-0.62, 0.2, 0.08, 0.08, 0, 0.1, 0.14, 0.11, 0.62, 0.2, 0.08, 0.08], red, { sides: 6 }),
    ).up(2.1),
  );

const bridge = () => {
  // Height of the main cable at x. It curves up from 11 at midspan to 29 at the tower, x = 26,
  // then falls in a straight line to 10.3 at x = 60. Both branches give 29 at 26, so the cable has
  // no step there.
  const cable = (x: number) => (x < 26 ? 11 + 18 * (x / 26) ** 2 : 29 - (x - 26) * 0.55);
  const tower = all(
    block(1.6, 30, 2, pale).row(2, 4),
    many(3, k => block(4, 1.5, 1.4, pale).up(15 + k * 6.5)),
    lamp(0.5, '#FF5A4A').up(31),
  );
  // Only one half is modelled, from x = 0 outward, and paired() mirrors it. The deck starts
  // exactly at 0 and the curve is level there, so the halves meet without a gap or kink.
  return all(
    tower.at(26, 0),
    block(62, 1.4, 5, pale).at(31, 8.4),
    wire(
      [0, 6, 12, 18, 23, 26, 29, 60].flatMap(x => [x, cable(x), 1.4]),
      0.3,
      pale,
    ),
    many(16, k => {
      // The sixteen hangers run from x = 1.8 to 54.3. Each takes its upper end from cable(x), so
      // it follows any change to the curve.
      const x = 1.8 + k * 3.5;
      return all(
        wire([x, 9, 1.4, x, cable(x), 1.4], 0.1, pale, { sides: 3 }),
        lamp(0.33, '#FFE9A8').at(x, cable(x), 2),
      );
    }),
  ).paired();
};

/** The cab company's house: three steps of lit floors, and a taxi on the roof. */
const cabHouse = () =>
  all(
    many(3, step => {
      // Steps are 9, 7 and 5 wide with feet at 0, 4.2 and 8.4. The top slab therefore ends at 8.4
      // + 4 + 0.35 = 12.75, just under the taxi at 12.8.
      const [wide, foot] = [9 - step * 2, step * 4.2];
      const windows = pane(0.9, 1.1, '#FFD98A')
        .glow()
        .row(5 - step, 1.6);
      return all(
        block(wide, 4.2, wide, '#5868A8'),
        block(wide + 0.5, 0.35, wide + 0.5, pale).up(4),
        many(2, floor => windows.at(0, 0.7 + floor * 1.7, wide / 2 + 0.05)),
      ).up(foot);
    }),
    taxi().fitted(4, 7).glow(0.7).up(12.8),
  );

export const theme: Theme = {
  id: 'night',
  hour: hours.night,
  sky: { colours: ['#5A6FB4', '#22397A', '#0C1740'], stars: true },
  ground: { light: '#5AB65E', dark: '#429A54', pattern: 'checks' },
  stands: { masonry: 'bricks', wall: '#4C5678', trim: '#2A3358', seat: '#2E4890' },
  boards: {
    ground: '#141C3E',
    ink: '#FFD45E',
    sign: 'M2 94V50h20V30h18V12l10-10l10 10v32h16V24h22v70zM28 40h7v9h-7zM46 24h8v10h-8zM46 46h8v10h-8zM83 36h8v10h-8zM9 60h7v9H9zM64 58h8v10h-8z',
    sponsors: ['Owlcab', 'NOKTA FM'],
  },
  fans: { shirts: ['#33488C', '#D9B040', '#263670'] },
  land: '#2A3858',
  props: [sausageStand, taxi],
  corner: () => streetLamp(steel),
  ornament: () => streetLamp(steel, '#FFF0C0'),
  roof: steelWing(steel, '#FFD45E'),
  landmark: () => all(bridge(), floodlight(22, 11).turn(-20).at(44, 0, 18).paired()),
  neighbour: cabHouse,
  skyline: city(['#2C3A70', '#38467E', '#24305E'], '#FFD98A', 32),
  heavens: () => all(overFarEnd(fullMoon(5), 4, 35, -22), overLobby(fullMoon(3), -6, 29)),
};

export default stadiumRecipe(theme);
