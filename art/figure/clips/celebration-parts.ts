// What the celebrations of the library have in common.
import type { Vec3 } from '../../tools/mesh.ts';
import type { Move, MoveKey } from '../move.ts';
import { arms, armsHigh, at, body, fists, type Part, rest, sorted } from './gestures.ts';

/** Begins at rest and comes back to it; `end` is for those that end in another place or turned. */
export const celebrationTo = (end: Part, length: number, ...keys: MoveKey[]): Move => ({
  length,
  base: rest,
  keys: sorted(
    at(0, rest, { looseL: 0, looseR: 0, spin: [0, 0, 0] }),
    ...keys,
    at(length, rest, { looseL: 0, looseR: 0, spin: [0, 0, 0], shift: [0, 0, 0] }, end),
  ),
});

export const celebration = (length: number, ...keys: MoveKey[]) => celebrationTo({}, length, ...keys);

const cheering: Part = { ...body(0.7, [0, 0, 0], [-8, 0, 0], [-4, 0, 0]), ...fists, ...armsHigh };

/** For the winner of a match, who stays as it ends for as long as the result is shown. */
export const winning = (length: number, ...keys: MoveKey[]) => celebrationTo(cheering, length, ...keys);

export const crisp = (length: number, ...keys: MoveKey[]): Move => ({
  ...celebration(length, ...keys),
  manner: 'crisp',
});

export const still: Vec3 = [0, 0, 0];

/** Beats that go from one side to the other. */
export const beats = (
  from: number,
  gap: number,
  count: number,
  pose: (side: 1 | -1, n: number) => Part,
): MoveKey[] => Array.from({ length: count }, (_, n) => at(from + n * gap, pose(n % 2 ? -1 : 1, n)));

export const straightDown = arms(0.13, -0.45, 0.02, 0);
