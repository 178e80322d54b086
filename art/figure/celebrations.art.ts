// The celebration library: only clips, on the rig that every figure shares.
import { writeGlb } from '../tools/gltf.ts';
import type { Recipe } from '../tools/recipe.ts';
import { jointsOf } from '../tools/rig.ts';
import { celebrationMoves } from './clips/celebrations.ts';
import { clipOf } from './move.ts';
import { bones } from './skeleton.ts';

const recipe: Recipe = async write => {
  const clips = Object.entries(celebrationMoves).map(([name, move]) => clipOf(name, move));
  write(
    'models/celebrations/clips/celebrations.glb',
    await writeGlb({ rig: jointsOf(bones), parts: [], clips }),
  );
};
export default recipe;
