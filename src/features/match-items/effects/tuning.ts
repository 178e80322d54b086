// The figures of the match items' effects on the pitch, in metres and seconds. `splats/` has its own, in pixels.
import { clamp01, lerp } from '../../../base/numbers.ts';
import type { Vec3 } from '../../../sim/index.ts';

export const matchItemTuning = {
  throwSeconds: 0.7,
  throwArc: 1.1,
  /** From the head's bone to the face. */
  throwUp: 0.15,
  crackSeconds: 0.4,
  fire: {
    perSecond: 26,
    life: 1.67,
    size: 2.1,
    tint: 0xff9040,
    core: { perSecond: 110, life: 0.27, size: 0.9, tint: 0xffb050 },
    glow: 0.9,
    /** How strongly it burns on the spot. */
    idle: 0.3,
  },
  spark: { count: 10, reach: 0.9, life: 0.45, size: 0.9 },
  hit: { size: 1.8, life: 0.35 },
  rim: { dope: 0xff0000, mooncake: 0xffed2c },
  aura: { count: 10, size: 0.9, period: 1.4 },
  ballRimFps: 30,
  flash: { size: 0.5, fps: 30, headUp: 0.32 },
  simpleGloveSeconds: 0.5,
  decoy: { speed: 10, goal: { halfWidth: 3.3, low: 0.25, high: 2.1 } },
  /** Whether a player hears the other use an item. */
  rivalUseSound: true,
} as const;

const flashCurves = {
  scale: [0.402, 0.587, 0.957, 1.232, 1.368, 1.507, 1.644, 1.778, 1.907, 2.026, 2.135, 2.23, 2.308, 2.367, 2.405, 2.418],
  pumpkinScale: [0.658, 0.962, 1.568, 2.019, 2.242, 2.469, 2.694, 2.914, 3.124, 3.32, 3.498, 3.654, 3.782, 3.879, 3.94, 3.961],
  alpha: [0, 0.259, 0.741, 1, 0.989, 0.959, 0.912, 0.852, 0.78, 0.7, 0.59, 0.444, 0.288, 0.144, 0.04, 0],
}; // biome-ignore format: a table

/** A flash's size and opacity at a time; null when it is over. */
export const flashFrameAt = (seconds: number, big: boolean): { size: number; alpha: number } | null => {
  const { size, fps } = matchItemTuning.flash;
  const frame = Math.max(0, seconds * fps);
  if (frame >= flashCurves.alpha.length - 1) return null;
  const at = (curve: number[]) => lerp(curve[Math.floor(frame)], curve[Math.floor(frame) + 1], frame % 1);
  return {
    size: size * at(big ? flashCurves.pumpkinScale : flashCurves.scale),
    alpha: at(flashCurves.alpha),
  };
};

const ballRims = {
  fireball: {
    colours: [0xff7900, 0xfd7a00, 0xf87e00, 0xf28300, 0xec8800, 0xe78b00, 0xe58d00, 0xe78c00, 0xea8900, 0xef8500, 0xf58100, 0xfa7d00, 0xfd7a00, 0xff7900],
    thresholds: [0, 0.007, 0.026, 0.05, 0.074, 0.093, 0.1, 0.094, 0.08, 0.061, 0.039, 0.02, 0.006, 0],
  },
  bananaball: {
    colours: [0xffed00, 0xffeb00, 0xffe400, 0xffdb00, 0xffd100, 0xffc600, 0xffbd00, 0xffb600, 0xffb400, 0xffb700, 0xffbf00, 0xffca00, 0xffd600, 0xffe200, 0xffea00, 0xffed00],
    thresholds: [0],
  },
  drinkball: {
    colours: [0xff0000, 0xff0600, 0xff1300, 0xff2400, 0xff3100, 0xff3700, 0xff3100, 0xff2400, 0xff1300, 0xff0600, 0xff0000],
    thresholds: [0],
  },
}; // biome-ignore format: a table

export type BallRim = keyof typeof ballRims;

export const ballRimAt = (rim: BallRim, seconds: number) => {
  const frame = Math.floor(Math.max(0, seconds) * matchItemTuning.ballRimFps);
  const { colours, thresholds } = ballRims[rim];
  return { colour: colours[frame % colours.length], threshold: thresholds[frame % thresholds.length] };
};

export const throwArcPoint = (from: Vec3, to: Vec3, fraction: number, out: Vec3): Vec3 => {
  const share = clamp01(fraction);
  out.x = lerp(from.x, to.x, share);
  out.y = lerp(from.y, to.y, share) + matchItemTuning.throwArc * 4 * share * (1 - share);
  out.z = lerp(from.z, to.z, share);
  return out;
};
