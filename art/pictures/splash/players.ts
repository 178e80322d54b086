// The two players on the splash picture: a girl who shoots and a boy who dives.
import { bodyMeshes, bodyParts } from '../../figure/body/body.ts';
import type { BodyKind } from '../../figure/body/forms.ts';
import { hands } from '../../figure/body/hand.ts';
import { playerMoves } from '../../figure/clips/player-clips.ts';
import { clipOf } from '../../figure/move.ts';
import { ownPictures } from '../../figure/own-pictures.ts';
import { bodyPicture } from '../../figure/picture/body-picture.ts';
import { kits } from '../../figure/picture/own-kits.ts';
import { glovePicture } from '../../figure/picture/parts.ts';
import { bones } from '../../figure/skeleton.ts';
import { writeGlb } from '../../tools/gltf.ts';
import { readModel, strikePose } from '../../tools/photo.ts';
import { jointsOf } from '../../tools/rig.ts';

export type Player = { kind: BodyKind; kit: string; tone: number; clip: string; seconds: number };

/** A figure of the game in its kit, held in one moment of a clip. */
export const player = async ({ kind, kit, tone, clip, seconds }: Player) => {
  const meshes = { ...bodyMeshes(kind) };
  const pictures = await ownPictures(kind, bodyPicture(kind, kits[kit], tone));
  if (kit.startsWith('keeper')) {
    meshes.glove = hands({ puff: 0.009, cuff: { long: 0.07, flare: 0.008 } });
    pictures.glove = await glovePicture({
      back: '#20a7f0',
      palm: '#ffffff',
      cuff: '#20304f',
      trim: '#ffcf33',
    });
  }
  const clips = [clipOf(clip, playerMoves[clip])];
  const model = await readModel(
    await writeGlb({ rig: jointsOf(bones), parts: bodyParts(meshes, pictures), clips }),
  );
  strikePose(model, clip, seconds);
  return model.scene;
};
