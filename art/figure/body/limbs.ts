// The skin that the kit leaves bare: arms, knees and neck.
import { type Mesh, merge } from '../../tools/mesh.ts';
import { bell, step } from '../../tools/sheet.ts';
import { arm, leg, neck, onSurface, pair, wrap, wrist } from './forms.ts';
import { inArea, skin } from './layout.ts';
import { shaded } from './shade.ts';

/**
 * Wraps skin around the arm, leg and neck forms, with more stations and sides when fine is set,
 * and bakes in shade that deepens toward the clothes. Arms and legs are built once, on the left,
 * and paired before shading, which is why the arm's shade goes by the absolute x.
 */
const arms = (fine: boolean) => {
  const left = wrap(arm, {
    stations: fine
      ? onSurface(0.33, 0.405, 0.445, 0.485, 0.54, 0.615, wrist, 0.72)
      : onSurface(0.32, 0.44, 0.53, wrist, 0.72),
    sides: fine ? 12 : 6,
    turns: [-90, 270],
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
  // Two shades add up: one deepens from height 0.41 to 0.51, toward the shorts, and a faint one,
  // weighted 0.15, lies around 0.4 on skin that faces forward.
  return shaded(
    pair(left, leg.shares),
    'skin',
    ([, y], normal) => step(0.41, 0.51, y) * 0.85 + bell(y - 0.4, 0.03) * step(0.5, 1, normal[2]) * 0.15,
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
