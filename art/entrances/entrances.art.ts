// The things that stand beside the figures in the lobby. Each opens one way to play.
import { lacquered, paintSurface, withShade } from '../tools/coated/lacquer.ts';
import { type Part, type Surface, writeGlb } from '../tools/gltf.ts';
import { type Mesh, place } from '../tools/mesh.ts';
import { oneFile, type Recipe } from '../tools/recipe.ts';
import { knockoutCup, pedestal, pedestalTop, teamsCup, weeklyCup } from './cups.ts';
import { oracle } from './oracle.ts';
import { boardStar, football } from './shapes.ts';
import { slotMachine } from './slot-machine.ts';
import { television } from './television.ts';

/**
 * Taken from writeGlb's own parameter, so the two cannot drift apart.
 */
type Model = Parameters<typeof writeGlb>[0];

/**
 * The trophy is lifted and enlarged before any shading, because each of the two meshes is shaded
 * with the other in its final place. The test finds the parts by how their names begin: "box" for
 * the stand, "cup" or "worldcup" for the trophy.
 */
const onPedestal = (paint: Surface, stand: Mesh, trophyName: string, trophy: Mesh): Part[] => {
  const raised = place(trophy, { at: [0, pedestalTop, 0], scale: 1.16 });
  return [
    { name: 'box_pedestal', mesh: withShade(stand, raised), surface: paint },
    { name: trophyName, mesh: withShade(raised, stand), surface: paint },
  ];
};

/**
 * Each key becomes a file name under models/menu. The values are functions, so a model is built
 * only when its file is made, and they may return a promise, as slotMachine does.
 */
const entrances: Record<string, (paint: Surface) => Model | Promise<Model>> = {
  cup_icon: paint => {
    const goal = pedestal({ body: 'red', trim: 'gold', steps: 'white' }, football(0.1, 'white', 'navy'));
    return { parts: onPedestal(paint, goal, 'cup_weekly', weeklyCup()) };
  },
  worldcup_icon: paint => {
    const badge = lacquered(boardStar(0.13, { inner: 0.06 / 0.13, depth: 0.05 }), 'gold');
    const globe = pedestal({ body: 'blue', trim: 'gold', steps: 'navy' }, badge);
    return { parts: onPedestal(paint, globe, 'worldcup_teams', teamsCup()) };
  },
  knockout_icon: paint => {
    const badge = lacquered(boardStar(0.13, { points: 8, inner: 0.075 / 0.13, depth: 0.05 }), 'yellow');
    const arena = pedestal({ body: 'purple', trim: 'gold', steps: 'black' }, badge);
    return { parts: onPedestal(paint, arena, 'cup_knockout', knockoutCup()) };
  },
  slotmachine: slotMachine,
  history_match_icon: television,
  betting: oracle,
};

/** Gives every part shades and a glow, if only white ones and none: then one shader draws them all. */
const drawnAlike = (model: Model): Model => ({
  ...model,
  parts: model.parts.map(part => {
    // The defaults come before the spread, so whatever a part already has wins. White is a 1 for
    // every number in positions, which makes three per vertex. The glow is black, so the glow
    // picture adds no light.
    const { mesh, surface } = part;
    return {
      ...part,
      mesh: mesh && { colours: mesh.positions.map(() => 1), ...mesh },
      surface: surface && { glowPicture: surface.picture, glow: [0, 0, 0], ...surface },
    };
  }),
});

/**
 * Awaiting the model serves both plain and asynchronous builders. The paint is asked for anew for
 * each file, and the test checks that the pictures come out equal.
 */
export default Object.entries(entrances).map(([name, model]) =>
  oneFile(`models/menu/${name}.glb`, async () =>
    writeGlb(drawnAlike(await model(await paintSurface('mat_entrance')))),
  ),
) satisfies Recipe;
