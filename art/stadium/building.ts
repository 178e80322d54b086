// Everything of one stadium that stands still, as parts of a model with their light baked in.
import { netLookFor } from '../../src/match/kick/net-looks.ts';
import { crowdParts } from '../crowd/crowd.ts';
import { atFarEnd, goalFrame } from '../goal/frame.ts';
import { netMesh, netPicture } from '../goal/net.ts';
import { all } from '../tools/coated/shape.ts';
import { hex } from '../tools/colour.ts';
import type { Part, Surface } from '../tools/gltf.ts';
import { type Mesh, merge, type Vec3, vertexCount } from '../tools/mesh.ts';
import { Occluders } from '../tools/solids/occluders.ts';
import { asPipe, atlasPicture, inColour } from './atlas.ts';
import { boardFrames, boardPanels, boardsPicture } from './boards.ts';
import { ornaments, roofs } from './dressing.ts';
import { litter, pitchParts } from './ground.ts';
import { haloPart } from './halos.ts';
import { lit, painted } from './kit/lit.ts';
import { countryside, landmarks } from './land.ts';
import { bakeLight, calmedBehindGoal, floodlit, lightPicture, lightUv } from './light.ts';
import { cornerPieces, drumHeight, drumStands, dugouts, obstacles, snowOnBoards } from './pitch-side.ts';
import { drummersOf, wingsOf } from './plan.ts';
import { skyPart } from './sky.ts';
import { Terrace } from './terrace.ts';
import type { Theme } from './theme.ts';

const evenlyLit = (mesh: Mesh, bright: number): Mesh => ({
  ...mesh,
  uvs2: Array.from({ length: vertexCount(mesh) }, () => lightUv(bright, 1)).flat(),
});

/** The goal stays white at any hour: it has only the light that is painted on it. */
const goalParts = async (theme: Theme, atlas: Surface['picture']): Promise<Part[]> => {
  const { profile } = netLookFor(theme.id);
  const { posts, holders, fittings } = goalFrame(profile);
  const goal = merge(asPipe(posts), asPipe(holders), inColour(fittings, 'steel'));
  const net: Surface = {
    name: 'mat_net',
    picture: await netPicture(),
    unlit: true,
    alpha: 'BLEND',
    doubleSided: true,
  };
  return [
    {
      name: 'goal_frames',
      mesh: merge(goal, atFarEnd(goal)),
      surface: { name: 'mat_goalcage', picture: atlas, unlit: true },
    },
    { name: 'far_goal_net', mesh: atFarEnd(netMesh(profile)), surface: net },
  ];
};

/** All that is modelled from the kit, sorted by how light reaches it. */
const scenery = (theme: Theme, terraces: Terrace[]) => ({
  near: all(...obstacles(theme)),
  plain: all(
    boardFrames(theme),
    litter(theme.ground),
    dugouts(theme),
    drumStands(drummersOf(theme.plan ?? 'shell'), theme),
    ornaments(terraces, theme),
    ...(theme.aisle ? [theme.aisle()] : []),
    ...(theme.stands.snow ? [snowOnBoards()] : []),
  ),
  built: all(
    cornerPieces(theme),
    roofs(terraces, theme),
    ...(theme.overhangs?.() ?? []).map(({ shape }) => shape),
  ),
  landmarks: landmarks(theme),
  country: countryside(theme),
  heavens: theme.heavens?.() ?? all(),
});

export const stadiumParts = async (theme: Theme): Promise<Part[]> => {
  const { plan = 'shell', hour, stands } = theme;
  const terraces = wingsOf(plan).map(wing => new Terrace(wing, stands));
  const steps = merge(...terraces.flatMap(terrace => [terrace.steps(), terrace.seats()]));
  const fans = [
    ...terraces.flatMap(terrace => terrace.fanRows()),
    ...drummersOf(plan).map(({ rows: [row] }) => row.map(([x, z]): Vec3 => [x, drumHeight, z])),
  ];

  const shapes = scenery(theme, terraces);
  const [near, built, far] = [shapes.near, shapes.built, shapes.landmarks].map(painted);
  const occluders = new Occluders([steps, near, built, boardPanels()]);
  const haze = hex(theme.sky.colours[0]);
  const inside = merge(
    lit(near, { hour: floodlit(hour), corners: { occluders, reach: 0.5 } }),
    lit(painted(shapes.plain), { hour: floodlit(hour) }),
    lit(built, { hour, corners: { occluders, reach: 1.5 } }),
  );
  const outside = merge(
    lit(far, { hour, corners: { occluders: new Occluders([far]), reach: 4 } }),
    lit(painted(shapes.country), { hour, haze }),
    lit(painted(shapes.heavens), { hour }),
  );

  const { halos } = all(...Object.values(shapes));
  const [light, atlas] = [await lightPicture(floodlit(hour)), await atlasPicture(stands)];
  const boards: Surface = { name: 'mat_boards', picture: await boardsPicture(theme), light, unlit: true };
  return [
    await skyPart(theme.sky),
    // The game's fog spares whatever has `sky` in its name. The country has a painted haze of its own.
    { name: 'sky_country', mesh: outside, surface: { name: 'mat_sky_country', unlit: true } },
    ...(await pitchParts(theme, occluders)),
    {
      name: 'stadium_main',
      mesh: calmedBehindGoal(bakeLight(steps, occluders, 0.25)),
      surface: { name: 'mat_main2', picture: atlas, light, unlit: true },
    },
    { name: 'stadium_things', mesh: inside, surface: { name: 'mat_things', unlit: true } },
    { name: 'stadium_boards', mesh: calmedBehindGoal(evenlyLit(boardPanels(), 0.96)), surface: boards },
    ...(await crowdParts(fans, theme.fans, light, cards =>
      calmedBehindGoal(bakeLight(cards, occluders, 0.85)),
    )),
    ...(await goalParts(theme, atlas)),
    ...(halos.length ? [await haloPart(halos)] : []),
  ];
};
