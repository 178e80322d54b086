// The player on the stage: he runs while a go is rolled, and cheers when it is kept.
import type { AnimationClip } from 'three';
import { wait } from '../../../base/wait.ts';
import type { AnimatedFigure } from '../../../items/figure/figure.ts';
import { trainingRunClip } from '../../../items/figure/training-run.ts';
import { celebrationClips } from '../../../match/online/celebrations.ts';
import { motionOn } from '../../../ui/index.ts';

const runMinMs = 1600;
const runFadeSeconds = 0.25;
const cheerWaitMs = 1500;

export const trainingFigure = (figure: AnimatedFigure, restClip: () => string) => {
  let live = motionOn();
  /** Grows with every order: what waits for an older one is dropped. */
  let order = 0;
  let runSince: number | null = null;
  const library: Promise<AnimationClip[]> = live ? celebrationClips() : Promise.resolve([]);

  const rest = (fadeSeconds = runFadeSeconds) => {
    order += 1;
    runSince = null;
    if (live && figure.playing !== restClip()) figure.play(restClip(), true, fadeSeconds);
  };

  return {
    run() {
      if (!live) return;
      order += 1;
      runSince = performance.now();
      figure.playClip(trainingRunClip(), true, runFadeSeconds);
    },

    ranEnough: () =>
      runSince === null ? Promise.resolve() : wait(Math.max(0, runSince + runMinMs - performance.now())),

    rest: () => rest(),

    async cheer() {
      const mine = ++order;
      const clips = await Promise.race([library, wait(cheerWaitMs).then(() => [])]);
      if (!live || mine !== order) return;
      const clip = clips.find(({ name }) => name === 'jump_for_joy') ?? figure.clips.get('game_win_00');
      if (!clip) return rest();
      figure.playClip(clip, false, 0.2);
      await wait(Math.max(300, clip.duration * 1000 - 250));
      if (mine === order) rest(0.35);
    },

    stop() {
      rest(0.2);
      live = false;
    },
  };
};
