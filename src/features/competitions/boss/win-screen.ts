/*
 * Shows the dialog after a beaten boss, with the prize paid, the new fans and a line about the
 * next opponent. The result itself comes in as `BossExtra`, and the names, the fee and the
 * ladder's length come from the shared boss store. It is drawn at once with what the store has and
 * again when both loads have ended. Going on to the next boss hands over to `challengeBoss`, which
 * reads the same store.
 */
import { createCleanups } from '../../../base/cleanups.ts';
import { rewardTitle } from '../../../panels/rewards/names.ts';
import {
  type BossExtra,
  type BossStep,
  bossLadderStep,
  hasBossPrize,
} from '../../../rules/competitions/boss.ts';
import type { Shell } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { playSound } from '../../../sound/sounds.ts';
import { bossStore } from '../../../stores/boss.ts';
import { textCatalogue, translateName } from '../../../text/index.ts';
import { button, h } from '../../../ui/index.ts';
import { bold, div, prose, span, toneChip } from '../frame/parts.ts';
import { challengeBoss } from './challenge.ts';
import { bossPrizeChip } from './views.ts';

const words = textCatalogue.boss101.won;
/**
 * Stands in for the ladder's length in the text until the view or the ladder tells the real one.
 */
const usualBosses = 42;

/**
 * Names the next boss with level and prize, or uses a plainer sentence if nothing is to be won
 * from that boss.
 */
const nextLine = ({ figure, prize }: BossStep) => {
  const name = translateName(figure.name);
  const text = hasBossPrize(prize)
    ? words.next(name, figure.level, rewardTitle(prize))
    : words.nextPlain(name, figure.level);
  return div('tr-card across', span('yellow', '›'), prose(text));
};

export const bossWinScreen = (shell: Shell, { step, next, paid, fans, slayer }: BossExtra): Screen => ({
  id: 'bossWin',
  backdrop: 'blur',
  chat: false,
  mount(host) {
    const { api, router } = shell;
    const cleanups = createCleanups();
    const panel = h('div', { class: 'ui-panel bs-win', role: 'dialog', 'aria-label': words.title });
    // The view is always loaded again because the win has changed it. A ladder already in the
    // store is used as it is.
    const loaded = Promise.all([bossStore.load(api), bossStore.ladder ?? bossStore.loadLadder(api)]);

    const goOn = async () => {
      // Closes the dialog before waiting, but only while it is still the current screen. Otherwise
      // `back` would leave some other screen.
      if (router.current === 'bossWin') router.back();
      await loaded; // Until then the store may still name the boss who was just beaten.
      await challengeBoss(shell);
    };

    const draw = () => {
      const { view, ladder } = bossStore;
      // The step is compared because the store may be behind. After beating step 5 with `next` 6,
      // a view still at step 5 gives null, so the beaten boss isn't announced as the next.
      const inView = view?.kind === 'boss' && view.boss.step === next ? view.boss : null;
      // The ladder is asked first and the view fills in when it lacks the step. If neither knows
      // the boss, the line is left out until the second draw.
      const nextBoss = next !== 'done' && (bossLadderStep(ladder, next) ?? inView);
      const beaten = bossLadderStep(ladder, step)?.figure;
      const price = view ? { gold: view.match.fee } : undefined; // Without an answer it isn't known.
      const content = div(
        'tr-body',
        h('h2', { class: 'tr-banner' }, words.title),
        bold(
          words.beat(
            translateName(beaten?.name ?? ''),
            step,
            view?.of ?? ladder?.steps.length ?? usualBosses,
          ),
        ),
        hasBossPrize(paid) && div('bs-frame', bossPrizeChip(paid, true)),
        div(
          'row',
          bold(
            hasBossPrize(paid) ? words.prize(rewardTitle(paid)) : words.noPrize(beaten?.body?.girl ?? false),
          ),
          fans > 0 && toneChip('green', words.fans(fans)),
        ),
        slayer && prose(words.slayer(slayer.armbands), 'yellow'),
        nextBoss && nextLine(nextBoss),
        div(
          'tr-foot',
          button(words.lobby, { icon: 'check', onTap: router.home }),
          next !== 'done' &&
            !slayer &&
            button(words.nextBoss, { kind: 'main', icon: 'play', price, onTap: goOn }),
        ),
      );
      // Replaces the whole content, so the second draw doesn't add to the first.
      panel.replaceChildren(content);
    };

    // The loads may end after the dialog is closed, and then nothing is drawn.
    void loaded.then(() => cleanups.done || draw());
    host.append(div('tr-centred', panel));
    draw();
    playSound('levelUp');
    return cleanups.run;
  },
});
