// What TV says of a match.
import { LEAGUES, leagueName, leagueOf } from '../../../src/rules/competitions/leagues.ts';
import type { RecordedEvent, WatchKick, WatchOpening } from '../../../src/rules/match/recording.ts';
import { type MatchMode, type Side, sides, swapSide } from '../../../src/rules/match/seats.ts';
import type { TvCard, TvPlayer, TvTag } from '../../../src/rules/match/tv.ts';
import { kicksIn } from '../../../src/rules/match/watch.ts';
import { idOfSeat } from '../../../src/rules/people/people.ts';
import { allFamilies } from '../../frame/family.ts';

export type Played = {
  mode: MatchMode;
  step: number;
  welcome: WatchOpening;
  events: readonly RecordedEvent[];
  winner: Side | null;
  ranks: Ranks;
};

/** This week's place of each side. */
export type Ranks = Partial<Record<Side, number>>;

const comebackFrom = 2;

const tagsOf = ({ step, welcome, winner }: Played, kicks: WatchKick[]): TvTag[] => {
  const regular = 2 * welcome.kicksEach;
  const earned = {
    suddenDeath: kicks.length > regular,
    comeback:
      winner !== null && kicks.some(({ score }) => score[swapSide(winner)] - score[winner] >= comebackFrom),
    thriller: winner !== null && kicks.length === regular,
    topRank: step === LEAGUES.length,
    woodwork: kicks.some(({ outcome }) => outcome === 'post' || outcome === 'crossbar'),
    items: kicks.some(({ items }) => items?.length),
  } satisfies Partial<Record<TvTag, boolean>>;
  return (Object.keys(earned) as (keyof typeof earned)[]).filter(tag => earned[tag]);
};

const rankOf = (who: string | null) =>
  who === null ? undefined : allFamilies().flatMap(({ rank }) => rank?.(who) ?? [])[0];

/** It takes several look-ups a player: worked out once for a match that many see in their lists. */
export const ranksIn = ({ seats, rosters }: WatchOpening): Ranks =>
  rosters ? {} : Object.fromEntries(sides.map(side => [side, rankOf(idOfSeat(seats[side]))])); // Two together have none.

const playerOf = ({ welcome, ranks }: Played, side: Side): TvPlayer => {
  const { name, nation, level } = welcome.seats[side];
  return { name, nation, level: level ?? 1, rank: ranks[side] };
};

export const tvCardOf = (played: Played): TvCard => {
  const { mode, step, welcome, events, winner } = played;
  const kicks = kicksIn(events);
  return {
    kind: 'replay',
    id: welcome.matchId,
    isPrivate: false,
    stadium: welcome.stadium,
    league: leagueOf({ step }).id,
    leagueName: leagueName({ step }),
    mode,
    tags: tagsOf(played, kicks),
    home: playerOf(played, 'home'),
    away: playerOf(played, 'away'),
    score: kicks.at(-1)?.score ?? { home: 0, away: 0 },
    kicks: kicks.length,
    winner,
  };
};

/** Worth showing to those who didn't play it. */
export const isFeatured = ({ isPrivate, tags, score }: TvCard) =>
  !isPrivate && (tags.some(tag => tag !== 'items') || Math.abs(score.home - score.away) <= 1);
