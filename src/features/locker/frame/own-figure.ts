// The player's own figure on a stage. The lobby's figure is borrowed where possible, since it is dressed already.
import { dresserOf, figuresDressing } from '../../../items/figure/dresser.ts';
import { type FeetBall, feetBallItem } from '../../../items/figure/feet-ball.ts';
import type { AnimatedFigure } from '../../../items/figure/figure.ts';
import { releaseIdleModels } from '../../../items/models/cache.ts';
import { figureSize } from '../../../items/subjects/borrowed.ts';
import { figureSubject } from '../../../items/subjects/figure.ts';
import { attachFeetBall } from '../../../items/subjects/with-ball.ts';
import type { AppContext } from '../../../shell/context.ts';
import { myOutfit } from '../../../stores/my-outfit.ts';
import type { StageSubject } from '../../../world/stage/view.ts';

export type OwnFigure = StageSubject & {
  figure: AnimatedFigure;
  ball: FeetBall;
  readonly pending: number;
  wear(outfit: readonly string[]): Promise<void>;
  dressed(withinMs?: number): Promise<void>;
  /** Gives the figure back; call it when the view has closed. */
  release(): void;
};

const longestWaitMs = 2500;

/** Returns null when the lobby isn't built. */
export const borrowLobbyFigure = (
  row: AppContext['row'],
  outfit: readonly string[],
  anchor: HTMLElement,
): OwnFigure | null => {
  const { you } = row;
  const { root, figure, ball } = you;
  const dresser = dresserOf(root);
  const giveBack = dresser && row.borrowYou();
  if (!dresser || !giveBack) return null;
  const stopDrawing = row.drawForProfile(anchor, root);
  // Whatever is tried on in between is freed when these end.
  const endDressing = dresser.beginTransientSession();
  const endBall = ball.beginTransientSession();
  let released = false;

  const dress = (ids: readonly string[]) =>
    ids.toSorted().join() === dresser.appliedKey ? dresser.dressed(longestWaitMs) : dresser.set(ids);

  const wear = async (ids: readonly string[]) => {
    if (released) return;
    ball.set(feetBallItem(ids, true));
    await dress(ids.filter(Boolean));
  };

  const tidyUp = async () => {
    endBall();
    if (row.youBorrowed || dresser.disposed) return endDressing();
    await dress(myOutfit());
    endDressing();
    releaseIdleModels();
  };

  void wear(outfit);
  return {
    object: root,
    borrowed: true,
    size: figureSize,
    figure,
    ball,
    get pending() {
      return dresser.pending;
    },
    wear,
    dressed: withinMs => dresser.dressed(withinMs),
    update(dt) {
      // The lobby's row doesn't update while another screen covers it, so a hidden figure would stay hidden.
      root.visible = !figuresDressing.has(root);
      you.update(dt);
      you.stand();
    },
    release() {
      if (released) return;
      released = true;
      stopDrawing();
      giveBack();
      // Waits for the next screen, which may borrow the figure at once: it needn't be dressed again then.
      queueMicrotask(tidyUp);
    },
  };
};

export const ownFigure = (
  { row, playerModel }: Pick<AppContext, 'row' | 'playerModel'>,
  outfit: readonly string[],
  anchor: HTMLElement,
): OwnFigure =>
  borrowLobbyFigure(row, outfit, anchor) ??
  // The stage frees a figure that isn't borrowed, so there is nothing to give back.
  Object.assign(attachFeetBall(figureSubject(playerModel, { outfit }), outfit), { release() {} });
