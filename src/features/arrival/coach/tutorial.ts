import { wait } from '../../../base/wait.ts';
import type { AppContext } from '../../../shell/context.ts';
import type { FeatureArgs, FeatureName } from '../../../shell/feature-names.ts';
import { isTutorialLocked, setTutorialLocked } from '../../../stores/coach-lock.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h, toast } from '../../../ui/index.ts';
import { coachScreen } from './coach-screen.ts';
import { type OpenArgs, tutorialGate } from './gate.ts';
import { type CoachLesson, coachLesson, isCoachMatchShown } from './lesson.ts';
import { type TutorialBackend, tutorialBackend, tutorialLocked, tutorialStore } from './state.ts';
import { lobbyTaskArrow } from './task-arrow.ts';

const COACH_STADIUM = 'park';
const RELOAD_GAP_MS = 3000;
const UNLOCK_POLL_MS = [0, 1500, 3500, 6000];
const LOOK_FOR_RESULT_MS = 300;

type TutorialOptions = { backend?: TutorialBackend; layer?: HTMLElement };

/** Keeps most of the game closed until a new player has beaten the Coach, and shows the lessons in that match. */
export const startTutorial = (game: AppContext, options: TutorialOptions = {}) => {
  const { nav, router, session } = game;
  const store = tutorialStore(options.backend ?? tutorialBackend(game.api));
  const layer = options.layer ?? h('div', { class: 'ui tut-layer' });
  if (!options.layer) document.body.append(layer);

  const open = nav.open;
  let stopped = false;
  let polling = false;
  let lesson: CoachLesson | null = null;
  let resultSeen = false;
  let lastReloadAt = Number.NEGATIVE_INFINITY;
  let lastTop = router.top;

  const held = () => tutorialLocked(store.state, session.me);
  const openCoachMatch = () => open('pairing', { stadium: COACH_STADIUM, mode: 'coach' });
  const play = () => (held() ? openCoachMatch() : open('pairing', { stadium: COACH_STADIUM }));

  // --- The gate -----------------------------------------------------------------------------------------------

  const gatedOpen = (feature: FeatureName, args?: FeatureArgs[FeatureName]) => {
    const wish = args as OpenArgs | undefined;
    if (wish?.lesson === 'firstKit') {
      // Opened on leaving the won match, when the server may not have unlocked the game yet.
      void awaitUnlock();
      open(feature, args);
      return;
    }
    const adjusted = wish?.mode === 'coach' && !held() ? { ...wish, mode: undefined } : wish;
    const verdict = tutorialGate(feature, adjusted, held());
    if (verdict === 'open') open(feature, adjusted ?? args);
    else if (verdict === 'coach') play();
    else if (verdict === 'shut') toast(textCatalogue.coach101.locked, 'info');
  };
  nav.open = gatedOpen;
  nav.register('coach', (context, args) =>
    context.router.go(coachScreen(context, { figure: args?.figure, state: () => store.state, play })),
  );

  // --- What the server says -----------------------------------------------------------------------------------

  /** Asks several times, because the server unlocks the game only a while after the won match. */
  const awaitUnlock = async () => {
    if (polling) return;
    polling = true;
    for (const ms of UNLOCK_POLL_MS) {
      await wait(ms);
      if (stopped) break;
      const state = await store.load();
      if (state?.locked !== false) continue;
      await session.refreshMe().catch(() => {}); // If this fails, the prize shows with the next record.
      break;
    }
    polling = false;
  };

  const reloadNowAndThen = () => {
    const now = performance.now();
    if (polling || now - lastReloadAt < RELOAD_GAP_MS) return;
    lastReloadAt = now;
    void store.load();
  };

  // --- What shows ---------------------------------------------------------------------------------------------

  const arrow = lobbyTaskArrow(game, layer, () => held() && router.current === 'lobby');

  /** Shows the lesson in a match against the Coach. The match itself says so, also after a reload. */
  const followMatch = () => {
    if (router.current === 'match' && isCoachMatchShown()) lesson ??= coachLesson(game, layer);
    else stopLesson();
  };
  const stopLesson = () => {
    lesson?.stop();
    lesson = null;
    resultSeen = false;
  };

  const sync = () => {
    if (stopped) return;
    const isHeld = held();
    const isKnown = typeof store.state?.locked === 'boolean' || session.me?.tutorial !== undefined;
    if (isKnown && isHeld !== isTutorialLocked()) setTutorialLocked(isHeld);
    document.documentElement.classList.toggle('tut-on', isHeld);
    followMatch();
    arrow.sync();
  };

  const lookForResult = setInterval(() => {
    if (!lesson || resultSeen || !document.querySelector('.live-result-wrap')) return;
    resultSeen = true;
    void awaitUnlock();
  }, LOOK_FOR_RESULT_MS);

  const subscriptions = [
    router.onChange(top => {
      if (top !== lastTop) stopLesson(); // Each match against the Coach starts its lessons anew.
      lastTop = top;
      if (held() && (top?.id === 'lobby' || top?.id === 'coach')) reloadNowAndThen();
      sync();
    }),
    store.onChange(sync),
    session.onChange(me => {
      if (!me && store.state) store.reset();
      // The people who run the server can unlock the game for a player.
      else if (me?.tutorial?.locked === false && held()) reloadNowAndThen();
      sync();
    }),
    nav.onSession(player => {
      store.reset();
      if (player) void store.load();
      sync();
    }),
  ];
  sync();

  return {
    service: store,
    held,
    play,
    stop() {
      stopped = true;
      clearInterval(lookForResult);
      for (const off of subscriptions) off();
      stopLesson();
      arrow.remove();
      nav.open = open;
      setTutorialLocked(false);
      document.documentElement.classList.remove('tut-on', 'tut-coach');
      if (!options.layer) layer.remove();
    },
  };
};

/** Start-up calls this once the 3D world has loaded. */
export const attachTutorial = (game: AppContext, { tutorial = Boolean(game.api) } = {}) => {
  const running = tutorial ? startTutorial(game) : null;
  return () => {
    running?.stop();
  };
};
