import { AnimationClip, QuaternionKeyframeTrack, VectorKeyframeTrack } from 'three';
import savedTracks from '../../data/training-run.json' with { type: 'json' };

type RunTrack = [bone: string, channel: 'r' | 't', values: number[]];

const keysPerSecond = 30;
const keys = 17;

const trackOf = ([bone, channel, values]: RunTrack) => {
  const times = Array.from(
    { length: values.length / (channel === 'r' ? 4 : 3) },
    (_, key) => key / keysPerSecond,
  );
  return channel === 'r'
    ? new QuaternionKeyframeTrack(`${bone}.quaternion`, times, values)
    : new VectorKeyframeTrack(`${bone}.position`, times, values);
};

let clip: AnimationClip | undefined;

/** Two strides of a run on the spot. */
export const trainingRunClip = () =>
  (clip ??= new AnimationClip(
    'training_run',
    (keys - 1) / keysPerSecond,
    (savedTracks as RunTrack[]).map(trackOf),
  ));
