import '../sheets.css';
import './wheels.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { createLatest } from '../../../base/latest.ts';
import { ApiError, api as server } from '../../../net/api.ts';
import { levelRequired } from '../../../panels/level-required.ts';
import { notEnough } from '../../../panels/not-enough.ts';
import { ensureItemCatalogue, onItemNames } from '../../../panels/rewards/names.ts';
import {
  type ChanceKind,
  type ChipPack,
  chanceKindOf,
  chanceMinLevel,
  levelGateFor,
} from '../../../rules/money/wheels.ts';
import type { Screen } from '../../../shell/router.ts';
import { playSound } from '../../../sound/sounds.ts';
import { textCatalogue } from '../../../text/index.ts';
import {
  backTab,
  blockTaps,
  blockTapsUntilPause,
  buyWithRequestId,
  pop,
  RequestIds,
  toast,
} from '../../../ui/index.ts';
import { wheelLevelLock } from './level-lock.ts';
import { load, loadList, reveal } from './loading.ts';
import { wheelPage } from './page.ts';
import { openChances, placeName } from './places.ts';
import { spinWheel } from './spin.ts';
import { entryOf, firstState, viewOf, type Wheels } from './state.ts';

const words = textCatalogue.chance101;

/**
 * They outlive the screen: whoever closes it after a lost answer and comes back gets what they have paid for with the
 * next tap, instead of paying again.
 */
const ids = new RequestIds(server);

const showLevelLock = (host: HTMLElement, { session, router }: Wheels['game'], need: number) => {
  const back = backTab(() => router.back(), textCatalogue.kit.back);
  back.classList.add('kit-back');
  host.replaceChildren(wheelLevelLock(need, session.me?.level ?? 1), back);
};

const buyChips = async (wheels: Wheels, { id, price }: ChipPack, tapped: Element) => {
  const { game, state, page } = wheels;
  const { api, session } = game;
  const have = session.me?.wallet?.[price.currency] ?? price.amount;
  const key = `pack:${id}`;
  if (have < price.amount && !ids.isUnanswered(key))
    return void notEnough({ money: price.currency, need: price.amount, have });
  const result = await buyWithRequestId({ ids, key, button: tapped, session }, requestId =>
    api.call('POST /chance/chips/buy', { body: { pack: id, requestId } }),
  );
  if (!result.ok) return void (result.reason === 'error' && wheels.lockedByLevel(result.error));
  blockTapsUntilPause(); // An impatient second tap on the same button would buy the pack again.
  if (state.spin) state.spin.chipsBought = true;
  playSound('buy');
  page.root.querySelectorAll('.ch1-pill[data-money="chips"]').forEach(pop);
};

const choose = (wheels: Wheels, kind: ChanceKind) => {
  const { state } = wheels;
  if (kind === state.wheel || state.spin) return;
  if (entryOf(state, kind)?.on === false) return toast(words.lock.off);
  blockTaps(); // "Spin" now takes another price.
  state.wheel = kind;
  state.lit = -1;
  state.cover = state.seen.has(kind) ? null : 'wheel';
  void reveal(wheels);
  void load(wheels, kind);
};

/** Each second. When the prizes' time is over, the new ones are loaded. */
const tick = (wheels: Wheels) => {
  const { game, state, draw } = wheels;
  draw();
  const view = viewOf(state);
  if (!view || view.periodEndsAt > game.session.serverNow() || state.spin) return;
  delete state.views[state.wheel];
  state.seen.delete(state.wheel);
  void load(wheels, state.wheel);
};

const mountWheels = (host: HTMLElement, game: Wheels['game'], first: ChanceKind) => {
  const { session, router } = game;
  const cleanups = createCleanups();
  const state = firstState(first);

  const page = wheelPage({
    choose: kind => choose(wheels, kind),
    spin: tapped => spinWheel(wheels, tapped),
    buy: (pack, tapped) => buyChips(wheels, pack, tapped),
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
    reload: () => void load(wheels, state.wheel),
    back: () => state.spin || router.back(),
  });

  const wheels: Wheels = {
    game,
    state,
    page,
    ids,
    reveals: createLatest(),
    cleanups,
    now: () => ({
      ...state,
      wallet: session.me?.wallet,
      now: session.serverNow(),
      isUnanswered: ids.isUnanswered(state.wheel),
    }),
    draw() {
      if (!cleanups.done) page.draw(wheels.now());
    },
    lockedByLevel(failure) {
      const body = failure instanceof ApiError ? failure.body : null;
      if (body?.error !== 'level' || body.level === undefined || cleanups.done) return false;
      cleanups.run();
      showLevelLock(host, game, body.level);
      return true;
    },
  };

  host.append(page.root);
  cleanups.add(
    onItemNames(() => {
      state.namesCame += 1;
      wheels.draw();
    }),
    session.onChange(wheels.draw),
    () => state.spin?.releaseBack(),
  );
  cleanups.every(1000, () => tick(wheels));
  void ensureItemCatalogue().then(() => {
    state.hasCatalogue = true;
    void reveal(wheels);
  });
  void loadList(wheels);
  void load(wheels, first);
  return cleanups.run;
};

export const wheelScreen = (game: Wheels['game'], args?: { tab?: string }): Screen => ({
  id: 'wheel',
  backdrop: 'blur',
  chat: false,
  mount(host) {
    const need = levelGateFor(chanceMinLevel(game.session.status), game.session.me?.level);
    return need === null ? mountWheels(host, game, chanceKindOf(args?.tab)) : showLevelLock(host, game, need);
  },
});
