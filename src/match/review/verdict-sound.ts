import { playSound, stopSound } from '../../sound/sounds.ts';

/** `good`: the verdict is the one that the viewer hoped for. */
export const playVerdictSound = (good: boolean) => {
  stopSound('varSuspense', 140);
  playSound(good ? 'varGoal' : 'varNoGoal', { volume: good ? 1 : 0.75 });
  if (!good) playSound('crowdMiss');
};
