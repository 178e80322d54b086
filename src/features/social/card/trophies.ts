/*
 * Draws the trophies tab: the podium counts, the shelf of cups and the story of the picked one. It
 * keeps no state of its own. A tap on a cup goes out through `onPick`, and the caller has to draw
 * the tab again with the new `picked`. The story leads on to a sheet with the history, or to the
 * cup alone through `onFull`. The helpers above the tab turn cup kinds, periods and stadium ids
 * into words, and fall back to the raw value where there are none.
 */
import { ownEntry } from '../../../base/own-entry.ts';
import { picture } from '../../../panels/picture.ts';
import { translateTeamName } from '../../../panels/team-emblem.ts';
import type { ShelfTrophy, trophyShelf } from '../../../panels/trophies.ts';
import type { Trophy } from '../../../rules/progress/trophies.ts';
import { currentLanguage, dotted, textCatalogue, translateName } from '../../../text/index.ts';
import { button, h, icon, raw, sheet, stateNote, tile } from '../../../ui/index.ts';
import { cell, heading, tabElement } from './cells.ts';

/**
 * A kind without texts goes by its own key, and its empty `how` makes the story leave that line
 * out.
 */
export const cupWords = (kind: string) =>
  ownEntry(textCatalogue.cards.trophies.cups, kind) ?? { name: kind, long: kind, how: '' };

/**
 * Persian would by default bring its own calendar and digits. The locale extension keeps the
 * Gregorian calendar and Latin digits, so that dates match the other languages. Those all use the
 * British order, as in "5 Mar".
 */
const shortDate = (at: number) =>
  new Date(at).toLocaleDateString(currentLanguage() === 'fa' ? 'fa-u-ca-gregory-nu-latn' : 'en-GB', {
    day: 'numeric',
    month: 'short',
  });

/**
 * "week:2024-W07" gives week 7 of "2024", and "season:3" gives season "3". Of any other period
 * only the prefix goes: "month:2024-05" becomes "2024-05". A missing period gives an empty text.
 */
export const periodWords = (period = '') => {
  const words = textCatalogue.cards.trophies;
  const [, year, week] = /^week:(\d{4})-W(\d{1,2})$/.exec(period) ?? [];
  if (week) return words.week(Number(week), year);
  const [, season] = /^season:(.+)$/.exec(period) ?? [];
  return season ? words.season(season) : period.replace(/^[a-z]+:/, '');
};

/**
 * "top" and "topArena", in any case, become "Top Arena"; another id just gets a capital, as "city"
 * becomes "City".
 */
const stadiumWords = (id: string) =>
  translateName(/^top(arena)?$/i.test(id.trim()) ? 'Top Arena' : id.charAt(0).toUpperCase() + id.slice(1));

/**
 * A trophy without a place counts as a first place. Places from the fourth on share one class,
 * while the text still tells the real place.
 */
const historyRow = ({ place = 1, period, stadium, at }: Trophy) =>
  h(
    'div',
    { class: `so-row pc-history place-${Math.min(place, 4)}` },
    h('b', null, textCatalogue.cards.trophies.place(place)),
    h('span', { class: 'grow' }, dotted(periodWords(period), stadium && stadiumWords(stadium))),
    h('small', { class: 'soft' }, shortDate(at)),
  );

const historySheet = ({ id, count, history }: ShelfTrophy) => {
  const words = textCatalogue.cards.trophies;
  const content = h(
    'div',
    { class: 'col' },
    h('b', { class: 'yellow' }, words.wonTimes(count)),
    history.map(historyRow),
  );
  sheet(content, { title: words.historyTitle(cupWords(id).long) });
};

const story = (entry: ShelfTrophy, onFull: () => void) => {
  const words = textCatalogue.cards.trophies;
  const { long, how } = cupWords(entry.id);
  // The team is named only when `with` is a string; the false that stands there otherwise is
  // filtered out before joining.
  const times = [
    words.wonTimes(entry.count),
    typeof entry.with === 'string' && words.withTeam(translateTeamName(entry.with)),
  ];
  return cell(
    'pc-story',
    h(
      'div',
      { class: 'so-lines' },
      h('b', { class: 'yellow' }, long),
      h(
        'small',
        null,
        dotted(times.filter(Boolean).join(' '), entry.last !== null && words.lastOn(shortDate(entry.last))),
      ),
      how && h('small', { class: 'es-prose' }, words.how(how)),
    ),
    entry.history.length > 0 &&
      button(words.history, { size: 'small', icon: 'clock', onTap: () => historySheet(entry) }),
    button(words.fullScreen, { size: 'small', icon: 'search', onTap: onFull }),
  );
};

type View = ReturnType<typeof trophyShelf> & {
  self: boolean;
  picked: ShelfTrophy | undefined;
  onPick(entry: ShelfTrophy): void;
  onFull(entry: ShelfTrophy): void;
};

/**
 * `picked` must be the very object from `shelf`, because the pressed tile is found by identity; a
 * copy would leave every tile unmarked. Without `places` the podium shows the word for none.
 */
export const trophiesTab = ({ self, places, shelf, picked, onPick, onFull }: View) => {
  const { none, trophies: words } = textCatalogue.cards;
  const podium = (['first', 'second', 'third'] as const).map(place =>
    cell(
      `pc-place ${place}`,
      raw(icon('cup')),
      h('b', null, places?.[place] ?? none),
      h('small', { class: 'soft' }, words[place]),
    ),
  );
  const cups = shelf.map(entry => {
    const { name } = cupWords(entry.id);
    const art = picture({ pack: 'icons.cups', path: entry.picture }, name, 'pc-cup');
    const { el } = tile({ art, name, count: entry.count, onTap: () => onPick(entry) });
    el.setAttribute('aria-pressed', String(entry === picked));
    return el;
  });
  return tabElement(
    'trophies',
    h(
      'div',
      { class: 'so-scroll fades-below', 'data-keep': 'trophies' },
      h('div', { class: 'pc-tiles' }, podium),
      h('small', { class: 'soft es-prose' }, words.rule),
      self ? heading(words.shelfYours, words.tapYours) : heading(words.shelfHis, words.tapHis),
      cups.length > 0 && h('div', { class: 'pc-strip pc-shelf', 'data-keep': 'shelf' }, cups),
      picked
        ? story(picked, () => onFull(picked))
        : // As long as the cups haven't come, nobody is told that there are none.
          places && stateNote('cup', self ? words.emptyYours : words.emptyHis),
    ),
  );
};
