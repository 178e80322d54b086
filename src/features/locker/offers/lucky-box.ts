// The Lucky Box: a wheel of chance that looks like a box. Shows its best prizes, its odds, and one
// button that buys it or opens it.
import './lucky-box.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { wait } from '../../../base/wait.ts';
import { invalidateCaches } from '../../../net/cache.ts';
import { notEnough } from '../../../panels/not-enough.ts';
import { artElement } from '../../../panels/rewards/art.ts';
import { ensureItemCatalogue, onItemNames, prefetchItemNames } from '../../../panels/rewards/names.ts';
import { itemArt, offerArt } from '../../../panels/rewards/pictures.ts';
import { showWonDialog } from '../../../panels/rewards/won-dialog.ts';
import { chanceLockReason } from '../../../panels/wheel-words.ts';
import { moneyOf, type Wallet } from '../../../rules/money/money.ts';
import { type ChanceView, chanceConfig, isDayKey } from '../../../rules/money/wheels.ts';
import type { Shell } from '../../../shell/context.ts';
import { playSound } from '../../../sound/sounds.ts';
import { formatWait } from '../../../text/durations.ts';
import { dotted, textCatalogue } from '../../../text/index.ts';
import { errorBodyOf } from '../../../ui/busy.ts';
import { h, raw } from '../../../ui/element.ts';
import { icon } from '../../../ui/icons.ts';
import { motionOn, pop } from '../../../ui/motion.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { callWithRequestId, RequestIds } from '../../../ui/request-ids.ts';
import { button } from '../../../ui/widgets/button.ts';
import { setLocked } from '../../../ui/widgets/locks.ts';
import { oneAtATime } from '../frame/buying/actions.ts';
import { bestTiles, kindSums, showEveryPrize } from './lucky-parts.ts';

/** The least time between two requests when the old prizes have ended and the server's new ones are late. */
const askAgainAfterMs = 5000;

const modeOf = ({ lucky }: ChanceView) => {
  if (!lucky?.bag) return 'price';
  return lucky.owned > 0 ? 'bag' : 'buy';
};

export const luckyBoxPanel = ({ api, session }: Pick<Shell, 'api' | 'session'>) => {
  const { lucky: words, lock, retry } = textCatalogue.chance101;
  const cleanups = createCleanups();
  const requestIds = new RequestIds(api);
  const box = artElement(itemArt('luckybag'), words.title);
  const owned = h('b', { class: 'lb1-owned' });
  const bestHead = h('div', { class: 'caps' });
  const best = h('div', { class: 'lb1-best' });
  const sums = h('div', { class: 'lb1-sums grow' });
  const clock = h('div', { class: 'lb1-clock grow' });
  const action = h('div');
  let view: ChanceView | undefined;
  let wheelOn: boolean | undefined;
  let failed = false;
  let opening = false;
  let loadedAt = 0;
  let ticking: ReturnType<typeof setTimeout> | undefined;

  const load = async () => {
    failed = false;
    if (!view) draw();
    const [next, list] = await Promise.all([
      api.call('GET /chance/:wheel', { params: { wheel: 'lucky' } }).catch(() => null),
      api.call('GET /chance').catch(() => null),
    ]);
    failed = !next;
    loadedAt = performance.now();
    if (next) {
      view = next;
      wheelOn = list?.wheels.find(({ wheel }) => wheel === 'lucky')?.on ?? wheelOn;
      const prizes = next.places.flatMap(({ reward }) => reward.items ?? []).map(({ item }) => item);
      prefetchItemNames(api, [...(next.lucky?.best ?? []), ...prizes]);
    }
    draw();
  };

  const paid = (wallet: Wallet) => {
    invalidateCaches(api, 'shop:');
    session.patchMe({ wallet });
  };
  const refreshMe = () => session.refreshMe().catch(() => {}); // The wallet is up to date already.

  const buyBox = async (tapped: Element, item: string) => {
    const result = await callWithRequestId(tapped, requestIds, `buy:${item}`, requestId =>
      api.call('POST /shop/buy', { body: { item, requestId } }),
    );
    if (!result.ok) return;
    playSound('buy');
    paid(result.value.wallet);
    await load();
    if (!cleanups.done) pop(owned);
  };

  const openBox = async (tapped: HTMLElement, pay: 'bag' | 'price', period: string) => {
    opening = true;
    drawButton();
    const result = await callWithRequestId(tapped, requestIds, `open:${pay}`, requestId =>
      api.call('POST /chance/spin', { body: { wheel: 'lucky', pay, period, requestId } }),
    );
    if (!result.ok) {
      opening = false;
      drawButton();
      if (result.reason === 'error' && errorBodyOf(result.error)) await refreshMe().then(load);
      return;
    }
    playSound('buy');
    await wait(box.classList.toggle('shake', motionOn()) ? chanceConfig.boxShakeMs : chanceConfig.reducedMs);
    box.classList.remove('shake');
    const { reward, copy, wallet, place: wonId } = result.value;
    view = result.value.view;
    opening = false;
    paid(wallet);
    if (cleanups.done) return;
    draw();
    playSound('levelUp');
    const place = view.places.find(({ id, mystery }) => id === wonId && !mystery);
    await showWonDialog({ reward, from: words.title, art: place && offerArt('lucky', place), copy, api });
    void refreshMe();
    if (!cleanups.done) void load();
  };

  const onTap = oneAtATime(async tapped => {
    if (!view) return;
    const mode = modeOf(view);
    const { currency: money, amount: need } = view.price;
    const have = session.me?.wallet?.[money] ?? 0;
    if (mode !== 'bag' && money !== 'chips' && have < need) return notEnough({ money, need, have });
    return mode === 'buy' ? buyBox(tapped, view.lucky!.bag!) : openBox(tapped, mode, view.period);
  });

  const drawButton = () => {
    const mode = view ? modeOf(view) : 'price';
    const price = view && mode !== 'bag' ? moneyOf(view.price) : undefined;
    const label = mode === 'buy' ? words.buyBox : words.open;
    // Replaces the button only when its text or price has changed, as it may be waiting for the server.
    const says = JSON.stringify([label, price]);
    if (action.dataset.says !== says)
      action.replaceChildren(button(label, { kind: 'main', icon: 'gift', price, onTap }));
    action.dataset.says = says;
    // Opening a box that the player owns costs nothing and doesn't count toward the daily limit.
    const terms =
      mode === 'bag' ? { view: view && { ...view, daily: undefined } } : { view, wallet: session.me?.wallet };
    const locked = chanceLockReason({ ...terms, spinning: opening, on: wheelOn, now: session.serverNow() });
    setLocked(action.querySelector('button')!, locked?.text);
  };

  const drawClock = () => {
    clearTimeout(ticking);
    if (!view) return;
    const left = Math.max(0, view.periodEndsAt - session.serverNow());
    const when = h('b', null, words.nextIn(formatWait(left)));
    clock.replaceChildren(
      raw(icon('clock')),
      h('span', null, isDayKey(view.period) ? words.everyDay : words.everyMonday, when),
    );
    ticking =
      left > 0
        ? setTimeout(drawClock, 1000)
        : setTimeout(load, loadedAt + askAgainAfterMs - performance.now());
  };

  const draw = () => {
    if (cleanups.done) return;
    owned.hidden = !view?.lucky?.bag;
    owned.textContent = words.youHave(view?.lucky?.owned ?? 0);
    bestHead.textContent = dotted(
      view && isDayKey(view.period) ? words.bestToday : words.bestWeek,
      words.bestSub,
    );
    if (view) {
      best.replaceChildren(...bestTiles(view));
      sums.replaceChildren(...kindSums(view));
    } else best.replaceChildren(failed ? button(retry, { icon: 'again', onTap: load }) : words.loading);
    drawClock();
    drawButton();
  };

  const showAll = () => (view ? showEveryPrize(view) : toast(lock.loading));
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
      h(
        'div',
        { class: 'row' },
        sums,
        button(textCatalogue.locker.all, { size: 'small', icon: 'help', onTap: showAll }),
      ),
    ),
    h('div', { class: 'row lb1-foot' }, clock, action),
  );
  cleanups.add(onItemNames(draw), session.onChange(drawButton), () => clearTimeout(ticking));
  void ensureItemCatalogue().then(draw);
  void load();
  return { el, destroy: cleanups.run };
};
