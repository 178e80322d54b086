import './coach.css';
import { borrowedSubject, figureSize } from '../../../items/subjects/borrowed.ts';
import type { LobbyRowItem } from '../../../lobby-row/item.ts';
import { ownAddress } from '../../../net/content/versions.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { textCatalogue } from '../../../text/index.ts';
import { art, button, h, stageBox, stagePage, tag } from '../../../ui/index.ts';
import { stage } from '../../../world/stage/current.ts';
import type { StageHandle } from '../../../world/stage/view.ts';
import { coachPrize, type TutorialState } from './state.ts';

type CoachParts = {
  /** The Coach's figure in the lobby. */
  figure?: LobbyRowItem;
  state(): TutorialState | null;
  play(): void;
};

/** Introduces the Coach: what the player learns, and the prize for winning. */
export const coachScreen = (game: AppContext, { figure, state, play }: CoachParts): Screen => {
  const { router, row } = game;
  const words = textCatalogue.coach101;
  let anchor: HTMLElement | null = null;
  let view: StageHandle | null = null;
  let shownBefore = false;

  const showCoach = () => {
    view?.close(true);
    const display = stage();
    const coach = figure ?? row.boss;
    if (!anchor || !display) return;
    if (shownBefore) {
      // The screen that covered this one may have been a match, which shows the pitch.
      game.show('lobby');
      row.enabled = false;
    }
    shownBefore = true;
    row.goTo(coach);
    const undoDrawing = row.drawForProfile(anchor, coach.root);
    try {
      coach.root.visible = true;
      const actors = [borrowedSubject(coach.root, figureSize)];
      view = display.open({ anchor, actors, facing: 'actor', onClosed: undoDrawing });
    } catch (error) {
      console.error(error); // The screen works without the figure.
      undoDrawing();
    }
  };

  return {
    id: 'coach',
    backdrop: 'clear',
    chat: false,
    shown: showCoach,
    hidden: () => view?.close(true),
    mount(host) {
      const page = stagePage({
        title: words.name,
        head: tag(words.tag, 'gold'),
        onBack: () => router.back(),
      });
      anchor = stageBox(words.name);
      page.stage.prepend(anchor);
      page.foot.append(tag(words.corner, 'dim'));
      page.body.classList.add('coach-body');
      page.body.append(
        h('p', { class: 'coach-quote es-prose' }, words.line),
        h(
          'div',
          { class: 'col' },
          h('b', { class: 'es-prose' }, words.shows),
          h(
            'ol',
            { class: 'coach-steps' },
            words.steps.map((step, index) => h('li', null, h('i', null, index + 1), step)),
          ),
        ),
        h(
          'div',
          { class: 'coach-terms' },
          h(
            'div',
            { class: 'shell-card coach-prize' },
            art(ownAddress('tutorial/gold-pile.webp')),
            h(
              'div',
              { class: 'es-prose' },
              h('b', { class: 'yellow' }, words.prize(coachPrize(state()))),
              h('p', { class: 'small soft' }, words.once),
            ),
          ),
          h(
            'div',
            { class: 'shell-card es-prose' },
            h('b', null, words.lossNote),
            h('p', { class: 'small soft' }, words.lossAgain),
          ),
        ),
        button(words.challenge, { kind: 'main wide', size: 'big', icon: 'play', price: {}, onTap: play }),
      );
      host.append(page.el);
      return () => {
        anchor = null;
        view?.close();
      };
    },
  };
};
