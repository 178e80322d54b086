import './board.css';
import { clamp } from '../../../base/numbers.ts';
import { captainBadge, levelFact, seatName, streakFact } from '../../../match/face-off/card.ts';
import { bottomBar } from '../../../panels/bottom-bar.ts';
import { nameInMatch } from '../../../panels/person-name.ts';
import { pairingTiming } from '../../../rules/match/pairing.ts';
import type { SeatPlayer } from '../../../rules/match/seats.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, COIN, flag, h, icon, on, raw, setLocked, setText, tag } from '../../../ui/index.ts';
import { stadiumName } from '../../../world/stadium/choice/rooms.ts';
import { spinningBall } from './spinning-ball.ts';
import type { Terms, TermsRow } from './terms.ts';

export type Phase = 'search' | 'count' | 'started' | 'vs' | 'over';

const edgePx = 8;
const countSeconds = pairingTiming.countMs / 1000;

export const goldAmount = (amount: string) => h('span', { class: 'pv-money' }, raw(COIN), amount);

/** The opponent's name, which follows their figure. */
const opponentLabel = (panels: HTMLElement, bar: HTMLElement) => {
  const el = h('div', { class: 'pv-label', hidden: true });
  let bounds: { left: number; right: number; lowest: number } | null = null;
  let measuredFor = 0;
  let placedAt = '';

  const measure = () => {
    const half = el.offsetWidth / 2 + edgePx;
    const floor = bar.offsetHeight > 0 ? bar.getBoundingClientRect().top : innerHeight - 10;
    measuredFor = innerWidth * 10_000 + innerHeight;
    return {
      left: half,
      right: panels.getBoundingClientRect().left - half,
      lowest: floor - el.offsetHeight - 6,
    };
  };

  return {
    el,
    draw(opponent: SeatPlayer | null, stadium: string) {
      const words = textCatalogue.pairingVs;
      const facts = opponent
        ? [levelFact(opponent.level), captainBadge(opponent)]
        : h('span', { class: 'small soft es-prose' }, words.findingIn(stadiumName(stadium)));
      el.replaceChildren(
        h(
          'div',
          { class: 'pv-label-plate' },
          opponent?.nation && flag(opponent.nation),
          seatName(opponent ? nameInMatch(opponent) : words.unknown),
          h('div', { class: 'pv-facts' }, facts),
        ),
        h('b', { class: 'pv-label-strip' }, words.yourOpponent),
      );
      bounds = null;
    },
    place(point: { x: number; y: number } | null) {
      el.hidden = point === null;
      if (!point) return;
      if (!bounds || measuredFor !== innerWidth * 10_000 + innerHeight) bounds = measure();
      const x = Math.round(clamp(((point.x + 1) / 2) * innerWidth, bounds.left, bounds.right));
      const y = Math.round(Math.min(((1 - point.y) / 2) * innerHeight, bounds.lowest));
      const transform = `translate(${x}px, ${y}px) translate(-50%, 0.4em)`;
      if (transform !== placedAt) el.style.transform = placedAt = transform;
    },
  };
};

const termsRow = ({ key, label, value, coin }: TermsRow, stadium: string) =>
  h(
    'div',
    { class: 'pv-term', 'data-term': key },
    h('span', { class: 'soft' }, label),
    coin ? goldAmount(value) : h('b', null, key === 'streak' ? streakFact(Number(value), stadium) : value),
  );

type Actions = { withdraw(button: HTMLElement): void; fight(button: HTMLElement): void };

/** All that lies over the pitch while two players are being paired. */
export const pairingBoard = (actions: Actions) => {
  const { pairingVs: words, cards } = textCatalogue;
  const withdraw = button(words.withdraw, {
    kind: 'plain pv-withdraw',
    icon: 'cross',
    onTap: actions.withdraw,
  });
  const rule = h('span', { class: 'es-prose' });
  const terms = h('div', { class: 'ui-panel pv-terms' });
  const seconds = h('b', null, countSeconds);
  const kickOffLine = h('small', { class: 'es-prose' }, words.inSeconds(countSeconds));
  const kickOff = h(
    'button',
    { class: 'ui-btn main pv-kick-off', type: 'button' },
    h('i', { class: 'pv-count' }, seconds),
    h('span', { class: 'two' }, h('b', null, words.kickOff), kickOffLine),
  );
  on(kickOff, 'tap', () => actions.fight(kickOff));
  const searchLine = h('small', { class: 'soft' });
  const search = h(
    'div',
    { class: 'ui-panel pv-search' },
    spinningBall(),
    h('div', { class: 'es-prose' }, h('b', null, words.finding), searchLine),
  );
  const bar = bottomBar({ end: button(cards.locker, { icon: 'lock', locked: words.lockerLocked }) });
  const panels = h('div', { class: 'pv-panels' }, terms, kickOff, search);
  const label = opponentLabel(panels, bar.el);
  const el = h(
    'div',
    { class: 'pv' },
    label.el,
    h('div', { class: 'pv-top' }, withdraw, h('div', { class: 'pv-rule' }, raw(icon('info')), rule)),
    panels,
    bar.el,
  );
  let lockedFor: string | null = null;

  return {
    el,
    label,
    withdraw,
    setPing: bar.setPing,
    setPhase(phase: Phase, kind: string) {
      Object.assign(el.dataset, { phase, kind });
      search.hidden = phase !== 'search';
      kickOff.hidden = phase !== 'count' && phase !== 'started';
    },
    setTerms({ title, tag: word, counts, rows }: Terms, stadium: string) {
      terms.replaceChildren(
        h(
          'div',
          { class: 'pv-terms-head' },
          raw(icon('user')),
          h('b', null, title),
          tag(word, counts ? 'hot' : 'official'),
        ),
        ...rows.map(row => termsRow(row, stadium)),
      );
    },
    setSearchLine: (text: string) => setText(searchLine, text),
    setRule(text: string, { locked = false, hidden = false } = {}) {
      const reason = locked ? text : null;
      setText(rule, text);
      withdraw.hidden = hidden;
      if (reason !== lockedFor) setLocked(withdraw, reason);
      lockedFor = reason;
    },
    setCount({ secs, left }: { secs: number; left: number }, line: string, fought: boolean) {
      setText(seconds, String(secs));
      setText(kickOffLine, line);
      kickOff.classList.toggle('fought', fought);
      kickOff.style.setProperty('--pv-left', Math.min(1, left / countSeconds).toFixed(3));
    },
  };
};
