import './search.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { screenAspect } from '../../../match/face-off/scene.ts';
import { joinErrorBody } from '../../../net/join-error.ts';
import { matchClient, type QueueHandle } from '../../../net/match/client.ts';
import type { PairingView } from '../../../rules/match/pairing.ts';
import type { MatchedSeat } from '../../../rules/match/seats.ts';
import type { ErrorReply } from '../../../rules/refusals.ts';
import type { AppContext } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, h, onBack, setText, takeFocus } from '../../../ui/index.ts';
import { loadedStadiumList } from '../../../world/stadium/choice/list.ts';
import { stadiumName } from '../../../world/stadium/choice/rooms.ts';
import { failPairing } from './failure.ts';
import { confirmCupSearch, pickSearchMode } from './mode-dialog.ts';
import { followQueue, searchLine } from './queue.ts';
import type { PairingStart, Search } from './request.ts';
import { pairingScene } from './scene.ts';
import { spinningBall } from './spinning-ball.ts';
import { addPairingTaker } from './takers.ts';
import { elapsedClock } from './terms.ts';

const fadeOutMs = 220;

let searching = false;

/** Asks which kind of match it should be, and then waits over the present screen until there is an opponent. */
export const searchOverlay = async (game: AppContext, { stadium, mode }: Search) => {
  if (searching) return;
  const name = stadiumName(stadium);
  const entry = loadedStadiumList()?.find(({ id }) => id === stadium);
  const isCup = mode === 'cup' || stadium === 'cup' || entry?.cup !== undefined;
  const picked = isCup ? await confirmCupSearch(name, entry) : await pickSearchMode(game, name, entry);
  if (picked && !searching) await search(game, { stadium, mode, league: picked === 'league' });
};

const search = async (game: AppContext, wish: Search) => {
  const { pairingVs: words, chat101 } = textCatalogue;
  const cleanups = createCleanups();
  let queue: QueueHandle | undefined;
  let early: PairingView | undefined;

  const cancel = () => {
    cleanups.run();
    void queue?.cancel();
  };
  const fail = (reply: ErrorReply) => {
    if (!cleanups.done) failPairing(reply, cancel);
  };
  const handOver = (start: PairingStart) => {
    if (cleanups.done) return;
    cleanups.run();
    game.router.go(pairingScene(game, start));
  };
  const found = (view: PairingView) => {
    if (!queue) early = view;
    else if (view.state === 'pairing') handOver({ kind: 'found', queue, view, ...wish });
  };
  const seated = (matched: MatchedSeat) =>
    handOver({ kind: 'direct', matched, mode: matched.mode === 'cup' ? 'cup' : wish.mode, queue });

  const line = h('p', { class: 'soft' }, searchLine(wish));
  const time = h('b', { class: 'pv-elapsed' }, elapsedClock(0));
  const overlay = h(
    'div',
    { class: 'ui pv-overlay pv-searching', 'data-notices': 'dialog', role: 'dialog', 'aria-live': 'polite' },
    h(
      'div',
      { class: 'ui-panel pv-overlay-panel' },
      h(
        'div',
        { class: 'pv-overlay-words es-prose' },
        spinningBall(),
        h('h2', null, words.searchTitle),
        line,
        time,
      ),
      h(
        'div',
        { class: 'pv-overlay-actions' },
        button(chat101.tabs.public, { icon: 'chat', onTap: () => game.nav.open('chat', { tab: 'public' }) }),
        button(words.searchCancel, { kind: 'bad', icon: 'cross', onTap: cancel }),
      ),
    ),
  );
  const startedAt = performance.now();
  const clock = setInterval(() => {
    time.textContent = elapsedClock(performance.now() - startedAt);
  }, 500);
  searching = true;
  document.body.append(overlay);
  cleanups.add(takeFocus(overlay), onBack(cancel));
  cleanups.add(addPairingTaker({ takes: () => true, put: found, paired: seated }));
  // Without a connection the player may go to practice before the queue is known to be lost.
  cleanups.add(game.router.onChange(screen => screen?.id === 'practice' && cancel()));
  cleanups.add(() => {
    searching = false;
    clearInterval(clock);
    overlay.classList.add('out');
    setTimeout(() => overlay.remove(), fadeOutMs);
  });

  try {
    queue = await matchClient.queue({ ...wish, aspect: screenAspect(), pairing: true });
  } catch (error) {
    // Somebody has challenged the player just before, and so there is no search.
    if (early?.state === 'pairing') return handOver({ kind: 'view', view: early });
    return fail(joinErrorBody(error));
  }
  if (cleanups.done) return queue.cancel();
  cleanups.add(
    followQueue(queue, {
      queued(message) {
        setText(line, searchLine(message));
      },
      pairing: found,
      matched: seated,
      stopped: fail,
      closed: fail,
    }),
  );
  if (early) found(early);
};
