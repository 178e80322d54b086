// Puts one stadium together: builds it, lights it, and writes its model and the files beside it.

import { netLookFor } from '../../src/match/kick/net-looks.ts';
import { crowdParts } from '../crowd/crowd.ts';
import { atFarEnd, goalFrame } from '../goal/frame.ts';
import { netMesh, netPicture } from '../goal/net.ts';
import { type Part, type Surface, writeGlb } from '../tools/gltf.ts';
import { type Mesh, merge, mix, type Vec3, vertexCount } from '../tools/mesh.ts';
import type { Recipe } from '../tools/recipe.ts';
import { atlasPicture, inColour, inStrip, seatMask } from './atlas.ts';
import { allBoards, boardsPicture } from './boards.ts';
import { cornerFlags, cornerPiece, flagRow, lightMasts } from './dressing.ts';
import { lawn, pitchParts } from './grass.ts';
import { haloPicture, lampString } from './lamps.ts';
import { countryside, onLand } from './land.ts';
import { bakeLight, lightPicture, lightUv } from './light.ts';
import { mountains } from './mountains.ts';
import { drummersOf, wingsOf } from './plan.ts';
import { Occluders } from './rays.ts';
import { roofOver } from './roof.ts';
import { besideGoal, drumStands, dugouts } from './sideline.ts';
import { skyPart } from './sky.ts';
import { snowHeap, snowRoll } from './snow.ts';
import { Terrace } from './terrace.ts';
import type { Theme } from './theme.ts';

const drumHeight = 0.8;

/** Lamps and light boxes shine by themselves. */
const shining = (mesh: Mesh, bright: number, sunny = 0.9): Mesh => ({
  ...mesh,
  uvs2: Array.from({ length: vertexCount(mesh) }, () => lightUv(bright, sunny)).flat(),
});

/** White things that must stand out before the stands: lit as if the sun reached them all round. */
const gleaming = (mesh: Mesh): Mesh => ({
  ...mesh,
  uvs2: mesh.uvs2!.map((value, k) => (k % 2 ? Math.max(value, 0.75) : value)),
});

const dotted = (from: Vec3, to: Vec3, apart: number): Vec3[] => {
  const count = Math.round(Math.hypot(to[0] - from[0], to[2] - from[2]) / apart);
  return Array.from({ length: count + 1 }, (_, k) => mix(from, to, k / count));
};

/** On the boards and at their feet. Behind the goal it stays low: balls roll there. */
const snowEverywhere = (): Mesh[] => [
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

export const buildStadium = async (theme: Theme): Promise<Uint8Array> => {
  const drummers = drummersOf(theme.plan);
  const terraces = wingsOf(theme.plan).map(wing => new Terrace(wing));
  const roofs = terraces
    .filter(({ side }) => side === 'left' || side === 'right' || side === 'far')
    .map(terrace => roofOver(terrace, theme));
  const { profile } = netLookFor(theme.id);
  const frame = goalFrame(profile);
  const goal = merge(
    inStrip(frame.posts, 'pipe', 8, true),
    inColour(frame.holders, 'steel'),
    inColour(frame.fittings, 'concreteDark'),
  );
  const boards = allBoards();
  const masts = lightMasts();
  const garlands = roofs.map(({ lampLine }) => lampString(lampLine, 0.5));
  garlands.push(lampString(dotted([-20.5, 1.2, -7.84], [20.5, 1.2, -7.84], 0.5), 0.05, 4));

  const corner = cornerPiece(theme);
  if (corner.lamps) garlands.push(corner.lamps);

  const solid = merge(
    ...terraces.flatMap(terrace => [terrace.steps(), terrace.seats()]),
    ...roofs.flatMap(({ shell, posts }) => [shell, posts]),
    boards.frames,
    ...garlands.map(({ wire }) => wire),
    ...(theme.snow ? snowEverywhere() : []),
    masts.masts,
    corner.solid,
    ...terraces
      .filter(({ side }) => side === 'goal' || side === 'corner')
      .map(terrace => flagRow(terrace.topLine(), 3.6)),
    cornerFlags(),
    besideGoal(theme),
    dugouts(),
    drumStands(drummers, drumHeight),
  );
  const goals = merge(goal, atFarEnd(goal));
  const land = countryside(theme, lawn);
  const occluders = new Occluders([solid, goals, land]);
  const light = await lightPicture(theme.day);

  const main: Surface = { name: 'mat_main2', picture: await atlasPicture(theme), light, unlit: true };
  const bright = merge(...garlands.map(({ lamps }) => shining(lamps, 1)), shining(masts.lamps, 1));
  const fans = [
    ...terraces.flatMap(terrace => terrace.fanRows()),
    ...drummers.map(({ rows: [row] }) => ({
      line: row.map(([x, z]): Vec3 => [x, 0, z]),
      height: drumHeight,
    })),
  ];
  const parts: Part[] = [
    await skyPart(theme),
    ...(await pitchParts(theme, occluders)),
    {
      name: 'stadium_main',
      mesh: merge(
        bakeLight(solid, occluders, theme.day),
        gleaming(bakeLight(goals, occluders, theme.day, 0.75)),
        bright,
      ),
      surface: main,
    },
    {
      // Called sky so that the fog, which is there for the far stands, leaves the hills their colours.
      name: 'sky_land',
      mesh: merge(bakeLight(land, occluders, theme.day), mountains(onLand)),
      surface: { ...main, name: 'mat_sky_land' },
    },
    {
      name: 'stadium_boards',
      mesh: shining(boards.panels, 0.97, 0.5),
      surface: { name: 'mat_boards', picture: await boardsPicture(), light, unlit: true },
    },
    ...(await crowdParts(fans, light, cards => bakeLight(cards, occluders, theme.day, 0.5))),
    {
      name: 'stadium_halos',
      mesh: merge(...garlands.map(({ halos }) => halos)),
      surface: { name: 'mat_halos', picture: await haloPicture(), unlit: true, alpha: 'BLEND' },
    },
    {
      name: 'far_goal_net',
      mesh: atFarEnd(netMesh(profile)),
      surface: {
        name: 'mat_net',
        picture: await netPicture(),
        unlit: true,
        alpha: 'BLEND',
        doubleSided: true,
      },
    },
  ];
  return writeGlb({ parts });
};

export const stadiumRecipe =
  (theme: Theme): Recipe =>
  async write => {
    const folder = `models/stadium/${theme.id}`;
    write(`${folder}/stadium.glb`, await buildStadium(theme));
    const seats = wingsOf(theme.plan).flatMap(({ side, blocks }) =>
      blocks.map(({ rows }) => {
        const [first, last] = [rows[0], rows[rows.length - 1]];
        const height = side === 'goal' ? 7.44 : 5.58;
        return {
          from: [first[0][0], 1.1, first[0][1]],
          to: [last[last.length - 1][0], height, last[last.length - 1][1]],
          rows: rows.length,
          perRow: Math.round(
            Math.hypot(first.at(-1)![0] - first[0][0], first.at(-1)![1] - first[0][1]) / 0.55,
          ),
          facingDeg: { left: 90, right: -90, goal: 0, far: 180, corner: 0 }[side],
        };
      }),
    );
    write(
      `${folder}/seats.json`,
      JSON.stringify({
        frame: 'metres, y up, match goal line at z = 0',
        source: `art/stadium, plan ${theme.plan}`,
        areas: seats,
      }),
    );
    if (theme.id === 'classic') write(`${folder}/seat-mask.png`, await seatMask(theme));
  };
