/*
 * Brings the scene to the player's room and to that room's present look. A new lobby, session or
 * list and a finished download all lead to the same evaluation, which changes the room first and
 * compares looks only when the room is already right. A match or a hold turns it away, and a later
 * event catches up. A timer asks for a new list after announced changes, and the arrival of that
 * list starts the next evaluation.
 */
import {
  ensurePacks,
  hasPack,
  needsDownload,
  onContentProgress,
  protectPacks,
} from '../../../net/content/assets.ts';
import type { Shell } from '../../../shell/context.ts';
import { titleCameraActive } from '../../camera/menu-camera.ts';
import { stadiumForHome } from '../looks.ts';
import {
  looksRefreshTimer,
  nextLooksChangeAt,
  stadiumShowDecision,
  weekPacksToPrefetch,
} from './changing-looks.ts';
import { stadiumChoice } from './choice.ts';
import { currentStadium, switchStadium } from './current.ts';
import { cachedStadiums, loadedStadiumList, onStadiums, refreshStadiumsFor } from './list.ts';
import { lobbyStadium } from './rooms.ts';

/** On these screens nothing is downloaded ahead, because the player is waiting for something else. */
const screensWithoutPrefetch = ['match', 'pairing', 'watch', 'stadium-enter'];

/** Keeps the scene in the stadium of the player's room, except while a match or another screen holds it. */
export const followLobbyStadium = (
  { prefs, session, router, nav }: Pick<Shell, 'prefs' | 'session' | 'router' | 'nav'>,
  showRoom: (id: string) => Promise<void>,
) => {
  const fetching = new Set<string>();
  // The first evaluation may switch rooms even under the title's camera; later ones wait until
  // that camera is off.
  let evaluated = false;
  const online = () => session.state === 'ready';
  const lookOfRoom = (id: string) => stadiumForHome(id, cachedStadiums());
  const isTaken = () => router.current === 'match' || stadiumChoice.held;

  const fetchPack = async (pack: string, priority: 'screen' | 'background') => {
    const asked = ensurePacks([pack], { priority, timeoutMs: Infinity });
    if (fetching.has(pack)) return; // Asking again may still have made it more urgent.
    fetching.add(pack);
    const answer = await asked.finally(() => fetching.delete(pack));
    // Requires the pack to be really there, since evaluating without it would decide to fetch it
    // again, round and round.
    if (answer === 'ready' && hasPack(pack)) evaluateLobbyStadium();
  };

  const prefetchWeekPacks = (id: string) => {
    const packs = weekPacksToPrefetch(cachedStadiums(), id);
    // Comes before the early return, so that the protected packs follow the room even offline or
    // during a match.
    protectPacks('stadiumWeek', packs);
    if (!online() || screensWithoutPrefetch.includes(router.current ?? '')) return;
    for (const pack of packs.filter(needsDownload)) {
      void fetchPack(pack, pack === lookOfRoom(id).pack ? 'screen' : 'background');
    }
  };

  /**
   * Shows the right stadium once its download is here. At a slow start it may come while the classic one is still
   * being put up for it.
   */
  const replaceStandIn = () => {
    const { standingIn } = stadiumChoice;
    if (standingIn && hasPack(standingIn.pack) && !titleCameraActive() && !isTaken())
      void stadiumChoice.retry();
  };

  const evaluateLobbyStadium = () => {
    const id = lobbyStadium(prefs);
    prefetchWeekPacks(id);
    const title = titleCameraActive();
    if (isTaken() || (evaluated && title)) return;
    evaluated = true;
    if (id !== currentStadium()) return void switchStadium(id).then(replaceStandIn);

    const wanted = lookOfRoom(id);
    const { shown, standingIn } = stadiumChoice;
    const screen = router.current;
    const decision = stadiumShowDecision({ wanted, shown, screen, title, online: online(), has: hasPack });
    if (decision === 'show') void showRoom(id);
    else if (decision === 'fetch') void fetchPack(wanted.pack, 'screen');
    else if (standingIn && hasPack(standingIn.pack)) void stadiumChoice.retry();
  };

  const armLooksTimer = looksRefreshTimer({
    // Reads the loaded list, because the stored one keeps no times of changes.
    changeAt: () => nextLooksChangeAt(loadedStadiumList()),
    now: session.serverNow,
    // Nothing about the player has changed at such a moment, so without force the old list would
    // simply be returned.
    refresh: () => void refreshStadiumsFor({ force: true }),
  });

  nav.onLobby(evaluateLobbyStadium);
  nav.onSession(() => refreshStadiumsFor().then(evaluateLobbyStadium));
  router.onChange(screen => screen?.id === 'pairing' && evaluateLobbyStadium());
  onStadiums(evaluateLobbyStadium);
  onStadiums(armLooksTimer);
  onContentProgress(({ pack, done, size }) => {
    // A size of 0 doesn't count as complete, although 0 of 0 would pass the second comparison.
    const hasCome = pack === stadiumChoice.standingIn?.pack && size > 0 && done >= size;
    if (hasCome && !titleCameraActive() && !isTaken()) void stadiumChoice.retry();
  });
  // Covers a list that was loaded before the listeners were added.
  armLooksTimer();
  evaluateLobbyStadium();
};
