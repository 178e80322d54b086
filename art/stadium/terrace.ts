// One wing of the stands: steps, seats and stairs, built round the rows where the crowd stands.
import { type Mesh, merge, type Vec2, type Vec3 } from '../tools/mesh.ts';
import type { Block, Wing } from './plan.ts';
import { cut, cutsOf, face, type Line, ribbon } from './ribbon.ts';
import type { Stands } from './theme.ts';

/** How high the six crowd rows stand. Behind the match goal balls bounce on exactly these heights. */
export const goalStandHeight = (z: number) => (z > -7.86 ? 0 : 1.1 + Math.max(0, (-9 - z) * 0.51));
const steepHeights = [1.1, 1.9, 3.05, 4.2, 5.35, 6.5];
const lowHeights = [1.1, 1.65, 2.35, 3.05, 3.75, 4.45];

export class Terrace {
  readonly side: Wing['side'];
  readonly heights: number[];
  /** the crowd rows as unbroken lines over all blocks and stairs, right to left as the crowd sees it */
  private readonly lines: Vec2[][];
  private readonly cuts: Vec2[];
  /** first and last point of each block on those lines */
  readonly spans: Vec2[];
  /** every step: whole numbers are the crowd's rows */
  readonly rows: number[] = [];
  private readonly benches: boolean;

  constructor({ side, blocks }: Wing, { steep = false, benches = false }: Stands) {
    this.benches = benches;
    this.side = side;
    const ordered = facesPitch(blocks[0]) ? blocks : [...blocks].reverse().map(reversed);
    this.lines = ordered[0].rows.map((_, row) => ordered.flatMap(block => block.rows[row]));
    let start = 0;
    this.spans = ordered.map(block => {
      const span: Vec2 = [start, start + block.rows[0].length - 1];
      start += block.rows[0].length;
      return span;
    });
    this.cuts = cutsOf(this.lines[0], 7.2);
    this.heights =
      side === 'goal'
        ? this.lines.map(line => goalStandHeight(line[0][1]))
        : (steep ? steepHeights : lowHeights).slice(0, this.lines.length);
    for (let row = 0; row < this.lines.length; row++) {
      this.rows.push(row);
      if (row + 1 === this.lines.length) break;
      const seats = Math.max(1, Math.round(this.gapAt(row) / 1.3));
      for (let k = 1; k < seats; k++) this.rows.push(row + k / seats);
    }
  }

  /** Metres between a crowd row and the one behind it. */
  gapAt(row: number): number {
    const first = Math.min(this.lines.length - 2, Math.max(0, Math.floor(row)));
    const middle = Math.floor(this.lines[0].length / 2);
    const [a, b] = [this.lines[first][middle], this.lines[first + 1][middle]];
    return Math.hypot(b[0] - a[0], b[1] - a[1]);
  }

  heightAt(row: number): number {
    const first = Math.min(this.heights.length - 2, Math.max(0, Math.floor(row)));
    const [a, b] = [this.heights[first], this.heights[first + 1]];
    return a + (b - a) * Math.min(1, Math.max(0, row - first));
  }

  /** The line that runs `back` metres behind a row, at a height above it. */
  lineAt(row: number, back: number, height: number, span?: Vec2): Line {
    const at = row + back / this.gapAt(row + (back < 0 ? -1e-6 : 1e-6));
    const first = Math.min(this.lines.length - 2, Math.max(0, Math.floor(at)));
    const t = at - first;
    const line = this.lines[first].map(([x, z], k): Vec2 => {
      const [x2, z2] = this.lines[first + 1][k];
      return [x + (x2 - x) * t, z + (z2 - z) * t];
    });
    const cuts = span
      ? this.cuts.filter(([k, share]) => k + share >= span[0] && k + share <= span[1])
      : this.cuts;
    return cut(line, cuts).map(([x, z]) => [x, height, z]);
  }

  /** Steps from the front wall to the last row. */
  steps(): Mesh {
    const front = -0.09;
    const pieces: Mesh[] = [
      ribbon(this.lineAt(0, front, -0.05), this.lineAt(0, front, this.heights[0]), {
        strip: 'wall',
        from: 1,
        to: 0,
      }),
    ];
    this.rows.forEach((row, k) => {
      const height = this.heightAt(row);
      const from = k ? this.lineAt(row, -0.42, height) : this.lineAt(0, front, height);
      const next = this.rows[k + 1];
      const to = next === undefined ? this.lineAt(row, 0.9, height) : this.lineAt(next, -0.42, height);
      pieces.push(ribbon(from, to, 'tread'));
      if (next === undefined) return;
      const riser = this.lineAt(next, -0.42, this.heightAt(next));
      pieces.push(ribbon(to, riser, { strip: 'riser', from: 1, to: 0, start: k * 1.3 }));
    });
    return merge(...pieces, ...this.ends(), ...this.backWall());
  }

  /** Closes the steps to the left and right with walls down to the ground. */
  private ends(): Mesh[] {
    return [0, 1].flatMap(end =>
      this.rows.map((row, k) => {
        const height = this.heightAt(row);
        const next = this.rows[k + 1];
        const from = k ? this.lineAt(row, -0.42, height) : this.lineAt(0, -0.09, height);
        const to = next === undefined ? this.lineAt(row, 0.9, height) : this.lineAt(next, -0.42, height);
        const [a, b] = end ? [to[to.length - 1], from[from.length - 1]] : [from[0], to[0]];
        return face([[a[0], -0.05, a[2]], [b[0], -0.05, b[2]], b, a], 'wallDark');
      }),
    );
  }

  /** A wall behind the last row, chest-high inside, that reaches down to the ground outside. */
  private backWall(): Mesh[] {
    const last = this.rows[this.rows.length - 1];
    const floor = this.heightAt(last);
    const [inner, outer] = [0.9, 1.2].map(back => (height: number) => this.lineAt(last, back, height));
    return [
      ribbon(inner(floor), inner(floor + 1.15), { strip: 'wall', from: 1, to: 0 }),
      ribbon(inner(floor + 1.15), outer(floor + 1.15), 'trim'),
      ribbon(outer(floor + 1.15), outer(-0.05), { strip: 'wall', from: 0, to: 1 }),
    ];
  }

  /** The back wall's top, where roofs and ornaments stand. */
  topLine(): Line {
    const last = this.rows[this.rows.length - 1];
    return this.lineAt(last, 1.05, this.heightAt(last) + 1.15);
  }

  /** A row of seats is one folded band: front, pan, back and rear. A bench has the first two. */
  seats(): Mesh {
    const pieces: Mesh[] = [];
    for (const row of this.rows) {
      const y = this.heightAt(row);
      for (const span of this.spans) {
        const line = (back: number, up: number) => this.lineAt(row, back, y + up, span);
        if (this.benches) {
          pieces.push(
            ribbon(line(0.06, 0), line(0.06, 0.2), { strip: 'seatPan', from: 1, to: 0.4 }),
            ribbon(line(0.06, 0.2), line(0.55, 0.2), { strip: 'seatPan', from: 0.4, to: 0 }),
          );
          continue;
        }
        const [lip, front, fold, top] = [
          line(0.06, 0.2),
          line(0.06, 0.32),
          line(0.36, 0.3),
          line(0.45, 0.78),
        ];
        pieces.push(
          ribbon(lip, front, { strip: 'seatPan', from: 1, to: 0.75 }),
          ribbon(front, fold, { strip: 'seatPan', from: 0.75, to: 0 }),
          ribbon(fold, top, { strip: 'seatBack', from: 1, to: 0 }),
          ribbon(top, line(0.49, 0.2), { strip: 'seatPan', from: 0.3, to: 0 }),
        );
      }
    }
    return merge(...pieces);
  }

  /**
   * Fans stand on the rows of the plan, with only its corners: the game lets no other card hop. Behind the goal, where
   * the shooter looks, more stand in the wide gaps between those rows, and sway.
   */
  fanRows(): Line[] {
    const between = this.side === 'goal' ? this.lines.slice(1).map((_, row) => row + 0.5) : [];
    return [...this.lines.keys(), ...between].flatMap(row => {
      const [front, back] = [this.lines[Math.floor(row)], this.lines[Math.ceil(row)]];
      const line = front.map(
        ([x, z], k): Vec3 => [(x + back[k][0]) / 2, this.heightAt(row), (z + back[k][1]) / 2],
      );
      return this.spans.map(([from, to]): Line => line.slice(from, to + 1));
    });
  }
}

const facesPitch = ({ rows }: Block) => {
  const [front, back] = [rows[0], rows[1]];
  const along = [front[1][0] - front[0][0], front[1][1] - front[0][1]];
  const out = [back[0][0] - front[0][0], back[0][1] - front[0][1]];
  return out[1] * along[0] - out[0] * along[1] > 0;
};
const reversed = (block: Block): Block => ({ ...block, rows: block.rows.map(row => [...row].reverse()) });
