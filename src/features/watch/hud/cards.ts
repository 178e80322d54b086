/*
 * Builds the two cards that can cover a watched match: one while it loads, and one with its
 * result. Both show the same pair of seats, with either a word or the score between them. Nothing
 * is kept between calls, so a card for another match or result has to be built anew and put in
 * place by the caller.
 */
import './cards.css';
import { funStadiumName } from '../../../panels/fun-words.ts';
import type { WatchOpening, WatchOver } from '../../../rules/match/recording.ts';
import type { Side } from '../../../rules/match/seats.ts';
import { textCatalogue } from '../../../text/index.ts';
import { type Child, flag, h, icon, raw } from '../../../ui/index.ts';
import { stadiumName } from '../../../world/stadium/choice/rooms.ts';

export const withAct = (act: string, element: HTMLButtonElement) => {
  element.dataset.act = act;
  return element;
};

const placeOf = ({ stadiumModel, stadium }: WatchOpening) =>
  stadiumModel ? funStadiumName(stadiumModel) : stadiumName(stadium);

/**
 * `winner` may be left out or null. Neither side equals it then, so nobody gets the crown: this
 * covers the loading card as well as a draw.
 */
const duel = ({ seats }: WatchOpening, middle: string, winner?: Side | null) => {
  const who = (side: Side) =>
    h(
      'div',
      { class: side === winner ? 'wh-duellist won' : 'wh-duellist' },
      side === winner && raw(icon('crown')),
      flag(seats[side].nation),
      h('bdi', { class: 'live-ellipsis' }, seats[side].name),
    );
  return h('div', { class: 'wh-duel' }, who('home'), h('b', null, middle), who('away'));
};

export const preloadCard = (match: WatchOpening) =>
  h(
    'div',
    { class: 'ui-panel wh-card', role: 'status' },
    h('h2', null, placeOf(match)),
    duel(match, textCatalogue.fun.room.vs),
    h('p', { class: 'row soft' }, h('i', { class: 'wh-spinner' }), textCatalogue.spectate.preloadSub),
  );

export const endCard = (
  match: WatchOpening,
  { why, score, winner }: WatchOver,
  kicks: number,
  buttons: Child,
) => {
  const { stopped, over, wins, draw } = textCatalogue.spectate;
  // Only a void match gets the title of a stopped one; whatever else ended it, the title is the
  // ordinary one.
  const title = why === 'void' ? stopped : over;
  return h(
    'div',
    { class: 'ui-panel wh-card wh-end', role: 'dialog', 'aria-label': title },
    h('h2', null, title),
    duel(match, `${score.home} : ${score.away}`, winner),
    h('p', { class: 'soft' }, winner ? wins(match.seats[winner].name, placeOf(match), kicks) : draw(kicks)),
    h('div', { class: 'row' }, buttons),
  );
};
