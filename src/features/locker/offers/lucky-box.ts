// The Lucky Box: a wheel of chance that looks like a box. Shows its best prizes, its odds, and one
// button that buys it or opens it.
import './lucky-box.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { api as server } from '../../../net/api.ts';
import { invalidateCaches } from '../../../net/cache.ts';
import { notEnough } from '../../../panels/not-enough.ts';
import { ensureItemCatalogue, onItemNames, prefetchItemNames } from '../../../panels/rewards/names.ts';
import { wonArt } from '../../../panels/rewards/pictures.ts';
import { showWonDialog } from '../../../panels/rewards/won-dialog.ts';
import type { Wallet } from '../../../rules/money/money.ts';
import type { SpinResult } from '../../../rules/money/wheels.ts';
import type { Shell } from '../../../shell/context.ts';
import { outOfMatch } from '../../../shell/out-of-match.ts';
import { playSound } from '../../../sound/sounds.ts';
import { textCatalogue } from '../../../text/index.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { callWithRequestId, isAnswerLost, RequestIds } from '../../../ui/request-ids.ts';
import { oneAtATime } from '../frame/buying/actions.ts';
import { type LuckyState, luckyPage, modeOf } from './lucky-page.ts';
import { showEveryPrize } from './lucky-parts.ts';

/** The least time between two requests when the old prizes have ended and the server's new ones are late. */
const askAgainAfterMs = 5000;

/** They outlive the page: whoever closes it after a lost answer and comes back sees what was in the box. */
const requestIds = new RequestIds(server);

export const luckyBoxPanel = (shell: Pick<Shell, 'api' | 'session' | 'router' | 'nav'>) => {
  const { api, session } = shell;
  const { lucky: words, lock } = textCatalogue.chance101;
  const cleanups = createCleanups();
  const state: LuckyState = { failed: false, opening: false };
  /** On the page's own clock in ms. Infinity while the prizes are being asked for. */
  let mayAskAt = 0;

  const draw = () => {
    if (!cleanups.done) page.draw(state);
  };

  const load = async () => {
    mayAskAt = Number.POSITIVE_INFINITY;
    state.failed = false;
    if (!state.view) draw();
    const [view, list] = await Promise.all([
      api.call('GET /chance/:wheel', { params: { wheel: 'lucky' } }).catch(() => null),
      api.call('GET /chance').catch(() => null),
    ]);
    mayAskAt = performance.now() + askAgainAfterMs;
    state.failed = !view;
    if (view) {
      const { lucky } = view;
      // The box of an unanswered purchase is here, so the next purchase is a new one.
      if (lucky?.owned) requestIds.done(`buy:${lucky.bag}`);
      // A box whose opening was never answered counts as closed: the next tap shows what was in it.
      if (lucky && requestIds.isUnanswered('open:bag')) lucky.owned ||= 1;
      state.view = view;
      state.isOn = list?.wheels.find(({ wheel }) => wheel === 'lucky')?.on ?? state.isOn;
      const prizes = view.places.flatMap(({ reward }) => reward.items ?? []).map(({ item }) => item);
      prefetchItemNames(api, [...(view.lucky?.best ?? []), ...prizes]);
    }
    draw();
  };

  const tick = () => {
    page.drawClock(state);
    const isOver = state.view && state.view.periodEndsAt <= session.serverNow();
    if (isOver && performance.now() >= mayAskAt) void load();
  };

  const paid = (wallet: Wallet) => {
    invalidateCaches(api, 'shop:');
    session.patchMe({ wallet });
  };
  const refreshMe = () => session.refreshMe().catch(() => {}); // The wallet is up to date already.

  /** Unknown after a lost answer: it may have paid already, and the next tap asks for what was bought or won. */
  const purse = () => {
    const bag = state.view?.lucky?.bag;
    return requestIds.isUnanswered(bag ? `buy:${bag}` : 'open:price') ? undefined : session.me?.wallet;
  };

  const buyBox = async (tapped: Element, item: string) => {
    const result = await callWithRequestId(tapped, requestIds, `buy:${item}`, requestId =>
      api.call('POST /shop/buy', { body: { item, requestId } }),
    );
    if (!result.ok) {
      void refreshMe(); // The purse may have paid, and only the answer was lost.
      return;
    }
    playSound('buy');
    paid(result.value.wallet);
    await load();
    if (!cleanups.done) page.popOwned();
  };

  const showPrize = async (result: SpinResult) => {
    const { reward, copy, view } = result;
    playSound('levelUp');
    await showWonDialog({ reward, from: words.title, art: wonArt('lucky', view.places, result), copy, api });
    void refreshMe();
    if (!cleanups.done) void load();
  };

  const openBox = async (tapped: HTMLElement, pay: 'bag' | 'price', period: string) => {
    state.opening = true;
    page.drawButton(state);
    const result = await callWithRequestId(tapped, requestIds, `open:${pay}`, requestId =>
      api.call('POST /chance/spin', { body: { wheel: 'lucky', pay, period, requestId } }),
    );
    if (!result.ok) {
      state.opening = false;
      page.drawButton(state);
      // After a lost answer the page stays as it was: the next tap asks for the prize that may have been won.
      if (result.reason === 'error' && !isAnswerLost(result.error)) await refreshMe().then(load);
      return;
    }
    playSound('buy');
    await page.shake();
    state.view = result.value.view;
    state.opening = false;
    paid(result.value.wallet);
    if (cleanups.done) return;
    draw();
    await outOfMatch(shell);
    await showPrize(result.value);
  };

  const page = luckyPage(
    { session },
    {
      purse,
      load,
      tapped: oneAtATime(async button => {
        const { view } = state;
        if (!view) return;
        const mode = modeOf(view);
        const { currency: money, amount: need } = view.price;
        const have = purse()?.[money] ?? need;
        if (mode !== 'bag' && money !== 'chips' && have < need) return notEnough({ money, need, have });
        return mode === 'buy' ? buyBox(button, view.lucky!.bag!) : openBox(button, mode, view.period);
      }),
      showAll: () => (state.view ? showEveryPrize(state.view) : toast(lock.loading)),
    },
  );
  cleanups.add(
    onItemNames(draw),
    session.onChange(() => page.drawButton(state)),
  );
  cleanups.every(1000, tick);
  void ensureItemCatalogue().then(draw);
  void load();
  return { el: page.el, destroy: cleanups.run };
};
