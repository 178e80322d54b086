/*
 * Ranks players and residents by medals and by gold won, and turns those rankings into prizes.
 * Reports of ended matches add to the counts and to coin_winners. When a week or season ends, its
 * jobs rebuild the ranking from those counts, ask isOwed for each prize, and then send mail,
 * trophies and fame. The calls and the news build the same rankings on demand, so no standings are
 * stored here and a change in the ranking rules shows in display and payment alike.
 */
import { clamp } from '../../../src/base/numbers.ts';
import { type Period, season, week, weekMs } from '../../../src/rules/calendar.ts';
import {
  type BoardId,
  boardTopCount,
  countsForWinCoin,
  type HallOfFameReply,
  trophyPlace,
} from '../../../src/rules/competitions/boards.ts';
import { leagueOf } from '../../../src/rules/competitions/leagues.ts';
import { isResident } from '../../../src/rules/people/people.ts';
import { now } from '../../frame/clock.ts';
import { sql } from '../../frame/database.ts';
import type { Family } from '../../frame/family.ts';
import { afterEach, isOwed } from '../../frame/jobs.ts';
import { refuse } from '../../frame/refusals.ts';
import type { PlayerReport } from '../../play/mode.ts';
import { count, countOf } from '../../players/counts.ts';
import { friendIdsOf } from '../../players/friendships.ts';
import { refOf } from '../../players/refs.ts';
import { grant } from '../../rewards/grant.ts';
import { mail } from '../../rewards/mail.ts';
import { heldCupOf } from '../held-cups.ts';
import { placeInLeague } from '../league-groups.ts';
import { prizeAt, rewardOf, trophyPlaces } from '../prizes.ts';
import { bestFirst } from '../rivals.ts';
import { addFame, type Fame, fameTable, fameWeights, honour, mostFamous, withPlace } from './fame.ts';
import { type Board, leadersOf, placeOn, rankingFor, topArena, weeksOf, winCoin } from './rankings.ts';

/**
 * Multiplies the weekly prize bands for a season: first place gets 200 * 3 = 600 cash, second and
 * third 300 each.
 */
const seasonTimes = 3;
const shownSeasons = 3;
/**
 * `least` counts the player too, so 3 means at least two friends.
 */
const friendsFirst = { least: 3, gold: 100 };
/**
 * The whole object also goes into the toparena.open mail as its parameters, so its field names
 * matter beyond this code.
 */
const arena = { level: leagueOf({ step: 7 }).minLevel, gold: 200 };
const playersAtOnce = 100;

/** Gold for a win in the Top Arena's league, from the third in a row on. */
const streakGoldFor = (wins: number) => clamp(20 * (wins - 2), 0, 100);

/**
 * No goal difference is counted for residents, so theirs is made up from their medals: 500 medals
 * show as 125.
 */
const goalDiffOf = (who: string, medals: number, period: Period) =>
  isResident(who) ? Math.round(medals / 4) : countOf(who, 'goalDiff:top', period);

/**
 * One millisecond before a season starts lies in the season before it, so each step goes back by
 * one, newest first. `many` must be a whole number from 0 up, or the recursion never meets its
 * end.
 */
const seasonsBefore = (period: Period, many: number): Period[] =>
  many === 0
    ? []
    : [season.at(period.startsAt - 1), ...seasonsBefore(season.at(period.startsAt - 1), many - 1)];

/** Nobody writes down what residents win: theirs is the fame of the weeks that the past seasons show. */
const fameOfResidents = (weeks: Period[]) => {
  // One running total for each resident over both boards and all the weeks. The first place found
  // starts from nothing: two weeks won in the Top Arena make 20 points and two golds.
  const fame = new Map<string, Fame>();
  for (const [board, name] of [
    [topArena, 'toparena'],
    [winCoin, 'wincoin'],
  ] as const) {
    // The entries are taken week by week, before flattening, so that the index starts again at 0
    // in each week. Real players keep their places in these lists but are skipped, as their fame
    // is already in the table.
    for (const [index, { who }] of weeks.flatMap(one => [...leadersOf(board, one, trophyPlaces).entries()]))
      if (isResident(who)) fame.set(who, withPlace(fame.get(who), who, name, index + 1));
  }
  return [...fame.values()];
};

/**
 * Merges the stored fame of players, which covers all time, with that of residents, worked out for
 * the seasons shown only.
 */
const hallOfFame = (player: string): HallOfFameReply => {
  const running = season.at(now());
  // The very object `running` goes into the list, because the comparison with it further down is
  // by identity.
  const seasons = [running, ...seasonsBefore(running, shownSeasons)];
  // weeksOf already leaves out weeks that have not begun. This also drops the current one, whose
  // leaders can still change.
  const ended = seasons.flatMap(weeksOf).filter(({ endsAt }) => endsAt <= now());
  const most = boardTopCount('hall_of_fame');
  // Reading only `most` players from the table is enough: residents merged in can push a player
  // down, but never bring up one from below the cut.
  const famous = bestFirst([...mostFamous(most), ...fameOfResidents(ended)]).slice(0, most);
  const me = famous.findIndex(({ who }) => who === player);
  return {
    on: true,
    rows: famous.map(({ who, value, ...medals }, index) => ({
      rank: index + 1,
      player: refOf(who),
      points: value,
      heldCup: heldCupOf(who),
      ...medals,
    })),
    me: me < 0 ? null : me,
    weights: fameWeights,
    pastSeasons: seasons.map(period => ({
      season: Number(period.label),
      weeks: weeksOf(period).map(({ label }) => label),
      // The running season shows all leaders so far, and a past one only its first three.
      top: leadersOf(topArena, period, period === running ? undefined : trophyPlaces).map(
        ({ who, value }, index) => ({
          place: index + 1,
          player: refOf(who),
          medals: value,
          gd: goalDiffOf(who, value, period),
        }),
      ),
    })),
  };
};

/**
 * Settles both boards for an ended week, each place on its own, so that a run which finds some
 * places settled can go on with the rest.
 */
const payWeek = (period: Period) => {
  const pay = (board: Board, name: BoardId, kind: 'arena' | 'wincoin') => {
    for (const [index, { who }] of leadersOf(board, period).entries()) {
      const place = index + 1;
      // Asked before anything is given, so that a place not owed gets neither mail nor trophy nor
      // fame.
      if (!isOwed(who, name, period, place)) continue;
      mail(
        who,
        'boards.prize',
        { board: name, place, period: period.key },
        rewardOf(prizeAt(board.prizes(), place)),
      );
      // honour adds the fame itself, hence the `else`: calling both would count the place twice. A
      // place in the first three that earns no trophy still brings fame.
      if (trophyPlace(name, 'all', place)) honour(who, period, { kind, place });
      else if (place <= trophyPlaces) addFame(who, kind, place);
    }
  };
  pay(topArena, 'toparena_week', 'arena');
  pay(winCoin, 'wincoin_week', 'wincoin');
};

/**
 * Only the first three of the Top Arena are paid for a season, on top of what each of its weeks
 * has paid.
 */
const paySeason = (period: Period) => {
  for (const [index, { who }] of leadersOf(topArena, period, trophyPlaces).entries()) {
    const place = index + 1;
    if (!isOwed(who, 'season', period, place)) continue;
    mail(
      who,
      'league.seasonMail',
      { season: Number(period.label), place },
      rewardOf(prizeAt(topArena.prizes(seasonTimes), place)),
    );
    // The kind 'season' has no fame weight, so this gives a trophy and leaves the Hall of Fame as
    // it is.
    honour(who, period, { kind: 'season', place });
  }
};

/**
 * Works through the week's coin winners in batches of up to 100. It returns 'more' whenever it
 * found rows, so the run that ends the work is one that finds none.
 */
const payFirstAmongFriends = (period: Period) => {
  const due = sql.all<{ player: string }>(
    'SELECT player FROM coin_winners WHERE week = ? LIMIT ?',
    period.key,
    playersAtOnce,
  );
  const goldOf = (player: string) => countOf(player, winCoin.what, period);
  for (const { player } of due) {
    const friends = friendIdsOf(player);
    // The size has to be checked apart, since `every` is true for an empty list and would reward a
    // player without friends. The comparison is strict: with two friends level at the top, neither
    // is ahead.
    const isAhead =
      friends.length + 1 >= friendsFirst.least && friends.every(friend => goldOf(friend) < goldOf(player));
    if (isAhead && isOwed(player, 'friendsFirst', period))
      mail(player, 'boards.friendsFirst', { board: 'wincoin_week' }, { gold: friendsFirst.gold });
    // The row goes whether or not a prize was due. If it stayed, the next batch would pick it
    // again and the job would never finish. Friends are compared by their counts, not by these
    // rows, so deleting one does not change the outcome for the others.
    sql.run('DELETE FROM coin_winners WHERE week = ? AND player = ?', period.key, player);
  }
  return due.length > 0 ? 'more' : undefined;
};

/** What a match in the Top Arena has brought its player there. Without medals, it has changed nothing on the board. */
const noteArenaScore = ({ player, result }: PlayerReport) => {
  const { trophies: change, streak } = result;
  if (!change || !streak) return;
  // `after` includes this win: three in a row bring 20 gold, five bring 60, and seven or more stay
  // at 100. The first two bring 0.
  const streakGold = result.result === 'win' ? streakGoldFor(streak.after) : 0;
  grant(player, { gold: streakGold }, 'toparena:streak');
  const score = countOf(player, topArena.what, week.at(now()));
  // Written onto the report that was passed in, so whoever holds that result sees the arena part
  // as well.
  result.toparena = { change, score, streak: streak.after, streakGold };
};

export const boards: Family = {
  name: 'boards',
  tables: [
    fameTable,
    'CREATE TABLE coin_winners (week TEXT NOT NULL, player TEXT NOT NULL, PRIMARY KEY (week, player)) STRICT, WITHOUT ROWID',
  ],
  jobs: [
    afterEach(week, 'boards', payWeek),
    afterEach(week, 'friendsFirst', payFirstAmongFriends),
    afterEach(season, 'boardSeasons', paySeason),
  ],
  status: () => ({ config: { toparena: { minLevel: arena.level } } }),

  rank(who) {
    // A place of 0 means none, so `||` and not `??` lets the league place step in, and turns a 0
    // there into undefined.
    const period = week.at(now());
    return placeOn(topArena, period, who) || placeInLeague(period, who) || undefined;
  },

  // A week counts when it ends after `from` and no later than `to`, so windows that follow each
  // other tell of each week once.
  stories: (from, to) =>
    weeksOf({ ...week.at(from), startsAt: from - weekMs, endsAt: to })
      .filter(({ endsAt }) => endsAt > from && endsAt <= to)
      .map(period => {
        // The first leader is read without a check, so the board of an ended week must have at
        // least one entry.
        const player = refOf(leadersOf(topArena, period, 1)[0].who);
        const params = { winner: player.name, league: 'Top Arena' };
        return {
          id: `arena-${period.label}`,
          at: period.endsAt,
          kind: 'cup',
          textKey: 'news.game.leagueWinner',
          params,
          player,
        };
      }),

  hears: {
    levelReached({ player, level }) {
      // Tests for equality, so that the levels above do not send the mail and its gold again.
      if (level === arena.level) mail(player, 'toparena.open', arena, { gold: arena.gold });
    },
    matchEnded({ mode, stadium, players }) {
      if (stadium === 'top') players.forEach(noteArenaScore);
      for (const { player, earns, result } of players) {
        // Gold counts for the board only if the player earns in this match, has won some, and the
        // mode is one that counts.
        if (!earns || !result.gold || !countsForWinCoin(mode)) continue;
        // Streak gold sits in a field of its own and is not part of this sum.
        count(player, winCoin.what, result.gold);
        // One row for each player and week, however many matches bring gold. It marks whom
        // payFirstAmongFriends has to look at.
        sql.run(
          'INSERT OR IGNORE INTO coin_winners (week, player) VALUES (?, ?)',
          week.at(now()).key,
          player,
        );
      }
    },
  },

  calls: {
    'GET /boards': ({ player, query }) => {
      const period = week.at(now());
      // Among friends `rank` is the place in the circle, while the prize follows `place` on the
      // whole board: second among friends but 40th overall shows the prize for 40th.
      const rows = rankingFor(player.id, topArena, period, String(query.friends) === 'true').map(
        ({ who, value, rank, place }) => ({
          place: rank,
          me: who === player.id,
          player: refOf(who),
          value,
          heldCup: heldCupOf(who),
          goalDiff: goalDiffOf(who, value, period),
          prizeParts: prizeAt(topArena.prizes(), place),
        }),
      );
      return { endsAt: period.endsAt, me: rows.find(({ me }) => me) ?? null, rows };
    },

    'GET /boards/hall_of_fame': ({ player }) => hallOfFame(player.id),

    'GET /boards/:board': ({ player, params: { board }, query }) => {
      // The board's name picks the span of time over which the same count is ranked. Any other
      // name is refused.
      const calendar =
        board === 'wincoin_week' ? week : board === 'wincoin_season' ? season : refuse('notFound');
      const period = calendar.at(now());
      const scope = query.scope === 'friends' ? 'friends' : 'all';
      const ranking = rankingFor(player.id, winCoin, period, scope === 'friends');
      const me = ranking.findIndex(({ who }) => who === player.id);
      // Here `me` is an index into the rows, not a row as in GET /boards. The season's ranking
      // shows no prizes, since only the weeks of this board are paid.
      return {
        on: true,
        board,
        scope,
        endsAt: period.endsAt,
        me: me < 0 ? null : me,
        rows: ranking.map(({ who, value, rank, place }) => ({
          rank,
          player: refOf(who),
          score: value,
          heldCup: heldCupOf(who),
          prize: calendar === week ? prizeAt(winCoin.prizes(), place) : [],
        })),
      };
    },
  },
};
