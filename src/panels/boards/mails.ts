// The texts of the mails that bring the prizes of leagues and boards.

import { ownEntry } from '../../base/own-entry.ts';
import { spaced, textCatalogue } from '../../text/index.ts';
import type { Fields } from '../../text/twin.ts';
import type { MailTexts } from '../mail-words.ts';
import { leagueName, periodDate } from './words.ts';

const { boards } = textCatalogue;
const { mail } = boards;

const placeOf = ({ place }: Fields) =>
  Number.isFinite(Number(place)) && Number(place) > 0 ? boards.ordinal(Number(place)) : '';

const boardName = (board: unknown) => ownEntry(boards.boardNames, String(board)) ?? boards.title;
const arenaBoardName = ({ board = 'score' }: Fields) => boardName(`toparena_${board}`);
const leagueOfMail = ({ league }: Fields) => leagueName(String(league ?? ''));

const periodWords = (period: unknown) => {
  const start = periodDate(period);
  return start ? (start.kind === 'week' ? boards.weekOf : boards.dayOf)(start.date) : '';
};

const prizeNote = ({ part, colour, inCollection, tier }: Fields) => {
  if (part === 'shirt') return boards.shirtNote(String(tier));
  if (part !== 'box') return null;
  const word = ownEntry(boards.boxColours, String(colour)) ?? String(colour ?? '');
  return inCollection === true
    ? textCatalogue.collection.boxInCollection(word)
    : boards.boxAsCash(word).replace('  ', ' ');
};

const withNote = (sentence: string, params: Fields) => spaced(sentence, prizeNote(params));

export const prizeMailTitles: MailTexts = {
  'fanLeague.prize': params => mail.fanLeagueTitle(leagueOfMail(params), placeOf(params)),
  'boards.prize': params => mail.boardTitle(boardName(params.board), placeOf(params)),
  'boards.friendsFirst': () => mail.friendsTitle,
  'toparena.open': () => mail.arenaOpenTitle,
  'toparena.prize': params => mail.arenaPrizeTitle(arenaBoardName(params), placeOf(params)),
};

export const prizeMailBodies: MailTexts = {
  'fanLeague.prize': params =>
    withNote(mail.fanLeagueBody(leagueOfMail(params), placeOf(params), periodWords(params.week)), params),
  'boards.prize': params =>
    withNote(mail.boardBody(boardName(params.board), placeOf(params), periodWords(params.period)), params),
  'boards.friendsFirst': ({ board }) => mail.friendsBody(boardName(board)),
  'toparena.open': ({ level, gold }) => mail.arenaOpenBody(Number(level) || 0, Number(gold) || 0),
  'toparena.prize': params =>
    withNote(
      mail.arenaPrizeBody(arenaBoardName(params), placeOf(params), Number(params.number) || 1),
      params,
    ),
};
