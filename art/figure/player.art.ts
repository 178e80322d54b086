// The bodies of the player, full and low detail, with every clip of the match and the lobby.
import { writeGlb } from '../tools/gltf.ts';
import type { Recipe } from '../tools/recipe.ts';
import { jointsOf } from '../tools/rig.ts';
import { bodyParts } from './body/body.ts';
import { playerClips } from './clips/player-clips.ts';
import { bodyPicture } from './picture/body-picture.ts';
import { kits } from './picture/kit.ts';
import { bootPicture, glovePicture, hairPicture } from './picture/parts.ts';
import { bones } from './skeleton.ts';

const recipe: Recipe = async write => {
  const rig = jointsOf(bones);
  for (const [kind, folder, kit] of [
    ['boy', 'remaster', 'home'],
    ['girl', 'girl', 'home'],
  ] as const) {
    const pictures = {
      body: { name: 'body', bytes: await bodyPicture(kind, kits[kit]) },
      hair: await hairPicture(kind),
      glove: await glovePicture(),
      boot: await bootPicture(),
    };
    for (const detail of ['full', 'low'] as const) {
      const clips = kind === 'boy' && detail === 'full' ? playerClips() : [];
      const file = `models/player/${folder}/player${detail === 'full' ? '' : '-lod'}.glb`;
      write(file, await writeGlb({ rig, parts: bodyParts(kind, detail, pictures), clips }));
    }
  }
};
export default recipe;
