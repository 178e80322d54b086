/*
 * Builds the record tab: matches and win rate, coins won, the best streak in each plain stadium,
 * recent results and the head-to-head. The figures come out of the card's profile through shared
 * summary functions, which may find nothing, so each part either shows a placeholder or is
 * dropped. Wording differs between the own card and another player's.
 */
import { headToHeadSummary, recentForm, stadiumStreaks, statsSummary } from '../../../panels/player-facts.ts';
import { formLength } from '../../../rules/people/cards.ts';
import { textCatalogue, translateName } from '../../../text/index.ts';
import { bar, COIN, groups, h, raw, statTile } from '../../../ui/index.ts';
import { loadedStadiumList } from '../../../world/stadium/choice/list.ts';
import { isPlainStadium } from '../../../world/stadium/choice/rooms.ts';
import { cell, heading, headToHeadCell, resultMarks, tabElement } from './cells.ts';
import type { CardData } from './data.ts';

const streakCells = ({ profile, subject }: CardData) => {
  const { none, record: words } = textCatalogue.cards;
  // An unloaded list counts as empty, and the whole streak section is then left out.
  const stadiums = (loadedStadiumList() ?? []).filter(({ id }) => isPlainStadium(id));
  // A best of 0 and a missing one both get the empty look, but 0 is still printed while a missing
  // one shows the placeholder.
  const cells = stadiumStreaks(profile, stadiums).map(({ name, best }) =>
    cell(
      best ? 'pc-streak' : 'pc-streak empty',
      h('span', { class: 'row' }, h('i', { class: 'pc-mark' }, words.w), h('b', null, best ?? none)),
      h('small', { class: 'soft live-ellipsis' }, translateName(name)),
    ),
  );
  return (
    cells.length > 0 && [
      heading(words.streak, subject.self ? words.streakYours : words.streakHis),
      h('div', { class: 'pc-tiles' }, cells),
    ]
  );
};

export const recordTab = (card: CardData) => {
  const { none, record: words } = textCatalogue.cards;
  const { self } = card.subject;
  const record = statsSummary(card.profile);
  // With no matches there is no rate to speak of, so the placeholder shows instead of 0%. The rate
  // is a percentage: 55 is written as such and fills the bar below to 0.55.
  const rate = record?.matches ? words.pct(record.winRate) : none;
  // Without a form the section is dropped. An empty list keeps it, with `formLength` in the
  // heading and a line that says there are no results.
  const recent = recentForm(card.profile);
  const together = !self && headToHeadSummary(card.profile);
  const last = self ? words.lastYours : words.lastHis;
  return tabElement(
    'record',
    h(
      'div',
      { class: 'so-scroll fades-below', 'data-keep': 'record' },
      heading(words.title, self ? words.subYours : words.subHis),
      h(
        'div',
        { class: 'pc-tiles' },
        statTile(words.matches, record ? groups(record.matches) : none),
        statTile(words.rate, rate),
      ),
      record &&
        cell(
          record.matches ? 'row' : 'row empty',
          h('span', null, words.rate),
          h('div', { class: 'grow' }, bar(record.matches ? record.winRate / 100 : 0).el),
          h('b', null, rate),
        ),
      record?.totalCoinsWon !== undefined &&
        cell(
          'row',
          h('span', { class: 'grow' }, words.totalCoinsWon),
          raw(COIN),
          h('b', null, groups(record.totalCoinsWon)),
        ),
      streakCells(card),
      recent && [
        heading(last(recent.length || formLength), recent.length > 0 && words.newest),
        cell('row', recent.length > 0 ? resultMarks(recent) : h('small', { class: 'soft' }, words.empty)),
      ],
      together && headToHeadCell(together),
    ),
  );
};
