import '../sheets.css';
import './training.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { type Api, api as server } from '../../../net/api.ts';
import { invalidateCaches } from '../../../net/cache.ts';
import { watchServerLatency } from '../../../net/latency.ts';
import { notEnough } from '../../../panels/not-enough.ts';
import type { Wallet } from '../../../rules/money/money.ts';
import { canTrain, type TrainingView } from '../../../rules/progress/training.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { playSound } from '../../../sound/sounds.ts';
import { shopState } from '../../../stores/locker.ts';
import { errorText, textCatalogue } from '../../../text/index.ts';
import { blockTapsUntilPause, callWithRequestId, errorBodyOf, RequestIds, toast } from '../../../ui/index.ts';
import { dayTurnMs, refreshMeQuietly, wasOutdated } from '../shared.ts';
import { isFree, trainingPage } from './page.ts';
import { placeTrainee } from './stage.ts';

type State = {
  view: TrainingView | null;
  /** Whether a request to roll, keep or leave a training is under way. */
  working: boolean;
  trainee: ReturnType<typeof placeTrainee>;
  /** The `nextFreeAt` that has passed on this screen, so that the server is asked only once. */
  passedFreeAt?: number;
};

const words = textCatalogue.cards.training;

/** They outlive the screen: a go whose answer was lost isn't taken for one that the player has given up. */
const ids = new RequestIds(server);

const leaveOffer = (api: Api, offer: string) =>
  api.call('POST /training/accept', { body: { offer, keep: false } });

// If this fails, the next visit to the screen leaves the offer.
const leaveBehind = (api: Api, { offer }: TrainingView) =>
  offer && void leaveOffer(api, offer.id).catch(() => {});

/** Whether the player can pay. If not, a dialog says what is missing. */
const canPay = (view: TrainingView, wallet: Wallet | undefined) => {
  const { currency: money, amount: need } = view.price;
  const have = wallet?.[money] ?? 0;
  if (isFree(view) || have >= need) return true;
  void notEnough({ money, need, have, thing: words.thing });
  return false;
};

/**
 * How long until the next free training: 0 when it can be had now, null when there is none to wait for. It comes when
 * the server's day has surely turned. Until then the button names the price, which may still be taken.
 */
const timeToFree = (view: TrainingView, now: number) => {
  const { freeToday, nextFreeAt } = view;
  if (!canTrain(view)) return null;
  if (freeToday) return 0;
  return nextFreeAt === undefined ? null : Math.max(0, nextFreeAt + dayTurnMs - now);
};

const mountTraining = (game: AppContext, host: HTMLElement) => {
  const { api, session } = game;
  const cleanups = createCleanups();
  const state: State = { view: null, working: false, trainee: null };

  const take = (next: TrainingView) => {
    const { freeToday, nextFreeAt } = next;
    if (freeToday !== undefined && nextFreeAt !== undefined)
      session.patchMe({ training: { freeToday, nextFreeAt, canTrain: canTrain(next) } });
    if (cleanups.done) return void leaveBehind(api, next);
    state.view = next;
    page.draw(next);
    tick();
  };

  const load = async () => {
    if (!state.view) page.drawWaiting();
    try {
      const found = await api.call('GET /training');
      const { offer } = found;
      // An offer from an earlier visit is dropped. One on the screen, or whose answer was lost, can still be kept.
      const isWanted = offer?.id === state.view?.offer?.id || ids.isUnanswered('roll');
      if (offer && !state.working) ids.done('roll');
      take(offer && !isWanted && !state.working ? (await leaveOffer(api, offer.id)).training : found);
    } catch (error) {
      const reply = errorBodyOf(error);
      if (!state.view) page.drawWaiting(reply ? errorText(reply) : textCatalogue.shop.failed);
    }
  };

  const tick = () => {
    const { view, working, passedFreeAt } = state;
    if (!view) return;
    const left = timeToFree(view, session.serverNow());
    page.drawFreeLine(left);
    if (left !== 0 || view.freeToday || working || passedFreeAt === view.nextFreeAt) return;
    state.passedFreeAt = view.nextFreeAt;
    take({ ...view, freeToday: true });
    void load();
  };

  const ask = async <Answer>(tapped: Element, key: string, call: (requestId: string) => Promise<Answer>) => {
    state.working = true;
    const result = await callWithRequestId(tapped, ids, key, call);
    state.working = false;
    return result;
  };

  const train = async (tapped: Element) => {
    const { view, working } = state;
    if (!view || working || !(ids.isUnanswered('roll') || canPay(view, session.me?.wallet))) return;
    state.trainee?.figure.run();
    const result = await ask(tapped, 'roll', async requestId => {
      const answer = await api.call('POST /training/roll', { body: { requestId } });
      await state.trainee?.figure.ranEnough();
      return answer;
    });
    state.trainee?.figure.rest();
    if (!result.ok) return;
    session.patchMe({ wallet: result.value.wallet });
    take(result.value.training);
    blockTapsUntilPause(); // "Again", which costs money and gives up this result, now lies where the button was.
  };

  const decide = async (tapped: Element, keep: boolean) => {
    const offer = state.view?.offer?.id;
    if (!offer || state.working) return false;
    const result = await ask(tapped, `${offer}:${keep}`, requestId =>
      api.call('POST /training/accept', { body: { offer, keep, requestId } }),
    );
    if (wasOutdated(result)) void load();
    if (!result.ok) return false;
    take(result.value.training);
    return !cleanups.done;
  };

  const page = trainingPage(game, {
    load,
    train,
    async keep(tapped) {
      if (!(await decide(tapped, true))) return;
      invalidateCaches(api, 'shop:');
      shopState.patchLocker({ stats: state.view!.stats });
      refreshMeQuietly(game); // Better skills may mean another league.
      page.showSuccess();
      void state.trainee?.figure.cheer();
      playSound('crowdGoal');
    },
    leave: async tapped => (await decide(tapped, false)) && toast(words.left),
    async again(tapped) {
      // Checks the price first: the present offer is paid for, so it is given up only for one that can be paid.
      if (!state.view || !canPay(state.view, session.me?.wallet)) return;
      if (await decide(tapped, false)) await train(page.mainButton());
    },
  });

  host.append(page.el);
  cleanups.add(
    watchServerLatency({ api, session, show: page.setPing }),
    () => state.trainee?.view.close(true),
    () => state.view && !state.working && leaveBehind(api, state.view),
    // The player's gear has run out or was changed.
    shopState.onLocker(({ stats: { gear } }) => {
      const { view, working } = state;
      if (view && !working && JSON.stringify(gear) !== JSON.stringify(view.stats.gear)) void load();
    }),
  );
  cleanups.every(1000, tick);
  void load();
  return {
    close: cleanups.run,
    placeFigure() {
      if (!state.trainee || state.trainee.view.closed) state.trainee = placeTrainee(game, page.anchor);
    },
  };
};

export const trainingScreen = (game: AppContext): Screen => {
  let mounted: ReturnType<typeof mountTraining> | null = null;
  return {
    id: 'training',
    backdrop: 'clear',
    chat: true,
    shown: () => mounted?.placeFigure(),
    mount(host) {
      mounted = mountTraining(game, host);
      return mounted.close;
    },
  };
};
