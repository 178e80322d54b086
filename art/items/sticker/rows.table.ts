import type { Row, Sketch } from '../row.ts';

// biome-ignore format: a table
export const rows: Row<Sketch>[] = [
  [1, 'Classic Faces', '', {}],
  [2, 'Animal Kingdom', '', {}],
  [3, 'Robots', '', {}],
  [4, 'Monsters', '', {}],
];
