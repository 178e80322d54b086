// The brim of a hat.
import { radians } from '../../../src/base/numbers.ts';
import type { Vec2 } from '../../tools/mesh.ts';
import { sheet, spaced, straight } from '../../tools/sheet.ts';

type Brim = {
  reach: number | ((turnDeg: number) => number);
  rise?: (turnDeg: number, out: number) => number;
  from?: number;
  turns?: Vec2;
  columns?: number;
};

/** Level round the y axis, with two sides. `rise` bends it; `out` is 0 at the crown and 1 at the edge. */
export const brim = ({ reach, rise = () => 0, from = 0.25, turns = [-180, 180], columns = 24 }: Brim) => {
  const section: Vec2[] = [[0, 1], [0.5, 1], [0.93, 1], [1, 0], [0.93, -1], [0.5, -1], [0, -1]]; // biome-ignore format: a table
  const farAt = (turn: number, out: number) =>
    from + ((typeof reach === 'number' ? reach : reach(turn)) - from) * out;
  return sheet({
    us: spaced(...turns, columns),
    vs: spaced(0, 6, 6),
    at: (turn, row) => {
      const [out, side] = straight(section, row);
      const far = farAt(turn, out);
      return [Math.sin(radians(turn)) * far, rise(turn, out) + side * 0.011, Math.cos(radians(turn)) * far];
    },
    uv: (turn, row) => [0.5 + turn / 360, 0.75 + straight(section, row)[0] * 0.24],
  });
};
