import './board.css';
import { textCatalogue } from '../../text/index.ts';
import { flag, h, icon, priceTag, raw } from '../../ui/index.ts';
import { restart } from './for-a-while.ts';
import { kickMarks } from './kick-marks.ts';

export type HudPlayer = { name?: string | null; nation?: string | null };
export type SideScore = { score: number; marks: readonly boolean[] };

const longName = 10;
/** Round-trip times in ms up to which a connection is good, and fair. */
const [goodPing, fairPing] = [120, 250];

const sidePart = (whose: 'me' | 'them') => {
  const signal = h('span', { class: 'fh-signal', hidden: true });
  const who = h('span', { class: 'fh-who' });
  const score = h('b', { class: 'fh-score' }, 0);
  const marks: HTMLElement = h('div', { class: 'fh-marks' });
  const el = h('div', { class: `fh-side ${whose}` }, signal, who, score, marks);
  return { el, signal, who, score, marks, taken: 0 };
};
type SidePart = ReturnType<typeof sidePart>;

/** Who plays, what they have scored, and the terms of the match. */
export class ScoreBoard {
  private readonly me = sidePart('me');
  private readonly them = sidePart('them');
  private readonly prize = h('span', { class: 'fh-prize', hidden: true });
  private readonly mode = h('span', { class: 'fh-mode', hidden: true });
  private readonly turbo = h('span', { class: 'fh-turbo-chip', hidden: true });
  private readonly swipeSpeed = h('span', { class: 'fh-swipe-chip', hidden: true });
  readonly board = h('div', { class: 'fh-board' }, this.me.el, this.them.el);
  readonly el = h(
    'div',
    { class: 'fh-box' },
    this.board,
    h('div', { class: 'fh-sub' }, this.prize, this.mode, this.turbo, this.swipeSpeed),
  );

  drawWho(me: HudPlayer, them: HudPlayer) {
    this.me.who.replaceChildren(flag(me.nation), nameTag(me.name || textCatalogue.matchHud.you));
    this.them.who.replaceChildren(flag(them.nation), nameTag(them.name ?? ''));
  }

  setMode(text: string | null) {
    this.mode.textContent = text ?? '';
    this.mode.hidden = !text;
  }

  setPrize(gold: number | null) {
    const shown = (gold ?? 0) > 0;
    this.prize.hidden = !shown;
    this.prize.replaceChildren(...(shown ? [priceTag({ gold })] : []));
  }

  setTurbo(on: boolean) {
    this.turbo.textContent = textCatalogue.fun.hud.turboChip;
    this.turbo.hidden = !on;
  }

  setSwipeSpeed(on: boolean) {
    this.swipeSpeed.textContent = textCatalogue.fun.hud.swipeSpeedChip;
    this.swipeSpeed.hidden = !on;
  }

  setPing(ms: number | null) {
    drawSignal(this.me.signal, ms);
  }

  /** Without a value nothing is known of their connection, and nothing is shown. */
  setTheirPing(ms?: number | null) {
    if (ms === undefined) this.them.signal.hidden = true;
    else drawSignal(this.them.signal, ms);
  }

  setScore(mine: SideScore, theirs: SideScore, kicksEach: number, mineNow: boolean, theirsNow: boolean) {
    const slots = Math.max(
      kicksEach,
      mine.marks.length + (mineNow ? 1 : 0),
      theirs.marks.length + (theirsNow ? 1 : 0),
    );
    drawSide(this.me, mine, kickMarks(mine.marks, kicksEach, mineNow, slots));
    drawSide(this.them, theirs, kickMarks(theirs.marks, kicksEach, theirsNow, slots));
    this.me.el.classList.toggle('now', mineNow);
    this.them.el.classList.toggle('now', theirsNow);
  }
}

const nameTag = (name: string) => {
  const shown = name === 'Coach' ? textCatalogue.coach101.name : name;
  return h('b', { class: [...shown].length > longName ? 'fh-name long' : 'fh-name' }, shown);
};

const drawSignal = (element: HTMLElement, ms: number | null) => {
  element.hidden = false;
  element.classList.remove('good', 'fair', 'bad');
  if (ms !== null) element.classList.add(ms <= goodPing ? 'good' : ms <= fairPing ? 'fair' : 'bad');
  element.replaceChildren(raw(icon('signal')), ms === null ? '–' : String(Math.round(ms)));
};

const drawSide = (side: SidePart, { score, marks }: SideScore, row: HTMLElement) => {
  side.marks.replaceWith(row);
  side.marks = row;
  const taken = [...row.querySelectorAll<HTMLElement>('.goal, .miss')];
  // The kick just taken jumps onto the board.
  if (marks.length === side.taken + 1) taken.at(-1)?.classList.add('fresh');
  side.taken = marks.length;
  const shown = String(score);
  if (side.score.textContent === shown) return;
  side.score.textContent = shown;
  side.score.classList.toggle('long', shown.length > 1);
  if (score > 0) restart(side.score, 'up');
};
