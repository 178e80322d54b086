// What the training's screen shows. It draws what it is given, and decides nothing.
import { bottomBar } from '../../../panels/bottom-bar.ts';
import { moneyOf } from '../../../rules/money/money.ts';
import { canTrain, type TrainingView, trainingLeaguePreview } from '../../../rules/progress/training.ts';
import type { Shell } from '../../../shell/context.ts';
import { hmsText } from '../../../text/durations.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, h, retryNote, setText, showBand, stageBox, stagePage, tag } from '../../../ui/index.ts';
import { trainingCard } from './card.ts';

export type TrainingActions = Record<'train' | 'keep' | 'leave' | 'again', (tapped: Element) => unknown> & {
  load(): void;
};

const words = textCatalogue.cards.training;
const successMs = 1400;

/**
 * A price of 0 or less counts as free too. A missing `freeToday` doesn't.
 */
export const isFree = ({ freeToday, price }: TrainingView) => freeToday === true || price.amount <= 0;

const buttonsOf = (view: TrainingView, { train, keep, leave, again }: TrainingActions) => {
  const free = isFree(view);
  // These terms go on the two buttons that ask for a new training, `train` and `again`. Keeping
  // and leaving get neither a price nor a lock.
  const terms = {
    locked: canTrain(view) ? null : words.allMax,
    price: free ? undefined : moneyOf(view.price),
  };
  // While an offer waits, the button to train gives way to these three. Either set has just one
  // button of the kind `main`, which `mainButton` relies on.
  if (view.offer)
    return [
      button(words.leave, { icon: 'cross', onTap: leave }),
      button(words.again, { icon: 'again', ...terms, onTap: again }),
      button(words.keep, { kind: 'main', icon: 'check', onTap: keep }),
    ];
  const go = button(words.train, { kind: 'main', size: 'wide', icon: 'whistle', ...terms, onTap: train });
  // A free training passes no price to the button, so this tag says it instead.
  if (free) go.append(tag(words.free, 'good'));
  return [go];
};

const skeleton = () => {
  const wells = [textCatalogue.progress.loading, '', ''];
  return h(
    'div',
    { class: 'col' },
    wells.map(text => h('div', { class: 'pg-well train-skeleton soft' }, text)),
  );
};

/**
 * The frame, the anchor, the free line and the row of buttons are made once, and later drawings
 * reuse them. The caller can therefore place the figure at `anchor` a single time and redraw the
 * facts as often as it needs.
 */
export const trainingPage = (
  { session, router, nav }: Pick<Shell, 'session' | 'router' | 'nav'>,
  actions: TrainingActions,
) => {
  const thisGo = tag(words.thisGo, 'gold');
  const frame = stagePage({
    title: words.title,
    head: [thisGo, h('span', { class: 'small soft' }, textCatalogue.trainingTexts.subHeader)],
    onBack: () => router.back(),
  });
  const anchor = stageBox(textCatalogue.stage.view(textCatalogue.league.you));
  const freeLine = h('span', { class: 'kit-pill small train-free', hidden: true });
  const buttons = h('div', { class: 'row train-actions' });
  const locker = button(textCatalogue.cards.locker, {
    kind: 'buy',
    icon: 'shirt',
    onTap: () => nav.open('locker'),
  });
  const bar = bottomBar({ session, end: locker });
  frame.stage.prepend(anchor);
  frame.stage.append(freeLine);

  return {
    el: h('div', { class: 'train-screen' }, h('div', { class: 'train-page' }, frame.el), bar.el),
    anchor,
    setPing: bar.setPing,
    // Call it only after `draw`, as the row is empty before that. It finds the button to keep
    // while an offer is shown, and otherwise the one to train. `again` on the screen uses the
    // second case: the offer is given up, the row is redrawn, and the training starts from the new
    // button.
    mainButton: () => buttons.querySelector('.main')!,
    /** Shows that the training is on its way, or why it hasn't come. */
    drawWaiting(failure?: string) {
      thisGo.hidden = true;
      frame.show(failure ? retryNote(failure, actions.load) : skeleton());
    },
    draw(view: TrainingView) {
      thisGo.hidden = !view.offer;
      // Must follow each new view, since the buttons carry the price, the lock and the choice that
      // belong to it.
      buttons.replaceChildren(...buttonsOf(view, actions));
      const card = trainingCard(view, trainingLeaguePreview(view, session.me?.league));
      frame.show(h('div', { class: 'train-card' }, h('div', { class: 'train-facts' }, card), buttons));
    },
    /** `left` is the time until the next free training, or null when there is nothing to say of it. */
    drawFreeLine(left: number | null) {
      // There are three cases: null hides the line, 0 says in green that a free training is ready,
      // and a time above 0 is counted down. Null also takes the wording for ready below, but the
      // line is hidden then.
      freeLine.hidden = left === null;
      setText(freeLine, left ? words.nextFreeIn(hmsText(left)) : words.freeReady);
      freeLine.classList.toggle('green', !left);
    },
    showSuccess: () => showBand(frame.el, words.success, { kind: 'good', ms: successMs }),
  };
};
