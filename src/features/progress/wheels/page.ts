// What the wheels' screen shows. It draws a state, and decides nothing.
import { whenChanged } from '../../../base/when-changed.ts';
import { artElement, currencyPill } from '../../../panels/rewards/art.ts';
import { currencyIcons } from '../../../panels/rewards/pictures.ts';
import { type Currency, moneyOf, type Wallet } from '../../../rules/money/money.ts';
import {
  affordableCount,
  CHANCE_KINDS,
  type ChanceKind,
  type ChancePlace,
  type ChanceView,
  type ChipPack,
  spinPrices,
} from '../../../rules/money/wheels.ts';
import { formatWait } from '../../../text/durations.ts';
import { textCatalogue } from '../../../text/index.ts';
import { currencyName } from '../../../text/time.ts';
import { backTab, button, type Child, groups, h, icon, on, raw, setLocked } from '../../../ui/index.ts';
import { WHEEL_PICS } from './level-lock.ts';
import { lastSpins, ringPlaces } from './places.ts';
import { entryOf, lockOf, viewOf, type WheelsNow } from './state.ts';

export type WheelActions = {
  choose(wheel: ChanceKind): void;
  spin(tapped: HTMLElement): void;
  buy(pack: ChipPack, tapped: Element): void;
  reload(): void;
  chances(): void;
  levelLock(place: ChancePlace, level: number): void;
  back(): void;
};

const words = textCatalogue.chance101;

const pillsOf: Record<ChanceKind, Currency[]> = {
  coupon: ['coupons', 'chips'],
  chip: ['chips', 'cash'],
  golden: ['cash'],
};

const amountOf = (currency: Currency, amount: number | undefined) => [
  artElement(currencyIcons[currency]),
  h('b', null, amount === undefined ? '–' : groups(amount)),
];

const spinsLeft = (view: ChanceView, wallet: Wallet | undefined) => {
  const count = affordableCount(view, wallet);
  if (count === null) return h('div', { class: 'ch1-left' });
  const [some, none, tone] = view.daily
    ? [words.goldenToday, words.goldenUsed, 'used']
    : [words.spinsLeft, words.noSpins, 'bad'];
  return h('div', { class: `ch1-left ${count > 0 ? 'good' : tone}` }, count > 0 ? some(count) : none);
};

const fill = (element: Element, ...children: Child[]) =>
  element.replaceChildren(...h('div', null, children).childNodes);

export const wheelPage = (actions: WheelActions) => {
  const wheelButtons = CHANCE_KINDS.map(kind => {
    const sub = h('small');
    const el = h(
      'button',
      { class: 'ch1-wbtn', type: 'button', 'data-wheel': kind },
      artElement(WHEEL_PICS[kind]),
      h('span', null, h('b', null, words.wheel[kind]), sub),
    );
    on(el, 'tap', () => actions.choose(kind));
    return { kind, sub, el };
  });
  const [clock, places, cost, waitTime] = [
    h('div', { class: 'ch1-clock small' }),
    h('div', { class: 'ch1-places' }),
    h('span', { class: 'ch1-cost' }),
    h('b'),
  ];
  const spin = h('button', { class: 'ch1-spin', type: 'button' }, h('b', null, words.spin), cost);
  on(spin, 'tap', () => actions.spin(spin));
  const waitPanel = h(
    'div',
    { class: 'ch1-wait' },
    h('span', { class: 'small soft' }, words.nextSpin),
    waitTime,
  );
  const ring = h('div', { class: 'ch1-ring' }, h('i', { class: 'ch1-line' }), spin, waitPanel, places);
  const [hint, money, facts, extra] = ['ch1-note small', 'ch1-money', 'ch1-facts', 'ch1-extra'].map(cls =>
    h('div', { class: cls }),
  );
  const history = h('div', { class: 'ch1-history' });
  const back = backTab(actions.back, textCatalogue.kit.back);
  back.classList.add('kit-back', 'ch1-back');
  const root = h(
    'div',
    { class: 'ch1', 'data-screen': 'wheels101', 'data-loading': 'page' },
    h(
      'div',
      { class: 'ch1-start' },
      wheelButtons.map(({ el }) => el),
      clock,
    ),
    h('div', { class: 'ch1-middle' }, h('div', { class: 'ch1-room' }, ring), hint),
    h(
      'div',
      { class: 'ch1-end' },
      money,
      h('div', { class: 'ch1-card ui-panel' }, facts, extra),
      button(words.chances, { size: 'small wide', icon: 'help', onTap: actions.chances }),
      h('div', { class: 'ch1-spins' }, h('b', { class: 'small' }, words.lastSpins), history),
    ),
    h('div', { class: 'ch1-cover' }, textCatalogue.progress.loading),
    back,
  );

  const drawCover = ({ cover }: WheelsNow) => {
    if (cover) root.dataset.loading = cover;
    else delete root.dataset.loading;
  };

  const drawButtons = (state: WheelsNow) => {
    for (const { kind, sub, el } of wheelButtons) {
      const { on: open = true, price = spinPrices[kind] } = entryOf(state, kind) ?? {};
      el.setAttribute('aria-pressed', String(el.classList.toggle('on', kind === state.wheel)));
      el.classList.toggle('off', !open);
      sub.textContent = open ? words.perSpin[kind](price.amount) : words.notOpen;
    }
  };

  const waitsOf = (state: WheelsNow) => {
    const { periodEndsAt, daily } = viewOf(state) ?? {};
    return [periodEndsAt, daily?.nextAt].map(at => at && formatWait(at - state.now));
  };

  const drawClock = (state: WheelsNow) => {
    const [newPrizes, nextSpin] = waitsOf(state);
    fill(clock, newPrizes && [h('span', null, words.newPrizes), ' ', h('b', null, newPrizes)]);
    if (nextSpin) waitTime.textContent = nextSpin;
  };

  const drawPlaces = ({ wheel, views }: WheelsNow) => {
    const view = views[wheel];
    ring.dataset.wheel = wheel;
    const waiting =
      view === null
        ? button(words.retry, { kind: 'main', icon: 'again', onTap: actions.reload })
        : words.lock.loading;
    fill(
      places,
      view ? ringPlaces(wheel, view.places, actions.levelLock) : h('div', { class: 'ch1-waiting' }, waiting),
    );
  };

  const drawLight = ({ lit }: WheelsNow) => {
    for (const [index, place] of places.querySelectorAll('.ch1-place').entries())
      place.classList.toggle('lit', index === lit);
  };

  const drawSpin = (state: WheelsNow) => {
    const view = viewOf(state);
    const lock = lockOf(state);
    const used = lock?.why === 'used';
    const barred = lock && lock.why !== 'spinning' && lock.why !== 'loading';
    fill(cost, barred && raw(icon('lock')), view ? amountOf(view.price.currency, view.price.amount) : '–');
    setLocked(spin, lock?.text);
    spin.dataset.why = lock?.why ?? '';
    spin.setAttribute(
      'aria-label',
      view ? words.spinLabel(`${view.price.amount} ${currencyName(view.price.currency)}`) : words.spin,
    );
    ring.classList.toggle('used', used);
    spin.hidden = used;
    waitPanel.hidden = !used;
    hint.textContent = used ? words.usedNote : words.oddsNote;
    root.classList.toggle('ch1-holding', state.spin !== null);
    back.setAttribute('aria-disabled', String(state.spin !== null));
  };

  const drawMoney = (state: WheelsNow) => {
    const { wheel, wallet } = state;
    const view = viewOf(state);
    const pills = pillsOf[wheel].map(currency => {
      const pill = currencyPill(currency);
      pill.set(wallet ? (wallet[currency] ?? 0) : null);
      return pill.el;
    });
    fill(money, pills);
    const { currency, amount } = view?.price ?? spinPrices[wheel];
    const fact = (name: string, value: number | undefined) =>
      h('div', { class: 'ch1-fact' }, h('span', { class: 'grow soft' }, name), amountOf(currency, value));
    fill(
      facts,
      fact(words.oneSpin, view && amount),
      fact(words.youHave, wallet?.[currency]),
      view && spinsLeft(view, wallet),
    );
  };

  const drawExtra = ({ wheel, list }: WheelsNow) => {
    if (wheel !== 'chip')
      return fill(
        extra,
        h('p', { class: 'small soft' }, wheel === 'coupon' ? words.couponNote : words.goldenNote),
      );
    const packs = (list?.chipPacks ?? []).map((pack, index, all) =>
      button(words.chipPack(pack.chips), {
        kind: index === all.length - 1 ? 'buy' : undefined,
        price: moneyOf(pack.price),
        onTap: tapped => actions.buy(pack, tapped),
      }),
    );
    fill(
      extra,
      packs.length > 0 && [
        h('b', { class: 'small' }, words.buyChips),
        h('div', { class: 'ch1-packs' }, packs),
      ],
    );
  };

  const drawHistory = (state: WheelsNow) => fill(history, lastSpins(state.wheel, viewOf(state)));

  const parts = [
    drawCover,
    whenChanged(({ wheel, list }) => [wheel, list], drawButtons),
    whenChanged(waitsOf, drawClock),
    whenChanged(({ wheel, views, hasCatalogue }) => [wheel, views[wheel], hasCatalogue], drawPlaces),
    drawLight,
    whenChanged(state => [state.wheel, viewOf(state), state.spin, lockOf(state)?.text], drawSpin),
    whenChanged(({ wheel, views, wallet }) => [wheel, views[wheel], wallet], drawMoney),
    whenChanged(({ wheel, list }) => [wheel, list], drawExtra),
    whenChanged(
      ({ wheel, views, hasCatalogue, namesCame }) => [wheel, views[wheel], hasCatalogue, namesCame],
      drawHistory,
    ),
  ];

  return {
    root,
    ring,
    draw(state: WheelsNow) {
      for (const draw of parts) draw(state);
    },
  };
};
