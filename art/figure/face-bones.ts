// What the three bones of the face do. A bone carries two places that lie one above the other, each to where it is
// wanted, by its turn, its way and its height. So three bones move the corners of the mouth and the brows, the inner
// ends of the brows and an open mouth, the lids and a gasping mouth.
import { Quaternion, Vector3 } from 'three';
import { add, subtract, type Vec3 } from '../tools/mesh.ts';
import { step } from '../tools/sheet.ts';
import { headAt, landmarks, type Spot } from './body/head.ts';
import type { Pose } from './pose.ts';
import { boneAt, faceBones } from './skeleton.ts';

/** How a bone of the face lies against the head: its way in metres, its turn, how much higher and broader it is. */
export type Carried = { by: Vector3; turn: Quaternion; high: number; broad: number };

/** Height and depth of a place, seen from the middle of the head. */
type Side = readonly [up: number, ahead: number];

const middle = boneAt(faceBones.mouth);
const sideOf = ([, y, z]: Vec3): Side => [y - middle[1], z - middle[2]];
const on = (...[turn, up, lift]: Spot) => sideOf(headAt(turn, up, lift));

const carry = (upper: Side, lower: Side, upperTo: Side, lowerTo: Side, broad = 1): Carried => {
  const [high, deep] = [upper[0] - lower[0], upper[1] - lower[1]];
  const [highTo, deepTo] = [upperTo[0] - lowerTo[0], upperTo[1] - lowerTo[1]];
  const lean = Math.asin(deep / Math.hypot(highTo, deepTo));
  const nod = Math.atan2(deepTo, highTo) - lean;
  const stretch = (Math.hypot(highTo, deepTo) * Math.cos(lean)) / high;
  const turn = new Quaternion().setFromAxisAngle(new Vector3(1, 0, 0), nod);
  const carried = new Vector3(0, lower[0] * stretch, lower[1]).applyQuaternion(turn);
  return { by: new Vector3(0, ...lowerTo).sub(carried), turn, high: stretch, broad };
};

const corner: Spot = [14, -36];
const brow: Spot = [22, 16];
const innerBrow: Spot = [8, 16];
const [lipsUp, lipsAhead] = on(0, -40);
/**
 * While the mouth is shut, the other ones lie this far under the skin: so deep that no turn of a bone alone shows them.
 */
const hidden = { open: 0.027, gasp: 0.026 };
const innerAtRest = on(...innerBrow);

type Expression = Pick<Pose, 'smile' | 'brows' | 'lids' | 'wide' | 'open' | 'gasp'>;
const calm: Expression = { smile: 0, brows: 0, lids: 0, wide: 0, open: 0, gasp: 0 };

const mouthBone = ({ smile }: Expression, wide: number) =>
  carry(
    on(...brow),
    on(...corner),
    on(brow[0], brow[1] + wide * 8),
    on(corner[0], corner[1] + (smile > 0 ? smile * 5 : smile * 9), Math.max(0, smile) * 0.003),
  );

const browsBone = ({ smile, brows, open }: Expression, wide: number) => {
  // Half-way out it would show only in places.
  const out = step(0.3, 0.6, open);
  return carry(
    innerAtRest,
    [lipsUp, lipsAhead - hidden.open],
    on(innerBrow[0], innerBrow[1] + (brows > 0 ? brows * 6 : brows * 5) + wide * 8),
    [lipsUp, lipsAhead - hidden.open * (1 - out)],
    1 + Math.min(0, smile) * 0.4 * out,
  );
};

const lidsAt = on(landmarks.eye[0], landmarks.eye[1]);
const lidsPivot = new Vector3(...subtract(boneAt(faceBones.lids), middle));
const gaspAt: Side = [lipsUp, lipsAhead - hidden.gasp];

/**
 * Half-way out of the skin a lid covers the eye only in places: it is in or out. The same goes for the gasping mouth.
 */
const lidsBone = ({ lids, gasp }: Expression) => {
  const gasping = gasp > 0.5;
  const shut = !gasping && lids > 0.5;
  // They turn about a place so far below the eyes that this brings them straight forward.
  const turn = new Quaternion().setFromAxisAngle(new Vector3(1, 0, 0), shut ? 0.034 : 0);
  const turned = ([up, ahead]: Side): Side => {
    const at = new Vector3(0, up, ahead).sub(lidsPivot).applyQuaternion(turn).add(lidsPivot);
    return [at.y, at.z];
  };
  const [lidsUp, lidsAhead] = turned(lidsAt);
  return carry(
    lidsAt,
    gaspAt,
    [lidsUp, lidsAhead - (gasping ? 0.01 : 0)],
    gasping ? [lipsUp, lipsAhead] : turned(gaspAt),
  );
};

/** How each bone lies for an expression. The more the lids are shut, the less the eyes can be opened wide. */
export const faceBonesOf = (expression: Expression): Record<keyof typeof faceBones, Carried> => {
  const wide = expression.wide * step(0.4, 0, expression.lids);
  const lids = lidsBone(expression);
  const pivotTo = lidsPivot
    .clone()
    .setY(lidsPivot.y * lids.high)
    .applyQuaternion(lids.turn)
    .add(lids.by);
  return {
    mouth: mouthBone(expression, wide),
    brows: browsBone(expression, wide),
    lids: { ...lids, by: pivotTo.sub(lidsPivot) },
  };
};

const shown = {
  open: browsBone({ ...calm, open: 1 }, 0),
  gasp: lidsBone({ ...calm, gasp: 1 }),
};

/** Where a point of one of the other mouths lies while it isn't shown. */
export const shutAway = (mouth: keyof typeof shown, point: Vec3): Vec3 => {
  const { by, turn, high } = shown[mouth];
  const place = new Vector3(...subtract(point, middle)).sub(by).applyQuaternion(turn.clone().invert());
  return add(middle, [place.x, place.y / high, place.z]);
};
