// The limbs of a plain white toy. A kit's picture shows them where something sits on bare skin, which would float else.
import { arm, leg, onSurface, pair, wrap } from '../../figure/body/forms.ts';
import { shaded } from '../../figure/body/shade.ts';
import type { Mesh } from '../../tools/mesh.ts';
import { bell, step } from '../../tools/sheet.ts';
import { dyed } from '../materials.ts';

const white = '#dfe4f0';

/** They end in round fists. */
export const toyArms = (): Mesh => {
  const left = wrap(arm, {
    stations: [
      ...onSurface(0.33, 0.405, 0.445, 0.485, 0.54, 0.6),
      [0.65, -0.004],
      [0.662, 0.004],
      [0.685, 0.018],
      [0.715, 0.025],
      [0.745, 0.018],
      [0.768, -0.002],
      [0.78, -0.024],
      [0.784, -0.05],
    ],
    sides: 16,
  });
  return dyed(
    shaded(
      pair(left, arm.shares),
      'cloth',
      ([x], normal) =>
        step(0.45, 0.34, Math.abs(x)) * 0.6 +
        bell(Math.abs(x) - 0.655, 0.012) * 0.4 +
        step(0, -1, normal[1]) * 0.3,
    ),
    white,
  );
};

export const toyLegs = (): Mesh => {
  const left = wrap(leg, { stations: onSurface(0.52, 0.45, 0.405, 0.365, 0.31), sides: 16 });
  return dyed(
    shaded(pair(left, leg.shares), 'cloth', ([, y]) => step(0.39, 0.5, y) * 0.7),
    white,
  );
};
