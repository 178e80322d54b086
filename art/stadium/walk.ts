// Where the walk through the stadium may go: the lawn, and round what stands on it.
const cell = 0.25;
const radius = 0.4;

type Box = { xMin: number; xMax: number; zMin: number; zMax: number; top: number };

/** The smallest box on the table's grid round a thing. */
const around = (x: number, z: number, halfX: number, halfZ: number, top: number): Box => ({
  xMin: Math.floor((x - halfX) / cell) * cell,
  xMax: Math.ceil((x + halfX) / cell) * cell,
  zMin: Math.floor((z - halfZ) / cell) * cell,
  zMax: Math.ceil((z + halfZ) / cell) * cell,
  top,
});

const boxes: Box[] = [
  { xMin: -3.75, xMax: 3.75, zMin: -2.25, zMax: 0.25, top: 3.029 },
  { xMin: -3.75, xMax: 3.75, zMin: 73.25, zMax: 75.75, top: 3.029 },
  // The big thing and the crate beside the goal, then the television camera.
  { xMin: -6.75, xMax: -4.5, zMin: -3.5, zMax: -1.25, top: 2.065 },
  around(5.6, -2.5, 0.6, 0.4, 0.56),
  around(12.4, -3.7, 0.5, 0.5, 1.83),
  { xMin: -20.25, xMax: -19.5, zMin: -0.5, zMax: 0, top: 1.61 },
  around(19.875, -0.25, 0.3, 0.2, 1.61),
  around(-19.875, 73.68, 0.3, 0.2, 1.61),
  around(19.875, 73.68, 0.3, 0.2, 1.61),
];

export const walkLimits = () => ({
  note: 'Made by art/stadium/tables.ts from the stadium’s plan. Not to be edited by hand, only made again.',
  cell,
  halfwayZ: 36.7,
  eye: { min: 1, max: 3.5, start: 1.7 },
  radius,
  models: {
    classic: { area: { xMin: -14.15, xMax: 18.15, zMin: -4.65, zMax: 77.9 }, boxes, patches: [] },
    christmas: { area: { xMin: -14.15, xMax: 18.15, zMin: -4.65, zMax: 77.9 }, boxes, patches: [] },
  },
});
