// Works out the arm and wrist values of a pose from where the hands are and which way they face.
import { Euler, type Quaternion, Vector3 } from 'three';
import type { Vec3 } from '../tools/mesh.ts';
import { turnOfAxes } from '../tools/rig.ts';
import { type Pose, stanceOf, standing } from './pose.ts';
import { armTo } from './reach.ts';
import { bones, type Side, signOf } from './skeleton.ts';

const mirror = ([x, y, z]: Vec3): Vec3 => [-x, y, z];
const plain = (pose: Partial<Pose>) => stanceOf({ ...standing, ...pose, shift: [0, 0, 0], spin: [0, 0, 0] });

/** Brings the wrists to places in the figure's frame. */
export const handsAt = <T extends Partial<Pose>>(
  pose: T,
  left?: Vec3,
  right: Vec3 | undefined = left && mirror(left),
): T => {
  const { at, turn } = plain(pose).get('Bip01_Spine1')!;
  const back = turn.clone().invert();
  const arm = (side: Side, wrist: Vec3) => armTo(side, new Vector3(...wrist).sub(at).applyQuaternion(back));
  return {
    ...pose,
    ...(left && { armL: arm('L', left) }),
    ...(right && { armR: arm('R', right) }),
  };
};

/** Which way the fingers point and the palm looks. */
export type Facing = { fingers: Vec3; palm: Vec3 };

/** Turns the hands at the ends of the arms; the right one mirrors the left unless it is given. */
export const palmsTo = <T extends Partial<Pose>>(
  pose: T,
  left: Facing,
  right: Facing = { fingers: mirror(left.fingers), palm: mirror(left.palm) },
): T => {
  const stance = plain({ ...pose, wristL: [0, 0, 0], wristR: [0, 0, 0] });
  const wrist = (side: Side, { fingers, palm }: Facing): Vec3 => {
    const sign = signOf(side);
    const bind = bones.find(({ name }) => name === `Bip01_${side}_Forearm`)!.turn;
    const arm = stance.get(`Bip01_${side}_Forearm`)!.turn.clone().multiply(bind.clone().invert());
    const along = new Vector3(...fingers).normalize().multiplyScalar(sign);
    const up = new Vector3(...palm).negate();
    up.addScaledVector(along, -up.dot(along)).normalize();
    const wanted: Quaternion = turnOfAxes(along, up, new Vector3().crossVectors(along, up));
    const { x, y, z } = new Euler().setFromQuaternion(arm.invert().multiply(wanted), 'XZY');
    const [twist, flex, toThumb] = [-x, -sign * z, -sign * y].map(angle => (angle * 180) / Math.PI);
    return [flex, toThumb, twist];
  };
  return { ...pose, wristL: wrist('L', left), wristR: wrist('R', right) };
};
