// Turns the numbers that a pose has for an arm into the place of the wrist, and back.
import { Vector3 } from 'three';
import type { Vec3 } from '../tools/mesh.ts';
import { step } from '../tools/sheet.ts';
import { boneAt, type Side, signOf } from './skeleton.ts';

/** In the numbers of a pose a stretched arm is 0.47 long. */
const metres = 1.09;

/** 0 for an arm up to the shoulder's height, 1 for one held high. */
export const raisedBy = (up: number) => step(0.08, 0.42, up);

/**
 * A raised arm gets this much higher, from the collar bone and by stretching: else it would end at the big head's ear.
 */
const heightOf = (up: number) => up * metres + raisedBy(up) * 0.16;

const shoulderOf = (side: Side) =>
  new Vector3(...boneAt(`Bip01_${side}_UpperArm`)).sub(new Vector3(...boneAt('Bip01_Spine1')));

/** In the chest's frame. */
export const wristOf = (side: Side, [out, up, forward]: Vec3) =>
  new Vector3(signOf(side) * out * metres, heightOf(up), forward * metres).add(shoulderOf(side));

export const armTo = (side: Side, wrist: Vector3): Vec3 => {
  const { x, y, z } = wrist.clone().sub(shoulderOf(side));
  let [low, high] = [-2, 2];
  for (let halving = 0; halving < 30; halving++) {
    const middle = (low + high) / 2;
    if (heightOf(middle) < y) low = middle;
    else high = middle;
  }
  return [(x * signOf(side)) / metres, low, z / metres];
};
