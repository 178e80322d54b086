/*
 * Lets a live watcher send faces and open the chat, from a dock that is added to the HUD. A tap on
 * a face asks the page's own quota first; if one is left, the face is sent and shown at once,
 * without waiting for an answer. `acknowledge` and `slowDown` then correct the quota. These paths
 * end in a repaint, and a timer repaints as well, because faces come free again just by time
 * passing. `destroy` has to be called to end that timer and the listener on the document.
 */
import './cheers.css';
import { createCleanups } from '../../../base/cleanups.ts';
import { stickerFace } from '../../../match/hud/faces.ts';
import { restart } from '../../../match/hud/for-a-while.ts';
import type { WatchMessages, WatchRules } from '../../../rules/match/watch.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h, icon, iconButton, raw } from '../../../ui/index.ts';
import type { WatchHud } from './hud.ts';
import { FaceQuota } from './quota.ts';

const mostFaces = 10;
const sentFlashMs = 1300;

/**
 * Rounds up and stays at 1 or more, so a countdown doesn't show 0 while there is still a wait:
 * 1200 ms gives 2, and 0 ms gives 1.
 */
const wholeSeconds = (ms: number) => Math.max(1, Math.ceil(ms / 1000));

/** How a live watcher joins in: faces for the players and the stand, and the chat. */
export class CheerDock {
  private readonly hud: WatchHud;
  private readonly send: (face: number) => void;
  private readonly cleanups = createCleanups();
  private readonly pips = h('span', { class: 'wh-pips' });
  private readonly status = h('b');
  private readonly badge = h('i');
  private readonly faces = h('div', { class: 'wh-faces' });
  private readonly popup = h('div', { class: 'wh-emoji-pop', role: 'dialog', hidden: true });
  private readonly toggle = iconButton('smile', textCatalogue.spectate.cheerBtn, () =>
    this.setOpen(this.popup.hidden === true),
  );
  private quota = new FaceQuota();
  private flashUntil = 0;
  private painted = '';

  constructor(hud: WatchHud, send: (face: number) => void, openChat: () => void) {
    const { cheerTitle, chat } = textCatalogue.spectate;
    const chatButton = iconButton('chat', chat, () => {
      this.setOpen(false);
      openChat();
    });
    const el = h('div', { class: 'wh-br' }, this.popup, this.toggle, chatButton);
    // A press inside the dock changes nothing here. Without that test, a press on the toggle would
    // close the popup first, and the toggle's own tap would open it again.
    const pressed = ({ target }: PointerEvent) => el.contains(target as Node) || this.setOpen(false);
    // Buttons keep their presses to themselves, so the popup has to hear of them first.
    const first = { capture: true };
    this.hud = hud;
    this.send = send;
    chatButton.classList.add('wh-chat');
    this.toggle.classList.add('wh-emoji-btn');
    this.toggle.dataset.act = 'emoji-toggle';
    this.toggle.append(this.badge);
    this.popup.setAttribute('aria-label', cheerTitle);
    this.popup.append(
      h('div', { class: 'row' }, h('b', { class: 'grow' }, cheerTitle), this.pips, this.status),
      this.faces,
    );
    hud.el.append(el);
    document.addEventListener('pointerdown', pressed, first);
    // Removing works only with the same function and the same capture setting that the listener
    // was added with.
    this.cleanups.add(() => document.removeEventListener('pointerdown', pressed, first));
    this.cleanups.every(250, () => this.paint());
    this.setOpen(false);
  }

  setup(rules: WatchRules) {
    // The new quota has no sent faces in it. Until this call the dock works with the default rules
    // and has no face buttons.
    this.quota = new FaceQuota(rules);
    this.faces.replaceChildren(
      ...Array.from({ length: Math.min(mostFaces, rules.emojis) }, (_, id) => this.faceButton(id)),
    );
    this.paint();
  }

  acknowledge(ack: WatchMessages['watchEmojiAck']) {
    this.quota.acknowledge(ack, performance.now());
    this.flashUntil = performance.now() + sentFlashMs;
    this.paint();
  }

  slowDown(againInMs: number) {
    this.quota.exhaust(againInMs, performance.now());
    this.flashUntil = 0;
    this.animate(this.popup, 'wh-shake', 420);
    this.hud.say(textCatalogue.spectate.slow(wholeSeconds(againInMs)), 2400);
    this.paint();
  }

  destroy() {
    this.cleanups.run();
  }

  private setOpen(open: boolean) {
    this.popup.hidden = !open;
    this.toggle.classList.toggle('open', open);
    this.toggle.setAttribute('aria-expanded', String(open));
  }

  private faceButton(id: number) {
    const label = `${textCatalogue.spectate.face} ${id + 1}`;
    const face = h(
      'button',
      { class: 'wh-face', type: 'button', 'aria-label': label },
      stickerFace(id),
      raw(icon('check')),
    );
    face.addEventListener('click', () => this.cheer(id, face));
    return face;
  }

  private cheer(id: number, face: HTMLElement) {
    const now = performance.now();
    const waitMs = this.quota.waitMs(now);
    // A very short wait is raised, so 3 ms becomes 200 ms, both in the quota and in what the
    // watcher is told.
    if (waitMs > 0) return this.slowDown(Math.max(200, waitMs));
    this.quota.use(now);
    this.flashUntil = now + sentFlashMs;
    this.send(id);
    this.animate(face, 'just-sent', 550);
    this.animate(this.toggle, 'sent', 420);
    this.hud.float(id, true);
    this.hud.softPop();
    this.paint();
  }

  private animate(element: HTMLElement, cls: string, ms: number) {
    restart(element, cls);
    setTimeout(() => element.classList.remove(cls), ms);
  }

  private paint() {
    const { cooldown, sent, quota } = textCatalogue.spectate;
    const now = performance.now();
    const [left, seconds] = [this.quota.left(now), wholeSeconds(this.quota.waitMs(now))];
    // The order matters: the face that uses up the quota leads straight to the countdown, and its
    // `sent` look is passed over.
    const look = left === 0 ? 'cool' : now < this.flashUntil ? 'sent' : 'ready';
    // Everything the dock displays depends on these four, for example `ready,3,1,5`. If they are
    // the same as last time, the DOM is left alone, which keeps the frequent timer cheap. Anything
    // new that is painted has to be added here, or its changes won't show.
    const facts = [look, left, seconds, this.quota.max].join();
    if (facts === this.painted) return;
    this.painted = facts;
    this.pips.replaceChildren(
      ...Array.from({ length: this.quota.max }, (_, pip) => h('i', { class: pip < left && 'on' })),
    );
    this.status.textContent = { cool: cooldown(seconds), sent, ready: quota(left, this.quota.max) }[look];
    this.status.className = `wh-status ${look}`;
    this.badge.textContent = left === 0 ? `${seconds}s` : String(left);
    this.badge.className = `wh-badge ${look}`;
    this.faces.classList.toggle('cooling', left === 0);
  }
}
