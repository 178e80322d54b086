import './coach.css';
import { textCatalogue } from '../../text/index.ts';
import { art, button, h, stageBox, stagePage, tag } from '../../ui/index.ts';
import type { AppContext, LobbyRow } from '../context.ts';
import type { Screen } from '../router.ts';
import { coachPrize, type TutorialState } from './state.ts';

const FIGURE_SIZE = { height: 2.1, radius: 0.56 };

type CoachParts = {
  /** The Coach as the lobby has him. */
  figure?: LobbyRow['items'][number];
  state(): TutorialState | null;
  play(): void;
};

/** Introduces the Coach: what he teaches, what beating him pays. */
export const coachScreen = (game: AppContext, { figure, state, play }: CoachParts): Screen => {
  const { row, world, router, show } = game;
  const words = textCatalogue.coach101;
  let box: HTMLElement | null = null;
  let close: ((atOnce: boolean) => void) | null = null;
  let shownBefore = false;

  const closeView = (atOnce: boolean) => {
    close?.(atOnce);
    close = null;
  };

  const showCoach = (anchor: HTMLElement) => {
    const stage = world.stage?.();
    const coach = figure ?? row?.items.find(({ kind }) => kind === 'boss');
    if (!stage || !coach || !row || !world.borrowedSubject) return;
    if (shownBefore) {
      show('lobby');
      row.enabled = false;
    }
    shownBefore = true;
    if (row.focus !== coach.index) row.jumpTo(coach.index);
    const undoDrawing = row.drawForProfile(anchor, coach.root);
    try {
      coach.root.visible = true;
      const view = stage.open({
        anchor,
        actors: [world.borrowedSubject(coach.root, FIGURE_SIZE)],
        facing: 'actor',
        onClosed: undoDrawing,
      });
      close = atOnce => view.close(atOnce);
    } catch (error) {
      console.error(error);
      undoDrawing();
    }
  };

  return {
    id: 'coach',
    backdrop: 'clear',
    chat: false,
    mount(host) {
      const page = stagePage({
        title: words.name,
        head: tag(words.tag, 'gold'),
        onBack: () => router.back(),
      });
      box = stageBox(words.name);
      page.stage.prepend(box);
      page.foot.append(words.corner);
      page.body.append(
        h('p', { class: 'coach-quote es-prose' }, words.line),
        h('b', { class: 'es-prose' }, words.shows),
        h(
          'ol',
          { class: 'coach-steps' },
          words.steps.map((step, index) => h('li', null, h('i', null, index + 1), step)),
        ),
        h(
          'div',
          { class: 'shell-card coach-prize' },
          art('./tutorial/gold-pile.webp'),
          h(
            'div',
            { class: 'es-prose' },
            h('b', { class: 'yellow' }, words.prize(coachPrize(state()))),
            h('p', { class: 'small soft' }, words.once),
          ),
        ),
        h(
          'div',
          { class: 'es-prose' },
          h('b', null, words.lossNote),
          h('p', { class: 'small soft' }, words.lossAgain),
        ),
        button(words.challenge, { kind: 'main wide', size: 'big', icon: 'play', price: {}, onTap: play }),
      );
      host.append(page.el);
      return () => {
        box = null;
        closeView(false);
      };
    },
    shown() {
      closeView(true);
      if (box) showCoach(box);
    },
    hidden: () => closeView(true),
  };
};
