// The tail of hair swings by itself: it hangs, trails behind the head and bounces when the head stops.
import { type Quaternion, Vector3 } from 'three';
import { type Stance, turnOf } from './pose.ts';

const stiffness = 150;
const damping = 9;
const degreesPerSpeed = 10;
const toDegrees = 180 / Math.PI;
const between = (least: number, most: number, value: number) => Math.min(most, Math.max(least, value));

/** Turns the tail's two bones in every stance; a loop is gone through twice, so that it closes. */
export const swingTail = (times: number[], stances: Stance[], loop = false) => {
  if (stances.length < 2) return;
  const swing = { back: 0, aside: 0, backSpeed: 0, asideSpeed: 0 };
  const before = { back: 0, aside: 0 };
  for (let round = loop ? 0 : 1; round < 2; round++) {
    for (const [index, stance] of stances.entries()) {
      const head = stance.get('Bip01_Head')!;
      const last = stances[index ? index - 1 : loop ? stances.length - 2 : 0].get('Bip01_Head')!;
      const seconds = index ? times[index] - times[index - 1] : 1 / 30;
      const into = head.turn.clone().invert();
      const speed = head.at.clone().sub(last.at).divideScalar(seconds).applyQuaternion(into);
      const down = new Vector3(0, -1, 0).applyQuaternion(into);
      const wanted = {
        back: between(
          -10,
          60,
          Math.atan2(-down.z, Math.max(0.2, -down.y)) * toDegrees * 0.7 + speed.z * degreesPerSpeed,
        ),
        aside: between(
          -45,
          45,
          Math.atan2(down.x, Math.max(0.2, -down.y)) * toDegrees * 0.7 - speed.x * degreesPerSpeed,
        ),
      };
      Object.assign(before, swing);
      for (let part = 0; part < 4; part++) {
        const dt = seconds / 4;
        swing.backSpeed += ((wanted.back - swing.back) * stiffness - swing.backSpeed * damping) * dt;
        swing.asideSpeed += ((wanted.aside - swing.aside) * stiffness - swing.asideSpeed * damping) * dt;
        swing.back += swing.backSpeed * dt;
        swing.aside += swing.asideSpeed * dt;
      }
      const turn = (back: number, aside: number): Quaternion =>
        head.turn.clone().multiply(turnOf([between(-14, 75, back), 0, between(-60, 60, aside)]));
      stance.get('Bone001')!.turn.copy(turn(swing.back, swing.aside));
      // The end comes a moment later and farther.
      stance.get('Bone002')!.turn.copy(turn(before.back * 1.7, before.aside * 1.7));
    }
  }
};
