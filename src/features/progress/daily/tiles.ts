/*
 * Draws one day of the daily gift as a tile, in a form for each of the two sheets. Both turn the
 * reward into lines and give the first line the main place. The state of the day goes into the
 * class name, and a day that was taken gets a tick.
 */
import { lineArtElement } from '../../../panels/rewards/cards.ts';
import { type RewardLine, rewardLines } from '../../../panels/rewards/lines.ts';
import { specialItemName } from '../../../panels/rewards/names.ts';
import type { DailyTile } from '../../../rules/progress/daily.ts';
import { textCatalogue } from '../../../text/index.ts';
import { CASH, COIN, h, icon, raw } from '../../../ui/index.ts';

const tick = () => h('i', { class: 'pg-tick' }, raw(icon('check')));

/**
 * An item goes by its special name if it has one, a box by its text, and the other kinds by their
 * amount alone.
 */
const shortRewardWord = (line: RewardLine) => {
  if (line.kind === 'item') return specialItemName(line.item) ?? line.text;
  return line.kind === 'box' ? line.text : String(line.amount);
};

/** A day in the sheet of awards. A big one also lists what comes with its first prize; a missed one is empty. */
export const dayTile = ({ day, state, reward }: DailyTile, big: boolean, isToday: boolean) => {
  const words = textCatalogue.progress101.daily;
  // With no lines, first is undefined and the art and word are left out. A small tile shows
  // further prizes as art without words, the text being only in the title.
  const [first, ...more] = state === 'missed' ? [] : rewardLines(reward);
  return h(
    'div',
    { class: `pg101-day ${isToday ? 'today' : state}${big ? ' big' : ''}` },
    h('span', { class: 'pg101-day-label' }, big && isToday ? words.today(day) : words.day(day)),
    first && [lineArtElement(first), h('b', { class: 'pg101-day-word' }, shortRewardWord(first))],
    (big || more.length > 0) &&
      h(
        'span',
        { class: 'pg101-day-more' },
        more.map(line => h('span', { title: line.text }, lineArtElement(line), big && shortRewardWord(line))),
      ),
    state === 'taken' && tick(),
  );
};

/**
 * A kind without an entry here gets the star. The gift stands for a day without any reward line.
 */
const marks: { [_ in RewardLine['kind']]?: string } = { gold: COIN, cash: CASH, item: icon('bolt') };

const dayIcon = (first: RewardLine | undefined) =>
  raw(first ? (marks[first.kind] ?? icon('star')) : icon('gift'));

const dayWord = (first: RewardLine | undefined) => {
  if (!first) return textCatalogue.progress.reward.nothing;
  return first.kind === 'gold' || first.kind === 'cash' ? String(first.amount) : first.text;
};

/** A day in the sheet on which the player collects the gift. */
export const dayCard = ({ day, state, reward }: DailyTile) => {
  // Unlike dayTile, this shows the first prize of a missed day too, and passes over further
  // prizes.
  const first = rewardLines(reward).at(0);
  return h(
    'div',
    { class: `pg101-day big ${state}` },
    h('span', { class: 'pg101-day-label' }, textCatalogue.progress.daily.day(day)),
    h('span', { class: 'pg101-item-art pg-day-mark' }, dayIcon(first)),
    h('b', { class: 'pg101-day-word' }, dayWord(first)),
    state === 'taken' && tick(),
  );
};
