import './title.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { titleMark } from '../../../panels/title-mark.ts';
import type { Shell } from '../../../shell/context.ts';
import { openPractice } from '../../../shell/practice.ts';
import type { Screen } from '../../../shell/router.ts';
import { currentLanguage, textCatalogue } from '../../../text/index.ts';
import { button, h, iconButton } from '../../../ui/index.ts';
import { loadProgress, onLoadProgress } from '../../../world/models/load-progress.ts';
import { settingsRoute } from '../../settings/settings.ts';
import { loadFailedPanel, rollingLoader } from './loader.ts';
import { snowfall, titlePlayers, winterScene } from './scene.ts';
import { splashPicture } from './splash.ts';
import { wayIn } from './way-in.ts';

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

/** The title's picture and its buttons. The Play button takes the place of the loader in `middle`. */
const titleView = (shell: Shell) => {
  const { session, router, nav } = shell;
  const { title, title101, lobby } = textCatalogue;
  const accountButton = button(title.haveAccount, {
    icon: 'user',
    kind: 'plain',
    onTap: () => nav.open('accountForms', { tab: 'login' }),
  });
  const practiceButton = button(title101.practice, {
    sub: title101.offline,
    icon: 'ball',
    onTap: () => openPractice(shell),
  });
  const gear = iconButton('gear', lobby.settings, () => router.go(settingsRoute(shell)));
  gear.classList.add('title-gear');
  const middle = h('div', { class: 'title-middle' });
  const centre = h('div', { class: 'title-centre' });
  const el = h(
    'div',
    { class: 'title' },
    winterScene(),
    titlePlayers(),
    snowfall(),
    h('div', { class: 'title-column' }, titleMark(), middle),
    gear,
    h('div', { class: 'title-foot' }, accountButton, practiceButton),
    centre,
  );
  return {
    el,
    middle,
    /** Shows a panel in place of the buttons; null brings them back. */
    cover(panel: HTMLElement | null) {
      el.classList.toggle('busy', panel !== null);
      centre.replaceChildren(...(panel ? [panel] : []));
    },
    drawAccountButton() {
      accountButton.classList.toggle('away', Boolean(session.me?.account?.username));
    },
  };
};

const titleBody = (host: HTMLElement, { shell, ready, joined, enter, splash }: BootArguments): Body => {
  const cleanups = createCleanups();
  const { el, middle, cover, drawAccountButton } = titleView(shell);
  const leave = () => {
    el.classList.add('leaving');
    el.inert = true; // Otherwise its buttons would still take taps when they can't be seen any more.
    enter();
  };
  const play = wayIn({ shell, joined, cover, leave, cleanups });

  const loader = rollingLoader(textCatalogue.title101.loading, loadProgress());
  const splashLayer = splash ? splashPicture(loadProgress()) : null;
  const stopProgress = onLoadProgress(share => {
    loader.set(share);
    splashLayer?.set(share);
  });

  const onReady = () => {
    stopProgress();
    if (cleanups.done) return;
    el.classList.add('ready');
    middle.replaceChildren(
      button(textCatalogue.title.play, {
        kind: 'main title-play',
        size: 'big',
        icon: 'play',
        onTap: () => void play(),
      }),
    );
    splashLayer?.liftSoon();
  };
  const onFailed = () => {
    stopProgress();
    middle.replaceChildren(loadFailedPanel());
    splashLayer?.fail();
  };

  middle.append(loader.el);
  host.append(el);
  if (splashLayer) host.append(splashLayer.el);
  drawAccountButton();
  ready.then(onReady, onFailed);
  joined.catch(onFailed);
  cleanups.add(() => splashLayer?.stop(), stopProgress, shell.session.onChange(drawAccountButton));
  return { shown: drawAccountButton, cleanup: cleanups.run };
};
