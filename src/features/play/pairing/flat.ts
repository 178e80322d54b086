/*
 * Queues for a match on a plain page, with a clock that counts up, and then shows the two players
 * until the match can start. Control runs from `search` over the queue's messages to `sitDown`,
 * `showVersus` and at last the match screen. The steps share `queue`, `link`, `stadium` and
 * `mode`, which are filled in or replaced as the server answers. The screen can be closed during a
 * wait, so `cleanups.done` is looked at after each one, and what arrived too late is given back.
 */
import './flat.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { onMatchBegun } from '../../../match/face-off/begun.ts';
import { askBeforeLeaving, backGuard } from '../../../match/face-off/guard.ts';
import { screenAspect } from '../../../match/face-off/scene.ts';
import { predressOnlineMatch } from '../../../match/outfits/online.ts';
import { leaveWords } from '../../../match/terms.ts';
import { joinErrorBody, matchClient, matchLinkConfig, type QueueHandle } from '../../../net/match/client.ts';
import type { MatchLink } from '../../../net/match/link.ts';
import type { MatchedSeat, MatchMode } from '../../../rules/match/seats.ts';
import type { ErrorReply } from '../../../rules/refusals.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, h, page, ring } from '../../../ui/index.ts';
import { onStadiums, refreshStadiumsFor } from '../../../world/stadium/choice/list.ts';
import { stadiumName } from '../../../world/stadium/choice/rooms.ts';
import { matchScreen } from '../live/screen/screen.ts';
import { failPairing } from './failure.ts';
import { classicVsCard, countedStatsRow, pairingHeading } from './flat-card.ts';
import { followQueue } from './queue.ts';
import type { Search } from './request.ts';
import { spinningBall } from './spinning-ball.ts';
import { elapsedClock, entryWords } from './terms.ts';

/** The way into a match without the 3D pairing: a search card, then the two players side by side. */
export const classicPairingScreen = (game: AppContext, wish: Search): Screen => ({
  id: 'pairing',
  backdrop: 'blur',
  mount(host) {
    const { router, session } = game;
    const words = textCatalogue.online;
    const cleanups = createCleanups();
    let { stadium } = wish;
    let mode: MatchMode | null = null;
    let queue: QueueHandle | null = null;
    let link: MatchLink | null = null;

    const leave = () => {
      router.uncover('pairing');
      router.back();
    };
    // Without a link it leaves at once; with one it asks first. While the question is open the
    // screen may end by itself, so `done` is checked before going back.
    const cancel = async () => {
      if (link && !(await askBeforeLeaving(leaveWords(stadium)))) return;
      if (!cleanups.done) leave();
    };
    const fail = (reply: ErrorReply) => {
      if (!cleanups.done) failPairing(reply, leave);
    };
    const guard = backGuard(cancel);
    cleanups.add(guard.drop);

    const frame = page({ title: '', shape: 'mid', onBack: cancel });
    const stadiumLine = h('span', { class: 'soft' });
    // Reads the shared variables afresh, so it has to be called again after a change to `stadium`,
    // `mode` or `link`. `stadiumLine` is filled from the start, though it is only put on the page
    // with the versus card.
    const drawHeading = () => {
      const name = stadiumName(stadium);
      const { expect, mode: asked } = wish;
      const cupName = session.me?.cup?.name;
      const { title, sub } = pairingHeading({
        stadium: name,
        mode,
        asked,
        expect,
        welcome: link?.welcome,
        cupName,
      });
      frame.setTitle(title, sub);
      stadiumLine.textContent = name;
    };

    const [time, feeLine, robotLine] = [
      h('b', { class: 'pv-elapsed' }, elapsedClock(0)),
      h('p'),
      h('p', { class: 'small soft' }),
    ];
    const startedAt = performance.now();
    // The time is taken from the start and not summed up from ticks, so a late tick causes no
    // lasting error.
    const clock = setInterval(() => {
      time.textContent = elapsedClock(performance.now() - startedAt);
    }, 250);
    cleanups.add(() => clearInterval(clock));
    frame.body.append(
      h(
        'div',
        { class: 'pv-flat pv-overlay-words es-prose' },
        spinningBall(),
        h('h2', null, words.finding),
        time,
        feeLine,
        robotLine,
        button(words.cancel, { icon: 'cross', onTap: cancel }),
      ),
    );

    const showVersus = (matched: MatchedSeat, conn: MatchLink) => {
      clearInterval(clock);
      ({ stadium, mode } = matched);
      const stats = h('div');
      // Both have to be reported, in either order: if the timer says 'shown' first, 'begun' is
      // left in the set and nothing happens until the match begins. `delete` returns false for a
      // wait reported twice, so the match screen opens once.
      const waits = new Set(['begun', 'shown']);
      const passed = (wait: string) => {
        if (!waits.delete(wait) || waits.size > 0 || cleanups.done) return;
        link = null; // From here on it belongs to the match screen.
        router.uncover('pairing');
        router.replace(matchScreen(game, { conn, stadium, mode: wish.mode ?? 'normal', matched }));
      };
      const countDown = ring();
      const shown = setTimeout(passed, matchLinkConfig.vsMinMs, 'shown');
      countDown.start(performance.now() + matchLinkConfig.vsMinMs, matchLinkConfig.vsMinMs);
      frame.body.replaceChildren(
        h(
          'div',
          { class: 'pv-flat' },
          classicVsCard(matched, stadiumLine, () => game.nav.open('playerCard', { seed: matched.opponent })),
          stats,
          h('div', { class: 'pv-flat-foot' }, countDown.el, h('b', null, words.kickOff)),
        ),
      );
      // Runs at once and again on 'welcome', because the link may or may not have its welcome by
      // now. Until then the outfits come from `matched` and the row of statistics stays empty.
      const greet = () => {
        predressOnlineMatch(conn.welcome ?? matched);
        if (conn.welcome) stats.replaceChildren(countedStatsRow(conn.welcome.myStats));
        drawHeading();
      };
      greet();
      guard.install();
      cleanups.add(countDown.stop);
      cleanups.add(() => clearTimeout(shown));
      cleanups.add(conn.on('welcome', greet));
      cleanups.add(onMatchBegun(conn, () => passed('begun')));
    };

    const sitDown = async (matched: MatchedSeat) => {
      const conn = await matchClient.seat(matched, queue ?? undefined);
      // The cleanups ran before `link` was set and could not leave it, so it is left here.
      if (cleanups.done) return conn.leave();
      link = conn;
      showVersus(matched, conn);
    };

    const search = async () => {
      queue = await matchClient.queue({ stadium, mode: wish.mode, aspect: screenAspect() });
      // The same goes for a queue that opens after the screen has closed.
      if (cleanups.done) return queue.cancel();
      cleanups.add(
        followQueue(queue, {
          queued(message) {
            const { robotAfterSeconds: seconds } = message;
            mode = message.mode;
            drawHeading();
            feeLine.textContent = entryWords(message);
            // null leaves the line empty, while 0 still gives a sentence; 12.4 is shown as 12.
            robotLine.textContent = seconds === null ? '' : words.robotSoon(Math.round(seconds));
          },
          matched: seat => sitDown(seat).catch(error => fail(joinErrorBody(error))),
          stopped: fail,
          closed: fail,
        }),
      );
    };

    drawHeading();
    cleanups.add(onStadiums(drawHeading));
    // Looks at the variables when it runs: a link still held is left, otherwise the queue is
    // cancelled. After the hand-over `link` is null, so the match keeps its connection.
    cleanups.add(() => void (link ? link.leave() : queue?.cancel()));
    void refreshStadiumsFor();
    search().catch(error => fail(joinErrorBody(error)));
    host.append(frame.el);
    return cleanups.run;
  },
});
