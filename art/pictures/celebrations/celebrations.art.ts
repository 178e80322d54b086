// The pictures of the celebrations: the figure in the most typical moment of each.
import { AnimationMixer, type Mesh as Drawn, Vector3 } from 'three';
import type { GLTF } from 'three/addons/loaders/GLTFLoader.js';
import { celebrationFitsBody, isCelebrationClip } from '../../../src/rules/items/celebrations.ts';
import { bodyMeshes, bodyParts } from '../../figure/body/body.ts';
import { celebrationMoves } from '../../figure/clips/celebrations.ts';
import { clipOf } from '../../figure/move.ts';
import { ownPictures } from '../../figure/own-pictures.ts';
import { bodyPicture } from '../../figure/picture/body-picture.ts';
import { kits } from '../../figure/picture/own-kits.ts';
import { bones } from '../../figure/skeleton.ts';
import { type Part, writeGlb } from '../../tools/gltf.ts';
import { readModel } from '../../tools/photo.ts';
import { shapeOf, stride } from '../../tools/raster.ts';
import { oneFile, type Recipe } from '../../tools/recipe.ts';
import { jointsOf } from '../../tools/rig.ts';
import { toyPicture } from '../../toys/picture.ts';

/**
 * The hands must stay first: `holdBestMoment` reads their heights by index.
 */
const limbs = ['Bip01_L_Hand', 'Bip01_R_Hand', 'Bip01_L_Foot', 'Bip01_R_Foot'];
/**
 * Tried at k / 40 of the clip, so the very end is left out: in a clip of 2 seconds the last try is
 * at 1.95.
 */
const moments = 40;

/** How high both hands are above the pelvis. Nearly every celebration throws up both arms once, so that moment counts only
 * for these. */
const raisedHands = 0.68;
/**
 * Clips whose names match are spared the penalty for raised hands.
 */
const aboutRaisedArms = /arms_|jacks|trophy|point_up|rocket|twirl|cheer_jump|knee_slide$|_on_|on_my|joy|sad_/;

/** Stops the clip where hands and feet are furthest from where they began and the face is visible. */
const holdBestMoment = ({ scene, animations: [clip] }: GLTF) => {
  const mixer = new AnimationMixer(scene);
  const [head, pelvis] = ['Bip01_Head', 'Bip01_Pelvis'].map(name => scene.getObjectByName(name)!);
  scene.updateMatrixWorld(true);
  // The direction towards the viewer in the head's own axes, taken before the clip moves the head.
  // Turned back by the head's later matrix, it tells where the face points.
  const ahead = new Vector3(0, 0, 1).transformDirection(head.matrixWorld.clone().invert());
  mixer.clipAction(clip).play();
  // Poses the whole scene as well as measuring it. Places are relative to the pelvis, so running
  // or jumping alone counts for nothing.
  const limbsAt = (seconds: number) => {
    mixer.setTime(seconds);
    scene.updateMatrixWorld(true);
    const middle = pelvis.getWorldPosition(new Vector3());
    return limbs.map(name => scene.getObjectByName(name)!.getWorldPosition(new Vector3()).sub(middle));
  };
  const first = limbsAt(0);
  const scores = Array.from({ length: moments }, (_, k) => {
    const now = limbsAt((k / moments) * clip.duration);
    const moved = now.reduce((sum, at, limb) => sum + at.distanceTo(first[limb]), 0);
    // The lower hand decides, so one raised arm is not penalised.
    const isCommon = !aboutRaisedArms.test(clip.name) && Math.min(now[0].y, now[1].y) > raisedHands;
    // The last factor runs from 0 for a face turned away, through 1 from the side, to 2 from the
    // front. A common moment with 3 units of movement seen from the front gets 3 × 0.1 × 2 = 0.6
    // and loses to 1 unit seen from the side.
    return moved * (isCommon ? 0.1 : 1) * (1 + ahead.clone().transformDirection(head.matrixWorld).z);
  });
  // Called for its pose: the tries left the scene at the last moment. Of equal scores the earliest
  // wins.
  limbsAt((scores.indexOf(Math.max(...scores)) / moments) * clip.duration);
};

/**
 * Takes places and normals from the posed model but keeps the part's triangles, uvs and colours,
 * so the corners must still be in the part's order.
 */
const asPosed = ({ scene }: GLTF, part: Part): Part => {
  const { corners } = shapeOf(scene.getObjectByName(part.name) as Drawn);
  // Each corner takes up `stride` numbers, the place at 0 to 2 and the normal at 3 to 5.
  const three = (from: number) => [...corners.filter((_, k) => k % stride >= from && k % stride < from + 3)];
  const { uvs, triangles, colours } = part.mesh!;
  return { ...part, mesh: { positions: three(0), normals: three(3), uvs, triangles, colours } };
};

const picture = async (name: string, kit: string) => {
  // The boy is the rule; the girl steps in for clips that do not fit his body.
  const kind = isCelebrationClip(name) && !celebrationFitsBody(name, 'boy') ? 'girl' : 'boy';
  const parts = bodyParts(bodyMeshes(kind), await ownPictures(kind, bodyPicture(kind, kits[kit])));
  const clips = [clipOf(name, celebrationMoves[name])];
  // Written and read back so that three can play the clip on the skinned parts.
  const model = await readModel(await writeGlb({ rig: jointsOf(bones), parts, clips }));
  holdBestMoment(model);
  return toyPicture(parts.map(part => asPosed(model, part)));
};

/**
 * Handed out in turn, so neighbours in the list differ.
 */
const brightKits = ['home', 'keeper', 'keeper-away'];

export default Object.keys(celebrationMoves).map((name, k) =>
  oneFile(`icons/celebrations/${name}.webp`, () => picture(name, brightKits[k % brightKits.length])),
) satisfies Recipe;
