import { clamp, clamp01 } from '../../../base/numbers.ts';
import type { KickRole } from '../figures/kicker.ts';
import { type KeyRow, type ShotKeyframes, type ShotName, shotKeyframes } from './shot-keyframes.ts';

type Triple = readonly [x: number, y: number, z: number];

export type CameraShot = {
  name: ShotName;
  data: ShotKeyframes;
  /** Seconds. */
  duration: number;
  /** The ground spot that the shot was made for. For a figure elsewhere the whole shot moves along. */
  mark?: Triple;
  loop?: boolean;
  /** The camera moves into the shot from wherever it was. */
  blendIn?: boolean;
  /** The share of the lens angle that is left at the shot's end: below 1 it zooms in. */
  zoom?: number;
  /** How far the camera moves from its first pose, compared with the keyframes. */
  travel?: number;
  speed?: number;
};

export type CameraPose = {
  position: [x: number, y: number, z: number];
  yawDeg: number;
  pitchDeg: number;
  rollDeg: number;
  lensDeg: number;
};

const framesPerSecond = 30;

/** Where figures stand in shots. */
export const shotMarks = {
  shooterReaction: [0.2207, 0.009, 12.5556],
  keeperReaction: [0.8526, 0.009, 4.3035],
  matchWon: [-6.3585, 0.009, 20.5841],
  matchLost: [-7.564, 0.009, 24.7312],
  faceOffLeft: [-1.1304, 0.009, 14.9753],
  faceOffRight: [1.3555, 0.009, 3.4115],
  walkIn: [1.2947, 0.009, 2.2822],
} as const satisfies Record<string, Triple>;

export const shotTuning = {
  /** How many seconds of a fly-in are shown, counted from its end. */
  introSeconds: { shooter: 0.87, keeper: 0.7 },
  reactionTravel: 1.5,
  keeperTurnTravel: 21 / 15,
  replayZoom: 0.85,
};

export const cameraRules = {
  /** How far to the side a dive must be aimed for the camera to turn after it, in metres. */
  keeperTurnMetres: 2,
  /** Seconds in which the halves of a split picture slide in. */
  splitWipe: 0.2,
};

/** The camera of the face-off's right half. */
export const faceOffRightCamera = {
  position: [2.671, 0.941, 9.942],
  yawDeg: 12.27,
  pitchDeg: 0.51,
  lensDeg: 39.6,
} as const;

/** Beside the pitch, as on television. */
export const tvCameraMove = { points: [[17, 2.4, 7.6]], lookAt: [[0, 0.9, 6.4]], lensDeg: 64 } as const;

const replayShot = { zoom: shotTuning.replayZoom };
const keeperTurn = { travel: shotTuning.keeperTurnTravel };

const options: Record<ShotName, Omit<CameraShot, 'name' | 'data' | 'duration'>> = {
  walkIn: { mark: shotMarks.walkIn, blendIn: true },
  opening0: {},
  opening1: {},
  opening2: {},
  faceOff: { mark: shotMarks.faceOffLeft, loop: true },
  shooterIntro: {},
  keeperIntro: {},
  afterKick: {},
  replay0: replayShot,
  replay1: replayShot,
  replay2: replayShot,
  keeperTurnLeft: keeperTurn,
  keeperTurnRight: keeperTurn,
  shooterReaction: { mark: shotMarks.shooterReaction, travel: shotTuning.reactionTravel },
  keeperReaction: { mark: shotMarks.keeperReaction, travel: shotTuning.reactionTravel },
  matchWon: { mark: shotMarks.matchWon },
  matchLost: { mark: shotMarks.matchLost },
};

export const cameraShots = Object.fromEntries(
  (Object.keys(shotKeyframes) as ShotName[]).map(name => {
    const data: ShotKeyframes = shotKeyframes[name];
    return [name, { name, data, duration: data.frames / framesPerSecond, ...options[name] }];
  }),
) as Record<ShotName, CameraShot>;

// --- Which shot when ------------------------------------------------------------------------------------------

type Chance = () => number;

const oneOfThree = (random: Chance) => Math.min(2, Math.floor(random() * 3));

export const introShot = (role: KickRole): CameraShot =>
  role === 'shooter' ? cameraShots.shooterIntro : cameraShots.keeperIntro;

export const introSkip = (role: KickRole): number =>
  Math.max(0, introShot(role).duration - shotTuning.introSeconds[role]);

const replayShots = [cameraShots.replay0, cameraShots.replay1, cameraShots.replay2];
const longestDraw = 16;

/** A random replay angle, but never the excluded one. */
export const pickReplayShot = (random: Chance = Math.random, excluded?: CameraShot | null): CameraShot => {
  for (let draw = 0; draw < longestDraw; draw++) {
    const shot = replayShots[oneOfThree(random)];
    if (shot !== excluded) return shot;
  }
  return replayShots.find(shot => shot !== excluded)!;
};

/**
 * The shooter sees the kick from behind, or from a replay angle after a cut. null for a keeper, whose view stays.
 */
export const shotAfterKick = (
  role: KickRole,
  cut: boolean,
  random?: Chance,
  excluded?: CameraShot | null,
): CameraShot | null => {
  if (role === 'keeper') return null;
  return cut ? pickReplayShot(random, excluded) : cameraShots.afterKick;
};

/** `s` is where the dive is aimed. From behind the goal, left and right are swapped. */
export const keeperTurnShot = (s: number): CameraShot | null => {
  if (s > cameraRules.keeperTurnMetres) return cameraShots.keeperTurnLeft;
  return s < -cameraRules.keeperTurnMetres ? cameraShots.keeperTurnRight : null;
};

export const reactionShot = (role: KickRole): CameraShot =>
  role === 'shooter' ? cameraShots.shooterReaction : cameraShots.keeperReaction;

export const matchEndShot = (won: boolean): CameraShot =>
  won ? cameraShots.matchWon : cameraShots.matchLost;

export const pickOpening = (random: Chance = Math.random): CameraShot =>
  [cameraShots.opening0, cameraShots.opening1, cameraShots.opening2][oneOfThree(random)];

// --- A shot at one moment -------------------------------------------------------------------------------------

export const shotFrame = ({ data: { frames }, loop }: CameraShot, t: number): number => {
  const frame = framesPerSecond * t;
  if (loop && frames > 0 && frame > frames) return frame % frames;
  return clamp(frame, 0, frames);
};

/** One value of a keyframe track at a moment, between the rows before and after it. */
const sample = (track: readonly KeyRow[], frame: number, column: number): number => {
  if (track.length === 0) return 0;
  // Taking the rows apart in the arrow's parameter would create an iterator for each row, on every frame.
  let next = track.findIndex(row => row[0] >= frame);
  if (next < 0) next = track.length - 1;
  const to = track[next];
  if (next === 0 || to[0] <= frame) return to[column];
  const from = track[next - 1];
  return from[column] + ((to[column] - from[column]) * (frame - from[0])) / (to[0] - from[0]);
};

export const shotPose = (
  shot: CameraShot,
  t: number,
  offset: Triple = [0, 0, 0],
  out: CameraPose = { position: [0, 0, 0], yawDeg: 0, pitchDeg: 0, rollDeg: 0, lensDeg: 0 },
): CameraPose => {
  const { data, travel = 1, zoom = 1 } = shot;
  const frame = shotFrame(shot, t);
  const stretched = (track: readonly KeyRow[], column: number) => {
    const value = sample(track, frame, column);
    if (travel === 1) return value;
    const first = sample(track, 0, column);
    return first + (value - first) * travel;
  };
  for (let axis = 0; axis < 3; axis++) out.position[axis] = stretched(data.pos, axis + 1) + offset[axis];
  out.yawDeg = stretched(data.rot, 1);
  out.pitchDeg = stretched(data.rot, 2);
  out.rollDeg = stretched(data.rot, 3);
  out.lensDeg = sample(data.lens, frame, 1);
  if (zoom !== 1 && data.frames > 0) {
    out.lensDeg *= 1 + (zoom - 1) * clamp01(frame / data.frames);
  }
  return out;
};

export type GroundSpot = Triple | { x: number; z: number };

/** How far a shot must be moved to film another spot than the one it was made for. */
export const markOffset = ({ mark }: CameraShot, spot?: GroundSpot | null): [number, number, number] => {
  if (!spot || !mark) return [0, 0, 0];
  const [x, z] = 'x' in spot ? [spot.x, spot.z] : [spot[0], spot[2]];
  return [x - mark[0], 0, z - mark[2]];
};
