// Finds the pieces that a kit's row names, and gives them their materials.
import { torso } from '../../../figure/body/forms.ts';
import { shaded } from '../../../figure/body/shade.ts';
import type { Surface } from '../../../tools/gltf.ts';
import { step } from '../../../tools/sheet.ts';
import { dyed, glowing, materials, type Piece } from '../../materials.ts';
import { readSteps } from '../../prints/steps.ts';
import type { KitLook } from '../look.ts';
import { backs } from './backs.ts';
import { garments } from './garments.ts';
import type { Cut, Tailor } from './tailor.ts';
import { trimmings } from './trimmings.ts';
import { wings } from './wings.ts';

const tailors: Record<string, Tailor> = { ...garments, ...trimmings, ...backs, ...wings };

export const cutsOf = ({ colours, wear = '', cut }: KitLook): Cut[] =>
  readSteps(wear, colours).flatMap(({ name, colours }) => {
    if (!tailors[name]) throw new Error(`No piece of a kit is called "${name}"`);
    return tailors[name](...colours, torso[cut ?? 'boy']);
  });

const surfaces = { cloth: materials.sheet, gloss: materials.gloss, metal: materials.metal };

/** `printed` is the surface of what is cut from the kit's own cloth. */
export const pieceOf = ({ mesh, colour, material }: Cut, printed: Surface = materials.sheet): Piece => {
  if (material === 'glow') return { mesh: dyed(mesh, colour), surface: glowing(colour) };
  // The body's shade is in its vertices; without some of their own, pieces would look pasted on. Folds bring more.
  const soft = shaded(
    mesh,
    'cloth',
    (_, normal, vertex) => 0.06 + step(0.1, -1, normal[1]) * 0.3 + 1 - (mesh.colours?.[vertex * 3] ?? 1),
  );
  return colour === 'print'
    ? { mesh: soft, surface: printed }
    : { mesh: dyed(soft, colour), surface: surfaces[material] };
};
