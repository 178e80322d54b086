import { createLatest } from '../../../base/latest.ts';
import '../sheets.css';
import './wheels.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { ApiError } from '../../../net/api.ts';
import { invalidateCaches } from '../../../net/cache.ts';
import { levelRequired } from '../../../panels/level-required.ts';
import { notEnough } from '../../../panels/not-enough.ts';
import { waitForArt } from '../../../panels/rewards/art.ts';
import { rewardItemIds } from '../../../panels/rewards/lines.ts';
import { ensureItemCatalogue, onItemNames, prefetchItemNames } from '../../../panels/rewards/names.ts';
import { showWonDialog } from '../../../panels/rewards/won-dialog.ts';
import {
  type ChanceKind,
  type ChanceView,
  chanceConfig,
  chanceKindOf,
  chanceMinLevel,
  levelGateFor,
  type SpinResult,
} from '../../../rules/money/wheels.ts';
import type { Shell } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { playSound } from '../../../sound/sounds.ts';
import { textCatalogue } from '../../../text/index.ts';
import {
  backTab,
  callWithRequestId,
  dialog,
  isHttpError,
  onBack,
  pop,
  RequestIds,
  toast,
} from '../../../ui/index.ts';
import { refreshMeQuietly } from '../shared.ts';
import { wheelLevelLock } from './level-lock.ts';
import { runLight } from './light.ts';
import { type WheelActions, wheelPage } from './page.ts';
import { openChances, placeName, wonArt } from './places.ts';
import { entryOf, firstState, lockOf, type Spin, viewOf } from './state.ts';

type Game = Pick<Shell, 'api' | 'session' | 'router'>;

const words = textCatalogue.chance101;
const fadeInMs = 400;

const showLevelLock = (host: HTMLElement, { session, router }: Game, need: number) => {
  const back = backTab(() => router.back(), textCatalogue.kit.back);
  back.classList.add('kit-back');
  host.replaceChildren(wheelLevelLock(need, session.me?.level ?? 1), back);
};

const confirmSpin = async ({ price }: ChanceView) =>
  price.currency !== 'cash' ||
  price.amount < chanceConfig.confirmCashFrom ||
  dialog({
    title: words.spinLabel(textCatalogue.chance.priceCash(price.amount)),
    text: words.goldenNote,
    actions: [
      { label: words.notNow, value: false },
      { label: words.spin, value: true, kind: 'buy' },
    ],
  });

/** Until the returned function is called, the way back does nothing. */
const holdBack = () => {
  let release = () => {};
  const guard = () => {
    release = onBack(guard);
  };
  guard();
  return () => release();
};

/** Changes when other prizes lie on the ring, or the same in other places. */
const layoutOf = (view?: ChanceView) => [view?.period, view?.places.map(({ id }) => id)].join();

const mountWheels = (host: HTMLElement, game: Game, first: ChanceKind) => {
  const { api, session, router } = game;
  const state = firstState(first);
  const cleanups = createCleanups();
  const ids = new RequestIds(api);
  const reveals = createLatest();

  const stateNow = () => ({ ...state, wallet: session.me?.wallet, now: session.serverNow() });
  const draw = () => {
    if (!cleanups.done) page.draw(stateNow());
  };

  /** Draws what has come. A wheel is never seen half drawn: its cover goes when its pictures are there. */
  const show = async () => {
    draw();
    const { wheel, views, list } = state;
    if (cleanups.done || !state.cover || list === undefined || views[wheel] === undefined) return;
    const mine = reveals.begin();
    await waitForArt(page.root, chanceConfig.preloadMaxMs);
    if (!mine.isLatest || wheel !== state.wheel || cleanups.done || !state.cover) return;
    if (views[wheel]) state.seen.add(wheel);
    page.root.dataset.shown = state.cover;
    cleanups.after(fadeInMs, () => delete page.root.dataset.shown);
    state.cover = null;
    draw();
  };

  const load = async (kind: ChanceKind) => {
    if (!state.views[kind]) {
      delete state.views[kind];
      if (kind === state.wheel) state.cover ??= 'wheel';
      draw();
    }
    const view = await api.call('GET /chance/:wheel', { params: { wheel: kind } }).catch(goWithout);
    // The ring stays as it is under a running light; the spin loads it again.
    if (state.spin && kind === state.wheel) return;
    state.views[kind] = view ?? state.views[kind] ?? null;
    if (view)
      prefetchItemNames(api, rewardItemIds([...view.places, ...view.history].map(({ reward }) => reward)));
    if (kind === state.wheel) void show();
  };

  /** True when the server says that the player's level is too low after all. */
  const lockedByLevel = (failure: unknown) => {
    const body = failure instanceof ApiError ? failure.body : null;
    if (body?.error !== 'level' || body.level === undefined || cleanups.done) return false;
    cleanups.run();
    showLevelLock(host, game, body.level);
    return true;
  };
  const goWithout = (failure: unknown) => {
    lockedByLevel(failure);
    return null;
  };

  const endSpin = () => {
    state.spin?.releaseBack();
    state.spin = null;
    draw();
  };

  const playResult = async (spin: Spin, { view, place, wallet, reward, copy }: SpinResult) => {
    const { wheel } = state;
    const before = viewOf(state);
    invalidateCaches(api, 'shop:');
    // Until the light rests only new places show: the rest of the answer would tell the prize.
    if (layoutOf(before) !== layoutOf(view)) state.views[wheel] = { ...view, ...before, places: view.places };
    draw();
    const target = view.places.findIndex(({ id }) => id === place);
    const light = (index: number) => {
      state.lit = index;
      draw();
    };
    if (!cleanups.done) playSound('wheel');
    if (target >= 0)
      await runLight(page.ring, { start: state.lit, target, light, stopped: () => cleanups.done });
    state.views[wheel] = view;
    // Chips that were bought while the light ran are missing from the spin's wallet.
    if (spin.chipsBought) refreshMeQuietly(game);
    else session.patchMe({ wallet });
    if (cleanups.done) return;
    endSpin();
    void show();
    playSound('levelUp');
    const won = {
      reward,
      from: words.won.from(words.wheel[wheel]),
      art: wonArt(wheel, view.places[target], reward),
      copy,
      api,
    };
    // Never over a match that has called the player away: the prize stands under their last spins, too.
    if (router.current === 'wheel') await showWonDialog(won);
    refreshMeQuietly(game);
    if (!cleanups.done) await load(wheel);
  };

  const actions: WheelActions = {
    choose(kind) {
      if (kind === state.wheel || state.spin) return;
      if (entryOf(state, kind)?.on === false) return toast(words.lock.off);
      state.wheel = kind;
      state.lit = -1;
      state.cover = state.seen.has(kind) ? null : 'wheel';
      void show();
      void load(kind);
    },

    async spin(tapped) {
      const [lock, view] = [lockOf(stateNow()), viewOf(state)];
      if (lock)
        return lock.why === 'short' && lock.money !== 'chips' ? void notEnough(lock) : toast(lock.text);
      if (!view || !(await confirmSpin(view)) || cleanups.done || state.spin) return;
      const { wheel } = state;
      const spin: Spin = { releaseBack: holdBack(), chipsBought: false };
      state.spin = spin;
      draw();
      const result = await callWithRequestId(tapped, ids, wheel, requestId =>
        api.call('POST /chance/spin', { body: { wheel, pay: 'price', period: view.period, requestId } }),
      );
      if (result.ok) return playResult(spin, result.value);
      endSpin();
      if (result.reason !== 'error' || lockedByLevel(result.error) || !isHttpError(result.error)) return;
      refreshMeQuietly(game);
      await load(wheel);
    },

    async buy({ id, price }, tapped) {
      const have = session.me?.wallet?.[price.currency] ?? price.amount;
      if (have < price.amount) return void notEnough({ money: price.currency, need: price.amount, have });
      const result = await callWithRequestId(tapped, ids, `pack:${id}`, requestId =>
        api.call('POST /chance/chips/buy', { body: { pack: id, requestId } }),
      );
      if (!result.ok) return void (result.reason === 'error' && lockedByLevel(result.error));
      if (state.spin) state.spin.chipsBought = true;
      playSound('buy');
      session.patchMe({ wallet: result.value.wallet });
      page.root.querySelectorAll('.ch1-pill[data-money="chips"]').forEach(pop);
    },

    levelLock(place, need) {
      const feature = placeName(place);
      const about = textCatalogue.kit.levelRequired.wheelBubble.about(feature, need);
      if (!state.spin) void levelRequired({ feature, need, have: session.me?.level ?? 1, about });
    },

    chances() {
      const view = viewOf(state);
      if (view) openChances(state.wheel, view);
      else toast(words.lock.loading);
    },
    reload: () => void load(state.wheel),
    back: () => state.spin || router.back(),
  };

  const tick = () => {
    draw();
    const view = viewOf(state);
    if (!view || view.periodEndsAt > session.serverNow() || state.spin) return;
    delete state.views[state.wheel];
    state.seen.delete(state.wheel);
    void load(state.wheel);
  };

  const page = wheelPage(actions);
  host.append(page.root);
  cleanups.add(
    onItemNames(() => {
      state.namesCame += 1;
      draw();
    }),
    session.onChange(draw),
    () => state.spin?.releaseBack(),
  );
  cleanups.every(1000, tick);
  void ensureItemCatalogue().then(() => {
    state.hasCatalogue = true;
    void show();
  });
  void api
    .call('GET /chance')
    .catch(goWithout) // The wheels then show their usual prices, and no chips are sold.
    .then(answer => {
      state.list = answer;
      void show();
    });
  void load(first);
  return cleanups.run;
};

export const wheelScreen = (game: Game, args?: { tab?: string }): Screen => ({
  id: 'wheel',
  backdrop: 'blur',
  chat: false,
  mount(host) {
    const need = levelGateFor(chanceMinLevel(game.session.status), game.session.me?.level);
    return need === null ? mountWheels(host, game, chanceKindOf(args?.tab)) : showLevelLock(host, game, need);
  },
});
