// The figure on the training screen: it runs while a training is rolled, and cheers when the result is kept.

import type { AnimationClip } from 'three';
import { createLatest } from '../../../base/latest.ts';
import { wait, within } from '../../../base/wait.ts';
import type { AnimatedFigure } from '../../../items/figure/figure.ts';
import { trainingRunClip } from '../../../items/figure/training-run.ts';
import { celebrationClips } from '../../../match/online/celebrations.ts';
import { motionOn } from '../../../ui/index.ts';

const runMinMs = 1600;
const runFadeSeconds = 0.25;
const cheerWaitMs = 1500;

export const trainingFigure = (figure: AnimatedFigure, restClip: () => string) => {
  // False when motion is off, and after `stop()`. From then on no clip is started.
  let live = motionOn();
  // A run, a rest or a newer cheer outdates a cheer that is still waiting, which then doesn't play
  // over it.
  const orders = createLatest();
  let runSince: number | null = null;
  // Requested as soon as the figure is made, so that the clips have time to arrive before a cheer.
  const library: Promise<AnimationClip[]> = live ? celebrationClips() : Promise.resolve([]);

  const rest = (fadeSeconds = runFadeSeconds) => {
    orders.drop();
    runSince = null;
    if (live && figure.playing !== restClip()) figure.play(restClip(), true, fadeSeconds);
  };

  return {
    run() {
      if (!live) return;
      orders.drop();
      runSince = performance.now();
      figure.playClip(trainingRunClip(), true, runFadeSeconds);
    },

    // Keeps a quick answer from cutting the run short: asked after 600 ms it waits another 1000
    // ms, and after 2000 ms or without a run it waits for nothing more.
    ranEnough: () =>
      runSince === null ? Promise.resolve() : wait(Math.max(0, runSince + runMinMs - performance.now())),

    rest: () => rest(),

    async cheer() {
      const mine = orders.begin();
      const clips = (await within(cheerWaitMs, library)) ?? [];
      if (!live || !mine.isLatest) return;
      const clip = clips.find(({ name }) => name === 'jump_for_joy') ?? figure.clips.get('game_win_00');
      if (!clip) return rest();
      figure.playClip(clip, false, 0.2);
      // Rest begins 250 ms before the clip ends, so that the fade overlaps its last part: a clip
      // of 2 seconds waits 1750 ms.
      await wait(Math.max(300, clip.duration * 1000 - 250));
      if (mine.isLatest) rest(0.35);
    },

    stop() {
      rest(0.2);
      // Set after `rest`, which plays its clip only while `live` is true.
      live = false;
    },
  };
};
