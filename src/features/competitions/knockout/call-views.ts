import './calls.css';
import { clamp01 } from '../../../base/numbers.ts';
import { clockText, knockoutRoundName } from '../../../panels/knockout-words.ts';
import type { ActiveKnockout, KnockoutCall } from '../../../rules/competitions/knockout.ts';
import type { Shell } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import {
  blockTapsUntilPause,
  button,
  dismissKeyboard,
  fitName,
  flag,
  h,
  icon,
  mountNotice,
  on,
  onBack,
  raw,
  refreshNoticeSlots,
  setText,
  takeFocus,
} from '../../../ui/index.ts';
import type { KnockoutDesk } from './calls.ts';

const words = textCatalogue.knockout.overlay;
const ringRadius = 27;
const ringLength = 2 * Math.PI * ringRadius;
/** The ring is full at this much time left. A shorter call starts with a ring that is partly empty. */
const fullRingMs = 60_000;
const ringTickMs = 250;

const pillText = (
  { state, startsAt, nextAt, humans, size, round, totalRounds }: ActiveKnockout,
  now: number,
) => {
  const until = (moment = now) => clockText(moment - now);
  if (state === 'checkin') return words.pillCheckin(until(startsAt ?? nextAt));
  if (state === 'searching') return words.pillSearching(until(startsAt), humans, size);
  return state === 'break'
    ? words.pillBreak(until(nextAt))
    : words.pillLive(knockoutRoundName(round, totalRounds));
};

/** The small button that leads back to the player's bracket. Returns the function that draws it. */
export const knockoutPill = (onTap: () => void) => {
  const text = h('span');
  const pill = h('button', { class: 'ko-pill kit-pill tap', type: 'button' }, raw(icon('cup')), text);
  let takeAway: (() => void) | null = null;
  on(pill, 'tap', onTap);
  return (active: ActiveKnockout | null, now: number) => {
    if (!active) {
      takeAway?.();
      takeAway = null;
      return;
    }
    setText(text, pillText(active, now));
    pill.setAttribute('aria-label', textCatalogue.knockout.title);
    pill.classList.toggle('urgent', active.state === 'checkin');
    if (!pill.isConnected) takeAway = mountNotice('pills', pill);
    refreshNoticeSlots('pills');
  };
};

const knockoutCallRing = () => {
  const circle = `cx="32" cy="32" r="${ringRadius}"`;
  const time = h('b');
  const el = h(
    'div',
    { class: 'ko-ring', role: 'timer' },
    raw(
      `<svg viewBox="0 0 64 64" aria-hidden="true"><circle ${circle}/><circle ${circle} stroke-dasharray="${ringLength.toFixed(2)}"/></svg>`,
    ),
    time,
  );
  const progress = el.querySelector('circle + circle')!;
  return {
    el,
    update(leftMs: number, scaleMs: number) {
      time.textContent = clockText(leftMs);
      progress.setAttribute('stroke-dashoffset', (ringLength * (1 - clamp01(leftMs / scaleMs))).toFixed(2));
    },
  };
};

const callContent = (desk: KnockoutDesk, call: KnockoutCall, close: () => void) => {
  if (call.kind === 'match') {
    const { name, level, nation } = call.opponent;
    return {
      title: words.matchTitle(knockoutRoundName(call.round, call.totalRounds)),
      about: h(
        'div',
        { class: 'ko-call-well' },
        flag(nation),
        fitName(h('b', null, words.matchVs(name, level)), name),
      ),
      actions: [
        button(words.joinNow, { kind: 'main', icon: 'play', onTap: () => desk.enterMatch(call.matched) }),
        button(words.dismiss, { onTap: close }),
      ],
    };
  }
  const { bracketId } = call;
  const checkIn = async (pressed: HTMLElement) => {
    if (await desk.checkIn(bracketId, pressed)) close();
  };
  const openBracket = () => {
    close();
    desk.openBracket(bracketId);
  };
  return {
    title: words.checkinTitle,
    about: h('p', { class: 'soft es-prose' }, words.checkinText),
    actions: [
      button(words.imReady, { kind: 'main', icon: 'check', onTap: checkIn }),
      button(words.openKnockout, { icon: 'cup', onTap: openBracket }),
    ],
  };
};

/** Shows a call at once, over other dialogs, because its time runs out. Returns a function that removes it. */
export const callModal = (shell: Shell, desk: KnockoutDesk, call: KnockoutCall, close: () => void) => {
  const { title, about, actions } = callContent(desk, call, close);
  const leftMs = () => call.until - shell.session.serverNow();
  const scaleMs = Math.max(leftMs(), fullRingMs);
  const ring = knockoutCallRing();
  const panel = h(
    'div',
    {
      class: 'ui-panel live-dialog',
      role: 'alertdialog',
      'aria-modal': 'true',
      'aria-label': title,
    },
    h('div', { class: 'live-dialog-title' }, title),
    h('div', { class: 'ko-call-row' }, ring.el, about),
    h('div', { class: 'live-dialog-actions' }, actions),
  );
  const layer = h(
    'div',
    { class: 'ui ko-call' },
    h(
      'div',
      { class: 'live-modal center', 'data-notices': 'dialog call' },
      h('div', { class: 'live-scrim' }),
      panel,
    ),
  );
  const ticker = setInterval(() => (leftMs() > 0 ? ring.update(leftMs(), scaleMs) : close()), ringTickMs);
  const releaseBack = onBack(close); // Otherwise going back would close the screen under the call.
  ring.update(leftMs(), scaleMs);
  document.body.append(layer);
  // It comes by itself, while the player may be tapping, or typing with a keyboard that would hide it.
  blockTapsUntilPause();
  dismissKeyboard();
  const giveFocusBack = takeFocus(panel);
  return () => {
    releaseBack();
    giveFocusBack();
    clearInterval(ticker);
    layer.remove();
  };
};
