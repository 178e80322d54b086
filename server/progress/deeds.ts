// What a player has done in a match, counted for tasks, achievements and the pass.
import { day } from '../../src/rules/calendar.ts';
import type { WatchKick } from '../../src/rules/match/recording.ts';
import { type Side, swapSide } from '../../src/rules/match/seats.ts';
import { now } from '../frame/clock.ts';
import type { Family } from '../frame/family.ts';
import { leagueStepOf } from '../locker/stats.ts';
import type { MatchReport, PlayerReport } from '../play/mode.ts';
import { fansOf } from '../play/standing.ts';
import { type Counted, count, countBest, countOf } from '../players/counts.ts';
import { playerOf } from '../players/players.ts';

/** No shootout that is won ends with exactly ten goals, so more count too. */
const highScore = 10;

const kicksOf = ({ recording }: MatchReport) =>
  recording.events.flatMap(({ t, msg }) => (t === 'kick' ? [msg] : []));

const wentWell = ({ shooter, goal, outcome }: WatchKick, side: Side) =>
  shooter === side ? goal : outcome === 'saved';

const longestSaveRun = (kicks: WatchKick[], side: Side) => {
  let run = 0;
  const runs = kicks
    .filter(({ shooter }) => shooter !== side)
    .map(kick => (run = wentWell(kick, side) ? run + 1 : 0));
  return Math.max(0, ...runs);
};

export type Deeds = { [_ in Counted]?: number };

/** Those that the match has counted by itself. */
export const basicDeedsOf = ({ goals, saves, result }: PlayerReport): Deeds => ({
  plays: Number(!result.quit),
  wins: Number(result.result === 'win'),
  goals,
  saves,
});

export const deedsOf = (match: MatchReport, { side, result, extra }: PlayerReport): Deeds => {
  const kicks = kicksOf(match);
  const { welcome, over } = match.recording;
  const [won, lost] = [result.result === 'win', result.result === 'loss' && !result.quit];
  // A match that the opponent has left doesn't count as a clean sheet.
  const played = match.ending.reason === 'normal';
  const clean = played && over.score[swapSide(side)] === 0;
  const high = over.score.home + over.score.away >= highScore;
  const used = kicks.flatMap(kick =>
    (kick.items ?? []).filter(item => item.side === side).map(({ item }) => ({ item, kick })),
  );
  const deeds: Deeds = {
    losses: Number(lost),
    cleanSheets: Number(clean),
    shutouts: Number(won && clean),
    suddenWins: Number(won && kicks.length > 2 * welcome.kicksEach),
    'wins:highScore': Number(won && high),
    'losses:highScore': Number(lost && high),
    [`wins:${match.mode}`]: Number(won),
    'plays:cup': Number(match.mode === 'cup' && !result.quit),
    'plays:legend': Number(match.mode === 'legend' && !result.quit),
    goldWon: won ? (result.gold ?? 0) : 0,
    fansWon: Math.max(0, extra.fans ?? 0),
    items: used.length,
    itemHits: used.filter(({ kick }) => wentWell(kick, side)).length,
  };
  for (const { item } of used) deeds[`items:${item}`] = used.filter(one => one.item === item).length;
  return deeds;
};

const countOnceADay = (player: string, what: Counted) => {
  if (countOf(player, what, day.at(now())) === 0) count(player, what);
};

/** A win in a higher league counts for those below: nobody can go back down for them. */
const leagueFloors = { first: 2, prime: 4 };

const countMatch = (match: MatchReport, report: PlayerReport) => {
  const { player, side, result } = report;
  for (const [what, amount] of Object.entries(deedsOf(match, report))) count(player, what as Counted, amount);
  if (!result.quit) countOnceADay(player, 'daysPlayed');
  countBest(player, 'saveRun', longestSaveRun(kicksOf(match), side));
  if (result.result !== 'win') return;
  countBest(player, 'streak', result.streak?.after ?? 0);
  countBest(player, 'mostFans', fansOf(player));
  const step = leagueStepOf(playerOf(player));
  for (const [league, floor] of Object.entries(leagueFloors))
    if (step >= floor) count(player, `wins:${league}League`);
};

export const deeds: Family = {
  name: 'deeds',
  hears: {
    matchEnded(match) {
      for (const report of match.players) if (report.earns) countMatch(match, report);
    },
    hubJoined: ({ player }) => countOnceADay(player, 'daysSeen'),
    // The player may have stayed in the hub over midnight.
    counted: ({ player, what }) => what === 'dailyGifts' && countOnceADay(player, 'daysSeen'),
  },
};
