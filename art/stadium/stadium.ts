// Lights one stadium, paints it, and writes its model and the files beside it.
import { netLookFor } from '../../src/match/kick/net-looks.ts';
import { crowdParts } from '../crowd/crowd.ts';
import { atFarEnd } from '../goal/frame.ts';
import { netMesh, netPicture } from '../goal/net.ts';
import { type Part, type Surface, writeGlb } from '../tools/gltf.ts';
import { type Mesh, merge, vertexCount } from '../tools/mesh.ts';
import { oneFile, type Recipe } from '../tools/recipe.ts';
import { atlasPicture, seatMask } from './atlas.ts';
import { boardsPicture } from './boards.ts';
import { build } from './building.ts';
import { pitchParts } from './grass.ts';
import { haloPicture } from './lamps.ts';
import { onLand } from './land.ts';
import { bakeLight, lightPicture, lightUv } from './light.ts';
import { mountains } from './mountains.ts';
import { Occluders } from './rays.ts';
import { seatAreas } from './seats.ts';
import { skyPart } from './sky.ts';
import type { Theme } from './theme.ts';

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

const stadiumParts = async (theme: Theme): Promise<Part[]> => {
  const { solid, goals, land, lamps, halos, boardPanels, fans } = build(theme);
  const occluders = new Occluders([solid, goals, land]);
  const lit = (mesh: Mesh, least = 0) => bakeLight(mesh, occluders, theme.day, least);
  const light = await lightPicture(theme.day);
  const main: Surface = { name: 'mat_main2', picture: await atlasPicture(theme), light, unlit: true };
  const boards: Surface = { name: 'mat_boards', picture: await boardsPicture(), light, unlit: true };
  const shine: Surface = { name: 'mat_halos', picture: await haloPicture(), unlit: true, alpha: 'BLEND' };
  const net: Surface = {
    name: 'mat_net',
    picture: await netPicture(),
    unlit: true,
    alpha: 'BLEND',
    doubleSided: true,
  };
  return [
    await skyPart(theme),
    // Called sky so that the fog, which is there for the far stands, leaves the hills their colours.
    {
      name: 'sky_land',
      mesh: merge(lit(land), mountains(onLand)),
      surface: { ...main, name: 'mat_sky_land' },
    },
    ...(await pitchParts(theme, occluders)),
    {
      name: 'stadium_main',
      mesh: merge(lit(solid), gleaming(lit(goals, 0.75)), shining(lamps, 1)),
      surface: main,
    },
    { name: 'stadium_boards', mesh: shining(boardPanels, 0.97, 0.5), surface: boards },
    ...(await crowdParts(fans, light, cards => lit(cards, 0.5))),
    { name: 'stadium_halos', mesh: halos, surface: shine },
    { name: 'far_goal_net', mesh: atFarEnd(netMesh(netLookFor(theme.id).profile)), surface: net },
  ];
};

export const stadiumRecipe = (theme: Theme): Recipe => {
  const folder = `models/stadium/${theme.id}`;
  return [
    oneFile(`${folder}/stadium.glb`, async () => writeGlb({ parts: await stadiumParts(theme) })),
    oneFile(`${folder}/seats.json`, () => JSON.stringify(seatAreas(theme.plan))),
    ...(theme.id === 'classic' ? [oneFile(`${folder}/seat-mask.png`, () => seatMask(theme))] : []),
  ];
};
