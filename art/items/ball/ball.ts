// A ball from its row: a painted shape, the pieces set on it, and for a few a way of moving.
import { Euler, Quaternion } from 'three';
import { ballSkinFits } from '../../../src/rules/items/ball-fits.ts';
import { ballRadius } from '../../../src/sim/pitch.ts';
import { cubeSphere } from '../../ball/cube-sphere.ts';
import type { Clip, Track } from '../../tools/gltf.ts';
import { bend, type Mesh, scaled, smoothNormals, unit } from '../../tools/mesh.ts';
import { spaced } from '../../tools/sheet.ts';
import { type Charm, charms } from '../gear/charms.ts';
import { partsOfWear } from '../gear/limb.ts';
import { type GearLook, named, wearOf } from '../gear/look.ts';
import { paintedSurface } from '../gear/paint.ts';
import type { Generator } from '../recipe.ts';
import { moved } from '../wear.ts';
import { ballPicture } from './paint.ts';
import { pieces, places } from './pieces.ts';
import { shapes } from './shapes.ts';

/**
 * The idle tracks move the node of this name and the parts hang from it, so both must use the same
 * constant.
 */
const root = 'ball';

/** `valueAt` is given the angle of one round of the loop. */
const looping = (path: Track['path'], seconds: number, valueAt: (angle: number) => number[]): Track => ({
  node: root,
  path,
  times: spaced(0, seconds, 24),
  values: spaced(0, Math.PI * 2, 24).flatMap(valueAt),
});
/**
 * Gives x, y, z, w, the order in which glTF stores a rotation.
 */
const turn = (y: number, z: number) => new Quaternion().setFromEuler(new Euler(0, y, z)).toArray();

/**
 * Each loop ends in the pose it began with, so it repeats without a jump. In hop, the doubled sine
 * is above zero twice a round, giving a hop of 0.06, a rest, a hop of 0.025 and another rest. The
 * height changes at half a round, when the ball is on the ground.
 */
const idles = {
  hop: looping('translation', 1.3, angle => [
    0,
    Math.max(0, Math.sin(angle * 2)) * (angle < Math.PI ? 0.06 : 0.025),
    0,
  ]),
  breathe: looping('scale', 2.2, angle => [1 + Math.sin(angle) * 0.03, 1, 1 + Math.sin(angle) * 0.03]),
  rock: looping('rotation', 2.6, angle => turn(0, Math.sin(angle) * 0.08)),
  turn: looping('rotation', 9, angle => turn(angle, 0)),
};

export type BallLook = GearLook<keyof typeof shapes> & { idle?: keyof typeof idles };

const bodyOf = ({ form, wear }: BallLook): Mesh => {
  const shaped = (cells: number) =>
    bend(cubeSphere(1, cells), at => scaled(shapes[form](unit(at)), ballRadius));
  // These two forms return early with 4 cells, so the choice of cells below does not touch them.
  if (form === 'cut' || form === 'brilliant') return smoothNormals(shaped(4), 1);
  const plain = form === 'round' || form === 'core' || form === 'seed' || form === 'stuffed';
  // Pieces need their share of the triangles.
  const cells = !plain || !wear ? 12 : form === 'round' ? 10 : 7;
  // So a shaped or bare ball gets 12 cells, a round one with pieces 10, and the other plain forms
  // with pieces 7.
  return shaped(cells);
};

export const ballItem: Generator<BallLook> = async (look, { id }) => {
  const body = {
    mesh: bodyOf(look),
    surface: paintedSurface(await ballPicture(look), look.finish ?? 'gloss'),
  };
  // A name such as place_charm is split at the underscore: the charm is made first and handed to
  // its place. A name without one is looked up in pieces.
  const worn = wearOf('', look).map(({ name, colours }) => {
    const [place, charm] = name.split('_');
    return charm
      ? named(places, place)(named<Charm>(charms, charm)(...colours))
      : named(pieces, name)(...colours);
  });
  // Body and pieces are moved and scaled together, so the pieces stay on the surface; a ball
  // without an entry stays as it is.
  const fit = ballSkinFits[id];
  const seated = moved(fit ? { at: [...fit.center], scale: 1 / fit.scale } : {}, body, worn);
  const clips: Clip[] = look.idle ? [{ name: 'idle', tracks: [idles[look.idle]] }] : [];
  // The first part is a bare node without a mesh. All the others hang from it, so one track moves
  // the whole ball.
  return {
    parts: [{ name: root }, ...partsOfWear(root, seated).map(part => ({ ...part, parent: root }))],
    clips,
  };
};
