import './classic.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { onMatchBegun } from '../../../match/face-off/begun.ts';
import { askBeforeLeaving, backGuard } from '../../../match/face-off/guard.ts';
import { screenAspect } from '../../../match/face-off/scene.ts';
import { predressOnlineMatch } from '../../../match/outfits/online.ts';
import { leaveWords } from '../../../match/terms.ts';
import { joinErrorBody } from '../../../net/join-error.ts';
import { matchClient, type QueueHandle } from '../../../net/match/client.ts';
import { matchLinkConfig } from '../../../net/match/config.ts';
import type { MatchLink } from '../../../net/match/link.ts';
import type { MatchWelcome } from '../../../rules/match/messages.ts';
import type { MatchedSeat, MatchMode, Queued } from '../../../rules/match/seats.ts';
import type { ErrorReply } from '../../../rules/refusals.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, h, page, ring } from '../../../ui/index.ts';
import { onStadiums, refreshStadiumsFor } from '../../../world/stadium/choice/list.ts';
import { stadiumName } from '../../../world/stadium/choice/rooms.ts';
import { matchScreen } from '../live/screen/screen.ts';
import { classicVsCard, countedStatsRow, pairingHeading } from './classic-card.ts';
import { failPairing } from './failure.ts';
import { followQueue } from './queue.ts';
import type { Search } from './request.ts';
import { spinningBall } from './spinning-ball.ts';
import { elapsedClock, entryWords } from './terms.ts';

const searchCard = (cancel: () => void) => {
  const words = textCatalogue.online;
  const time = h('b', { class: 'pv-elapsed' }, elapsedClock(0));
  const [fee, robot] = [h('p'), h('p', { class: 'small soft' })];
  return {
    el: h(
      'div',
      { class: 'pv-flat pv-flat-search pv-overlay-words es-prose' },
      spinningBall(),
      h('h2', null, words.finding),
      time,
      fee,
      robot,
      button(words.cancel, { icon: 'cross', onTap: cancel }),
    ),
    setElapsed(ms: number) {
      time.textContent = elapsedClock(ms);
    },
    setTerms(terms: Queued) {
      const { robotAfterSeconds: seconds } = terms;
      fee.textContent = entryWords(terms);
      robot.textContent = seconds === null ? '' : words.robotSoon(Math.round(seconds));
    },
  };
};

/** The two players side by side, over a ring that runs until the match may begin. */
const versusCard = (matched: MatchedSeat, stadiumLine: Node, onOpponent: () => void) => {
  const [stats, countDown] = [h('div'), ring()];
  countDown.start(performance.now() + matchLinkConfig.vsMinMs, matchLinkConfig.vsMinMs);
  return {
    el: h(
      'div',
      { class: 'pv-flat pv-flat-versus' },
      classicVsCard(matched, stadiumLine, onOpponent),
      stats,
      h('div', { class: 'pv-flat-foot' }, countDown.el, h('b', null, textCatalogue.online.kickOff)),
    ),
    setStats: (mine: MatchWelcome['myStats']) => stats.replaceChildren(countedStatsRow(mine)),
    stop: countDown.stop,
  };
};

type State = {
  stadium: string;
  /** As the server names it; null until it has answered. */
  mode: MatchMode | null;
  queue: QueueHandle | null;
  /** The connection to the match, for as long as it belongs to this screen. */
  link: MatchLink | null;
};

/** The way into a match without the 3D pairing: a search card, then the two players side by side. */
export const classicPairingScreen = (game: AppContext, wish: Search): Screen => ({
  id: 'pairing',
  backdrop: 'blur',
  mount(host) {
    const { router, session, nav } = game;
    const cleanups = createCleanups();
    const state: State = { stadium: wish.stadium, mode: null, queue: null, link: null };

    const leave = () => {
      router.uncover('pairing');
      router.back();
    };
    const cancel = async () => {
      if (state.link && !(await askBeforeLeaving(leaveWords(state.stadium)))) return;
      if (!cleanups.done) leave();
    };
    const fail = (reply: ErrorReply) => {
      if (!cleanups.done) failPairing(reply, leave);
    };

    const guard = backGuard(cancel);
    const frame = page({ title: '', shape: 'mid', onBack: cancel });
    const stadiumLine = h('span', { class: 'soft' });
    const drawHeading = () => {
      const { stadium, mode, link } = state;
      const name = stadiumName(stadium);
      const { expect, mode: asked } = wish;
      const cupName = session.me?.cup?.name;
      const heading = pairingHeading({ stadium: name, mode, asked, expect, welcome: link?.welcome, cupName });
      frame.setTitle(heading.title, heading.sub);
      stadiumLine.textContent = name;
    };

    const showVersus = (matched: MatchedSeat, link: MatchLink) => {
      const card = versusCard(matched, stadiumLine, () => nav.open('playerCard', { seed: matched.opponent }));
      const greet = () => {
        predressOnlineMatch(link.welcome ?? matched);
        if (link.welcome) card.setStats(link.welcome.myStats);
        drawHeading();
      };
      /** The match opens when it has begun and the card has been seen. */
      const waits = new Set(['begun', 'seen']);
      const passed = (wait: string) => {
        if (!waits.delete(wait) || waits.size > 0 || cleanups.done) return;
        state.link = null; // From here on it belongs to the match screen.
        router.uncover('pairing');
        const { stadium } = matched;
        router.replace(matchScreen(game, { conn: link, stadium, mode: wish.mode ?? 'normal', matched }));
      };
      frame.body.replaceChildren(card.el);
      greet();
      guard.install();
      cleanups.add(card.stop, link.on('welcome', greet));
      cleanups.after(matchLinkConfig.vsMinMs, () => passed('seen'));
      cleanups.add(onMatchBegun(link, () => passed('begun')));
    };

    const sitDown = async (matched: MatchedSeat) => {
      const link = await matchClient.seat(matched, state.queue ?? undefined);
      if (cleanups.done) return link.leave();
      stopClock();
      Object.assign(state, { link, stadium: matched.stadium, mode: matched.mode });
      showVersus(matched, link);
    };

    const search = async () => {
      const queue = await matchClient.queue({
        stadium: wish.stadium,
        mode: wish.mode,
        aspect: screenAspect(),
      });
      if (cleanups.done) return queue.cancel();
      state.queue = queue;
      cleanups.add(
        followQueue(queue, {
          queued(terms) {
            state.mode = terms.mode;
            card.setTerms(terms);
            drawHeading();
          },
          matched: seat => sitDown(seat).catch(error => fail(joinErrorBody(error))),
          stopped: fail,
          closed: fail,
        }),
      );
    };

    const card = searchCard(cancel);
    const startedAt = performance.now();
    const stopClock = cleanups.every(250, () => card.setElapsed(performance.now() - startedAt));
    frame.body.append(card.el);
    drawHeading();
    cleanups.add(guard.drop, onStadiums(drawHeading), () => {
      void (state.link ? state.link.leave() : state.queue?.cancel());
    });
    void refreshStadiumsFor();
    search().catch(error => fail(joinErrorBody(error)));
    host.append(frame.el);
    return cleanups.run;
  },
});
