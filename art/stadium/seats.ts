/*
 * Turns every block of crowd rows in a theme's plan into a plain record with two corners, row
 * count, seats per row and facing angle, taking the heights from the same Terrace that shapes the
 * steps.
 */
import { fanWidth } from '../crowd/fans.ts';
import { wingsOf } from './plan.ts';
import { Terrace } from './terrace.ts';
import type { Theme } from './theme.ts';

const facing = { left: 90, right: -90, goal: 0, far: 180, corner: 0 };

/** The blocks of seats as the game lists them. */
export const seatAreas = ({ plan = 'shell', stands }: Theme) => ({
  frame: 'metres, y up, match goal line at z = 0',
  source: `the stands of the plan ${plan}`,
  areas: wingsOf(plan).flatMap(wing => {
    const { heights } = new Terrace(wing, stands);
    return wing.blocks.map(({ rows }) => {
      const [first, last] = [rows[0], rows[rows.length - 1]];
      // First point of the front row and last point of the back row, so the two corners lie
      // diagonally across the block.
      const [from, to] = [first[0], last[last.length - 1]];
      const [end] = first.slice(-1);
      return {
        from: [from[0], heights[0], from[1]],
        to: [to[0], heights[rows.length - 1], to[1]],
        rows: rows.length,
        perRow: Math.round(Math.hypot(end[0] - from[0], end[1] - from[1]) / fanWidth),
        facingDeg: facing[wing.side],
      };
    });
  }),
});
