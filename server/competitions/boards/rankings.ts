// The two boards of all players: medals won in the Top Arena, and gold won in open matches.
import { type Period, week } from '../../../src/rules/calendar.ts';
import { type BoardId, boardTopCount } from '../../../src/rules/competitions/boards.ts';
import type { PrizeBand } from '../../../src/rules/competitions/leagues.ts';
import { now } from '../../frame/clock.ts';
import { type Counted, countOf, howManyHaveMore, top } from '../../players/counts.ts';
import { friendIdsOf } from '../../players/friendships.ts';
import { residentsInArena } from '../../players/resident-leagues.ts';
import { partsOf } from '../prizes.ts';
import { bestFirst, rivalsOf, type Score } from '../rivals.ts';

/**
 * What sets one board apart from another: the count that ranks players, the residents' scores for
 * one week, how many rows it shows, and its prize bands, multiplied by `times`.
 */
export type Board = {
  what: Counted;
  rivals: (period: Period) => readonly Score[];
  places: number;
  prizes: (times?: number) => PrizeBand[];
};

/**
 * The bands must join without gaps from first place to the last one shown. With a share of 0.5 the
 * top prize is 100 cash, and places from 11 on get 150 gold.
 */
const prizesOf =
  (board: BoardId, share: number) =>
  (times = 1): PrizeBand[] => [
    { places: [1, 1], parts: partsOf({ cash: 200 * share * times }) },
    { places: [2, 3], parts: partsOf({ cash: 100 * share * times }) },
    { places: [4, 10], parts: partsOf({ cash: 50 * share * times }) },
    { places: [11, boardTopCount(board)], parts: partsOf({ gold: 300 * share * times }) },
  ];

export const topArena: Board = {
  what: 'medals:top',
  rivals: residentsInArena,
  places: boardTopCount('toparena_week'),
  prizes: prizesOf('toparena_week', 1),
};
export const winCoin: Board = {
  what: 'openGold',
  rivals: period => rivalsOf({ name: 'wincoin', size: 60, best: 12_000, minLevel: 11 }, period),
  places: boardTopCount('wincoin_week'),
  prizes: prizesOf('wincoin_week', 0.5),
};

/** The weeks of a period that have begun. */
export const weeksOf = (period: Period) => {
  // Each step jumps to the end of the week just added, which is the start of the next. If the
  // period starts in the middle of a week, that whole week is still included.
  const weeks: Period[] = [];
  for (let at = period.startsAt; at < period.endsAt && at <= now(); at = week.at(at).endsAt)
    weeks.push(week.at(at));
  return weeks;
};

/**
 * Residents have scores by the week only, so a longer period adds them up: 300 in one week and 200
 * in the next rank as 500.
 */
const residentsOn = ({ rivals }: Board, period: Period): Score[] =>
  [...Map.groupBy(weeksOf(period).flatMap(rivals), ({ who }) => who)].map(([who, scores]) => ({
    who,
    value: scores.reduce((sum, { value }) => sum + value, 0),
  }));

/**
 * Each side is sorted together after taking the top `most` players, which is enough because
 * residents can only push them down.
 */
export const leadersOf = (board: Board, period: Period, most = board.places) =>
  bestFirst([
    ...top(board.what, period, most).map(({ player, value }) => ({ who: player, value })),
    ...residentsOn(board, period),
  ]).slice(0, most);

/** `place` is the one on the whole board, also among friends; 0 for none. */
export type Ranked = Score & { rank: number; place: number };

/**
 * Finds a player's place even below the leaders. It is 0 for one who is not among them and has won
 * nothing.
 */
const rankedAlone = (board: Board, period: Period, who: string, leaders: Score[]): Ranked => {
  const value = countOf(who, board.what, period);
  // A function, so that this counting is done only for a player with a score who is not among the
  // leaders.
  const above = () =>
    howManyHaveMore(board.what, period, value) +
    residentsOn(board, period).filter(other => other.value > value).length;
  // findIndex gives -1 for no match, which becomes 0 and passes on to the second half. A player
  // level with the last of 100 leaders may have only 99 above; the maximum makes that place 101
  // instead of one already taken.
  const place =
    leaders.findIndex(leader => leader.who === who) + 1 ||
    (value > 0 ? Math.max(leaders.length, above()) + 1 : 0);
  return { who, value, rank: place, place };
};

/** 0 for none. */
export const placeOn = (board: Board, period: Period, who: string) =>
  rankedAlone(board, period, who, leadersOf(board, period)).place;

/** The leaders and, after them, whoever asks; or, of them and their friends, those who have won something. */
export const rankingFor = (player: string, board: Board, period: Period, amongFriends: boolean): Ranked[] => {
  const leaders = leadersOf(board, period);
  if (amongFriends) {
    const circle = [player, ...friendIdsOf(player)].map(who => ({
      who,
      value: countOf(who, board.what, period),
    }));
    // Friends below the leaders get `place` 0, even if they have a score.
    return bestFirst(circle.filter(({ value }) => value > 0)).map((score, index) => ({
      ...score,
      rank: index + 1,
      place: leaders.findIndex(({ who }) => who === score.who) + 1,
    }));
  }
  const rows = leaders.map((leader, index) => ({ ...leader, rank: index + 1, place: index + 1 }));
  const own = rankedAlone(board, period, player, leaders);
  // Leaders have a place within the rows, and one without a score has 0, so neither is added
  // again. Only a player placed below gets the extra row at the end.
  return own.place > rows.length ? [...rows, own] : rows;
};
