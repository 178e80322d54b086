// The two who meet on the splash: she shoots, he dives.

import { bodyMeshes, bodyParts } from '../../figure/body/body.ts';
import type { BodyKind } from '../../figure/body/shape.ts';
import { playerMoves } from '../../figure/clips/player-clips.ts';
import { clipOf } from '../../figure/move.ts';
import { bodyPicture } from '../../figure/picture/body-picture.ts';
import { kits } from '../../figure/picture/kit.ts';
import { bootPicture, glovePicture, hairPicture } from '../../figure/picture/parts.ts';
import { bodyShade } from '../../figure/picture/shade.ts';
import { bones } from '../../figure/skeleton.ts';
import { writeGlb } from '../../tools/gltf.ts';
import { readModel, strikePose } from '../../tools/photo.ts';
import { jointsOf } from '../../tools/rig.ts';

export type Player = { kind: BodyKind; kit: string; tone: number; clip: string; seconds: number };

/** A figure of the game in its kit, held in one moment of a clip. */
export const player = async ({ kind, kit, tone, clip, seconds }: Player) => {
  const meshes = bodyMeshes(kind, true);
  const shade = bodyShade(kind, [meshes.main, meshes.head]);
  const pictures = {
    body: { name: 'body', bytes: await bodyPicture(kind, kits[kit], shade, tone) },
    hair: await hairPicture(kind),
    glove: await glovePicture(),
    boot: await bootPicture(),
  };
  const clips = [clipOf(clip, playerMoves[clip])];
  const model = await readModel(
    await writeGlb({ rig: jointsOf(bones), parts: bodyParts(meshes, pictures), clips }),
  );
  strikePose(model, clip, seconds);
  return model.scene;
};
