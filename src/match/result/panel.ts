/*
 * Lays out the panel shown when a match ends, and the score line that can go into it.
 * `resultPanel` builds its elements once and hands back the wrapper, the box and the rows'
 * container for the caller to fill. `resultScoreRow` pairs each name with that side's latest kicks
 * and puts the score between the two.
 */
import './panel.css';
import { type Child, h, icon, raw } from '../../ui/index.ts';

export type Tone = 'win' | 'lose' | 'draw';

/**
 * With seven marks `slice(-5)` drops the two oldest; with three it keeps them all.
 */
const shownMarks = 5;

const dots = (marks: readonly boolean[]) =>
  h(
    'span',
    { class: 'live-result-dots' },
    marks
      .slice(-shownMarks)
      .map(scored => h('i', { class: scored ? 'goal' : 'miss' }, raw(icon(scored ? 'check' : 'cross')))),
  );

const side = (who: string | HTMLElement, marks: readonly boolean[]) =>
  h(
    'div',
    { class: 'live-result-side' },
    typeof who === 'string' ? h('b', { class: 'live-ellipsis' }, who) : who,
    dots(marks),
  );

export type ScoreRow = {
  me: string | HTMLElement;
  them: string | HTMLElement;
  mine: readonly boolean[];
  theirs: readonly boolean[];
  score: string;
};

/**
 * `dir` keeps the score's figures in their written order on a right-to-left page.
 */
export const resultScoreRow = ({ me, them, mine, theirs, score }: ScoreRow): HTMLElement =>
  h(
    'div',
    { class: 'live-result-score' },
    side(me, mine),
    h('b', { class: 'live-result-goals', dir: 'ltr' }, score),
    side(them, theirs),
  );

export type ResultPanel = {
  caption: string;
  title: string;
  tone: Tone;
  body: Child;
  note?: string | null;
  actions: Child;
};

/** The panel at the right that a match ends with; what it brought goes into `rows`. */
export const resultPanel = ({ caption, title, tone, body, note, actions }: ResultPanel) => {
  // Starts empty between `body` and `note`, so entries can be appended later without building the
  // panel again.
  const rows = h('div', { class: 'live-result-rows' });
  const box = h(
    'div',
    { class: 'ui-panel live-result' },
    h('div', { class: 'caps' }, caption),
    h('h2', { class: `live-result-title ${tone}` }, title),
    body,
    rows,
    note && h('p', { class: 'small soft es-prose' }, note),
    h('div', { class: 'grow' }),
    h('div', { class: 'row live-result-actions' }, actions),
  );
  const el = h('div', { class: 'live-result-wrap' }, h('div', { class: 'live-result-dim' }), box);
  return { el, box, rows };
};
