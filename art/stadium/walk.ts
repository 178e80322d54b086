// Finds where one can walk in a stadium: on the lawn, round the things that stand on it and under those that hang over
// it.
import type { Shape } from '../tools/coated/shape.ts';
import { obstacles } from './pitch-side.ts';
import type { Theme } from './theme.ts';

const cell = 0.25;
const area = { xMin: -14.15, xMax: 18.15, zMin: -4.65, zMax: 77.9 };

const goals = [
  { xMin: -3.75, xMax: 3.75, zMin: -2.25, zMax: 0.25, top: 3.029 },
  { xMin: -3.75, xMax: 3.75, zMin: 73.25, zMax: 75.75, top: 3.029 },
];

/** The smallest box on the table's grid round a thing. */
const boxRound = (thing: Shape) => {
  const { min, max } = thing.bounds();
  const [down, up] = [Math.floor, Math.ceil].map(round => (value: number) => round(value / cell) * cell);
  return {
    xMin: down(min.x),
    xMax: up(max.x),
    zMin: down(min.z),
    zMax: up(max.z),
    top: Number(max.y.toFixed(3)),
  };
};

export const walkLimits = (themes: Theme[]) => ({
  note: 'Made by art/stadium/tables.ts from the stadiums’ models. Not to be edited by hand, only made again.',
  cell,
  halfwayZ: 36.7,
  eye: { min: 1, max: 3.5, start: 1.7 },
  radius: 0.4,
  models: Object.fromEntries(
    themes.map(theme => [
      theme.id,
      { area, boxes: [...goals, ...obstacles(theme).map(boxRound)], patches: [] },
    ]),
  ),
});

export const overhangBoxes = (themes: Theme[]) =>
  Object.fromEntries(
    themes.flatMap(({ id, overhangs }) =>
      overhangs ? [[id, overhangs().flatMap(({ boxes }) => boxes)]] : [],
    ),
  );
