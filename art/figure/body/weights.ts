// How much each bone moves a point of the bind pose.
import { type Mesh, positionAt, type Vec3, vertexCount } from '../../tools/mesh.ts';
import { step } from '../../tools/sheet.ts';
import { boneIndex } from '../skeleton.ts';

export type Shares = Record<string, number>;

export const weighted = (mesh: Mesh, sharesOf: (point: Vec3, vertex: number) => Shares): Mesh => {
  const joints: number[] = [];
  const weights: number[] = [];
  for (let v = 0; v < vertexCount(mesh); v++) {
    const shares = Object.entries(sharesOf(positionAt(mesh, v), v))
      .filter(([, share]) => share > 0.004)
      .sort((a, b) => b[1] - a[1])
      .slice(0, 4);
    const sum = shares.reduce((all, [, share]) => all + share, 0);
    for (let n = 0; n < 4; n++) {
      joints.push(shares[n] ? boneIndex.get(shares[n][0])! : 0);
      weights.push(shares[n] ? shares[n][1] / sum : 0);
    }
  }
  return { ...mesh, joints, weights };
};

const sideOf = (x: number) => (x >= 0 ? 'L' : 'R');

export const torsoShares = ([x, y, z]: Vec3): Shares => {
  const collar = step(0.05, 0.17, Math.abs(x)) * step(1, 1.22, y);
  // A raised arm moves the armpit a little.
  const arm = step(0.12, 0.19, Math.abs(x)) * step(1.06, 1.2, y) * 0.3;
  const thigh = (1 - step(0.68, 0.84, y)) * 0.3 * step(-0.1, 0.15, z);
  const chest = step(0.9, 1.16, y);
  const belly = step(0.7, 0.94, y) * (1 - chest);
  const hips = 1 - belly - chest;
  const left = step(-0.09, 0.09, x);
  return {
    [`Bip01_${sideOf(x)}_Clavicle`]: chest * collar * (1 - arm),
    [`Bip01_${sideOf(x)}_UpperArm`]: chest * collar * arm,
    Bip01_Spine1: chest * (1 - collar),
    Bip01_Spine: belly,
    Bip01_Pelvis: hips * (1 - thigh),
    Bip01_L_Thigh: hips * thigh * left,
    Bip01_R_Thigh: hips * thigh * (1 - left),
  };
};

/** From the sleeve's root in the chest to the palm. */
export const armShares = ([x, y]: Vec3): Shares => {
  const name = (part: string) => `Bip01_${sideOf(x)}_${part}`;
  const far = Math.abs(x);
  // The armpit stays with the trunk, so that no gap opens under a raised arm.
  const pit = step(1.24, 1.15, y);
  const collar = step(0.03, 0.14 + 0.16 * pit, far);
  const upper = step(0.1 + 0.03 * pit, 0.26 + 0.07 * pit, far);
  const fore = step(0.395, 0.495, far);
  const hand = step(0.655, 0.735, far);
  return {
    Bip01_Spine1: (1 - collar) * (1 - upper),
    [name('Clavicle')]: collar * (1 - upper),
    [name('UpperArm')]: upper * (1 - fore),
    [name('Forearm')]: fore * (1 - hand),
    [name('Hand')]: hand,
  };
};

export const legShares = ([x, y]: Vec3): Shares => {
  const side = sideOf(x);
  const thigh = step(0.34, 0.45, y);
  const foot = 1 - step(0.11, 0.19, y);
  return {
    [`Bip01_${side}_Thigh`]: thigh,
    [`Bip01_${side}_Calf`]: (1 - thigh) * (1 - foot),
    [`Bip01_${side}_Foot`]: foot,
  };
};

export const shortsShares = ([x, y]: Vec3): Shares => {
  const leg = 1 - step(0.54, 0.76, y);
  // Above the crotch both legs move as one piece, below it each by itself.
  const joined = 0.002 + 0.06 * step(0.52, 0.64, y);
  const left = step(-joined, joined, x);
  return {
    Bip01_Pelvis: 1 - leg,
    Bip01_L_Thigh: leg * left,
    Bip01_R_Thigh: leg * (1 - left),
  };
};

export const trousersShares = (point: Vec3): Shares =>
  point[1] > 0.5 ? shortsShares(point) : legShares(point);

/** A shaft of any height goes with the leg inside it. */
export const bootShares = (point: Vec3): Shares => {
  const [x, y, z] = point;
  const toe = step(0.06, 0.125, z) * (1 - step(0.13, 0.17, y));
  if (toe === 0) return legShares(point);
  return { [`Bip01_${sideOf(x)}_Toe0`]: toe, [`Bip01_${sideOf(x)}_Foot`]: 1 - toe };
};

export const headShares = (): Shares => ({ Bip01_Head: 1 });

/** For a tail or a plait behind the head: it swings by itself. */
export const tailShares = ([x, y, z]: Vec3): Shares => {
  const tail = step(0.31, 0.42, Math.hypot(x, y - 1.63, z)) * step(-0.1, -0.22, z);
  const tip = (1 - step(1.46, 1.68, y)) * tail;
  return { Bip01_Head: 1 - tail, Bone001: tail - tip, Bone002: tip };
};

export const neckShares = ([, y]: Vec3): Shares => {
  const head = step(1.32, 1.44, y);
  return { Bip01_Head: head, Bip01_Spine1: 1 - head };
};
