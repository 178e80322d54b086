/*
 * Builds a small status chip with the spectator count and, next to it, a short-lived row of faces.
 * `count` and `face` both end in `showOrHide`, so the two messages may come in any order. A face
 * takes itself away by a timer, and `destroy` cancels the timers still pending.
 */
import './watchers-pill.css';
import type { MatchMessages } from '../../rules/match/messages.ts';
import { textCatalogue } from '../../text/index.ts';
import { h, icon, raw } from '../../ui/index.ts';
import { stickerFace } from './faces.ts';

const faceMs = 3000;
const mostFaces = 3;
const lastFaceId = 9;

/** Shows how many spectators there are, and the faces that they send. */
export const createWatchersPill = (host: HTMLElement, facesAllowed: () => boolean) => {
  const { spectate } = textCatalogue;
  const number = h('b', { class: 'pw-n' }, 0);
  const chip = h(
    'div',
    { class: 'pw-chip', role: 'status' },
    raw(icon('eye')),
    number,
    spectate.watchingNote,
  );
  const faces = h('div', { class: 'pw-faces', 'aria-hidden': 'true' });
  const el = h('div', { class: 'pw', hidden: true }, chip, faces);
  const timers = new Set<ReturnType<typeof setTimeout>>();
  let watchers = 0;
  host.append(el);

  const showOrHide = () => {
    // A face keeps the pill in view even while the count is 0, so it can be hidden only once both
    // are gone.
    el.hidden = watchers === 0 && faces.childElementCount === 0;
  };

  return {
    count({ count }: MatchMessages['watchers']) {
      // Negative counts and NaN become 0, and fractions are cut: 2.7 gives 2.
      watchers = Math.max(0, Math.floor(count) || 0);
      number.textContent = String(watchers);
      chip.setAttribute('aria-label', spectate.count(watchers));
      showOrHide();
    },
    face({ id, name }: MatchMessages['watcherFace']) {
      const picture = id <= lastFaceId && facesAllowed() ? stickerFace(id) : null;
      if (!picture) return;
      picture.classList.replace('fh-face-art', 'pw-face-art');
      const face = h('div', { class: 'pw-face' }, picture, h('span', { class: 'pw-face-name' }, name));
      // The oldest face makes room early. Its timer still runs, and removing it a second time does
      // nothing.
      if (faces.childElementCount >= mostFaces) faces.firstElementChild?.remove();
      faces.append(face);
      showOrHide();
      const timer = setTimeout(() => {
        timers.delete(timer);
        face.remove();
        showOrHide();
      }, faceMs);
      timers.add(timer);
    },
    destroy() {
      for (const timer of timers) clearTimeout(timer);
      el.remove();
    },
  };
};
