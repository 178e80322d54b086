// Puts one stadium together: builds it, lights it, and writes its model and the files beside it.

import sharp from 'sharp';
import { crowdCards } from '../crowd/cards.ts';
import { fanCount, fanSize, fansPixels } from '../crowd/fans.ts';
import { atFarEnd, goalFrame } from '../goal/frame.ts';
import { netMesh, netPicture } from '../goal/net.ts';
import { netForms } from '../goal/net-shape.ts';
import { type Part, type Picture, type Surface, writeGlb } from '../tools/gltf.ts';
import { type Mesh, merge, vertexCount } from '../tools/mesh.ts';
import type { Recipe } from '../tools/recipe.ts';
import { atlasPicture, inColour, seatMask } from './atlas.ts';
import { allBoards, boardsPicture } from './boards.ts';
import { cornerFlags, cornerPiece, lampString, lightMasts } from './dressing.ts';
import { lawn, pitchParts } from './grass.ts';
import { countryside } from './land.ts';
import { bakeLight, lightPicture, lightUv } from './light.ts';
import { wingsOf } from './plan.ts';
import { Occluders } from './rays.ts';
import { roofOver } from './roof.ts';
import { skyPart } from './sky.ts';
import { Terrace } from './terrace.ts';
import type { Theme } from './theme.ts';

/** Lamps and light boxes shine by themselves. */
const shining = (mesh: Mesh, bright: number, sunny = 0.9): Mesh => ({
  ...mesh,
  uvs2: Array.from({ length: vertexCount(mesh) }, () => lightUv(bright, sunny)).flat(),
});

const crowdPicture = async (): Promise<Picture> => {
  const raw = { width: fanSize.width * fanCount, height: fanSize.height, channels: 4 as const };
  const small = sharp(Buffer.from(await fansPixels()), { raw }).resize(512, 88);
  return { name: 'fans', bytes: await small.webp({ quality: 80, exact: true }).toBuffer() };
};

export const buildStadium = async (theme: Theme): Promise<Uint8Array> => {
  const terraces = wingsOf(theme.plan).map(wing => new Terrace(wing));
  const roofs = terraces
    .filter(({ side }) => side === 'left' || side === 'right' || side === 'far')
    .map(terrace => roofOver(terrace, theme));
  const form = netForms.classic;
  const frame = goalFrame(form);
  const goal = merge(
    inColour(frame.posts, 'white'),
    inColour(frame.holders, 'steel'),
    inColour(frame.fittings, 'concreteDark'),
  );
  const boards = allBoards();
  const masts = lightMasts();
  const garlands = roofs.map(({ lampLine }) => lampString(lampLine, 0.5));

  const solid = merge(
    ...terraces.flatMap(terrace => [terrace.steps(), terrace.seats()]),
    ...roofs.flatMap(({ shell, posts }) => [shell, posts]),
    goal,
    atFarEnd(goal),
    boards.frames,
    masts.masts,
    cornerPiece(theme),
    cornerFlags(),
    countryside(theme, lawn),
  );
  const occluders = new Occluders([solid]);
  const light = await lightPicture(theme.day);

  const main: Surface = { name: 'mat_main2', picture: await atlasPicture(theme), light, unlit: true };
  const bright = merge(...garlands.map(({ lamps }) => shining(lamps, 1)), shining(masts.lamps, 1));
  const crowd = crowdCards(terraces.flatMap(terrace => terrace.fanRows()));
  const parts: Part[] = [
    await skyPart(theme),
    ...(await pitchParts(theme, occluders)),
    { name: 'stadium_main', mesh: merge(bakeLight(solid, occluders, theme.day), bright), surface: main },
    {
      name: 'stadium_boards',
      mesh: shining(boards.panels, 0.97, 0.5),
      surface: { name: 'mat_boards', picture: await boardsPicture(), light, unlit: true },
    },
    {
      name: 'stadium_crowd',
      mesh: bakeLight(crowd, occluders, theme.day),
      surface: {
        name: 'mat_crowd',
        picture: await crowdPicture(),
        light,
        unlit: true,
        alpha: 'MASK',
        alphaCutoff: 0.5,
        doubleSided: true,
      },
    },
    {
      name: 'far_goal_net',
      mesh: atFarEnd(netMesh(form)),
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
