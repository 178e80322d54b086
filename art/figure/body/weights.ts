// How much each bone moves a point of the bind pose.
import { type Mesh, positionAt, type Vec3, vertexCount } from '../../tools/mesh.ts';
import { boneIndex } from '../skeleton.ts';

export type Shares = Record<string, number>;
export const step = (from: number, to: number, value: number) => {
  const t = Math.min(1, Math.max(0, (value - from) / (to - from)));
  return t * t * (3 - 2 * t);
};

export const weighted = (mesh: Mesh, sharesOf: (point: Vec3) => Shares): Mesh => {
  const joints: number[] = [];
  const weights: number[] = [];
  for (let v = 0; v < vertexCount(mesh); v++) {
    const shares = Object.entries(sharesOf(positionAt(mesh, v)))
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
  const side = sideOf(x);
  const far = Math.abs(x);
  // The arm takes over across the shoulder; higher up the collar bone has its say.
  const arm = step(0.13, 0.285, far) * step(1.0, 1.12, y + (far - 0.2) * 0.8);
  const collar = step(0.05, 0.16, far) * step(1.12, 1.26, y) * 0.55;
  const fore = step(0.4, 0.5, far) * 0.35;
  const thigh = (1 - step(0.655, 0.78, y)) * 0.34 * step(-0.2, 0.15, z);
  const body = 1 - arm;
  const chest = step(0.9, 1.08, y);
  const belly = step(0.72, 0.88, y) * (1 - chest);
  const hips = 1 - belly - chest;
  const left = step(-0.07, 0.07, x);
  return {
    [`Bip01_${side}_UpperArm`]: arm * (1 - fore),
    [`Bip01_${side}_Forearm`]: arm * fore,
    [`Bip01_${side}_Clavicle`]: body * chest * collar,
    Bip01_Spine1: body * chest * (1 - collar),
    Bip01_Spine: body * belly,
    Bip01_Pelvis: body * hips * (1 - thigh),
    Bip01_L_Thigh: body * hips * thigh * left,
    Bip01_R_Thigh: body * hips * thigh * (1 - left),
  };
};

export const armShares = ([x]: Vec3): Shares => {
  const side = sideOf(x);
  const fore = step(0.405, 0.5, Math.abs(x));
  const hand = step(0.64, 0.7, Math.abs(x));
  return {
    [`Bip01_${side}_UpperArm`]: 1 - fore,
    [`Bip01_${side}_Forearm`]: fore * (1 - hand),
    [`Bip01_${side}_Hand`]: fore * hand,
  };
};

export const legShares = ([x, y]: Vec3): Shares => {
  const side = sideOf(x);
  const thigh = step(0.345, 0.445, y);
  const foot = 1 - step(0.085, 0.15, y);
  return {
    [`Bip01_${side}_Thigh`]: thigh,
    [`Bip01_${side}_Calf`]: (1 - thigh) * (1 - foot),
    [`Bip01_${side}_Foot`]: foot,
  };
};

export const shortsShares = ([x, y]: Vec3): Shares => {
  const leg = 1 - step(0.555, 0.69, y);
  const left = step(-0.045, 0.045, x);
  return {
    Bip01_Pelvis: 1 - leg,
    Bip01_L_Thigh: leg * left,
    Bip01_R_Thigh: leg * (1 - left),
  };
};

export const bootShares = ([x, y, z]: Vec3): Shares => {
  const side = sideOf(x);
  const toe = step(0.06, 0.125, z);
  const shaft = step(0.13, 0.19, y) * 0.6;
  return {
    [`Bip01_${side}_Toe0`]: toe,
    [`Bip01_${side}_Foot`]: (1 - toe) * (1 - shaft),
    [`Bip01_${side}_Calf`]: (1 - toe) * shaft,
  };
};

export const headShares = (): Shares => ({ Bip01_Head: 1 });

export const neckShares = ([, y]: Vec3): Shares => {
  const head = step(1.3, 1.43, y);
  return { Bip01_Head: head, Bip01_Spine1: 1 - head };
};

export const gloveShares = ([x, , z]: Vec3): Shares => {
  const side = sideOf(x);
  const far = Math.abs(x);
  const name = (part: string) => `Bip01_${side}_${part}`;
  const cuff = 1 - step(0.655, 0.71, far);
  const thumb = step(0.04, 0.075, z) * (1 - step(0.79, 0.84, far));
  const thumbTip = step(0.085, 0.115, z);
  const finger = step(0.765, 0.82, far) * (1 - thumb);
  const tip = step(0.83, 0.875, far);
  const first = step(-0.02, 0.02, z);
  const palm = (1 - thumb) * (1 - finger) * (1 - cuff);
  return {
    [name('Forearm')]: cuff * 0.6,
    [name('Hand')]: palm + cuff * 0.4,
    [name('Finger0')]: thumb * (1 - thumbTip),
    [name('Finger01')]: thumb * thumbTip,
    [name('Finger1')]: finger * first * (1 - tip),
    [name('Finger11')]: finger * first * tip,
    [name('Finger2')]: finger * (1 - first) * (1 - tip),
    [name('Finger21')]: finger * (1 - first) * tip,
  };
};
