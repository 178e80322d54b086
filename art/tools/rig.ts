// Rigs given by places in the world: where every bone begins in the bind pose and which way its own axes point there.
import { Quaternion, Vector3 } from 'three';
import type { Joint } from './gltf.ts';
import type { Vec3 } from './mesh.ts';

export type Bone = { name: string; parent: string | null; at: Vec3; turn: Quaternion };

/** Where a bone stands and how it is turned in the world, in one moment. */
export type Placed = { at: Vector3; turn: Quaternion };

/** The axes of a bone that points along `x` and bends about `z`. */
export const axes = (x: Vec3, z: Vec3): Quaternion => {
  const along = new Vector3(...x).normalize();
  const hinge = new Vector3(...z).addScaledVector(along, -along.dot(new Vector3(...z))).normalize();
  return turnOfAxes(along, new Vector3().crossVectors(hinge, along), hinge);
};

/** The turn that brings the world's axes onto three others, which stand at right angles. */
export const turnOfAxes = (x: Vector3, y: Vector3, z: Vector3): Quaternion => {
  const trace = x.x + y.y + z.z;
  const q = new Quaternion();
  if (trace > 0) q.set(y.z - z.y, z.x - x.z, x.y - y.x, 1 + trace);
  else if (x.x > y.y && x.x > z.z) q.set(1 + x.x - y.y - z.z, y.x + x.y, z.x + x.z, y.z - z.y);
  else if (y.y > z.z) q.set(y.x + x.y, 1 + y.y - x.x - z.z, z.y + y.z, z.x - x.z);
  else q.set(z.x + x.z, z.y + y.z, 1 + z.z - x.x - y.y, x.y - y.x);
  return q.normalize();
};

export const jointsOf = (bones: Bone[]): Joint[] =>
  bones.map(bone => {
    const parent = bones.find(({ name }) => name === bone.parent);
    if (!parent) return { name: bone.name, parent: null, at: bone.at, turn: bone.turn.toArray() };
    const back = parent.turn.clone().invert();
    const at = new Vector3(...bone.at).sub(new Vector3(...parent.at)).applyQuaternion(back);
    return {
      name: bone.name,
      parent: parent.name,
      at: at.toArray(),
      turn: back.multiply(bone.turn).normalize().toArray(),
    };
  });
