// A pose says where the hips, hands and feet are. From that follows how every bone is turned.
import { Euler, Quaternion, Vector3 } from 'three';
import type { Vec3 } from '../tools/mesh.ts';
import { type Placed, turnOfAxes } from '../tools/rig.ts';
import { faceBonesOf } from './face-bones.ts';
import { raisedBy, wristOf } from './reach.ts';
import { boneAt, bones, faceBones, type Side, signOf } from './skeleton.ts';

/**
 * Angles are degrees. A turn is [forward, to its left, to its right side]: nod, twist, tilt.
 * Places of arms count from the shoulder, in the chest's frame, as [outward, up, forward], so that one set of numbers
 * serves both sides; places of feet are in the figure's own frame.
 */
export type Pose = {
  /** pelvis bone */
  hips: Vec3;
  hipsTurn: Vec3;
  /** bend of the whole back against the hips */
  chest: Vec3;
  /** head against the chest */
  head: Vec3;
  /** wrist from the shoulder */
  armL: Vec3;
  armR: Vec3;
  /** swings the elbow up and outward round the line from shoulder to wrist */
  elbowL: number;
  elbowR: number;
  /** [toward the palm, toward the thumb, thumb turned outward] */
  wristL: Vec3;
  wristR: Vec3;
  /** 0 open, 1 a fist */
  gripL: number;
  gripR: number;
  /** 1 stretches the first finger out of a fist */
  indexL: number;
  indexR: number;
  /** fingers spread, 0 to 1 */
  fanL: number;
  fanR: number;
  /** lifts the shoulder */
  shrugL: number;
  shrugR: number;
  /** point of the sole under the ankle */
  footL: Vec3;
  footR: Vec3;
  /** [toes down, toes to its left, sole's outer edge up or down] */
  footTurnL: Vec3;
  footTurnR: Vec3;
  /** turns the knee outward */
  kneeL: number;
  kneeR: number;
  /** 0: the sole keeps its own turn, 1: the foot hangs from the shin, `point` degrees stretched */
  looseL: number;
  looseR: number;
  pointL: number;
  pointR: number;
  /** corners of the mouth: 1 broader than painted, -1 down */
  smile: number;
  /** 1: the mouth stands wide open, laughing or shouting */
  open: number;
  /** 1: it is a round, in place of that */
  gasp: number;
  /** inner ends of the brows: 1 up in sorrow, -1 down in anger */
  brows: number;
  /** the whole brows, and the eyes under them: 1 wide open, -1 narrowed */
  wide: number;
  /** 1 shut; they close at once */
  lids: number;
  /** moves and turns the whole figure, feet and all, round `pivot` */
  shift: Vec3;
  spin: Vec3;
  pivot: Vec3;
  /** 1: soles stay above the turf */
  turf: number;
};

type BothSides = { [Name in keyof Pose as Name extends `${infer Part}L` ? Part : never]?: Pose[Name] };

/** The left and the right alike: `both({ elbow: 30 })` sets `elbowL` and `elbowR`. */
export const both = (parts: BothSides): Partial<Pose> =>
  Object.fromEntries(
    Object.entries(parts).flatMap(([part, value]) => [
      [`${part}L`, value],
      [`${part}R`, value],
    ]),
  );

export const standing: Pose = {
  hips: [0, 0.725, 0],
  hipsTurn: [0, 0, 0],
  chest: [0, 0, 0],
  head: [0, 0, 0],
  armL: [0.15, -0.41, 0.04],
  armR: [0.15, -0.41, 0.04],
  elbowL: 0,
  elbowR: 0,
  wristL: [10, 0, 0],
  wristR: [10, 0, 0],
  gripL: 0.35,
  gripR: 0.35,
  indexL: 0,
  indexR: 0,
  fanL: 0,
  fanR: 0,
  shrugL: 0,
  shrugR: 0,
  footL: [0.14, 0, 0],
  footR: [-0.14, 0, 0],
  footTurnL: [0, 12, 0],
  footTurnR: [0, -12, 0],
  kneeL: 10,
  kneeR: 10,
  looseL: 0,
  looseR: 0,
  pointL: 30,
  pointR: 30,
  smile: 0,
  open: 0,
  gasp: 0,
  brows: 0,
  wide: 0,
  lids: 0,
  shift: [0, 0, 0],
  spin: [0, 0, 0],
  pivot: [0, 0, 0],
  turf: 1,
};

const toRadians = Math.PI / 180;
const euler = new Euler();
export const turnOf = ([forward, left, side]: Vec3) =>
  new Quaternion().setFromEuler(euler.set(forward * toRadians, left * toRadians, side * toRadians, 'YXZ'));

const vector = (at: Vec3) => new Vector3(...at);
const between = (from: string, to: string) => vector(boneAt(to)).sub(vector(boneAt(from)));

/** Middle joint of a limb of two bones that reaches from `start` toward `end`, bent to the side of `bow`. */
const middleJoint = (start: Vector3, end: Vector3, upper: number, lower: number, bow: Vector3) => {
  const line = end.clone().sub(start);
  const most = (upper + lower) * 0.9995;
  const least = Math.abs(upper - lower) + 0.02;
  const reach = Math.min(most, Math.max(least, line.length()));
  line.setLength(reach);
  const along = (upper ** 2 - lower ** 2 + reach ** 2) / (2 * reach);
  const out = Math.sqrt(Math.max(0, upper ** 2 - along ** 2));
  const axis = line.clone().normalize();
  const side = bow.clone().addScaledVector(axis, -bow.dot(axis)).normalize();
  return {
    middle: start.clone().addScaledVector(axis, along).addScaledVector(side, out),
    end: start.clone().add(line),
  };
};

const footPivots = {
  ankle: new Vector3(0, 0.105, 0),
  ball: new Vector3(0, 0, 0.125),
  heel: new Vector3(0, 0, -0.075),
};

const soleEnds = [new Vector3(0, 0, -0.1), new Vector3(0, 0, 0.2)];

/** The ankle of a foot whose sole lies at `at`: it rolls over its ball or its heel. */
const ankleOf = (at: Vec3, turn: Vec3) => {
  const pivot = turn[0] >= 0 ? footPivots.ball : footPivots.heel;
  const yaw = turnOf([0, turn[1], 0]);
  return footPivots.ankle
    .clone()
    .sub(pivot)
    .applyQuaternion(turnOf([turn[0], 0, turn[2]]))
    .add(pivot)
    .applyQuaternion(yaw)
    .add(vector(at));
};

/** Only the face has bones that grow. */
export type Stance = Map<string, Placed & { scale?: Vec3 }>;

/** Places every bone in the figure's frame. */
export const stanceOf = (pose: Pose): Stance => {
  const stance: Stance = new Map();
  const put = (name: string, at: Vector3, delta: Quaternion) => {
    const bind = bones.find(bone => bone.name === name)!.turn;
    stance.set(name, { at, turn: delta.clone().multiply(bind) });
  };
  const follow = (parent: string, name: string, parentDelta: Quaternion, delta = parentDelta) => {
    const at = between(parent, name).applyQuaternion(parentDelta).add(stance.get(parent)!.at);
    put(name, at, delta);
    return at;
  };

  put('Bip01', new Vector3(), new Quaternion());
  const hips = turnOf(pose.hipsTurn);
  put('Bip01_Pelvis', vector(pose.hips), hips);
  const half = turnOf(pose.chest.map(angle => angle / 2) as Vec3);
  const waist = hips.clone().multiply(half);
  const chest = waist.clone().multiply(half);
  follow('Bip01_Pelvis', 'Bip01_Spine', hips, waist);
  follow('Bip01_Spine', 'Bip01_Spine1', waist, chest);
  const head = chest.clone().multiply(turnOf(pose.head));
  follow('Bip01_Spine1', 'Bip01_Head', chest, head);
  follow('Bip01_Head', 'Bone001', head);
  follow('Bone001', 'Bone002', head);
  for (const [part, { by, turn, high, broad }] of Object.entries(faceBonesOf(pose))) {
    const name = faceBones[part as keyof typeof faceBones];
    const at = between('Bip01_Head', name).add(by).applyQuaternion(head);
    at.add(stance.get('Bip01_Head')!.at);
    stance.set(name, { at, turn: head.clone().multiply(turn), scale: [broad, high, 1] });
  }

  for (const side of ['L', 'R'] as const) {
    placeArm(pose, side, chest, follow, stance, put);
    placeLeg(pose, side, hips, stance, put, follow);
  }

  if ([...pose.shift, ...pose.spin].some(value => value !== 0)) {
    const spin = turnOf(pose.spin);
    const pivot = vector(pose.pivot);
    for (const [name, placed] of stance) {
      if (name === 'Bip01') continue;
      placed.at.sub(pivot).applyQuaternion(spin).add(pivot).add(vector(pose.shift));
      placed.turn.premultiply(spin);
    }
  }
  return stance;
};

type Follow = (parent: string, name: string, parentDelta: Quaternion, delta?: Quaternion) => Vector3;
type Put = (name: string, at: Vector3, delta: Quaternion) => void;

/**
 * Turns an arm from the T-pose to a direction without twisting it. It goes by way of a comfortable one, so that the
 * one direction where the shortest turn leaps lies up behind the other shoulder, where no arm comes.
 */
const swingOf = (side: Side, chest: Quaternion, line: Vector3) => {
  const out = new Vector3(signOf(side), 0, 0);
  const easy = new Vector3(signOf(side) * 0.45, -0.45, 0.77).normalize();
  const wanted = line.clone().applyQuaternion(chest.clone().invert());
  const first = new Quaternion().setFromUnitVectors(out, easy);
  return chest.clone().multiply(new Quaternion().setFromUnitVectors(easy, wanted)).multiply(first);
};

const placeArm = (pose: Pose, side: Side, chest: Quaternion, follow: Follow, stance: Stance, put: Put) => {
  const sign = signOf(side);
  const name = (part: string) => `Bip01_${side}_${part}`;
  const chestAt = stance.get('Bip01_Spine1')!.at;
  const wanted = wristOf(side, pose[`arm${side}`]);
  const [, up, forward] = pose[`arm${side}`];
  const raised = raisedBy(up);

  // The collar bone helps a raised or far reaching arm.
  const lift = Math.max(-5, Math.min(14, up * 34 + 4)) + raised * 14 + pose[`shrug${side}`];
  const ahead = Math.max(-14, Math.min(24, forward * 40));
  const collar = chest.clone().multiply(turnOf([0, -sign * ahead, sign * lift]));
  const clavicle = follow('Bip01_Spine1', name('Clavicle'), chest, collar);
  const start = follow(name('Clavicle'), name('UpperArm'), collar).lerp(clavicle, -0.26 * raised);

  const end = wanted.applyQuaternion(chest).add(chestAt);
  const line = end.clone().sub(start).normalize();
  const swing = swingOf(side, chest, line);
  const swivel = new Quaternion().setFromAxisAngle(line, sign * pose[`elbow${side}`] * toRadians);
  const bow = new Vector3(0, -0.25, -1).applyQuaternion(swing).applyQuaternion(swivel);
  const upper = between(name('UpperArm'), name('Forearm')).length();
  const lower = between(name('Forearm'), name('Hand')).length();
  const stretch = Math.min(0.07 * raised, Math.max(0, end.distanceTo(start) - upper - lower + 0.005));
  const limb = middleJoint(start, end, upper + stretch, lower, bow);

  // The shortest turns keep sleeves and skin from twisting. Only the hand turns about the arm, and the forearm half as
  // much.
  const upperLine = limb.middle.clone().sub(start).normalize();
  const upperTurn = swingOf(side, chest, upperLine);
  put(name('UpperArm'), start, upperTurn);
  const lowerLine = limb.end.clone().sub(limb.middle).normalize();
  const lowerTurn = new Quaternion().setFromUnitVectors(upperLine, lowerLine).multiply(upperTurn);
  const [flex, toThumb, twist] = pose[`wrist${side}`];
  const about = (x: number, y: number, z: number, deg: number) =>
    new Quaternion().setFromAxisAngle(new Vector3(x, y, z), deg * toRadians);
  put(name('Forearm'), limb.middle, lowerTurn.clone().multiply(about(1, 0, 0, -twist / 2)));
  const hand = lowerTurn
    .clone()
    .multiply(about(1, 0, 0, -twist))
    .multiply(about(0, 0, 1, -sign * flex))
    .multiply(about(0, 1, 0, -sign * toThumb));
  put(name('Hand'), limb.end, hand);

  const grip = pose[`grip${side}`];
  const fan = pose[`fan${side}`];
  const curl = (deg: number) => about(0, 0, 1, -sign * deg);
  const spread = (deg: number) => about(0, 1, 0, -sign * deg);
  for (const [finger, aside] of [
    ['Finger1', 14],
    ['Finger2', -16],
  ] as const) {
    const bent = finger === 'Finger1' ? grip * (1 - pose[`index${side}`]) : grip;
    const first = hand
      .clone()
      .multiply(spread(aside * fan * (1 - bent)))
      .multiply(curl(bent * 84));
    follow(name('Hand'), name(finger), hand, first);
    follow(name(finger), name(`${finger}1`), first, first.clone().multiply(curl(bent * 84)));
  }
  // The thumb swings under the palm, and its tip lies across the curled fingers.
  const thumb = hand
    .clone()
    .multiply(spread(22 * fan - 14 * grip))
    .multiply(about(1, 0, 0, grip * 52));
  const tip = thumb
    .clone()
    .multiply(spread(-52 * grip))
    .multiply(curl(12 * grip));
  follow(name('Hand'), name('Finger0'), hand, thumb);
  follow(name('Finger0'), name('Finger01'), thumb, tip);
};

const placeLeg = (pose: Pose, side: Side, hips: Quaternion, stance: Stance, put: Put, follow: Follow) => {
  const sign = signOf(side);
  const name = (part: string) => `Bip01_${side}_${part}`;
  const start = between('Bip01_Pelvis', name('Thigh'))
    .applyQuaternion(hips)
    .add(stance.get('Bip01_Pelvis')!.at);
  const upper = between(name('Thigh'), name('Calf')).length();
  const lower = between(name('Calf'), name('Foot')).length();
  const at = pose[`foot${side}`];
  const turn = [...pose[`footTurn${side}`]] as Vec3;
  const loose = pose[`loose${side}`];
  // A foot left behind, out of the leg's reach, comes up on its ball as a real one does.
  const ahead = new Vector3(0, 0, 1).applyQuaternion(turnOf([0, turn[1], 0]));
  const behind = ahead.dot(vector(at).sub(start)) < 0.06;
  if (loose < 0.01 && behind) {
    while (turn[0] < 70 && ankleOf(at, turn).distanceTo(start) > (upper + lower) * 0.998) turn[0] += 1;
  }
  const ankle = ankleOf(at, turn).lerp(vector(at).add(footPivots.ankle), loose);

  const aside = pose[`knee${side}`] * toRadians;
  const hinge = new Vector3(Math.cos(aside), 0, -sign * Math.sin(aside)).applyQuaternion(hips);
  const frame = (from: Vector3, to: Vector3) => {
    const along = to.clone().sub(from).normalize();
    const across = hinge.clone().addScaledVector(along, -hinge.dot(along)).normalize();
    return turnOfAxes(along, new Vector3().crossVectors(across, along), across);
  };
  const calfBind = bones
    .find(entry => entry.name === name('Calf'))!
    .turn.clone()
    .invert();
  const reaching = () => {
    const bow = new Vector3().crossVectors(ankle.clone().sub(start).normalize(), hinge);
    const limb = middleJoint(start, ankle, upper, lower, bow);
    const calf = frame(limb.middle, limb.end);
    const hanging = calf
      .clone()
      .multiply(calfBind)
      .multiply(turnOf([pose[`point${side}`], 0, 0]));
    return { ...limb, calf, foot: turnOf(turn).slerp(hanging, loose) };
  };
  let leg = reaching();
  for (let tries = 0; pose.turf > 0.5 && loose > 0.01 && tries < 3; tries++) {
    const lowest = Math.min(
      ...soleEnds.map(end => end.clone().sub(footPivots.ankle).applyQuaternion(leg.foot).y + leg.end.y),
    );
    if (lowest > -0.002) break;
    ankle.y -= lowest;
    leg = reaching();
  }
  stance.set(name('Thigh'), { at: start, turn: frame(start, leg.middle) });
  stance.set(name('Calf'), { at: leg.middle, turn: leg.calf });
  const { foot } = leg;
  put(name('Foot'), leg.end, foot);
  // On the ground the toes stay flat while the heel comes up.
  const onGround = Math.abs(at[1]) > 0.06 ? 0 : (1 - Math.abs(at[1]) / 0.06) * (1 - loose);
  const toes = Math.min(45, Math.max(0, turn[0])) * onGround;
  follow(name('Foot'), name('Toe0'), foot, foot.clone().multiply(turnOf([-toes, 0, 0])));
};
