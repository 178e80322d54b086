// A spin: it is paid, the light runs, and the prize shows.
import { invalidateCaches } from '../../../net/cache.ts';
import { notEnough } from '../../../panels/not-enough.ts';
import { wonArt } from '../../../panels/rewards/pictures.ts';
import { showWonDialog } from '../../../panels/rewards/won-dialog.ts';
import { type ChanceView, chanceConfig, type SpinResult } from '../../../rules/money/wheels.ts';
import { outOfMatch } from '../../../shell/out-of-match.ts';
import { playSound } from '../../../sound/sounds.ts';
import { textCatalogue } from '../../../text/index.ts';
import { callWithRequestId, dialog, isHttpError, onBack, toast } from '../../../ui/index.ts';
import { refreshMeQuietly } from '../shared.ts';
import { runLight } from './light.ts';
import { load, reveal } from './loading.ts';
import { lockOf, type Spin, viewOf, type Wheels } from './state.ts';

const words = textCatalogue.chance101;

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

const endSpin = ({ state, draw }: Wheels) => {
  state.spin?.releaseBack();
  state.spin = null;
  draw();
};

/** Runs the light to the prize. The state holds the whole answer only when it rests. */
const showLight = async ({ state, page, cleanups, draw }: Wheels, { view, place }: SpinResult) => {
  const { wheel } = state;
  const before = viewOf(state);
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
};

const playResult = async (wheels: Wheels, spin: Spin, result: SpinResult) => {
  const { game, state, cleanups } = wheels;
  const { api, session } = game;
  const { wheel } = state;
  const { view, wallet, reward, copy } = result;
  invalidateCaches(api, 'shop:');
  await showLight(wheels, result);
  // Chips that were bought while the light ran are missing from the spin's wallet.
  if (spin.chipsBought) refreshMeQuietly(game);
  else session.patchMe({ wallet });
  if (cleanups.done) return;
  endSpin(wheels);
  void reveal(wheels);
  await outOfMatch(game);
  playSound('levelUp');
  const from = words.won.from(words.wheel[wheel]);
  await showWonDialog({ reward, from, art: wonArt(wheel, view.places, result), copy, api });
  refreshMeQuietly(game);
  if (!cleanups.done) await load(wheels, wheel);
};

export const spinWheel = async (wheels: Wheels, tapped: HTMLElement) => {
  const { game, state, cleanups, ids, draw } = wheels;
  const [lock, view] = [lockOf(wheels.now()), viewOf(state)];
  if (lock) return lock.why === 'short' && lock.money !== 'chips' ? void notEnough(lock) : toast(lock.text);
  if (!view || !(await confirmSpin(view)) || cleanups.done || state.spin) return;
  const { wheel } = state;
  const spin: Spin = { releaseBack: holdBack(), chipsBought: false };
  state.spin = spin;
  draw();
  const result = await callWithRequestId(tapped, ids, wheel, requestId =>
    game.api.call('POST /chance/spin', { body: { wheel, pay: 'price', period: view.period, requestId } }),
  );
  if (result.ok) return playResult(wheels, spin, result.value);
  endSpin(wheels);
  if (result.reason !== 'error' || wheels.lockedByLevel(result.error) || !isHttpError(result.error)) return;
  refreshMeQuietly(game);
  await load(wheels, wheel);
};
