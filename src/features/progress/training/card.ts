// The three skills as bars, and what the offered training would change.
import { clamp } from '../../../base/numbers.ts';
import { statSign } from '../../../panels/stat-sign.ts';
import {
  type LeaguePreview,
  sumOfDeltas,
  TRAINING_STAT_MAX,
  type TrainingRow,
  type TrainingView,
  trainingRows,
} from '../../../rules/progress/training.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h, icon, raw, tag } from '../../../ui/index.ts';

type PreviewRow = LeaguePreview['rows'][number];

const words = textCatalogue.cards.training;
const { trainingTexts, leagueTexts } = textCatalogue;

/**
 * The words for a loss get a positive number: a delta of -3 is passed on as 3.
 */
const deltaWord = (delta: number) =>
  delta > 0 ? words.up(delta) : delta < 0 ? words.down(-delta) : words.same;

const withinBar = (value: number) => clamp(value, 0, TRAINING_STAT_MAX);
/**
 * Negative values become 0% here, and `skillBar` relies on that: with a delta of 3 its `loss` is
 * -3 and takes no width.
 */
const pctOfMaxStat = (value: number) => `${((withinBar(value) / TRAINING_STAT_MAX) * 100).toFixed(2)}%`;

/** One skill's bar. Without an offer, `to` equals `from` and `next` is the present value. */
const skillBar = ({ from, to, delta }: TrainingRow, { next, rawNext }: PreviewRow, cap: number) => {
  const top = Math.max(from, to);
  // The segments lie end to end in the order of these keys, and each key is part of a class name.
  // Take `from` 40, `to` 43, `delta` 3, `next` 50 and `rawNext` 55, all within the bar: `trained`
  // is 40, `gain` 3, `gear` 7 and `over` 5, which ends at 55. If `next` lies below `top`, `gear`
  // turns negative and vanishes, and `over` is measured from `top`.
  const parts = {
    trained: Math.min(from, to),
    gain: delta,
    loss: -delta,
    gear: withinBar(next) - withinBar(top),
    over: withinBar(rawNext) - withinBar(Math.max(next, top)),
  };
  // The cap's mark is left out when the cap is at or above the end of the bar.
  return h(
    'div',
    { class: 'train-bar' },
    Object.entries(parts).map(([name, part]) =>
      h('i', { class: `train-${name}`, style: { width: pctOfMaxStat(part) } }),
    ),
    cap < TRAINING_STAT_MAX && h('b', { class: 'train-cap', style: { left: pctOfMaxStat(cap) } }),
  );
};

/**
 * `way` serves both as a class and as the icon's name; no change has no icon.
 */
const changeChip = (delta: number) => {
  const way = delta > 0 ? 'up' : delta < 0 ? 'down' : 'same';
  return h('b', { class: `train-change ${way}` }, way !== 'same' && raw(icon(way)), deltaWord(delta));
};

const skillRow = ({ stats, offer }: TrainingView, row: TrainingRow, league: PreviewRow, cap: number) => {
  const { key, capped, delta } = row;
  // Rounded before it is compared with 0, so a gear value of 0.4 shows nothing rather than a plus
  // of 0.
  const gear = Math.round(stats.gear[key]);
  // An offer shows the value before and after with the change; otherwise the present value stands
  // with its notes. Both use the raw values, while `leagueLine` shows `now` and `next` of the same
  // row.
  const value = offer
    ? [h('span', null, `${league.rawNow} → `, h('b', null, league.rawNext)), changeChip(delta)]
    : [
        capped && tag(words.max, 'dim'),
        h('b', { class: league.cappedNow && 'capped' }, league.rawNow),
        gear > 0 && h('span', { class: 'small yellow' }, trainingTexts.gearPlus(gear)),
      ];
  return h(
    'div',
    { class: 'train-skill', 'data-skill': key },
    statSign(key),
    h('b', { class: 'train-name' }, textCatalogue.shop.stat[key]),
    h(
      'span',
      { class: capped ? 'train-ratio full' : 'train-ratio' },
      trainingTexts.ratio(Math.round(stats.trained[key]), Math.round(stats.cap[key])),
    ),
    skillBar(row, league, cap),
    h('span', { class: 'train-value' }, value),
  );
};

/**
 * With a `diff` of 0 only `next` is shown, uncoloured. The numbers are set left to right, so that
 * the arrow still leads from the old value to the new one in a right-to-left language.
 */
const leagueLine = ({ step, cap, rows }: LeaguePreview) =>
  h(
    'div',
    { class: 'train-league es-prose' },
    trainingTexts.leagueLineHead(step, cap),
    rows.map(({ key, now, next, diff }, index) => [
      index > 0 ? ' · ' : ' ',
      `${textCatalogue.shop.stat[key]} `,
      h(
        'span',
        { dir: 'ltr' },
        diff !== 0 && `${now} → `,
        h('b', { class: diff !== 0 && (diff > 0 ? 'green' : 'magenta') }, next),
      ),
    ]),
  );

/**
 * `part` must be one of the names that `skillBar` uses in its classes, so that the legend's mark
 * matches the bar.
 */
const legendEntry = (part: string, text: string) => h('span', null, h('i', { class: `train-${part}` }), text);

export const trainingCard = (view: TrainingView, league: LeaguePreview) => {
  const rows = trainingRows(view);
  // Shown only with an offer. A sum of 0 is green, like a gain, though its word is the one for no
  // change.
  const sum = sumOfDeltas(rows);
  // The two lists are matched by index, so `league.rows` must hold the skills in the same order as
  // `rows`.
  return [
    rows.map((row, index) => skillRow(view, row, league.rows[index], league.cap)),
    h(
      'div',
      { class: 'train-meta pg-well small' },
      h(
        'div',
        { class: 'train-legend' },
        h('b', { class: 'grow' }, trainingTexts.levelCapNow(view.stats.cap.attack, view.nextCap)),
        legendEntry('trained', leagueTexts.trained),
        legendEntry('gear', leagueTexts.gear),
        legendEntry('cap', trainingTexts.capLegend(league.step, league.cap)),
      ),
      leagueLine(league),
    ),
    h(
      'div',
      { class: 'row train-sum small' },
      view.offer &&
        h(
          'span',
          { class: 'kit-pill' },
          words.together,
          h('strong', { class: sum >= 0 ? 'green' : 'magenta' }, deltaWord(sum)),
        ),
      h('span', { class: 'soft grow es-prose' }, view.offer ? words.rule : words.ruleBefore),
    ),
  ];
};
