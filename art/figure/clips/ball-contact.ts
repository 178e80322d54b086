// Where the ball lies for a shooter, and how the boot meets it.
import { type Quaternion, Triangle, Vector3 } from 'three';
import { positionAt, type Vec3 } from '../../tools/mesh.ts';
import { leftBoot } from '../body/boot.ts';
import { type Pose, stanceOf } from '../pose.ts';
import { bones } from '../skeleton.ts';

export const ballRadius = 0.163;

/** The ball's middle, and the directions of the goal and of the run-up, in degrees to the figure's left. */
export type Target = { ball: Vec3; goalDeg: number; approachDeg: number };

export const kickTarget: Target = { ball: [0.513, 0.163, 4.007], goalDeg: 28.09, approachDeg: 18 };

export const shortTarget: Target = { ball: [0.076, 0.163, 1.733], goalDeg: 32.75, approachDeg: 2 };

/** From a point: so much toward the goal, so much to the left of that way. */
export const beside = ([x, , z]: Vec3, goalDeg: number, ahead: number, left: number): [number, number] => {
  const turn = (goalDeg * Math.PI) / 180;
  const [s, c] = [Math.sin(turn), Math.cos(turn)];
  return [x + s * ahead + c * left, z + c * ahead - s * left];
};

const boot = leftBoot({}, true);
const bootFaces = Array.from({ length: boot.triangles.length / 3 }, (_, face) => {
  const [a, b, c] = boot.triangles
    .slice(face * 3, face * 3 + 3)
    .map(v => new Vector3(...positionAt(boot, v)));
  return new Triangle(a, b, c);
});

/** How far the right boot's surface is from a point. */
export const bootGap = (pose: Pose, point: Vec3) => {
  const foot = stanceOf(pose).get('Bip01_R_Foot')!;
  const bind = bones.find(({ name }) => name === 'Bip01_R_Foot')!;
  const turn: Quaternion = foot.turn.clone().multiply(bind.turn.clone().invert()).invert();
  const local = new Vector3(...point)
    .sub(foot.at)
    .applyQuaternion(turn)
    .add(new Vector3(...bind.at));
  local.x = -local.x; // The right boot is the left one's mirror image.
  const nearest = new Vector3();
  return Math.min(...bootFaces.map(face => face.closestPointToPoint(local, nearest).distanceTo(local)));
};

/** Moves the kicking foot along the way to the goal until its boot just meets the ball. */
export const meetingBall = (poseAt: (t: number) => Pose, t: number, { ball, goalDeg }: Target): Vec3 => {
  const pose = poseAt(t);
  let [low, high] = [-0.6, 0.1];
  const at = (ahead: number): Vec3 => {
    const [x, z] = beside(pose.footR, goalDeg, ahead, 0);
    return [x, pose.footR[1], z];
  };
  for (let n = 0; n < 20; n++) {
    const middle = (low + high) / 2;
    if (bootGap({ ...pose, footR: at(middle) }, ball) > ballRadius - 0.004) low = middle;
    else high = middle;
  }
  return at(low);
};
