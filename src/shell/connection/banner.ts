import './banner.css';
import type { Hub } from '../../net/hub.ts';
import type { Session } from '../../net/session.ts';
import { errorText, onLanguageChange, textCatalogue } from '../../text/index.ts';
import { button, h, icon, mountNotice, onTopScreen, raw, refreshNoticeSlots, toast } from '../../ui/index.ts';
import type { Screen } from '../router.ts';

/** Screens on which the banner doesn't show, as the player is busy there or hasn't begun yet. */
const quietScreens = ['boot', 'match', 'pairing', 'practice', 'solo', 'maintenance'];

const isQuiet = (screen: Pick<Screen, 'id' | 'quiet'> | null) =>
  !screen || screen.quiet === true || quietScreens.includes(screen.id);

type BannerParts = {
  session: Pick<Session, 'state' | 'hasSecret' | 'lastError' | 'start' | 'onChange'>;
  hub: Pick<Hub, 'state' | 'start' | 'onState'>;
  initialScreen: Pick<Screen, 'id' | 'quiet'> | null;
  /** A connection that comes back within this time isn't reported. */
  dropDelayMs?: number;
  retryEveryMs?: number;
};

/** Tells the player when the server is lost and when it is back, and tries to reach it in between. */
export const mountConnectionBanner = (parts: BannerParts) => {
  const { session, hub, initialScreen, dropDelayMs = 1200, retryEveryMs = 8000 } = parts;
  let wasOnline = session.state === 'ready' || hub.state === 'open';
  let dropped = false;
  /** Whether the banner has been shown since the connection was lost. */
  let shown = false;
  let quiet = isQuiet(initialScreen);
  let retrying = false;
  let dropTimer: ReturnType<typeof setTimeout> | undefined;
  let retryTimer: ReturnType<typeof setInterval> | undefined;

  const words = h('span', { class: 'conn-banner-text es-prose' });
  const retryButton = button('', { kind: 'conn-banner-btn', size: 'small', onTap: () => void retry() });
  const banner = h(
    'div',
    { class: 'conn-banner es-glass-blur', role: 'status', 'aria-live': 'polite' },
    h('i', { class: 'conn-banner-dot', 'aria-hidden': 'true' }),
    raw(icon('signal')),
    words,
    retryButton,
  );
  const el = h('div', { class: 'conn-banner-layer', hidden: true }, banner);
  const unmount = mountNotice('conn', el);

  const speak = () => {
    const { lastError } = session;
    words.textContent =
      lastError?.code === 'banned' ? errorText(lastError.body) : textCatalogue.ui.connectionLost;
    retryButton.querySelector('span')!.textContent = textCatalogue.ui.connectionRetry;
  };

  const draw = () => {
    const visible = wasOnline && dropped && !quiet && !document.querySelector('.cc-cover');
    if (visible) shown = true;
    speak();
    el.hidden = !visible;
    retryButton.disabled = retrying;
    refreshNoticeSlots('conn');
  };

  const stopTimers = () => {
    clearTimeout(dropTimer);
    clearInterval(retryTimer);
    dropTimer = undefined;
    retryTimer = undefined;
  };

  const retry = async () => {
    if (retrying || !session.hasSecret) return;
    retrying = true;
    draw();
    await session.start();
    if (session.state === 'ready') hub.start();
    retrying = false;
    draw();
  };

  const retryInTime = () => {
    if (!dropped || document.hidden) return;
    if (session.state === 'offline') void retry();
    else if (hub.state === 'waiting') hub.start();
  };

  const drop = () => {
    if (!wasOnline || dropped) return;
    clearTimeout(dropTimer);
    dropTimer = undefined;
    dropped = true;
    draw();
    if (retryEveryMs > 0) retryTimer ??= setInterval(retryInTime, retryEveryMs);
  };

  const dropSoon = () => {
    if (!wasOnline || dropped) return;
    if (dropDelayMs <= 0) {
      drop();
      return;
    }
    dropTimer ??= setTimeout(() => {
      dropTimer = undefined;
      if (session.state !== 'ready' || hub.state === 'waiting' || navigator.onLine === false) drop();
    }, dropDelayMs);
  };

  const recover = () => {
    const wasSeen = shown && dropped;
    stopTimers();
    wasOnline = true;
    dropped = false;
    shown = false;
    draw();
    if (wasSeen && !quiet) toast(textCatalogue.ui.connectionBack, 'good');
  };

  /** Starts the session again, which shows whether the whole server is lost or only the hub. */
  const askServer = () => {
    if (session.state === 'ready') void session.start();
  };

  const onHub = () => {
    if (hub.state === 'open') {
      wasOnline = true;
      if (session.state === 'ready') recover();
    } else if (hub.state === 'waiting' && wasOnline) {
      askServer();
      dropSoon();
    }
  };

  const onSession = () => {
    if (session.state === 'ready') {
      wasOnline = true;
      if (hub.state === 'waiting') draw();
      else recover();
    } else if (session.state === 'offline' && wasOnline) {
      if (session.hasSecret) {
        drop();
        return;
      }
      // The player has logged out, so there is no connection to restore.
      stopTimers();
      wasOnline = false;
      dropped = false;
      shown = false;
      draw();
    }
  };

  const onOffline = () => {
    if (!wasOnline) return;
    askServer();
    drop();
  };
  const onOnline = () => {
    if (wasOnline && dropped) void retry();
  };

  draw();
  addEventListener('offline', onOffline);
  addEventListener('online', onOnline);
  const subscriptions = [
    hub.onState(onHub),
    session.onChange(onSession),
    onLanguageChange(speak),
    onTopScreen(screen => {
      quiet = isQuiet(screen);
      draw();
    }),
    () => removeEventListener('offline', onOffline),
    () => removeEventListener('online', onOnline),
  ];

  return {
    el,
    get visible() {
      return !el.hidden;
    },
    stop() {
      stopTimers();
      for (const end of subscriptions) end();
      unmount();
    },
  };
};
