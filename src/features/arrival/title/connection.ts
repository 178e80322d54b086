/*
 * Brings the session to the server and draws the two panels that go with it: one with changing
 * hints during the wait, one with the ways on after a failure. `connectSession` gives its outcome
 * as a value, and the words of a failure are what `connectFailedPanel` takes first. The panels
 * decide nothing themselves; taps go to the callbacks handed in. `connectingPanel` starts its
 * timer as soon as it is called, so whoever calls it must also call `stop`.
 */
import { clamp } from '../../../base/numbers.ts';
import type { Session } from '../../../net/session.ts';
import { sessionProblemWords } from '../../../shell/guarded.ts';
import { spaced, textCatalogue } from '../../../text/index.ts';
import { button, h } from '../../../ui/index.ts';

const HINT_EVERY_MS = 3500;
const DOTS = 5;

export type ConnectResult = { ok: true } | { ok: false; words: string };

export const connectSession = async (
  session: Pick<Session, 'state' | 'start' | 'lastError'>,
): Promise<ConnectResult> => {
  // If the server no longer knows this phone's player, the next one is asked for their name first.
  if (session.state !== 'ready') await session.start({ newGuest: false });
  // Judged by the session's state rather than by what `start` gives back: a start that ends
  // quietly without reaching 'ready' is still a failure.
  return session.state === 'ready' ? { ok: true } : { ok: false, words: sessionProblemWords(session) };
};

/**
 * With a `count` of 5, a `random` of 0.5 gives 2. The clamp matters when a caller passes exactly
 * 1, which would otherwise give 5, one past the end.
 */
export const randomIndex = (count: number, random = Math.random()) =>
  clamp(Math.floor(random * count), 0, count - 1);

const backButton = (onBack: () => void) =>
  button(textCatalogue.connecting.back, { icon: 'back', kind: 'plain title-back', onTap: onBack });

/** The panel that shows hints while the game connects to its server. */
export const connectingPanel = (onBack: () => void) => {
  const { connecting, hint, hints } = textCatalogue.title101;
  const line = h('p', { class: 'title-hint es-prose' });
  const dots = Array.from({ length: DOTS }, () => h('i'));
  let at = randomIndex(hints.length);
  let step = 0;

  const show = () => {
    line.textContent = spaced(hint, hints[at]);
    // Taking the class off and putting it on again restarts its animation.
    line.classList.remove('in');
    // Reading the width makes the browser apply the removal first. Without it, both class changes
    // would count as none and the animation wouldn't run again.
    void line.offsetWidth;
    line.classList.add('in');
    dots.forEach((dot, index) => {
      // `step` counts from 0 whichever hint came first, so the dots start at the left; step 7
      // lights the dot at index 2.
      dot.classList.toggle('on', index === step % DOTS);
    });
  };
  show();
  const timer = setInterval(() => {
    at = (at + 1) % hints.length;
    step += 1;
    show();
  }, HINT_EVERY_MS);

  const el = h(
    'div',
    { class: 'title-connect' },
    backButton(onBack),
    h(
      'div',
      { class: 'ui-panel title-status', role: 'status' },
      h('span', { class: 'title-spinner', 'aria-hidden': 'true' }),
      h('h2', null, connecting),
      line,
      h('div', { class: 'title-dots', 'aria-hidden': 'true' }, dots),
    ),
  );
  return { el, stop: () => clearInterval(timer) };
};

type FailedChoices = { onBack(): void; onRetry(): void; onPractice(): void };

export const connectFailedPanel = (words: string, { onBack, onRetry, onPractice }: FailedChoices) => {
  const { failed, retry } = textCatalogue.connecting;
  return h(
    'div',
    { class: 'title-connect' },
    backButton(onBack),
    h(
      'div',
      { class: 'ui-panel title-status', role: 'alert' },
      h('h2', null, failed),
      h('p', { class: 'es-prose' }, words),
      h(
        'div',
        { class: 'row title-choices' },
        button(retry, { icon: 'again', kind: 'main', onTap: onRetry }),
        button(textCatalogue.title101.practiceOffline, { icon: 'ball', kind: 'plain', onTap: onPractice }),
      ),
    ),
  );
};
