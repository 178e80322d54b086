// The skin that the kit leaves bare: arms, knees and neck.
import { type Mesh, merge } from '../../tools/mesh.ts';
import { bell, step } from '../../tools/sheet.ts';
import { arm, leg, neck, onSurface, pair, wrap } from './forms.ts';
import { inArea, skin } from './layout.ts';
import { shaded } from './shade.ts';

const arms = (fine: boolean) => {
  const left = wrap(arm, {
    stations: fine
      ? onSurface(0.33, 0.405, 0.445, 0.485, 0.54, 0.615, 0.68, 0.73)
      : onSurface(0.32, 0.44, 0.53, 0.69, 0.73),
    sides: fine ? 12 : 6,
    uv: (round, down) => inArea(skin.arm, round, down),
  });
  return shaded(pair(left, arm.shares), 'skin', ([x]) => step(0.43, 0.33, Math.abs(x)) * 0.75);
};

export const knees = (fine: boolean) => {
  const left = wrap(leg, {
    stations: fine ? onSurface(0.52, 0.45, 0.405, 0.365, 0.31) : onSurface(0.52, 0.4, 0.31),
    sides: fine ? 10 : 6,
    uv: (round, down) => inArea(skin.leg, round, down),
  });
  return shaded(
    pair(left, leg.shares),
    'skin',
    ([, y], normal) => step(0.41, 0.51, y) * 0.85 + bell(y - 0.4, 0.03) * step(0.5, 1, normal[2]) * 0.15,
  );
};

/** They cover the leg from the shorts down to the shoe. */
export const trouserLegs = () => {
  const left = wrap(leg, {
    stations: [
      [0.56, 0.03],
      [0.47, 0.04],
      [0.4, 0.038],
      [0.33, 0.032],
      [0.24, 0.026],
      [0.125, 0.036],
      [0.12, 0.03],
      [0.13, -0.01],
    ],
    uv: (round, down) => inArea(skin.leg, round, down),
  });
  return shaded(
    pair(left, leg.shares),
    'cloth',
    ([x], normal) => step(0.3, 1, -normal[0] * Math.sign(x)) * 0.3,
  );
};

const throat = (fine: boolean) =>
  shaded(
    wrap(neck, {
      stations: fine ? onSurface(1.45, 1.38, 1.28) : onSurface(1.45, 1.28),
      sides: fine ? 12 : 6,
      uv: (round, down) => inArea(skin.neck, round, down),
    }),
    'skin',
    ([, y]) => 0.35 + step(1.28, 1.42, y) * 0.5,
  );

export const armsAndNeck = (fine: boolean): Mesh => merge(arms(fine), throat(fine));
