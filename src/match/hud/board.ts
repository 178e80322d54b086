import './board.css';
import { matchLinkConfig } from '../../net/match/config.ts';
import { textCatalogue } from '../../text/index.ts';
import { flag, h, icon, priceTag, raw, setText } from '../../ui/index.ts';
import { restart } from './for-a-while.ts';
import { kickMarks } from './kick-marks.ts';
import type { HudPlayer, HudScore, HudState, SideScore } from './state.ts';

const longName = 10;
const { pingGoodMs, pingBadMs } = matchLinkConfig;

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
    drawPlayer(this.me, { ...me, name: me.name || textCatalogue.matchHud.you });
    drawPlayer(this.them, them);
  }

  drawTerms({ mode, prize, turbo, swipeSpeed }: HudState) {
    const { turboChip, swipeSpeedChip } = textCatalogue.fun.hud;
    this.mode.textContent = mode;
    this.mode.hidden = !mode;
    this.prize.replaceChildren(...(prize > 0 ? [priceTag({ gold: prize })] : []));
    this.prize.hidden = prize <= 0;
    this.turbo.textContent = turboChip;
    this.turbo.hidden = !turbo;
    this.swipeSpeed.textContent = swipeSpeedChip;
    this.swipeSpeed.hidden = !swipeSpeed;
  }

  drawPings({ ping, theirPing }: HudState) {
    drawSignal(this.me.signal, ping);
    drawSignal(this.them.signal, theirPing);
  }

  drawScore({ mine, theirs, kicksEach, next }: HudScore) {
    const [mineNow, theirsNow] = [next === 'mine', next === 'theirs'];
    const columns = Math.max(
      kicksEach,
      mine.marks.length + (mineNow ? 1 : 0),
      theirs.marks.length + (theirsNow ? 1 : 0),
    );
    drawSide(this.me, mine, kickMarks(mine.marks, kicksEach, mineNow, columns));
    drawSide(this.them, theirs, kickMarks(theirs.marks, kicksEach, theirsNow, columns));
    this.me.el.classList.toggle('now', mineNow);
    this.them.el.classList.toggle('now', theirsNow);
  }
}

const drawPlayer = ({ el, who }: SidePart, { name, nation, names = [name ?? ''] }: HudPlayer) => {
  el.classList.toggle('pair', names.length > 1);
  who.replaceChildren(flag(nation), h('span', { class: 'fh-names' }, names.map(nameTag)));
};

const nameTag = (name: string) => {
  const shown = name === 'Coach' ? textCatalogue.coach101.name : name;
  return h('b', { class: `fh-name marks-fit${[...shown].length > longName ? ' long' : ''}` }, shown);
};

const drawSignal = (element: HTMLElement, ms?: number | null) => {
  element.hidden = ms === undefined;
  if (ms === undefined) return;
  element.classList.remove('good', 'fair', 'bad');
  if (ms !== null) element.classList.add(ms <= pingGoodMs ? 'good' : ms <= pingBadMs ? 'fair' : 'bad');
  element.replaceChildren(raw(icon('signal')), ms === null ? '–' : String(Math.round(ms)));
};

const drawSide = (side: SidePart, { score, marks }: SideScore, row: HTMLElement) => {
  side.marks.replaceWith(row);
  side.marks = row;
  const taken = [...row.querySelectorAll<HTMLElement>('.goal, .miss')];
  // Only the mark of the kick just taken plays its entry.
  if (marks.length === side.taken + 1) taken.at(-1)?.classList.add('fresh');
  side.taken = marks.length;
  const shown = String(score);
  if (!setText(side.score, shown)) return;
  side.score.classList.toggle('long', shown.length > 1);
  if (score > 0) restart(side.score, 'up');
};
