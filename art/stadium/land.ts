// The country round the stadium: flat ground up to the sky, what grows on it, and what stands on the horizon.
import { chance } from '../tools/chance.ts';
import { dome } from '../tools/coated/forms.ts';
import { all, coated, many, type Shape } from '../tools/coated/shape.ts';
import type { Vec3 } from '../tools/mesh.ts';
import { spaced } from '../tools/sheet.ts';
import { grid } from '../tools/solids/plain.ts';
import { lawn } from './ground.ts';
import { skyShell } from './sky.ts';
import type { Theme } from './theme.ts';

/** Places a thing so that it faces the pitch. */
export const facingPitch = (shape: Shape, x: number, y: number, z: number, towardsZ = 30) =>
  shape.turn((Math.atan2(-x, towardsZ - z) * 180) / Math.PI).at(x, y, z);

/** From the lawn's edge out to the sky. */
const plain = (colour: string) => {
  const { xMin, xMax, zMin, zMax } = lawn;
  const corners = [xMin, zMax, xMax, zMax, xMax, zMin, xMin, zMin, xMin, zMax, xMax, zMax];
  const points = [0, 0.2, 0.5, 1].flatMap(out =>
    spaced(0, 4, 32).map((along): Vec3 => {
      const [side, angle] = [Math.floor(along), ((along - 0.5) * Math.PI) / 2];
      const edge = (axis: number) =>
        corners[side * 2 + axis] + (corners[side * 2 + 2 + axis] - corners[side * 2 + axis]) * (along - side);
      const [x, z] = [Math.sin(angle) * skyShell.halfX, skyShell.z + Math.cos(angle) * skyShell.halfZ];
      return [edge(0) + (x * 1.02 - edge(0)) * out, -0.03, edge(1) + (z * 1.02 - edge(1)) * out];
    }),
  );
  return coated(grid(points, 33), colour);
};

/** With the wide plan everything outside stands farther away. */
const spread = ({ plan }: Theme) => (plan === 'day' ? 11 : 0);

export const countryside = (theme: Theme) => {
  const { land, skyline, flora } = theme;
  const next = chance(9);
  const onRing = (shape: Shape, turns: number, halfX: number, halfZ: number, middle: number) =>
    facingPitch(
      shape,
      Math.sin(turns * Math.PI * 2) * halfX,
      -0.1,
      middle + Math.cos(turns * Math.PI * 2) * halfZ,
    );
  // The horizon is nearer behind the match goal, so things are smaller there.
  const horizon = many(30, k =>
    onRing(
      skyline(next, k).size(0.82 + 0.18 * Math.cos((k / 30) * Math.PI * 2)),
      (k + next() * 0.6) / 30,
      122 + (k % 2) * 12,
      102 + (k % 2) * 8,
      56,
    ),
  );
  const grown = many(flora ? 70 : 0, k => {
    const [turns, out] = [(k + next()) / 70, spread(theme) + next() * 20];
    // Nothing grows in front of the landmark and its neighbour.
    const behind = Math.abs(turns - 0.5) > 0.42 || Math.abs(turns - 0.655) < 0.045 ? 30 : 0;
    return onRing(flora!(next, k), turns, 60 + out + behind, 76 + out * 0.6 + behind, 36.7);
  });
  return all(plain(land), horizon, grown);
};

/** Where the keeper's camera and the lobby's look over the stands. */
export const landmarks = (theme: Theme) => {
  const out = spread(theme);
  const hill = theme.stands.steep ? 7 : 5;
  const neighbour = all(
    dome(17, hill + 0.6, theme.land),
    theme
      .neighbour()
      .fitted(21.5 + out * 0.3 - hill, 27)
      .up(hill),
  );
  return all(
    theme
      .landmark()
      .turn(180)
      .at(0, -0.1, 118 + out),
    facingPitch(neighbour, -58 - out, -0.1, -9, 20),
  );
};
