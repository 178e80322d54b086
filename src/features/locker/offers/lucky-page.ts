// What the Lucky Box's page shows. It draws a state, and decides nothing.
import { wait } from '../../../base/wait.ts';
import { whenChanged } from '../../../base/when-changed.ts';
import { artElement } from '../../../panels/rewards/art.ts';
import { itemArt } from '../../../panels/rewards/pictures.ts';
import { chanceLockReason } from '../../../panels/wheel-words.ts';
import { moneyOf, type Wallet } from '../../../rules/money/money.ts';
import { type ChanceView, chanceConfig, isDayKey } from '../../../rules/money/wheels.ts';
import type { Shell } from '../../../shell/context.ts';
import { formatWait } from '../../../text/durations.ts';
import { dotted, textCatalogue } from '../../../text/index.ts';
import { h, raw } from '../../../ui/element.ts';
import { icon } from '../../../ui/icons.ts';
import { motionOn, pop } from '../../../ui/motion.ts';
import { button } from '../../../ui/widgets/button.ts';
import { setLocked } from '../../../ui/widgets/locks.ts';
import { bestTiles, kindSums } from './lucky-parts.ts';

export type LuckyState = {
  view?: ChanceView;
  /** Whether the box can be opened at present. Unknown until the server has said so. */
  isOn?: boolean;
  failed: boolean;
  opening: boolean;
};

/** What the button does: it opens a box that the player has, buys one, or pays for opening one at once. */
export const modeOf = ({ lucky }: ChanceView) => {
  if (!lucky?.bag) return 'price';
  return lucky.owned > 0 ? 'bag' : 'buy';
};

export const luckyPage = (
  { session }: Pick<Shell, 'session'>,
  actions: {
    /** What the player can pay with, when that is known. */
    purse(): Wallet | undefined;
    tapped(button: HTMLButtonElement): unknown;
    load(): unknown;
    showAll(): void;
  },
) => {
  const { lucky: words, retry } = textCatalogue.chance101;
  const box = artElement(itemArt('luckybag'), words.title);
  const owned = h('b', { class: 'lb1-owned' });
  const bestHead = h('div', { class: 'caps' });
  const best = h('div', { class: 'lb1-best' });
  const sums = h('div', { class: 'lb1-sums grow' });
  const clock = h('div', { class: 'lb1-clock grow' });
  const action = h('div');
  const all = button(textCatalogue.locker.all, { size: 'small', icon: 'help', onTap: actions.showAll });
  const el = h(
    'div',
    { class: 'lb1', 'data-screen': 'lucky-box' },
    h('div', { class: 'lb1-box' }, h('i', { class: 'lb1-rays' }), box, owned),
    h(
      'div',
      { class: 'lb1-about' },
      h('div', null, h('h2', null, words.title), h('p', { class: 'soft small' }, words.sub)),
      bestHead,
      best,
      h('div', { class: 'row' }, sums, all),
    ),
    h('div', { class: 'row lb1-foot' }, clock, action),
  );

  const drawButton = ({ view, isOn, opening }: LuckyState) => {
    const mode = view ? modeOf(view) : 'price';
    const price = view && mode !== 'bag' ? moneyOf(view.price) : undefined;
    const label = mode === 'buy' ? words.buyBox : words.open;
    // Replaces the button only when its text or price has changed, as it may be waiting for the server.
    const says = JSON.stringify([label, price]);
    if (action.dataset.says !== says)
      action.replaceChildren(button(label, { kind: 'main', icon: 'gift', price, onTap: actions.tapped }));
    action.dataset.says = says;
    // Opening a box that the player owns costs nothing and doesn't count toward the daily limit.
    const terms =
      mode === 'bag' ? { view: view && { ...view, daily: undefined } } : { view, wallet: actions.purse() };
    const locked = chanceLockReason({ ...terms, spinning: opening, on: isOn, now: session.serverNow() });
    setLocked(action.querySelector('button')!, locked?.text);
  };

  const nextIn = ({ view }: LuckyState) =>
    view && words.nextIn(formatWait(Math.max(0, view.periodEndsAt - session.serverNow())));
  const drawClock = whenChanged(
    (state: LuckyState) => [state.view?.period, nextIn(state)],
    state => {
      if (!state.view) return;
      const rhythm = isDayKey(state.view.period) ? words.everyDay : words.everyMonday;
      clock.replaceChildren(raw(icon('clock')), h('span', null, rhythm, h('b', null, nextIn(state))));
    },
  );

  return {
    el,
    drawButton,
    drawClock,
    draw(state: LuckyState) {
      const { view, failed } = state;
      owned.hidden = !view?.lucky?.bag;
      owned.textContent = words.youHave(view?.lucky?.owned ?? 0);
      const bestNow = view && isDayKey(view.period) ? words.bestToday : words.bestWeek;
      bestHead.textContent = dotted(bestNow, words.bestSub);
      if (view) {
        best.replaceChildren(...bestTiles(view));
        sums.replaceChildren(...kindSums(view));
      } else
        best.replaceChildren(failed ? button(retry, { icon: 'again', onTap: actions.load }) : words.loading);
      drawClock(state);
      drawButton(state);
    },
    popOwned: () => pop(owned),
    async shake() {
      const { boxShakeMs, reducedMs } = chanceConfig;
      await wait(box.classList.toggle('shake', motionOn()) ? boxShakeMs : reducedMs);
      box.classList.remove('shake');
    },
  };
};
