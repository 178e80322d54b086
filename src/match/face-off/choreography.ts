import { clamp01, radians } from '../../base/numbers.ts';
import { goalWidth, pipeRadius } from '../../sim/pitch.ts';
import { seededRandom } from '../../sim/random.ts';
import { cameraRules, cameraShots, shotMarks } from '../kick/camera/camera-shots.ts';

/** On the ground, in metres. */
export type Spot = { x: number; z: number };
export type Stand = Spot & { yaw: number };

export const pairingClips = {
  walkIn: { clip: 'player_walkinto_fight', seconds: 2.4, end: { x: 0.47, z: 2.48 } },
  runAway: { clip: 'player_run_away', seconds: 2.1, crashAt: 0.83, peak: { x: -2.84, z: -3.68 } },
  banter: { boy: ['player_showup00', 'player_showup01'], girl: ['player_showup03', 'player_showup04'] },
  /** Where the pelvis is when the figure just stands. */
  rest: { x: -0.04, z: 0 },
};

export const banterBlendSeconds = 0.35;

/** Seconds. */
export const faceOffTiming = {
  opening: cameraShots.opening0.duration,
  split: 3.5,
  wipe: cameraRules.splitWipe,
};

export const seamTiltDeg = 7.8;

const spotOfSample = ([, x, , z]: readonly number[]): Spot => ({ x, z });

export const spotOfMark = ([x, , z]: readonly number[]): Spot => ({ x, z });

export const faceOffCameraStart = spotOfSample(cameraShots.faceOff.data.pos[0]);

export const rotateFlat = ({ x, z }: Spot, angle: number): Spot => {
  const [sin, cos] = [Math.sin(angle), Math.cos(angle)];
  return { x: x * cos + z * sin, z: -x * sin + z * cos };
};

export const yawToward = (from: Spot, to: Spot) => Math.atan2(to.x - from.x, to.z - from.z);

/** Where the opponent must stand, facing the camera, so that running away ends right at the left post. */
export const opponentStand = (): Stand => {
  const crash = { x: -(goalWidth / 2 + pipeRadius) + 0.38, z: 0.3 };
  const mark = spotOfMark(shotMarks.walkIn);
  const lastView = spotOfSample(cameraShots.walkIn.data.pos.at(-1)!);
  // The camera moves along with the opponent's place, so the direction to it is the same from anywhere.
  const yaw = yawToward(mark, lastView);
  const run = rotateFlat(pairingClips.runAway.peak, yaw);
  return { x: crash.x - run.x, z: crash.z - run.z, yaw };
};

/** Never the same twice in a row. */
export const pickBanterClip = (current: string | null, draw: number, girl = false) => {
  const others = pairingClips.banter[girl ? 'girl' : 'boy'].filter(clip => clip !== current);
  return others[Math.min(others.length - 1, Math.floor(draw * others.length))];
};

/** Random numbers that follow from the id, so that both players' screens draw the same. */
export const pairingRandom = (id: string): (() => number) => {
  let hash = 2166136261;
  for (let unit = 0; unit < id.length; unit++) hash = Math.imul(hash ^ id.charCodeAt(unit), 16777619);
  return seededRandom(hash).next;
};

export type WipeRect = { x0: number; y0: number; x1: number; y1: number };

/**
 * The two halves of the split picture as they slide in, with y down: the left from above, the right from below.
 * They overlap, because the seam between them is slanted.
 */
export const faceOffWipeRects = (width: number, height: number, seconds: number) => {
  const over = Math.ceil((Math.tan(radians(seamTiltDeg)) * height) / 2);
  const half = Math.round(width / 2);
  const slid = Math.round(height * clamp01(seconds / faceOffTiming.wipe));
  const left: WipeRect = { x0: 0, y0: slid - height, x1: Math.min(width, half + over), y1: slid };
  const right: WipeRect = {
    x0: Math.max(0, half - over),
    y0: height - slid,
    x1: width,
    y1: 2 * height - slid,
  };
  return { left, right, over };
};
