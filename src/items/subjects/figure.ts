/*
 * Builds a playing figure with a dresser on its root and hands both out as one subject. Dressing
 * is started but not awaited, so callers follow it through `pending` and `dressed`. Each `update`
 * moves the figure first and its dresser after it.
 */
import type { StageSubject } from '../../world/stage/view.ts';
import { stageOutfitView } from '../../world/stage/wire.ts';
import { type DresserOptions, FigureDresser } from '../figure/dresser.ts';
import { AnimatedFigure } from '../figure/figure.ts';
import type { PlayerModel } from '../figure/player-models.ts';
import { disposeSkeletons } from '../figure/skeletons.ts';
import { heroPaintSize } from '../paint/skin-tones.ts';
import { figureSize } from './borrowed.ts';

export type FigureSubjectOptions = Pick<StageSubject, 'at' | 'yaw'> &
  Pick<DresserOptions, 'paint' | 'view'> & { clip?: string; outfit?: readonly string[] };

export type FigureSubject = ReturnType<typeof figureSubject>;

/** A figure of its own for one screen. It is there at once, and shows itself when it is dressed. */
export const figureSubject = (playerModel: PlayerModel, options: FigureSubjectOptions = {}) => {
  const { clip = 'idle', outfit = [], paint = heroPaintSize(), view = stageOutfitView, at, yaw } = options;
  const figure = new AnimatedFigure(playerModel);
  const { root, mixer } = figure;
  figure.play(clip, true, 0);
  // With no fade and a step of 0 s, the figure is in its clip before the first real `update`.
  figure.update(0);
  const dresser = new FigureDresser(root, { priority: 'screen', paint, view, releaseOnClose: true });
  void dresser.set(outfit);
  return {
    object: root,
    figure,
    size: figureSize,
    at,
    yaw,
    // A getter, because the value changes with each outfit. Spreading the subject into a new
    // object would freeze it; `attachFeetBall` assigns onto this one instead.
    get pending() {
      return dresser.pending;
    },
    wear: (ids: readonly string[]) => dresser.set(ids),
    dressed: (withinMs?: number) => dresser.dressed(withinMs),
    update(dt: number) {
      figure.update(dt);
      dresser.update(dt);
    },
    dispose() {
      disposeSkeletons(root);
      dresser.dispose();
      // Actions are stopped before the mixer forgets their root.
      mixer.stopAllAction();
      mixer.uncacheRoot(root);
    },
  };
};
