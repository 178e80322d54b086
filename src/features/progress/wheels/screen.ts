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
  type ChanceList,
  type ChanceView,
  chanceConfig,
  chanceKindOf,
  chanceMinLevel,
  levelGateFor,
  type SpinResult,
} from '../../../rules/wheels.ts';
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
import { entryOf, lockOf, type WheelActions, type WheelState, wheelPage } from './page.ts';
import { openChances, placeName, wonArt } from './places.ts';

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

const mountWheels = (host: HTMLElement, game: Game, first: ChanceKind) => {
  const { api, session, router } = game;
  const cleanups = createCleanups();
  const ids = new RequestIds(api);
  const views: { [_ in ChanceKind]?: ChanceView } = {};
  const [failed, revealed] = [new Set<ChanceKind>(), new Set<ChanceKind>()];
  let wheel = first;
  let list: ChanceList | null = null;
  let listAsked = false;
  let lit = -1;
  let reveals = 0;
  let purchases = 0;
  /** Ends the hold of the spin that runs. */
  let endSpin: (() => void) | null = null;

  const state = (): WheelState => ({
    wheel,
    list,
    view: views[wheel],
    failed: failed.has(wheel),
    spinning: endSpin !== null,
    wallet: session.me?.wallet,
    now: session.serverNow(),
  });

  const light = (index: number) => {
    lit = index;
    for (const [place, element] of page.ring.querySelectorAll('.ch1-place').entries())
      element.classList.toggle('lit', place === index);
  };

  /** A wheel is never shown half drawn. */
  const reveal = async () => {
    const { dataset } = page.root;
    if (!dataset.loading || !listAsked || !(views[wheel] || failed.has(wheel))) return;
    const [turn, drawn] = [++reveals, wheel];
    await waitForArt(page.root, chanceConfig.preloadMaxMs);
    if (turn !== reveals || drawn !== wheel || cleanups.done || !dataset.loading) return;
    if (views[wheel]) revealed.add(wheel);
    dataset.shown = dataset.loading;
    delete dataset.loading;
    cleanups.after(fadeInMs, () => delete dataset.shown);
  };

  const draw = () => {
    if (cleanups.done) return;
    page.drawAll();
    light(lit);
    void reveal();
  };

  const load = async (kind: ChanceKind) => {
    failed.delete(kind);
    if (kind === wheel && !views[kind]) {
      page.root.dataset.loading ??= 'wheel';
      page.drawPlaces();
    }
    const view = await api.call('GET /chance/:wheel', { params: { wheel: kind } }).catch(goWithout);
    // The ring stays as it is under a running light; the spin loads it again.
    if (endSpin && kind === wheel) return;
    if (view) {
      views[kind] = view;
      prefetchItemNames(api, rewardItemIds([...view.places, ...view.history].map(({ reward }) => reward)));
    } else failed.add(kind);
    if (kind === wheel) draw();
  };

  const setSpinning = (on: boolean) => {
    endSpin?.();
    endSpin = on ? holdBack() : null;
    page.root.classList.toggle('ch1-holding', on);
    page.back.setAttribute('aria-disabled', String(on));
    page.drawSpin();
  };

  /** True when the server says that he is too young after all. */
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

  const playResult = async ({ view, place, wallet, reward, copy }: SpinResult, purchasesBefore: number) => {
    invalidateCaches(api, 'shop:');
    const layoutOf = (one?: ChanceView) => [one?.period, one?.places.map(({ id }) => id)].join();
    const changed = layoutOf(views[wheel]) !== layoutOf(view);
    views[wheel] = view;
    if (changed) page.drawPlaces();
    const target = view.places.findIndex(({ id }) => id === place);
    if (!cleanups.done) playSound('wheel');
    if (target >= 0) await runLight(page.ring, { start: lit, target, light, stopped: () => cleanups.done });
    // Chips that were bought while the light ran are missing from the spin's wallet.
    if (purchases === purchasesBefore) session.patchMe({ wallet });
    else refreshMeQuietly(game);
    if (cleanups.done) return;
    setSpinning(false);
    draw();
    playSound('levelUp');
    const spun = wheel;
    const won = {
      reward,
      from: words.won.from(words.wheel[spun]),
      art: wonArt(spun, view.places[target], reward),
      copy,
      api,
    };
    // Never over a match that has called him away: the prize stands under his last spins, too.
    if (router.current === 'wheel') await showWonDialog(won);
    refreshMeQuietly(game);
    if (!cleanups.done) await load(spun);
  };

  const actions: WheelActions = {
    choose(kind) {
      if (kind === wheel || endSpin) return;
      if (entryOf(list, kind)?.on === false) return toast(words.lock.off);
      wheel = kind;
      lit = -1;
      if (revealed.has(kind) && views[kind]) delete page.root.dataset.loading;
      else page.root.dataset.loading = 'wheel';
      draw();
      void load(kind);
    },

    async spin(tapped) {
      const [lock, view] = [lockOf(state()), views[wheel]];
      if (lock)
        return lock.why === 'short' && lock.money !== 'chips' ? void notEnough(lock) : toast(lock.text);
      if (!view || !(await confirmSpin(view)) || cleanups.done || endSpin) return;
      const purchasesBefore = purchases;
      setSpinning(true);
      const result = await callWithRequestId(tapped, ids, wheel, requestId =>
        api.call('POST /chance/spin', { body: { wheel, pay: 'price', period: view.period, requestId } }),
      );
      if (result.ok) return playResult(result.value, purchasesBefore);
      setSpinning(false);
      if (result.reason !== 'error' || lockedByLevel(result.error) || !isHttpError(result.error)) return;
      refreshMeQuietly(game);
      await load(wheel);
    },

    async buy({ id, price }, tapped) {
      const { wallet } = state();
      const have = wallet?.[price.currency] ?? price.amount;
      if (have < price.amount) return void notEnough({ money: price.currency, need: price.amount, have });
      const result = await callWithRequestId(tapped, ids, `pack:${id}`, requestId =>
        api.call('POST /chance/chips/buy', { body: { pack: id, requestId } }),
      );
      if (!result.ok) return void (result.reason === 'error' && lockedByLevel(result.error));
      purchases += 1;
      playSound('buy');
      session.patchMe({ wallet: result.value.wallet });
      page.root.querySelectorAll('.ch1-pill[data-money="chips"]').forEach(pop);
    },

    levelLock(place, need) {
      const feature = placeName(place);
      const about = textCatalogue.kit.levelRequired.wheelBubble.about(feature, need);
      if (!endSpin) void levelRequired({ feature, need, have: session.me?.level ?? 1, about });
    },

    chances: () => (views[wheel] ? openChances(wheel, views[wheel]!) : toast(words.lock.loading)),
    reload: () => void load(wheel),
    back: () => endSpin || router.back(),
  };

  const tick = () => {
    page.drawClock();
    const { view, now, spinning } = state();
    if (!view || view.periodEndsAt > now || spinning) return;
    delete views[wheel];
    revealed.delete(wheel);
    void load(wheel);
  };

  const page = wheelPage(state, actions);
  host.append(page.root);
  cleanups.add(onItemNames(page.drawHistory), session.onChange(page.drawMoney), () => endSpin?.());
  cleanups.every(1000, tick);
  void ensureItemCatalogue().then(() => endSpin || draw());
  void api
    .call('GET /chance')
    .catch(goWithout) // The wheels then show their usual prices, and no chips are sold.
    .then(answer => {
      list = answer;
      listAsked = true;
      draw();
    });
  void load(wheel);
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
