import './outcome-band.css';
import type { Verdict } from '../../sim/index.ts';
import { dotted, textCatalogue } from '../../text/index.ts';
import { h } from '../../ui/index.ts';

export type WoodworkKind = 'postIn' | 'barIn' | 'cornerIn' | 'cornerOut';

/** The picture leads by this much: the word comes when the eye has seen. */
const appearMs = 200;
const kinds = ['ww-postIn', 'ww-barIn', 'ww-cornerIn', 'ww-cornerOut', 'ww-ownGoal', 'ww-pinball'];

/** The one word that a kick ends with. */
export class OutcomeBand {
  private readonly words = h('b', { class: 'fh-band-words' });
  readonly el = h('div', { class: 'fh-band', role: 'status', hidden: true }, this.words);
  private readonly onAppear: () => void;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(onAppear: () => void) {
    this.onAppear = onAppear;
  }

  outcome(outcome: Verdict, good: boolean) {
    this.write(textCatalogue.matchHud.outcome[outcome], null);
    this.el.classList.toggle('bad', !good);
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.appear(), appearMs);
  }

  woodwork(kind: WoodworkKind) {
    this.write(textCatalogue.matchHud.woodwork[kind], `ww-${kind}`);
  }

  ownGoal() {
    this.write(textCatalogue.matchHud.ownGoal, 'ww-ownGoal');
  }

  keeperPinballOut() {
    this.write(textCatalogue.matchHud.keeperPinballOut, 'ww-pinball');
  }

  review(isGoal: boolean, good: boolean) {
    const words = textCatalogue.matchHud.var;
    this.write(dotted('VAR', isGoal ? words.goal : words.noGoal), isGoal ? 'ww-postIn' : 'ww-cornerOut');
    this.el.classList.toggle('bad', !good);
    clearTimeout(this.timer);
    this.appear();
  }

  /** A bonus of a fun mode, under the word. */
  badge(name: string | null) {
    this.el.querySelector('.fh-fun-badge')?.remove();
    this.el.classList.toggle('fun-bonus', name !== null);
    const texts: Record<string, string> = textCatalogue.fun.hud.badge;
    if (!name || !Object.hasOwn(texts, name)) return;
    this.el.append(h('span', { class: 'fh-fun-badge', 'data-fun-badge': name }, texts[name]));
  }

  clear() {
    clearTimeout(this.timer);
    this.el.hidden = true;
  }

  private write(text: string, kind: string | null) {
    this.words.textContent = text;
    this.el.classList.remove('ww', ...kinds);
    if (kind) this.el.classList.add('ww', kind);
  }

  private appear() {
    this.el.hidden = false;
    this.onAppear();
  }
}
