// A move is a list of poses with their times. Here it becomes a clip of the rig.
import { type Quaternion, Vector3 } from 'three';
import { type CurveKey, curveAt } from '../tools/curve.ts';
import type { Clip, Track } from '../tools/gltf.ts';
import { subtract, type Vec3 } from '../tools/mesh.ts';
import { acted, followsBy, swingOut } from './acting.ts';
import { blinking } from './blinks.ts';
import { type Pose, type Stance, stanceOf, standing } from './pose.ts';
import { boneAt, bones } from './skeleton.ts';
import { swingTail } from './tail.ts';

export const framesPerSecond = 30;

type Channel = keyof Pose;
export type MoveKey = { t: number } & Partial<Pose>;
export type Move = {
  /** seconds */
  length: number;
  loop?: boolean;
  /** holds for the whole move, except where a key says otherwise */
  base?: Partial<Pose>;
  keys: MoveKey[];
  /**
   * `exact`: played exactly as given, since the ball meets these poses. `crisp`: no part follows another or swings out,
   * for a machine or hands that must meet.
   */
  manner?: 'exact' | 'crisp';
  /** more moments to sample, such as a contact between two frames */
  moments?: number[];
};

/** Arms travel on arcs: direction and distance from the shoulder change apart from each other. */
const onArcs = new Set<Channel>(['armL', 'armR']);
const toArc = (value: number[]) => {
  const distance = Math.hypot(...value) || 1e-6;
  return [...value.map(part => part / distance), distance];
};
/** On a wide arc the arm bends and passes in front of the body, as a real one does. */
const fromArc = ([x, y, z, distance]: number[]) => {
  const chord = Math.hypot(x, y, z) || 1;
  const folded = Math.max(0, 1 - chord);
  const size = (distance * (1 - folded * 0.62)) / chord;
  return [x * size * (1 - folded * 0.5), y * size, z * size + folded * 0.2];
};

const asList = (value: number | readonly number[]) => (typeof value === 'number' ? [value] : [...value]);

/** The pose of a move at any moment. */
export const poseOf = (move: Move) => {
  const base = { ...standing, ...move.base };
  const late: Partial<Record<Channel, number>> = move.manner ? {} : followsBy;
  const channels = (Object.keys(standing) as Channel[]).map(name => {
    const arc = onArcs.has(name);
    const keys: CurveKey[] = move.keys
      .filter(key => key[name] !== undefined)
      .map(key => ({ t: key.t + (late[name] ?? 0), value: asList(key[name]!) }))
      .map(key => (arc ? { ...key, value: toArc(key.value) } : key));
    return { name, keys, arc, single: typeof standing[name] === 'number' };
  });
  return (t: number): Pose => {
    const pose: Record<string, unknown> = {};
    for (const { name, keys, arc, single } of channels) {
      if (!keys.length) {
        pose[name] = base[name];
        continue;
      }
      const value = curveAt(keys, t, move.loop ? move.length : undefined);
      pose[name] = single ? value[0] : arc ? fromArc(value) : value;
    }
    return pose as Pose;
  };
};

const momentsOf = ({ length, moments = [] }: Move) => {
  const frames = Array.from(
    { length: Math.floor(length * framesPerSecond + 1e-6) + 1 },
    (_, k) => k / framesPerSecond,
  );
  const all = [...frames, length, ...moments].sort((a, b) => a - b);
  return all.filter((t, index) => index === 0 || t - all[index - 1] > 1e-4);
};

const stancesOf = (move: Move): { times: number[]; stances: Stance[] } => {
  const poseAt = poseOf(move);
  const times = momentsOf(move);
  const told = times.map(poseAt);
  const seeing = move.manner === 'exact' ? told : blinking(times, told);
  const poses = move.manner ? seeing : swingOut(times, seeing, move.loop);
  const stances = poses.map(pose => stanceOf(move.manner === 'exact' ? pose : acted(pose)));
  swingTail(times, stances, move.loop);
  return { times, stances };
};

export const clipOf = (name: string, move: Move): Clip => {
  const { times, stances } = stancesOf(move);
  return { name, tracks: tracksOf(times, stances) };
};

/**
 * Local turns of all bones, the way of the pelvis and the stretch of raised arms; a bone that keeps still gets a single
 * key.
 */
const tracksOf = (times: number[], stances: Stance[]): Track[] => {
  const tracks: Track[] = [];
  const add = (node: string, path: Track['path'], values: number[], width: number) => {
    const exact = /Pelvis|Thigh|Calf|Foot|Bone00[467]/.test(node) && path !== 'scale';
    const close = exact ? 0.0005 : 0.0014;
    const kept = neededKeys(times, values, width, close);
    // The hips have a key at the end, so that the clip has its full length.
    if (node === 'Bip01_Pelvis' && path === 'translation' && kept.length === 1 && times.length > 1)
      kept.push(times.length - 1);
    tracks.push({
      node,
      path,
      times: kept.map(key => times[key]),
      values: kept.flatMap(key => values.slice(key * width, key * width + width)),
    });
  };
  add(
    'Bip01_Pelvis',
    'translation',
    stances.flatMap(stance => placeIn(stance, 'Bip01_Pelvis')),
    3,
  );
  for (const bone of bones) {
    if (!bone.parent) continue;
    if (/UpperArm|Forearm/.test(bone.name)) {
      const places = stances.map(stance => placeOnParent(stance, bone.name, bone.parent!));
      const resting = new Vector3(...bone.at).distanceTo(new Vector3(...boneAt(bone.parent)));
      const stretches = places.some(place => Math.hypot(...place) > resting + 0.002);
      if (stretches) add(bone.name, 'translation', places.flat(), 3);
    }
    const scales = stances.map(stance => stance.get(bone.name)!.scale);
    if (scales.some(Boolean)) {
      const places = stances.map(stance => placeOnParent(stance, bone.name, bone.parent!));
      const resting = subtract(bone.at, boneAt(bone.parent));
      if (places.some(place => Math.hypot(...subtract(place as Vec3, resting)) > 0.0005))
        add(bone.name, 'translation', places.flat(), 3);
      if (scales.some(scale => scale!.some(value => Math.abs(value - 1) > 0.002)))
        add(
          bone.name,
          'scale',
          scales.flatMap(scale => scale!),
          3,
        );
    }
    let last: Quaternion | undefined;
    const values = stances.flatMap(stance => {
      const turn = stance.get(bone.parent!)!.turn.clone().invert().multiply(stance.get(bone.name)!.turn);
      if (last && last.dot(turn) < 0) turn.set(-turn.x, -turn.y, -turn.z, -turn.w);
      last = turn;
      return turn.toArray() as number[];
    });
    add(bone.name, 'rotation', values, 4);
  }
  return tracks;
};

/** The keys between which straight lines come as close as asked to all the others. */
const neededKeys = (times: number[], values: number[], width: number, close: number): number[] => {
  const parts = Array.from({ length: width }, (_, part) => part);
  const valueAt = (key: number, part: number) => values[key * width + part];
  const fits = (from: number, to: number) => {
    for (let key = from + 1; key < to; key++) {
      const t = (times[key] - times[from]) / (times[to] - times[from]);
      const far = parts.some(part => {
        const line = valueAt(from, part) + (valueAt(to, part) - valueAt(from, part)) * t;
        return Math.abs(line - valueAt(key, part)) > close;
      });
      if (far) return false;
    }
    return true;
  };
  const still = times.every((_, key) =>
    parts.every(part => Math.abs(valueAt(key, part) - valueAt(0, part)) < close / 2),
  );
  if (still) return [0];
  const kept = [0];
  for (let key = 2; key < times.length; key++) {
    if (!fits(kept[kept.length - 1], key)) kept.push(key - 1);
  }
  return [...kept, times.length - 1];
};

const placeIn = (stance: Stance, name: string) => stance.get(name)!.at.toArray() as number[];

const placeOnParent = (stance: Stance, name: string, parent: string) => {
  const { at, turn } = stance.get(parent)!;
  return stance.get(name)!.at.clone().sub(at).applyQuaternion(turn.clone().invert()).toArray();
};

/** Where a point that is fixed to a bone is in a pose; the point is given in the bind pose. */
export const pointOn = (stance: Stance, name: string, bindPoint: readonly number[]) => {
  const bone = bones.find(entry => entry.name === name)!;
  const placed = stance.get(name)!;
  return new Vector3(bindPoint[0], bindPoint[1], bindPoint[2])
    .sub(new Vector3(...bone.at))
    .applyQuaternion(bone.turn.clone().invert())
    .applyQuaternion(placed.turn)
    .add(placed.at);
};

const swapped = (name: string) =>
  name.endsWith('L') ? `${name.slice(0, -1)}R` : name.endsWith('R') ? `${name.slice(0, -1)}L` : name;

/** The same pose seen in a mirror. */
export const mirrored = <T extends Partial<Pose>>(pose: T): T => {
  const result: Record<string, unknown> = {};
  for (const [name, value] of Object.entries(pose)) {
    if (name === 't' || typeof value === 'number') result[swapped(name)] = value;
    else {
      const [a, b, c] = value as number[];
      const isPlace = /^(hips|shift|pivot|foot[LR])$/.test(name);
      const isTurn = /^(hipsTurn|chest|head|spin|footTurn[LR])$/.test(name);
      if (isPlace) result[swapped(name)] = [-a, b, c];
      else if (isTurn) result[swapped(name)] = [a, -b, -c];
      else result[swapped(name)] = value;
    }
  }
  return result as T;
};

export const mirroredMove = (move: Move): Move => ({
  ...move,
  base: move.base && mirrored(move.base),
  keys: move.keys.map(mirrored),
});
