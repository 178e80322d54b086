// Changes a celebration so that the figure stays in its place on the stage: quick moves are kept, walking
// across the floor is taken out.
import { AnimationClip, VectorKeyframeTrack } from 'three';

const pelvisTrack = 'Bip01_Pelvis.position';
const samplesPerSecond = 30;
/** Samples on each side of the average that counts as walking. Movement slower than 0.8 s is taken out. */
const smoothingReach = 12;
const softRadius = 0.08;
const keptOfExcess = 0.25;

const anchored = new WeakMap<AnimationClip, AnimationClip>();

/** Continues the path beyond its ends as its own mirror image, so that steady walking averages out there too. */
const continued = (path: readonly number[], index: number): number => {
  const last = path.length - 1;
  if (index < 0) return 2 * path[0] - continued(path, -index);
  return index > last ? 2 * path[last] - continued(path, 2 * last - index) : path[index];
};

/** How far each sample is from the start once the walking is taken out. */
const withoutTravel = (path: readonly number[]) => {
  const smoothed = path.map((_, index) => {
    let sum = 0;
    for (let step = -smoothingReach; step <= smoothingReach; step++) sum += continued(path, index + step);
    return sum / (2 * smoothingReach + 1);
  });
  return path.map((value, index) => value - (smoothed[index] - smoothed[0]) - path[0]);
};

export const anchoredCelebrationClip = (clip: AnimationClip) => {
  const track = clip.tracks.find(({ name }) => name === pelvisTrack);
  const made = anchored.get(clip);
  if (made || !track) return made ?? clip;

  const length = Math.max(clip.duration, track.times.at(-1) ?? 0);
  const count = Math.max(2, Math.round(length * samplesPerSecond) + 1);
  const times = Array.from({ length: count }, (_, index) => Math.min(length, index / samplesPerSecond));
  const path = track.InterpolantFactoryMethodLinear();
  const points = times.map(time => Array.from(path.evaluate(time)));
  const [sideways, forwards] = [0, 2].map(axis => withoutTravel(points.map(point => point[axis])));
  const [x, , z] = points[0];
  const values = points.flatMap(([, y], index) => {
    const away = Math.hypot(sideways[index], forwards[index]);
    const kept = away > softRadius ? (softRadius + (away - softRadius) * keptOfExcess) / away : 1;
    return [x + sideways[index] * kept, y, z + forwards[index] * kept];
  });

  const tracks = clip.tracks.map(one =>
    one === track ? new VectorKeyframeTrack(pelvisTrack, times, values) : one,
  );
  const copy = new AnimationClip(clip.name, clip.duration, tracks, clip.blendMode);
  anchored.set(clip, copy);
  return copy;
};
