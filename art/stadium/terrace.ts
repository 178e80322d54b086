// One wing of the stands: steps, seats and stairs, built round the rows where the crowd stands.
import { type Mesh, merge, type Vec2 } from '../tools/mesh.ts';
import type { Block, Wing } from './plan.ts';
import { cut, cutsOf, face, type Line, ribbon } from './ribbon.ts';

/** How high the six crowd rows stand. Behind the match goal balls bounce on exactly these heights. */
export const goalStandHeight = (z: number) => (z > -7.86 ? 0 : 1.1 + Math.max(0, (-9 - z) * 0.51));
const sideHeights = [1.1, 1.6, 2.85, 4.1, 5.35, 6.6];
const cornerHeights = [1.1, 2.0, 3.05, 4.1, 5.15, 6.2];

export class Terrace {
  readonly side: Wing['side'];
  readonly heights: number[];
  /** the crowd rows as unbroken lines over all blocks and stairs, right to left as the crowd sees it */
  private readonly lines: Vec2[][];
  private readonly cuts: Vec2[];
  /** first and last point of each block on those lines */
  readonly spans: Vec2[];
  readonly rows: number[] = [];

  constructor({ side, blocks }: Wing) {
    this.side = side;
    const ordered = facesPitch(blocks[0]) ? blocks : [...blocks].reverse().map(reversed);
    this.lines = ordered[0].rows.map((_, row) => ordered.flatMap(block => block.rows[row]));
    let start = 0;
    this.spans = ordered.map(block => {
      const span: Vec2 = [start, start + block.rows[0].length - 1];
      start += block.rows[0].length;
      return span;
    });
    this.cuts = cutsOf(this.lines[0], 3.6);
    this.heights =
      side === 'goal'
        ? this.lines.map(line => goalStandHeight(line[0][1]))
        : (side === 'corner' ? cornerHeights : sideHeights).slice(0, this.lines.length);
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
      pieces.push(ribbon(from, to, { strip: 'step', from: 0, to: 1 }));
      if (next === undefined) return;
      const riser = this.lineAt(next, -0.42, this.heightAt(next));
      pieces.push(ribbon(to, riser, { strip: 'step', from: 0.9, to: 0.3 }));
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

  /** A breast-high wall behind the last row that goes down to the ground outside. */
  private backWall(): Mesh[] {
    const last = this.rows[this.rows.length - 1];
    const floor = this.heightAt(last);
    const [inner, outer] = [0.9, 1.2].map(back => (height: number) => this.lineAt(last, back, height));
    return [
      ribbon(inner(floor), inner(floor + 1.15), { strip: 'wall', from: 0.7, to: 0.1 }),
      ribbon(inner(floor + 1.15), outer(floor + 1.15), 'roofEdge'),
      ribbon(outer(floor + 1.15), outer(-0.05), { strip: 'wall', from: 0, to: 1 }),
    ];
  }

  /** The back wall's top, where flags stand. */
  topLine(): Line {
    const last = this.rows[this.rows.length - 1];
    return this.lineAt(last, 1.05, this.heightAt(last) + 1.15);
  }

  /** A row of seats is one folded band: front, pan, back and rear. */
  seats(): Mesh {
    const pieces: Mesh[] = [];
    for (const row of this.rows) {
      const y = this.heightAt(row);
      for (const span of this.spans) {
        const line = (back: number, up: number) => this.lineAt(row, back, y + up, span);
        const [lip, front, fold, top, rear] = [
          line(0.06, 0.3),
          line(0.06, 0.4),
          line(0.36, 0.36),
          line(0.45, 0.82),
          line(0.49, 0.3),
        ];
        pieces.push(
          ribbon(lip, front, { strip: 'seatPan', from: 1, to: 0.75 }),
          ribbon(front, fold, { strip: 'seatPan', from: 0.75, to: 0 }),
          ribbon(fold, top, { strip: 'seatBack', from: 1, to: 0 }),
          ribbon(top, rear, { strip: 'seatPan', from: 0.3, to: 0 }),
        );
      }
    }
    return merge(...pieces);
  }

  /** Where fans stand: the numbered rows and the plain ones between them. */
  fanRows(): { line: Line; height: number }[] {
    return this.rows.flatMap(row =>
      this.spans.map(span => ({ line: this.blockLine(row, span), height: this.heightAt(row) })),
    );
  }

  /** A block's row with only the corners of its plan, as the game knows its cards. */
  private blockLine(row: number, [from, to]: Vec2): Line {
    const first = Math.min(this.lines.length - 2, Math.floor(row));
    return this.lines[first].slice(from, to + 1).map(([x, z], k) => {
      const [x2, z2] = this.lines[first + 1][from + k];
      const t = row - first;
      return [x + (x2 - x) * t, this.heightAt(row), z + (z2 - z) * t];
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
