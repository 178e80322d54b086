// Everything of one stadium that stands still, sorted by how light reaches it.
import { netLookFor } from '../../src/match/kick/net-looks.ts';
import type { CardRow } from '../crowd/cards.ts';
import { atFarEnd, goalFrame } from '../goal/frame.ts';
import { type Mesh, merge, mix, type Vec3 } from '../tools/mesh.ts';
import { inColour, inStrip } from './atlas.ts';
import { allBoards } from './boards.ts';
import { cornerFlags, cornerPiece, flagRow, lightMasts } from './dressing.ts';
import { lawn } from './grass.ts';
import { lampString } from './lamps.ts';
import { countryside } from './land.ts';
import { drummersOf, wingsOf } from './plan.ts';
import { roofOver } from './roof.ts';
import { besideGoal, drumStands, dugouts } from './sideline.ts';
import { snowHeap, snowRoll } from './snow.ts';
import { Terrace } from './terrace.ts';
import type { Theme } from './theme.ts';

type Building = {
  /** stands, roofs and all that is built or left lying */
  solid: Mesh;
  goals: Mesh;
  land: Mesh;
  /** bulbs that shine by themselves, and the soft shine round the small ones */
  lamps: Mesh;
  halos: Mesh;
  boardPanels: Mesh;
  fans: CardRow[];
};

const drumHeight = 0.8;

const dotted = (from: Vec3, to: Vec3, apart: number): Vec3[] => {
  const count = Math.round(Math.hypot(to[0] - from[0], to[2] - from[2]) / apart);
  return Array.from({ length: count + 1 }, (_, k) => mix(from, to, k / count));
};

/** On the boards and at their feet. Behind the goal it stays low: balls roll there. */
const snowOnTheGround = (): Mesh[] => [
  snowRoll([-21.1, 1.07, -6.24], [21.1, 1.07, -6.24], 0.36, 0.1),
  snowRoll([-21, -0.01, -5.95], [21, -0.01, -5.95], 0.5, 0.1),
  snowRoll([21.1, 1.07, 79.65], [-21.1, 1.07, 79.65], 0.36, 0.12, 1.2),
  ...[-1, 1].flatMap(side => [
    snowRoll([side * 21.6, 1.04, -2.5], [side * 21.6, 1.04, 76.1], 0.36, 0.12, 0.8),
    snowRoll([side * 21.25, -0.01, -2.5], [side * 21.25, -0.01, 76.1], 0.9, 0.16, 0.8),
    snowHeap([side * 21.9, 0, -5], 0.9),
    snowHeap([side * 22, 0, 78.2], 1),
  ]),
];

const bothGoals = (theme: Theme): Mesh => {
  const frame = goalFrame(netLookFor(theme.id).profile);
  const goal = merge(
    inStrip(frame.posts, 'pipe', 8, true),
    inColour(frame.holders, 'steel'),
    inColour(frame.fittings, 'concreteDark'),
  );
  return merge(goal, atFarEnd(goal));
};

export const build = (theme: Theme): Building => {
  const terraces = wingsOf(theme.plan).map(wing => new Terrace(wing));
  const isCovered = ({ side }: Terrace) => side === 'left' || side === 'right' || side === 'far';
  const roofs = terraces.filter(isCovered).map(terrace => roofOver(terrace, theme));
  const drummers = drummersOf(theme.plan);
  const boards = allBoards();
  const masts = lightMasts();
  const corner = cornerPiece(theme);
  const garlands = [
    ...roofs.map(({ lampLine }) => lampString(lampLine, 0.5)),
    lampString(dotted([-20.5, 1.2, -7.84], [20.5, 1.2, -7.84], 0.5), 0.05, 4),
    ...(corner.lamps ? [corner.lamps] : []),
  ];
  return {
    solid: merge(
      ...terraces.flatMap(terrace => [terrace.steps(), terrace.seats()]),
      ...terraces.filter(terrace => !isCovered(terrace)).map(terrace => flagRow(terrace.topLine(), 3.6)),
      ...roofs.flatMap(({ shell, posts }) => [shell, posts]),
      ...garlands.map(({ wire }) => wire),
      ...(theme.snow ? snowOnTheGround() : []),
      boards.frames,
      masts.masts,
      corner.solid,
      cornerFlags(),
      besideGoal(theme),
      dugouts(),
      drumStands(drummers, drumHeight),
    ),
    goals: bothGoals(theme),
    land: countryside(theme, lawn),
    lamps: merge(...garlands.map(({ lamps }) => lamps), masts.lamps),
    halos: merge(...garlands.map(({ halos }) => halos)),
    boardPanels: boards.panels,
    fans: [
      ...terraces.flatMap(terrace => terrace.fanRows()),
      ...drummers.map(({ rows: [row] }) => ({
        line: row.map(([x, z]): Vec3 => [x, drumHeight, z]),
        height: drumHeight,
      })),
    ],
  };
};
