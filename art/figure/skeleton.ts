// The one rig of every figure: T-pose, facing +z, the figure's own left at +x.
import { Quaternion } from 'three';
import { subtract, type Vec3 } from '../tools/mesh.ts';
import { axes, type Bone } from '../tools/rig.ts';

const upright = () => new Quaternion();

export type Side = 'L' | 'R';
export const sides: Side[] = ['L', 'R'];
export const signOf = (side: Side) => (side === 'L' ? 1 : -1);

const armBones = (side: Side): Bone[] => {
  const sign = signOf(side);
  const name = (part: string) => `Bip01_${side}_${part}`;
  const arm = axes([sign, 0, 0], [0, -sign, 0]);
  const at = (x: number, y: number, z: number): Vec3 => [sign * x, y, z];
  return [
    { name: name('Clavicle'), parent: 'Bip01_Spine1', at: at(0.055, 1.235, -0.005), turn: arm },
    { name: name('UpperArm'), parent: name('Clavicle'), at: at(0.185, 1.225, -0.005), turn: arm },
    { name: name('Forearm'), parent: name('UpperArm'), at: at(0.445, 1.225, -0.005), turn: arm },
    { name: name('Hand'), parent: name('Forearm'), at: at(0.695, 1.225, -0.005), turn: arm },
    {
      name: name('Finger0'),
      parent: name('Hand'),
      at: at(0.735, 1.212, 0.035),
      turn: axes([sign * 0.6, -0.15, 0.8], thumbHinge(sign)),
    },
    {
      name: name('Finger01'),
      parent: name('Finger0'),
      at: at(0.772, 1.203, 0.075),
      turn: axes([sign * 0.7, -0.1, 0.7], thumbHinge(sign)),
    },
    { name: name('Finger1'), parent: name('Hand'), at: at(0.828, 1.218, 0.045), turn: fingerAxes(sign) },
    { name: name('Finger11'), parent: name('Finger1'), at: at(0.872, 1.216, 0.049), turn: fingerAxes(sign) },
    { name: name('Finger2'), parent: name('Hand'), at: at(0.828, 1.218, -0.03), turn: fingerAxes(sign) },
    { name: name('Finger21'), parent: name('Finger2'), at: at(0.872, 1.216, -0.034), turn: fingerAxes(sign) },
  ];
};

/** Fingers curl toward the palm, which looks down in the T-pose. */
const fingerAxes = (sign: number) => axes([sign, 0, 0], [0, 0, -sign]);

/** The thumb closes over the palm, toward the curled fingers. */
const thumbHinge = (sign: number): Vec3 => [0.75, sign * 0.44, -sign * 0.48];

const legBones = (side: Side): Bone[] => {
  const sign = signOf(side);
  const name = (part: string) => `Bip01_${side}_${part}`;
  const [hip, knee, ankle]: Vec3[] = [
    [sign * 0.115, 0.675, 0],
    [sign * 0.118, 0.395, 0.004],
    [sign * 0.12, 0.105, -0.02],
  ];
  const foot = axes([0, 0, 1], [1, 0, 0]);
  return [
    { name: name('Thigh'), parent: 'Bip01_Pelvis', at: hip, turn: axes(subtract(knee, hip), [1, 0, 0]) },
    { name: name('Calf'), parent: name('Thigh'), at: knee, turn: axes(subtract(ankle, knee), [1, 0, 0]) },
    { name: name('Foot'), parent: name('Calf'), at: ankle, turn: foot },
    { name: name('Toe0'), parent: name('Foot'), at: [sign * 0.12, 0.035, 0.09], turn: foot },
  ];
};

export const headMiddle: Vec3 = [0, 1.628, -0.004];

/** The corners of the mouth and the inner ends of the brows slide over the skull; the lids come out of it. */
export const faceBones = { mouth: 'Bone004', brows: 'Bone006', lids: 'Bone007' } as const;

export const bones: Bone[] = [
  { name: 'Bip01', parent: null, at: [0, 0, 0], turn: upright() },
  { name: 'Bip01_Pelvis', parent: 'Bip01', at: [0, 0.735, 0], turn: upright() },
  { name: 'Bip01_Spine', parent: 'Bip01_Pelvis', at: [0, 0.83, -0.01], turn: upright() },
  { name: 'Bip01_Spine1', parent: 'Bip01_Spine', at: [0, 1.03, -0.015], turn: upright() },
  { name: 'Bip01_Head', parent: 'Bip01_Spine1', at: [0, 1.405, -0.02], turn: upright() },
  ...armBones('L'),
  ...armBones('R'),
  ...legBones('L'),
  ...legBones('R'),
  // Two for what hangs from the head, and three for the face.
  { name: 'Bone001', parent: 'Bip01_Head', at: [0, 1.74, -0.27], turn: upright() },
  { name: 'Bone002', parent: 'Bone001', at: [0, 1.6, -0.37], turn: upright() },
  { name: faceBones.mouth, parent: 'Bip01_Head', at: headMiddle, turn: upright() },
  { name: faceBones.brows, parent: 'Bip01_Head', at: headMiddle, turn: upright() },
  // So far below the eyes that turning it brings the lids straight forward.
  { name: faceBones.lids, parent: 'Bip01_Head', at: [0, 1.2, 0.21], turn: upright() },
];

export const boneIndex = new Map(bones.map(({ name }, index) => [name, index]));
export const boneAt = (name: string): Vec3 => bones[boneIndex.get(name)!].at;
