// What stands in the lobby's row beside the figures, one thing for each way to play.
import { type Part, type Surface, writeGlb } from '../tools/gltf.ts';
import { type Mesh, place } from '../tools/mesh.ts';
import type { Recipe } from '../tools/recipe.ts';
import { knockoutCup, pedestal, pedestalTop, teamsCup, weeklyCup } from './cups.ts';
import { oracle } from './oracle.ts';
import { lacquered, paintSurface, withShade } from './paint.ts';
import { football, star } from './shapes.ts';
import { slotMachine } from './slot-machine.ts';
import { television } from './television.ts';

const onPedestal = (paint: Surface, stand: Mesh, trophyName: string, trophy: Mesh): Part[] => {
  const raised = place(trophy, { at: [0, pedestalTop, 0], scale: 1.16 });
  return [
    { name: 'box_pedestal', mesh: withShade(stand, raised), surface: paint },
    { name: trophyName, mesh: withShade(raised, stand), surface: paint },
  ];
};

const entrances: Recipe = async write => {
  const paint = await paintSurface('mat_entrance');
  const save = async (name: string, model: Parameters<typeof writeGlb>[0]) =>
    write(`models/menu/${name}.glb`, await writeGlb(model));

  const goal = pedestal({ body: 'red', trim: 'gold', steps: 'white' }, football(0.1, 'white', 'navy'));
  await save('cup_icon', { parts: onPedestal(paint, goal, 'cup_weekly', weeklyCup()) });

  const globe = pedestal(
    { body: 'blue', trim: 'gold', steps: 'navy' },
    lacquered(star(5, 0.13, 0.06, 0.05), 'gold'),
  );
  await save('worldcup_icon', { parts: onPedestal(paint, globe, 'worldcup_teams', teamsCup()) });

  const arena = pedestal(
    { body: 'purple', trim: 'gold', steps: 'black' },
    lacquered(star(8, 0.13, 0.075, 0.05), 'yellow'),
  );
  await save('knockout_icon', { parts: onPedestal(paint, arena, 'cup_knockout', knockoutCup()) });

  await save('slotmachine', await slotMachine(paint));
  await save('history_match_icon', await television(paint));
  await save('betting', oracle(paint));
};
export default entrances;
