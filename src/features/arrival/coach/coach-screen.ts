import './coach.css';
import type { AppContext, LobbyRow } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { textCatalogue } from '../../../text/index.ts';
import { art, button, h, stageBox, stagePage, tag } from '../../../ui/index.ts';
import { coachPrize, type TutorialState } from './state.ts';

type CoachParts = {
  /** The Coach as the lobby has him. */
  figure?: LobbyRow['items'][number];
  state(): TutorialState | null;
  play(): void;
};

/** Introduces the Coach: what he teaches, what beating him pays. */
export const coachScreen = (game: AppContext, { state, play }: CoachParts): Screen => {
  const { router } = game;
  const words = textCatalogue.coach101;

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
      page.stage.prepend(stageBox(words.name));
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
    },
  };
};
