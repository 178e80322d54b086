// Makes lids go from open to shut within one frame: half-way, a lid would stick out of the skin only in places.
import type { Clip, Track } from '../../tools/gltf.ts';
import { faceBones } from '../skeleton.ts';

const changeSeconds = 0.002;
const sameWithin = 0.0005;

const quick = (track: Track): Track => {
  const { times, values } = track;
  const width = values.length / times.length;
  let state = values.slice(0, width);
  const keys: [t: number, state: number[]][] = [[times[0], state]];
  for (let key = 1; key < times.length; key++) {
    const next = values.slice(key * width, key * width + width);
    if (next.every((value, part) => Math.abs(value - state[part]) < sameWithin)) continue;
    const t = (times[key - 1] + times[key]) / 2;
    keys.push([t, state], [t + changeSeconds, next]);
    state = next;
  }
  const last = times[times.length - 1];
  if (last > keys[keys.length - 1][0]) keys.push([last, state]);
  return { ...track, times: keys.map(([t]) => t), values: keys.flatMap(([, value]) => value) };
};

export const withQuickLids = (clip: Clip): Clip => ({
  ...clip,
  tracks: clip.tracks.map(track => (track.node === faceBones.lids ? quick(track) : track)),
});
