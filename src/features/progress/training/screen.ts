import '../sheets.css';
import './training.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { invalidateCaches } from '../../../net/cache.ts';
import { watchServerLatency } from '../../../net/latency.ts';
import { bottomBar } from '../../../panels/bottom-bar.ts';
import { notEnough } from '../../../panels/not-enough.ts';
import { moneyOf } from '../../../rules/money/money.ts';
import { canTrain, type TrainingView, trainingLeaguePreview } from '../../../rules/progress/training.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { playSound } from '../../../sound/sounds.ts';
import { shopState } from '../../../stores/locker.ts';
import { hmsText } from '../../../text/durations.ts';
import { errorText, textCatalogue } from '../../../text/index.ts';
import {
  button,
  callWithRequestId,
  errorBodyOf,
  h,
  RequestIds,
  showBand,
  stageBox,
  stagePage,
  stateNote,
  tag,
  toast,
} from '../../../ui/index.ts';
import { refreshMeQuietly, wasOutdated } from '../shared.ts';
import { trainingCard } from './card.ts';
import { placeTrainee } from './stage.ts';

const words = textCatalogue.cards.training;
const successMs = 1400;

const isFree = ({ freeToday, price }: TrainingView) => freeToday === true || price.amount <= 0;

export const trainingScreen = (game: AppContext): Screen => {
  let placeFigure = () => {};
  return {
    id: 'training',
    backdrop: 'clear',
    chat: true,
    shown: () => placeFigure(),
    mount(host) {
      const { api, session, router, nav } = game;
      const cleanups = createCleanups();
      const ids = new RequestIds(api);
      let view: TrainingView | null = null;
      let trainee: ReturnType<typeof placeTrainee> = null;
      /** Whether a request to roll, keep or leave a training is under way. */
      let working = false;
      let lastReset: number | undefined;

      const leaveOffer = (offer: string) =>
        api.call('POST /training/accept', { body: { offer, keep: false } });
      // If this fails, the next visit to the screen leaves the offer.
      const leaveBehind = ({ offer }: TrainingView) => offer && void leaveOffer(offer.id).catch(() => {});

      const take = (next: TrainingView) => {
        const { freeToday, nextFreeAt } = next;
        if (freeToday !== undefined && nextFreeAt !== undefined)
          session.patchMe({ training: { freeToday, nextFreeAt, canTrain: canTrain(next) } });
        if (cleanups.done) return void leaveBehind(next);
        view = next;
        draw();
      };

      const load = async () => {
        if (!view) drawWaiting();
        try {
          const found = await api.call('GET /training');
          // An offer from an earlier visit is dropped. The one on the screen can still be kept.
          const stale = found.offer && found.offer.id !== view?.offer?.id && !working;
          take(stale ? (await leaveOffer(found.offer!.id)).training : found);
        } catch (error) {
          const reply = errorBodyOf(error);
          if (!view) drawWaiting(reply ? errorText(reply) : textCatalogue.shop.failed);
        }
      };

      /** Whether the player can pay. If not, a dialog says what is missing. */
      const canPay = (next: TrainingView) => {
        const { currency: money, amount: need } = next.price;
        const have = session.me?.wallet?.[money] ?? 0;
        if (isFree(next) || have >= need) return true;
        void notEnough({ money, need, have, thing: words.thing });
        return false;
      };

      const train = async (tapped: Element) => {
        if (!view || working || !canPay(view)) return;
        working = true;
        trainee?.figure.run();
        const result = await callWithRequestId(tapped, ids, 'roll', async requestId => {
          const answer = await api.call('POST /training/roll', { body: { requestId } });
          await trainee?.figure.ranEnough();
          return answer;
        });
        working = false;
        trainee?.figure.rest();
        if (!result.ok) return;
        session.patchMe({ wallet: result.value.wallet });
        take(result.value.training);
      };

      const decide = async (tapped: Element, keep: boolean) => {
        const offer = view?.offer?.id;
        if (!offer || working) return false;
        working = true;
        const result = await callWithRequestId(tapped, ids, `${offer}:${keep}`, requestId =>
          api.call('POST /training/accept', { body: { offer, keep, requestId } }),
        );
        working = false;
        if (wasOutdated(result)) void load();
        if (!result.ok) return false;
        take(result.value.training);
        return !cleanups.done;
      };

      const keep = async (tapped: Element) => {
        if (!(await decide(tapped, true))) return;
        invalidateCaches(api, 'shop:');
        shopState.patchLocker({ stats: view!.stats });
        refreshMeQuietly(game); // Better skills may mean another league.
        showBand(frame.el, words.success, { kind: 'good', ms: successMs });
        void trainee?.figure.cheer();
        playSound('crowdGoal');
      };

      const leave = async (tapped: Element) => (await decide(tapped, false)) && toast(words.left);

      const again = async (tapped: Element) => {
        // Checks the price first: the present offer is paid for, so it is given up only for one that can be paid.
        if (view && canPay(view) && (await decide(tapped, false)))
          await train(actions.querySelector('.main')!);
      };

      const thisGo = tag(words.thisGo, 'gold');
      const frame = stagePage({
        title: words.title,
        head: [thisGo, h('span', { class: 'small soft' }, textCatalogue.trainingTexts.subHeader)],
        onBack: () => router.back(),
      });
      const actions = h('div', { class: 'row train-actions' });
      const freeLine = h('span', { class: 'kit-pill small train-free' });

      const drawWaiting = (failure?: string) => {
        const retry = button(textCatalogue.progress.retry, { icon: 'again', onTap: load });
        const skeleton = [textCatalogue.progress.loading, '', ''].map(text =>
          h('div', { class: 'pg-well train-skeleton soft' }, text),
        );
        thisGo.hidden = true;
        frame.show(failure ? stateNote('signal', failure, retry) : h('div', { class: 'col' }, skeleton));
      };

      const drawFreeLine = () => {
        if (!view) return;
        const { freeToday, nextFreeAt } = view;
        const left = (nextFreeAt ?? 0) - session.serverNow();
        freeLine.hidden = !canTrain(view) || (!freeToday && nextFreeAt === undefined);
        freeLine.textContent = freeToday || left <= 0 ? words.freeReady : words.nextFreeIn(hmsText(left));
        freeLine.classList.toggle('green', freeToday || left <= 0);
        if (freeLine.hidden || freeToday || left > 0 || lastReset === nextFreeAt || working) return;
        lastReset = nextFreeAt;
        take({ ...view, freeToday: true });
        void load();
      };

      const draw = () => {
        if (!view) return;
        const free = isFree(view);
        const terms = {
          locked: canTrain(view) ? null : words.allMax,
          price: free ? undefined : moneyOf(view.price),
        };
        const buttons = view.offer
          ? [
              button(words.leave, { icon: 'cross', onTap: leave }),
              button(words.again, { icon: 'again', ...terms, onTap: again }),
              button(words.keep, { kind: 'main', icon: 'check', onTap: keep }),
            ]
          : [button(words.train, { kind: 'main', size: 'wide', icon: 'whistle', ...terms, onTap: train })];
        if (free && !view.offer) buttons[0].append(tag(words.free, 'good'));
        thisGo.hidden = !view.offer;
        actions.replaceChildren(...buttons);
        const card = trainingCard(view, trainingLeaguePreview(view, session.me?.league));
        frame.show(h('div', { class: 'train-card' }, h('div', { class: 'train-facts' }, card), actions));
        drawFreeLine();
      };

      const anchor = stageBox(textCatalogue.stage.view(textCatalogue.league.you));
      placeFigure = () => {
        if (!trainee || trainee.view.closed) trainee = placeTrainee(game, anchor);
      };
      const locker = button(textCatalogue.cards.locker, {
        kind: 'buy',
        icon: 'shirt',
        onTap: () => nav.open('locker'),
      });
      const bar = bottomBar({ session, end: locker });
      frame.stage.prepend(anchor);
      frame.stage.append(freeLine);
      freeLine.hidden = true;
      host.append(h('div', { class: 'train-screen' }, h('div', { class: 'train-page' }, frame.el), bar.el));
      cleanups.add(
        watchServerLatency({ api, session, show: bar.setPing }),
        () => trainee?.view.close(true),
        () => view && !working && leaveBehind(view),
      );
      cleanups.every(1000, drawFreeLine);
      // The player's gear has run out or was changed.
      cleanups.add(
        shopState.onLocker(({ stats: { gear } }) => {
          if (view && !working && JSON.stringify(gear) !== JSON.stringify(view.stats.gear)) void load();
        }),
      );
      void load();
      return cleanups.run;
    },
  };
};
