// What stands between the lines and the stands.
import { softNoise } from '../tools/chance.ts';
import { block, board, cloth, cone, drum, foil } from '../tools/coated/forms.ts';
import { all, type Coat, coated, type Shape } from '../tools/coated/shape.ts';
import type { Vec3 } from '../tools/mesh.ts';
import { spaced } from '../tools/sheet.ts';
import { grid } from '../tools/solids/plain.ts';
import { boardRows } from './boards.ts';
import { practiceCones, televisionCamera } from './kit/sport.ts';
import { facingPitch } from './land.ts';
import type { Block } from './plan.ts';
import type { Theme } from './theme.ts';

const cornerFlag = (colour: string) =>
  all(
    cone({ foot: 0.025, top: 0.025, height: 1.61 }, '#F4F4F4', { sides: 6 }),
    cone({ foot: 0.13, top: 0.03, height: 0.08 }, '#F4F4F4', { sides: 6 }),
    foil([0, 1.58, 0, 1.2, 0.45, 1.38], colour).turn(35),
  );

/** The right one stands back: a replay's camera looks at the goal across that side. */
const propPlaces: Vec3[] = [
  [-5.625, 0, -2.375],
  [5.875, 0, -4.875],
];

/** Everything that a walking player has to go round, except the goals. */
export const obstacles = ({ props, stands, ground, obstacles: more }: Theme): Shape[] => [
  ...props.map((prop, k) =>
    prop()
      .turn(k ? -18 : 18)
      .fitted(2.065, 2.24)
      .at(...propPlaces[k]),
  ),
  televisionCamera().turn(-50).at(12.4, 0, -3.7),
  ...[0, 1, 2, 3].map(k =>
    cornerFlag(stands.seat)
      .size(k % 2 ? -1 : 1, 1, k < 2 ? 1 : -1)
      .at(k % 2 ? 19.9 : -19.9, 0, k < 2 ? -0.12 : 73.55),
  ),
  ...(ground.grain ? [] : [practiceCones().at(-9.5, 0, -4)]),
  ...(more?.() ?? []),
];

/** The props again, as high as houses, in the gaps between the stands that the cameras look into. */
export const cornerPieces = ({ props, corner, plan }: Theme) => {
  const [one, other] = props.map(prop => (corner ?? prop)().fitted(8.6, 6));
  const [x, far] = plan === 'day' ? [28.5, 83] : [25.2, 77];
  return all(
    facingPitch(one, -x, 0, -3.8, 18),
    facingPitch(one, x, 0, far, 10),
    facingPitch(other, -x, 0, far, 10),
  );
};

/** Two long shells with benches, between the boards and the right stand. */
export const dugouts = ({ stands }: Theme) => {
  const side = board([0.5, 0, 0.5, 1.45, 0.2, 1.9, -0.5, 2, -0.3, 0], 0.08, stands.trim).turn(90);
  const shell = cloth(
    1,
    4,
    (u, v) => [(u - 0.5) * 7.4, 2 * Math.cos(v * 1.57) ** 0.6, 0.5 - Math.sin(v * 1.57) ** 0.6],
    stands.trim,
  );
  const dugout = all(shell, side.at(3.7, 0).paired(), block(7, 0.5, 0.45, stands.seat)).turn(-90);
  return all(dugout.at(22.45, 0, 28), dugout.at(22.45, 0, 45));
};

export const drumHeight = 0.8;

/** A platform with a big drum for each short row beside the goal stand. */
export const drumStands = (blocks: Block[], { stands }: Theme) =>
  all(
    ...blocks.map(({ rows: [[[from, z], [to]]] }) =>
      all(
        block(Math.abs(to - from) + 0.3, drumHeight + 0.1, 1.5, stands.wall).at(0, -0.1, -0.2),
        all(drum(0.44, 0.5, stands.seat), drum(0.38, 0.52, '#F4F0E6'))
          .tip(78)
          .at(0, drumHeight + 0.4, 0.1),
      ).at((from + to) / 2, 0, z),
    ),
  );

/** Straight behind the goal even snow lies in blue shade. */
const shadedSnow = ([x]: Vec3) =>
  ['#AEC0E0', '#AEC0E0', '#BFCEE9', '#D3DFF3', '#E6EEFA'][Math.floor(Math.abs(x) / 2)] ?? '#F6FAFF';

/** Snow on the boards and at their feet. Behind the goal it stays low: balls roll there. */
export const snowOnBoards = () => {
  const drift = softNoise(52);
  const roll = (long: number, wide: number, high: number, piece: number, coat: Coat = '#F6FAFF') => {
    const steps = Math.round(long / piece);
    const points = [0, 1, 2, 3].flatMap(line =>
      spaced(-long / 2, long / 2, steps).map((x): Vec3 => {
        const swell = 0.4 + drift(x * 1.1 + 60, high * 90);
        return [
          x,
          [0, high * swell, high * swell, -0.12 * swell ** 2][line],
          [-0.5, -0.3, 0.4, 0.52][line] * wide,
        ];
      }),
    );
    return coated(grid(points, steps + 1), coat);
  };
  return all(
    ...boardRows.map(({ x, z, turn, long }, row) =>
      all(
        roll(long, 0.42, 0.08, row ? 1.2 : 0.4, row ? undefined : shadedSnow).up(1.07),
        roll(long, 0.8, 0.14, row ? 2 : 0.7, row ? undefined : shadedSnow).at(0, 0, 0.3),
      )
        .turn(turn)
        .at(x, 0, z),
    ),
  );
};
