import { figureSubject } from '../../../items/subjects/figure.ts';
import { attachFeetBall, idleClipFor } from '../../../items/subjects/with-ball.ts';
import type { AppContext } from '../../../shell/context.ts';
import { myOutfit, onMyOutfit } from '../../../stores/my-outfit.ts';
import { stage } from '../../../world/stage/current.ts';
import { stageLooks } from '../../../world/stage/looks.ts';
import { trainingFigure } from './figure.ts';

/** Puts the player's own figure on the stage. Returns null while there is no stage. */
export const placeTrainee = ({ playerModel }: Pick<AppContext, 'playerModel'>, anchor: HTMLElement) => {
  const display = stage();
  if (!display) return null;
  const subject = attachFeetBall(figureSubject(playerModel, { outfit: myOutfit() }), myOutfit());
  const figure = trainingFigure(subject.figure, () => idleClipFor(subject));
  const stopDressing = onMyOutfit(outfit => void subject.wear(outfit));
  const view = display.open({
    set: 'room',
    anchor,
    actors: [subject],
    margin: 0.03,
    look: { floor: { ...stageLooks.room.floor, ring: [0x25d7ff, 0xffe01f] } },
    onClosed() {
      stopDressing();
      figure.stop();
    },
  });
  return { figure, view };
};
