/*
 * Puts a practice match on screen and controls the ways out of it. While the match runs, the back
 * guard, the back override and the match's own pause request all lead to one question, which
 * pauses play until it is answered. Once the match is over the guard is dropped, the result card
 * is added and going back needs no question. Unmounting undoes what mounting set up.
 */
import { isInSight, onSightChange } from '../../../device/sight.ts';
import { backGuard } from '../../../match/face-off/guard.ts';
import type { Shootout } from '../../../rules/match/shootout.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { Screen } from '../../../shell/router.ts';
import { textCatalogue } from '../../../text/index.ts';
import { dialog, setBackOverride } from '../../../ui/index.ts';
import { PracticeGame, robotNameOf } from './game.ts';
import { resultCard } from './result-card.ts';
import { hideCrowd } from './robots-scene.ts';

const askLeave = () => {
  const { leaveTitle, leaveText, stay, leave } = textCatalogue.hud;
  return dialog({
    title: leaveTitle,
    text: leaveText,
    actions: [
      { label: stay, value: false, kind: 'main' },
      { label: leave, value: true },
    ],
  });
};

/** The match against the robot of the settings. A player who wants to leave before its end is asked first. */
export const practiceMatchScreen = (game: AppContext): Screen => {
  // Does nothing until `mount` swaps in the real one.
  let installGuard = () => {};
  return {
    id: 'match',
    backdrop: 'clear',
    chat: false,
    quiet: true,
    mount(host) {
      const match = mountMatch(game, host);
      installGuard = match.installGuard;
      return match.unmount;
    },
    shown() {
      game.show('match');
      installGuard(); // Only now: the router puts its own way back on the stack after the mount.
    },
  };
};

const mountMatch = (game: AppContext, host: HTMLElement) => {
  const { router, scene, onFrame } = game;
  let leaving = false;

  const leaveAfterAsking = async () => {
    // Once the match is over or the player is on the way out, there is nothing left to ask.
    if (match.over || leaving) return;
    match.pause('asked', true);
    const wantsOut = await askLeave();
    // The match may have ended or the screen gone while the question was open, so all is checked
    // again after the wait.
    if (match.over || leaving || !host.isConnected) return;
    if (!wantsOut) {
      match.pause('asked', false);
      return;
    }
    // Set before going home, so that a further request to go back doesn't ask again.
    leaving = true;
    guard.drop();
    match.stop();
    router.home();
  };
  const guard = backGuard(leaveAfterAsking);
  const installGuard = () => {
    if (!match.over && !leaving) guard.install();
  };

  const match = new PracticeGame(game, host, {
    onPause: () => void leaveAfterAsking(),
    onEnd({ shootout, robotName }) {
      guard.drop();
      host.append(practiceResultCard(shootout, game, robotName));
    },
  });
  setBackOverride(() => {
    if (match.over || leaving) router.back();
    else void leaveAfterAsking();
  });
  match.start();
  const stopFrames = onFrame(dt => {
    hideCrowd(scene);
    match.frame(dt);
  });

  // Has its own reason, apart from 'asked', so the two pauses are set and lifted separately.
  const followView = () => match.pause('looksAway', !isInSight());
  const listening = new AbortController();
  onSightChange(followView, listening.signal);
  // Called once by hand, because the listener reports only changes: a match mounted out of sight
  // starts paused.
  followView();
  // Behind the question and the result card the pitch stands still, and doesn't follow the window's size by
  // itself.
  addEventListener('resize', () => host.hidden || game.practice.fitCamera(), { signal: listening.signal });

  const unmount = () => {
    listening.abort();
    setBackOverride(null);
    stopFrames();
    guard.drop();
    match.destroy();
  };
  return { installGuard, unmount };
};

export const practiceResultCard = (
  shootout: Shootout,
  game: AppContext,
  robotName = robotNameOf(game.prefs.difficulty),
): HTMLElement =>
  resultCard(shootout, robotName, {
    end: () => game.router.home(),
    // Replaces the finished match instead of stacking the next one on top of it.
    again: () => game.router.replace(practiceMatchScreen(game)),
  });
