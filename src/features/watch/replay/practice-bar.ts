/*
 * Builds the banner and the verdict card of the practice mode, and `show` picks what is seen from
 * the state. Null hides both, a state without an outcome shows the banner alone, and an outcome
 * adds the card.
 */
import { textCatalogue } from '../../../text/index.ts';
import { button, h, icon, raw } from '../../../ui/index.ts';
import { withAct } from '../hud/cards.ts';
import type { PracticeState } from './practice.ts';

export const practiceBar = ({ back, retry, goOn }: Record<'back' | 'retry' | 'goOn', () => void>) => {
  const words = textCatalogue.spectate;
  const verdict = h('b');
  const card = h(
    'div',
    { class: 'ui-panel wh-practice-card', role: 'dialog' },
    verdict,
    withAct('practice-retry', button(words.practiceRetry, { icon: 'again', kind: 'main', onTap: retry })),
    withAct('practice-continue', button(words.practiceContinue, { icon: 'play', onTap: goOn })),
  );
  const bar = h(
    'div',
    { class: 'wh-practice-bar' },
    raw(icon('glove')),
    words.practiceBanner,
    withAct('practice-back', button(words.practiceBack, { size: 'small', onTap: back })),
  );
  const el = h('div', { hidden: true }, bar, card);
  return {
    el,
    show(state: PracticeState | null) {
      const outcome = state?.outcome;
      el.hidden = !state;
      card.hidden = !outcome;
      // The old verdict may stay in the card here, since the card is hidden until the next outcome
      // writes over it.
      if (!outcome) return;
      verdict.textContent = {
        saved: words.practiceSaved,
        goal: words.practiceGoal,
        miss: words.practiceMiss,
      }[outcome];
      // A miss counts as good too, because the viewer is the keeper and let nothing in.
      card.classList.toggle('good', outcome !== 'goal');
      card.classList.toggle('bad', outcome === 'goal');
    },
  };
};
