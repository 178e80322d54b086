// The market man of the lobby: a rounder body in a suit, with a moustache and a parting.
import { writeGlb } from '../tools/gltf.ts';
import { oneFile, type Recipe } from '../tools/recipe.ts';
import { jointsOf } from '../tools/rig.ts';
import { bodyMeshes, bodyParts } from './body/body.ts';
import { marketMoves } from './clips/market.ts';
import { withQuickLids } from './clips/quick-lids.ts';
import { clipOf } from './move.ts';
import { ownPictures } from './own-pictures.ts';
import { paintedBody } from './picture/body-picture.ts';
import { face } from './picture/face.ts';
import { suitOf } from './picture/suit.ts';
import { bones } from './skeleton.ts';

/**
 * Meshes, face and moves are all picked by the market man's own key or table, while the skeleton
 * is the common one: `clipOf` names its tracks after the same `bones` that make the rig here.
 */
const marketMan = async () => {
  const meshes = bodyMeshes('market', true);
  const pictures = await ownPictures('market', paintedBody(suitOf(), face('market')));
  // The lids are changed on the finished clip, after `clipOf` has sampled the move and thinned out
  // its keys.
  const clips = Object.entries(marketMoves).map(([name, move]) => withQuickLids(clipOf(name, move)));
  return writeGlb({ rig: jointsOf(bones), parts: bodyParts(meshes, pictures), clips });
};

export default [oneFile('models/player/market/player.glb', marketMan)] satisfies Recipe;
