// The bodies of the player, full and low detail, with every clip of the match and the lobby.
import { writeGlb } from '../tools/gltf.ts';
import type { Recipe } from '../tools/recipe.ts';
import { jointsOf } from '../tools/rig.ts';
import { bodyMeshes, bodyParts } from './body/body.ts';
import { playerClips } from './clips/player-clips.ts';
import { bodyPicture } from './picture/body-picture.ts';
import { kits } from './picture/kit.ts';
import { bootPicture, glovePicture, hairPicture } from './picture/parts.ts';
import { bodyShade } from './picture/shade.ts';
import { bones } from './skeleton.ts';

const recipe: Recipe = async write => {
  const rig = jointsOf(bones);
  for (const [kind, folder] of [
    ['boy', 'remaster'],
    ['girl', 'girl'],
  ] as const) {
    const full = bodyMeshes(kind, true);
    const shade = bodyShade(kind, [full.main, full.head]);
    const pictures = {
      body: { name: 'body', bytes: await bodyPicture(kind, kits.home, shade) },
      hair: await hairPicture(kind),
      glove: await glovePicture(),
      boot: await bootPicture(),
    };
    const clips = kind === 'boy' ? playerClips() : [];
    write(
      `models/player/${folder}/player.glb`,
      await writeGlb({ rig, parts: bodyParts(full, pictures), clips }),
    );
    const low = bodyParts(bodyMeshes(kind, false), pictures);
    write(`models/player/${folder}/player-lod.glb`, await writeGlb({ rig, parts: low }));
  }
};
export default recipe;
