// The bodies of the player, full and low detail, with every clip of the match and the lobby.
import { writeGlb } from '../tools/gltf.ts';
import type { Recipe, Thing } from '../tools/recipe.ts';
import { jointsOf } from '../tools/rig.ts';
import { bodyMeshes, bodyParts } from './body/body.ts';
import type { BodyKind } from './body/forms.ts';
import { playerClips } from './clips/player-clips.ts';
import { ownPictures } from './own-pictures.ts';
import { bodyPicture } from './picture/body-picture.ts';
import { kits } from './picture/own-kits.ts';
import { bones } from './skeleton.ts';

/**
 * The paths in `files` are spelled out again in `make`, so a renamed file has to change in both
 * places.
 */
const body = (kind: BodyKind, folder: string): Thing => ({
  name: `player ${kind}`,
  files: [`models/player/${folder}/player.glb`, `models/player/${folder}/player-lod.glb`],
  make: async write => {
    const rig = jointsOf(bones);
    const full = bodyMeshes(kind, true);
    // Painted once and used for both levels of detail, so the low mesh has to fit the same picture
    // layout as the full one.
    const pictures = await ownPictures(kind, bodyPicture(kind, kits.home));
    // Only the boy's full model carries clips; the girl's gets an empty list and the low models
    // get none. Both bodies are built on the same `bones`, so their bone names agree.
    const clips = kind === 'boy' ? playerClips() : [];
    write(
      `models/player/${folder}/player.glb`,
      await writeGlb({ rig, parts: bodyParts(full, pictures), clips }),
    );
    const low = bodyParts(bodyMeshes(kind, false), pictures);
    write(`models/player/${folder}/player-lod.glb`, await writeGlb({ rig, parts: low }));
  },
});

export default [body('boy', 'remaster'), body('girl', 'girl')] satisfies Recipe;
