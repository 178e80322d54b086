import './title.css';
import { titleMark } from '../../../panels/title-mark.ts';
import type { Shell } from '../../../shell/context.ts';
import { openPractice, practiceReady, takePracticeAtTitle } from '../../../shell/practice.ts';
import type { Screen } from '../../../shell/router.ts';
import { currentLanguage, textCatalogue } from '../../../text/index.ts';
import { brandMark, button, h, iconButton, onBack, reloadPage } from '../../../ui/index.ts';
import { loadProgress, onLoadProgress } from '../../../world/models/load-progress.ts';
import { settingsRoute } from '../../settings/settings.ts';
import { askNewPlayer } from '../first-run/ask.ts';
import { needsFirstRun } from '../first-run/rules.ts';
import { connectFailedPanel, connectingPanel, connectSession } from './connection.ts';
import { rollingLoader } from './loader.ts';
import { snowfall, titlePlayers, winterScene } from './scene.ts';

const SPLASH_MIN_MS = 3000;
const SPLASH_FADE_MS = 280;
const PRACTICE_WAIT_MS = 4000;

export type BootArguments = {
  shell: Shell;
  /** Settles when the 3D world has loaded, or has failed to. */
  ready: Promise<unknown>;
  /** Settles a little later, when everything that "Play" needs has loaded. */
  joined: Promise<unknown>;
  /** Moves the camera down into the stadium and replaces the title with the lobby. */
  enter(): void;
  splash: boolean;
};

type Body = { shown(): void; cleanup(): void };

/** The first screen of every run. It stays until the 3D world has loaded and the player has tapped "Play". */
export const bootRoute = (boot: BootArguments): Screen => {
  let shown = () => {};
  return {
    id: 'boot',
    backdrop: 'clear',
    chat: false,
    mount: host =>
      mountTitle(host, boot, handler => {
        shown = handler;
      }),
    shown: () => shown(),
  };
};

/** Builds the title, and builds it again when the player comes back with another language. */
export const mountTitle = (
  host: HTMLElement,
  boot: BootArguments,
  setShown: (handler: () => void) => void,
) => {
  let language = currentLanguage();
  let body = titleBody(host, boot);
  setShown(() => {
    if (currentLanguage() === language) {
      body.shown();
      return;
    }
    language = currentLanguage();
    body.cleanup();
    host.replaceChildren();
    body = titleBody(host, { ...boot, splash: false });
  });
  return () => body.cleanup();
};

const showsGraphics = () => document.createElement('canvas').getContext('webgl2') !== null;

const failurePanel = () => {
  const { failed, noGraphics, retry } = textCatalogue.title;
  if (!showsGraphics()) return h('div', { class: 'title-failed', role: 'alert' }, h('p', null, noGraphics));
  return h(
    'div',
    { class: 'title-failed', role: 'alert' },
    h('p', null, failed),
    button(retry, { icon: 'again', kind: 'main', onTap: reloadPage }),
  );
};

const titleBody = (host: HTMLElement, { shell, ready, joined, enter, splash }: BootArguments): Body => {
  const { session, router, nav } = shell;
  const words = textCatalogue.title;
  let isReady = false;
  let hasFailed = false;
  let hasJoined = false;
  let leaving = false;
  let gone = false;
  let cancelAttempt = () => {};

  const loader = rollingLoader(textCatalogue.title101.loading, loadProgress());
  const middle = h('div', { class: 'title-middle' }, loader.el);
  const centre = h('div', { class: 'title-centre' });
  const gear = iconButton('gear', textCatalogue.lobby.settings, () => router.go(settingsRoute(shell)));
  gear.classList.add('title-gear');
  const accountButton = button(words.haveAccount, {
    icon: 'user',
    kind: 'plain',
    onTap: () => nav.open('accountForms', { tab: 'login' }),
  });
  const practiceButton = button(textCatalogue.title101.practice, {
    sub: textCatalogue.title101.offline,
    icon: 'ball',
    onTap: () => openPractice(shell),
  });
  const foot = h('div', { class: 'title-foot', hidden: true }, accountButton, practiceButton);
  const title = h(
    'div',
    { class: 'title' },
    winterScene(),
    titlePlayers(),
    snowfall(),
    h('div', { class: 'title-column' }, titleMark(), middle),
    gear,
    foot,
    centre,
  );
  host.append(title);

  const showAccountButton = () => {
    accountButton.classList.toggle('away', Boolean(session.me?.account?.username));
  };
  showAccountButton();

  // --- Playing ------------------------------------------------------------------------------------------------

  const setBusy = (panel: HTMLElement | null) => {
    title.classList.toggle('busy', panel !== null);
    foot.hidden = panel !== null || !isReady;
    centre.replaceChildren(...(panel ? [panel] : []));
  };

  const leave = () => {
    cancelAttempt();
    leaving = true;
    title.classList.add('leaving');
    title.inert = true; // Otherwise its buttons would still take taps when they can't be seen any more.
    enter();
  };

  const giveUp = () => {
    cancelAttempt();
    setBusy(null);
  };

  /** Shows the connecting panel until `work` is done. Gives null when the player has gone back meanwhile. */
  const attempt = async <Result>(work: Promise<Result>) => {
    cancelAttempt();
    let current = true;
    const panel = connectingPanel(giveUp);
    const releaseBack = onBack(giveUp);
    cancelAttempt = () => {
      current = false;
      panel.stop();
      releaseBack();
    };
    setBusy(panel.el);
    const result = await work;
    panel.stop();
    return current ? result : null;
  };

  const connect = async () => {
    const result = await attempt(connectSession(session));
    if (!result) return;
    if (result.ok) leave();
    else setBusy(connectFailedPanel(result.words, { onBack: giveUp, onRetry: play, onPractice: practise }));
  };

  const practise = () => {
    giveUp();
    openPractice(shell);
  };

  const play = async (): Promise<void> => {
    if (leaving || !isReady || hasFailed || gone) return;
    if (!hasJoined) {
      if (!(await attempt(Promise.allSettled([joined])))) return;
      giveUp(); // Shows the title again. If loading failed, it says so in place of the Play button.
      return play();
    }
    if (session.state === 'ready') return leave();
    if (!needsFirstRun(session)) return connect();
    if ((await askNewPlayer(shell)) === 'ready') return play();
  };

  // --- Loading ------------------------------------------------------------------------------------------------

  const splashLayer = splash ? coverWithSplash(host, loadProgress()) : null;
  const stopProgress = onLoadProgress(share => {
    loader.set(share);
    splashLayer?.loader.set(share);
  });

  const onReady = async () => {
    stopProgress();
    if (gone) return;
    isReady = true;
    title.classList.add('ready');
    foot.hidden = title.classList.contains('busy');
    middle.replaceChildren(
      button(words.play, { kind: 'main title-play', size: 'big', icon: 'play', onTap: () => void play() }),
    );
    splashLayer?.liftSoon();
    if (!takePracticeAtTitle()) return;
    await practiceReady(PRACTICE_WAIT_MS);
    if (!gone) openPractice(shell);
  };
  const onFailed = () => {
    hasFailed = true;
    stopProgress();
    middle.replaceChildren(failurePanel());
    splashLayer?.fail();
  };
  ready.then(onReady, onFailed);
  joined.then(() => {
    hasJoined = true;
  }, onFailed);

  const stopSession = session.onChange(showAccountButton);

  return {
    shown: showAccountButton,
    cleanup() {
      gone = true;
      splashLayer?.stop();
      cancelAttempt();
      stopProgress();
      stopSession();
    },
  };
};

/** Covers the title with the splash picture for the first moments. */
const coverWithSplash = (host: HTMLElement, share: number) => {
  const mountedAt = performance.now();
  const loader = rollingLoader(textCatalogue.title101.loading, share);
  const line = h('div', { class: 'title-splash-line' }, loader.el);
  const picture = brandMark('splash');
  picture.addEventListener('load', () => picture.classList.add('drawn'));
  const el = h('div', { class: 'live-splash' }, winterScene(), snowfall(), titleMark(), picture, line);
  host.append(el);
  let timer: ReturnType<typeof setTimeout> | undefined;

  return {
    loader,
    liftSoon() {
      loader.set(1);
      timer = setTimeout(
        () => {
          el.classList.add('out');
          timer = setTimeout(() => el.remove(), SPLASH_FADE_MS);
        },
        Math.max(0, SPLASH_MIN_MS - (performance.now() - mountedAt)),
      );
    },
    fail: () => line.replaceChildren(failurePanel()),
    stop: () => clearTimeout(timer),
  };
};
