// Half-way out of the skin a lid covers the eye only in places, so lids go from open to shut between two pictures.
import type { Clip, Track } from '../../tools/gltf.ts';
import { faceBones } from '../skeleton.ts';

const changeSeconds = 0.002;

const quick = (track: Track): Track => {
  const { times, values } = track;
  const turns = times.map((_, key) => values.slice(key * 4, key * 4 + 4));
  const nods = turns.map(([x]) => Math.abs(x));
  const [shut, open] = [Math.max(...nods), Math.min(...nods)];
  if (shut - open < 0.005) return track;
  const stateAt = (key: number) => turns[nods.indexOf(nods[key] * 2 > shut ? shut : open)];
  const keys: [t: number, turn: number[]][] = [[times[0], stateAt(0)]];
  for (let key = 1; key < times.length; key++) {
    const [before, now] = [stateAt(key - 1), stateAt(key)];
    if (before === now) continue;
    const share = (shut / 2 - nods[key - 1]) / (nods[key] - nods[key - 1]);
    const t = times[key - 1] + (times[key] - times[key - 1]) * share;
    keys.push([t, before], [t + changeSeconds, now]);
  }
  const last = times.length - 1;
  if (times[last] > keys[keys.length - 1][0]) keys.push([times[last], stateAt(last)]);
  return { ...track, times: keys.map(([t]) => t), values: keys.flatMap(([, turn]) => turn) };
};

export const withQuickLids = (clip: Clip): Clip => ({
  ...clip,
  tracks: clip.tracks.map(track =>
    track.node === faceBones.lids && track.path === 'rotation' ? quick(track) : track,
  ),
});
