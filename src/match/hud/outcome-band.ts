import './outcome-band.css';
import { dotted, textCatalogue } from '../../text/index.ts';
import { h } from '../../ui/index.ts';
import type { HudOutcome, OutcomeWord } from './state.ts';

/**
 * The word comes this much after the outcome, so that the player sees it on the pitch first. After a review, which
 * has shown it already, the word comes at once.
 */
const appearMs = 200;

const looks: Partial<Record<OutcomeWord, string>> = {
  postIn: 'ww-postIn',
  barIn: 'ww-barIn',
  cornerIn: 'ww-cornerIn',
  cornerOut: 'ww-cornerOut',
  ownGoal: 'ww-ownGoal',
  keeperPinballOut: 'ww-pinball',
  varGoal: 'ww-postIn',
  varNoGoal: 'ww-cornerOut',
};

const textOf = (word: OutcomeWord): string => {
  const { outcome, woodwork, ownGoal, keeperPinballOut, var: review } = textCatalogue.matchHud;
  const [varGoal, varNoGoal] = [review.goal, review.noGoal].map(text => dotted('VAR', text));
  return { ...outcome, ...woodwork, ownGoal, keeperPinballOut, varGoal, varNoGoal }[word];
};

/** The one word that a kick ends with. */
export class OutcomeBand {
  private readonly words = h('b', { class: 'fh-band-words' });
  readonly el = h('div', { class: 'fh-band', role: 'status', hidden: true }, this.words);
  private readonly onAppear: () => void;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(onAppear: () => void) {
    this.onAppear = onAppear;
  }

  draw(outcome: HudOutcome | null) {
    clearTimeout(this.timer);
    if (!outcome) {
      this.el.hidden = true;
      return;
    }
    const { word, good, badge = null } = outcome;
    const look = looks[word];
    this.words.textContent = textOf(word);
    this.el.classList.remove('ww', ...Object.values(looks));
    if (look) this.el.classList.add('ww', look);
    this.el.classList.toggle('bad', !good);
    this.drawBadge(badge);
    if (word === 'varGoal' || word === 'varNoGoal') this.appear();
    else this.timer = setTimeout(() => this.appear(), appearMs);
  }

  /** Shows a fun mode's bonus under the word. */
  private drawBadge(badge: string | null) {
    this.el.querySelector('.fh-fun-badge')?.remove();
    this.el.classList.toggle('fun-bonus', badge !== null);
    const texts: Record<string, string> = textCatalogue.fun.hud.badge;
    if (!badge || !Object.hasOwn(texts, badge)) return;
    this.el.append(h('span', { class: 'fh-fun-badge', 'data-fun-badge': badge }, texts[badge]));
  }

  private appear() {
    this.el.hidden = false;
    this.onAppear();
  }
}
