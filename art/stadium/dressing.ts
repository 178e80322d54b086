// Roofs and ornaments on the stands.
import { all, many } from '../tools/coated/shape.ts';
import { length, mix, subtract, type Vec3 } from '../tools/mesh.ts';
import { facingPitch } from './land.ts';
import type { Line } from './ribbon.ts';
import type { Terrace } from './terrace.ts';
import type { Theme } from './theme.ts';

/** Places at even steps along a line, half a step from its ends. */
const along = (line: Line, apart: number): Vec3[] => {
  const runs = line.slice(1).map((point, k) => length(subtract(point, line[k])));
  const long = runs.reduce((sum, run) => sum + run);
  const count = Math.max(1, Math.round(long / apart));
  return Array.from({ length: count }, (_, k) => {
    let [left, piece] = [((k + 0.5) / count) * long, 0];
    while (left > runs[piece]) left -= runs[piece++];
    return mix(line[piece], line[piece + 1], left / runs[piece]);
  });
};

const bayWidth = 14.5;

/** A little inside the back wall, so that no sole lies in one plane with its top. */
const footing = (terrace: Terrace): Line => terrace.topLine().map(([x, y, z]) => [x, y - 0.02, z]);

/** Roofs over the long stands. The first bay on the left stays open, since the lobby looks out there. */
export const roofs = (terraces: Terrace[], { roof }: Theme) =>
  all(
    ...terraces.flatMap(terrace => {
      if (!roof || (terrace.side !== 'left' && terrace.side !== 'right')) return [];
      const line = footing(terrace);
      const bays = along(line, bayWidth);
      const stretch = Math.abs(bays[1][2] - bays[0][2]) / bayWidth;
      const nearest = Math.min(...bays.map(([, , z]) => z));
      return bays
        .filter(([x, , z]) => x > 0 || z > nearest)
        .map(([x, y, z], k) =>
          roof(k)
            .size(stretch, 1, 1)
            .turn(x < 0 ? 90 : -90)
            .at(x, y, z),
        );
    }),
  );

export const ornaments = (terraces: Terrace[], { ornament, roof }: Theme) => {
  const onTop = terraces
    .flatMap(terrace =>
      along(footing(terrace), terrace.side === 'goal' ? 11 : 7.25).map(at => ({ at, side: terrace.side })),
    )
    .filter(({ side, at }) => !roof || (side !== 'right' && (side !== 'left' || at[2] < 14)))
    .map(({ at }, k) => facingPitch(ornament(k).size(2.4), ...at));
  const left = terraces.find(({ side }) => side === 'left')!;
  const inFront = along(left.lineAt(0, -0.3, 1.08), 6)
    .filter(([, , z]) => z < 46)
    .map((at, k) =>
      ornament(k)
        .size(1.6)
        .turn(90)
        .at(...at),
    );
  // Beside the posts and at the edge of the shooter's picture, never behind the goal's mouth.
  const behindGoal = many(4, k => ornament(k).size(1.35).at([5, 8.1, 11.5, 16][k], 1.08, -7.7).paired());
  return all(...onTop, ...inFront, behindGoal);
};
