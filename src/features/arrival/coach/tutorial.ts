import { type Cleanups, createCleanups } from '../../../base/cleanups.ts';
import { wait } from '../../../base/wait.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { FeatureArgs, FeatureName } from '../../../shell/feature-names.ts';
import { isTutorialLocked, setTutorialLocked } from '../../../stores/coach-lock.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h, toast } from '../../../ui/index.ts';
import { coachScreen } from './coach-screen.ts';
import { type OpenArgs, tutorialGate } from './gate.ts';
import { type CoachLesson, coachLesson, isCoachMatchShown } from './lesson.ts';
import {
  type TutorialBackend,
  type TutorialStore,
  tutorialBackend,
  tutorialLocked,
  tutorialStore,
} from './state.ts';
import { lobbyTaskArrow } from './task-arrow.ts';

const COACH_STADIUM = 'park';
const RELOAD_GAP_MS = 3000;
const UNLOCK_POLL_MS = [0, 1500, 3500, 6000];
const FOLLOW_MATCH_MS = 300;

type TutorialOptions = { backend?: TutorialBackend; layer?: HTMLElement };

/** Asks the server whether it has unlocked the game. */
const unlockQuestions = (store: TutorialStore, session: AppContext['session'], cleanups: Cleanups) => {
  let polling = false;
  let lastReloadAt = Number.NEGATIVE_INFINITY;
  return {
    /** Asks several times, because the server unlocks the game only a while after the won match. */
    async untilUnlocked() {
      if (polling) return;
      polling = true;
      for (const ms of UNLOCK_POLL_MS) {
        await wait(ms);
        if (cleanups.done) return;
        const state = await store.load();
        if (state?.locked !== false) continue;
        await session.refreshMe().catch(() => {}); // If this fails, the prize shows with the next record.
        break;
      }
      polling = false;
    },
    nowAndThen() {
      const now = performance.now();
      if (polling || now - lastReloadAt < RELOAD_GAP_MS) return;
      lastReloadAt = now;
      void store.load();
    },
  };
};

/** Shows the lessons in a match against the Coach, and says once when its result is there. */
const matchLessons = (game: AppContext, layer: HTMLElement, onResult: () => void) => {
  let running: { lesson: CoachLesson; resultSeen: boolean } | null = null;
  const stop = () => {
    running?.lesson.stop();
    running = null;
  };
  return {
    stop,
    follow() {
      if (game.router.current !== 'match' || !isCoachMatchShown()) return stop();
      running ??= { lesson: coachLesson(game, layer), resultSeen: false };
      if (running.resultSeen || !document.querySelector('.live-result-wrap')) return;
      running.resultSeen = true;
      onResult();
    },
  };
};

/** Keeps most of the game closed until a new player has beaten the Coach, and shows the lessons in that match. */
export const startTutorial = (game: AppContext, options: TutorialOptions = {}) => {
  const { nav, router, session } = game;
  const root = document.documentElement;
  const cleanups = createCleanups();
  const store = tutorialStore(options.backend ?? tutorialBackend(game.api));
  const ask = unlockQuestions(store, session, cleanups);
  const layer = options.layer ?? h('div', { class: 'ui tut-layer' });
  if (!options.layer) {
    document.body.append(layer);
    cleanups.add(() => layer.remove());
  }

  const isKnown = () => typeof store.state?.locked === 'boolean' || session.me?.tutorial !== undefined;
  /** While the server can't be reached, a newcomer's next match is still the one against the Coach. */
  const held = () => (isKnown() ? tutorialLocked(store.state, session.me) : isTutorialLocked());
  const arrow = lobbyTaskArrow(game, layer, () => held() && router.current === 'lobby');
  const lessons = matchLessons(game, layer, ask.untilUnlocked);

  const open = nav.open;
  const play = () => open('pairing', { stadium: COACH_STADIUM, mode: held() ? 'coach' : undefined });

  const gatedOpen = (feature: FeatureName, args?: FeatureArgs[FeatureName]) => {
    const wish = args as OpenArgs | undefined;
    if (wish?.lesson === 'firstKit') {
      // Opened on leaving the won match, when the server may not have unlocked the game yet.
      void ask.untilUnlocked();
      open(feature, args);
      return;
    }
    const adjusted = wish?.mode === 'coach' && !held() ? { ...wish, mode: undefined } : wish;
    const verdict = tutorialGate(feature, adjusted, held());
    if (verdict === 'open') open(feature, adjusted ?? args);
    else if (verdict === 'coach') play();
    else if (verdict === 'shut') toast(textCatalogue.coach101.locked, 'info');
  };

  const sync = () => {
    if (cleanups.done) return;
    const isHeld = held();
    setTutorialLocked(isHeld);
    root.classList.toggle('tut-on', isHeld);
    lessons.follow();
    arrow.sync();
    // The back button leads here from the result of the won match. "Challenge" would ask for an ordinary one.
    if (!isHeld && router.current === 'coach') router.back();
  };

  let lastTop = router.top;
  nav.open = gatedOpen;
  nav.register('coach', (context, args) =>
    context.router.go(coachScreen(context, { figure: args?.figure, state: () => store.state, play })),
  );
  cleanups.add(
    () => {
      nav.open = open;
      setTutorialLocked(false);
      root.classList.remove('tut-on', 'tut-coach');
    },
    arrow.remove,
    lessons.stop,
    router.onChange(top => {
      if (top !== lastTop) lessons.stop(); // Each match against the Coach starts its lessons anew.
      lastTop = top;
      if (held() && (top?.id === 'lobby' || top?.id === 'coach')) ask.nowAndThen();
      sync();
    }),
    store.onChange(sync),
    session.onChange(me => {
      if (!me && store.state) store.reset();
      // The people who run the server can unlock the game for a player.
      else if (me?.tutorial?.locked === false && held()) ask.nowAndThen();
      sync();
    }),
    nav.onSession(player => {
      store.reset();
      if (player) void store.load();
      sync();
    }),
  );
  // After a reload, the match knows only after a while that it is one against the Coach.
  cleanups.every(FOLLOW_MATCH_MS, lessons.follow);
  sync();

  return { service: store, held, play, stop: cleanups.run };
};

/** Start-up calls this once the 3D world has loaded. */
export const attachTutorial = (game: AppContext, { tutorial = Boolean(game.api) } = {}) => {
  const running = tutorial ? startTutorial(game) : null;
  return () => {
    running?.stop();
  };
};
