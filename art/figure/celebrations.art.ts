// The celebration library: only clips, on the rig that every figure shares.
import { writeGlb } from '../tools/gltf.ts';
import { oneFile, type Recipe } from '../tools/recipe.ts';
import { jointsOf } from '../tools/rig.ts';
import { celebrationMoves } from './clips/celebrations.ts';
import { withQuickLids } from './clips/quick-lids.ts';
import { clipOf } from './move.ts';
import { bones } from './skeleton.ts';

/**
 * Turns each celebration move into a named clip, passes it through the quick lids, and writes all
 * clips with the shared rig into one GLB file. The parts stay empty, so it carries no meshes.
 */
const library = async () => {
  const clips = Object.entries(celebrationMoves).map(([name, move]) => withQuickLids(clipOf(name, move)));
  return writeGlb({ rig: jointsOf(bones), parts: [], clips });
};

export default [oneFile('models/celebrations/clips/celebrations.glb', library)] satisfies Recipe;
