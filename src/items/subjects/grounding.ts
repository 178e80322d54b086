// Models are made wherever their place in the game is. This puts them in the middle of the stage, on its floor.
import { Bone, Box3, Euler, Group, Matrix4, type Object3D, SkinnedMesh, Vector3 } from 'three';
import { radians } from '../../base/numbers.ts';
import { meshesOf } from '../../world/models/parts.ts';
import type { SubjectSize } from '../../world/stage/view.ts';
import { skinnedMeshesOf } from '../body/meshes.ts';
import { glows } from '../models/glow.ts';

export type GroundedModel = SubjectSize & { root: Group };

const pair = { apartFrom: 0.3, gap: 0.08, leastWeight: 0.05 };
/** From the ends of outstretched arms to fingers up, one palm to the front and one to the back. */
const raised = {
  left: new Euler(0, radians(108), radians(-90)),
  right: new Euler(0, radians(72), radians(90)),
};

export const groundNormalise = (node: Object3D): GroundedModel => {
  node.position.set(0, 0, 0);
  node.updateMatrixWorld(true);
  const box = new Box3();
  for (const mesh of meshesOf(node)) {
    mesh.castShadow = !glows(mesh);
    mesh.frustumCulled = false;
    if (mesh instanceof SkinnedMesh) mesh.computeBoundingBox();
    if (mesh.visible) box.expandByObject(mesh);
  }
  const root = new Group().add(node);
  if (box.isEmpty()) return { root, height: 0.3, radius: 0.2 };
  const [middle, size] = [box.getCenter(new Vector3()), box.getSize(new Vector3())];
  node.position.set(-middle.x, -box.min.y, -middle.z);
  return { root, height: size.y, radius: Math.max(size.x, size.z) / 2 };
};

type Half = { box: Box3; bones: Set<Object3D> };

const halvesOf = (node: Object3D): Half[] => {
  const halves = [0, 1].map(() => ({ box: new Box3(), bones: new Set<Object3D>() }));
  const point = new Vector3();
  for (const mesh of skinnedMeshesOf(node).filter(({ visible }) => visible)) {
    const { skinIndex, skinWeight } = mesh.geometry.attributes;
    for (let vertex = 0; vertex < skinIndex.count; vertex++) {
      const { box, bones } = halves[mesh.localToWorld(mesh.getVertexPosition(vertex, point)).x < 0 ? 0 : 1];
      box.expandByPoint(point);
      for (let slot = 0; slot < 4; slot++) {
        if (skinWeight.getComponent(vertex, slot) <= pair.leastWeight) continue;
        bones.add(mesh.skeleton.bones[skinIndex.getComponent(vertex, slot)]);
      }
    }
  }
  return halves;
};

/** The one bone that carries all of one half and nothing of the other. */
const carrierOf = (half: Half, other: Half): Object3D | null => {
  const taken = new Set(other.bones);
  for (const bone of other.bones) bone.traverseAncestors(ancestor => taken.add(ancestor));
  const climb = (bone: Object3D): Object3D =>
    bone.parent instanceof Bone && !taken.has(bone.parent) ? climb(bone.parent) : bone;
  const tops = new Set([...half.bones].map(climb));
  return tops.size === 1 ? [...tops][0] : null;
};

/** A pair that is made far apart, such as gloves at the ends of a figure's arms: each half with its carrier. */
const pairIn = (node: Object3D) => {
  node.updateMatrixWorld(true);
  const [left, right] = halvesOf(node);
  if (left.box.isEmpty() || right.box.isEmpty() || right.box.min.x - left.box.max.x < pair.apartFrom)
    return null;
  if ([...left.bones].some(bone => right.bones.has(bone))) return null;
  const [leftBone, rightBone] = [carrierOf(left, right), carrierOf(right, left)];
  return (
    leftBone && rightBone && { left: { ...left, carrier: leftBone }, right: { ...right, carrier: rightBone } }
  );
};

/** Moves or turns a bone as seen from outside, whatever it hangs on. */
const moveInWorld = (bone: Object3D, move: Matrix4) => {
  const { matrixWorld } = bone.parent!;
  bone.applyMatrix4(matrixWorld.clone().invert().multiply(move).multiply(matrixWorld));
};

/** Turns gloves where they are, from fingers out to fingers up. */
export const raiseGloves = (node: Object3D) => {
  const gloves = pairIn(node);
  if (!gloves) return;
  for (const side of ['left', 'right'] as const) {
    const { box, carrier } = gloves[side];
    const middle = box.getCenter(new Vector3());
    const turn = new Matrix4().makeRotationFromEuler(raised[side]).setPosition(middle);
    moveInWorld(carrier, turn.multiply(new Matrix4().setPosition(middle.negate())));
  }
};

/** Brings a pair of gloves side by side. */
export const pullPairTogether = (node: Object3D) => {
  const found = pairIn(node);
  if (!found) return;
  const { left, right } = found;
  moveInWorld(left.carrier, new Matrix4().setPosition(-pair.gap / 2 - left.box.max.x, 0, 0));
  moveInWorld(right.carrier, new Matrix4().setPosition(pair.gap / 2 - right.box.min.x, 0, 0));
  node.updateMatrixWorld(true);
};
