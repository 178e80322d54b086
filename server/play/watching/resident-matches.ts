// TV's own matches: every ten minutes two residents meet. Each follows from its time alone, so none is stored.
import { minuteMs } from '../../../src/rules/calendar.ts';
import { leagueOf } from '../../../src/rules/competitions/leagues.ts';
import type { MatchEvent, Recording, WatchOpening } from '../../../src/rules/match/recording.ts';
import { sides } from '../../../src/rules/match/seats.ts';
import { lookOfRoom } from '../../../src/rules/match/stadium-looks.ts';
import { kicksEach } from '../../../src/rules/match/stadiums.ts';
import type { TvCard } from '../../../src/rules/match/tv.ts';
import { draw, wholeBetween } from '../../frame/chance.ts';
import { after, now } from '../../frame/clock.ts';
import { leagueStepOfResident } from '../../players/resident-leagues.ts';
import { allResidents, fixedChance, residentsNear } from '../../players/residents.ts';
import { itemCaps } from '../booking.ts';
import { contestantOf } from '../contestants.ts';
import { isRecorded } from '../live-match.ts';
import { playAlone } from '../shootout/alone.ts';
import { type MatchSetup, newMatch } from '../shootout/state.ts';
import { watchOpeningOf } from '../shootout/views.ts';
import type { Broadcast } from './broadcast.ts';
import { ranksIn, tvCardOf } from './tv-cards.ts';

const everyMs = 10 * minuteMs;
const keptMatches = 12;
const evenly = () => 1;

export type ResidentMatch = {
  id: string;
  step: number;
  players: string[];
  endsAt: number;
  timeline: (MatchEvent & { at: number })[];
  recording: Recording;
  card: TvCard;
};

type Making = { done: Promise<void>; match?: ResidentMatch };

const made = new Map<number, Making>();

export const forgetResidentMatches = () => made.clear();

const idOf = (turn: number) => `tv-${turn}`;

const play = async (turn: number): Promise<ResidentMatch> => {
  const luck = fixedChance('tv', turn);
  const startsAt = turn * everyMs;
  const home = draw(allResidents(), evenly, luck);
  const away = draw(
    residentsNear(home.level).filter(other => other !== home),
    evenly,
    luck,
  );
  const step = Math.max(...[home, away].map(leagueStepOfResident));
  const { stadiumId: stadium } = leagueOf({ step });
  const ground = { stadium, mode: 'league', model: lookOfRoom(stadium, startsAt).model } as const;
  const setup: MatchSetup = {
    matchId: idOf(turn),
    mode: ground.mode,
    stadium,
    seed: wholeBetween(0, 2 ** 32 - 1, luck),
    first: draw(sides, evenly, luck),
    contestants: [
      contestantOf(home.id, 'home:0', ground, away.id),
      contestantOf(away.id, 'away:0', ground, home.id),
    ],
    rules: { kicksEach, itemCaps },
  };
  const { events: timeline } = await playAlone(setup, startsAt);
  const over = timeline.find(event => event.t === 'over')!;
  const events = timeline.map(({ at: _, ...event }): MatchEvent => event).filter(isRecorded);
  const welcome = watchOpeningOf(newMatch(setup, startsAt));
  const recording = { welcome, events, over: over.msg };
  const { winner } = over.msg;
  const played = { ...recording, mode: ground.mode, step, winner, ranks: ranksIn(welcome) };
  const card = { ...tvCardOf(played), at: over.at };
  return { id: setup.matchId, step, players: [home.id, away.id], endsAt: over.at, timeline, recording, card };
};

const presentTurn = () => Math.floor(now() / everyMs);

/** The id of the latest match between residents, which may be over already. */
export const presentResidentMatchId = () => idOf(presentTurn());

/** Newest first. */
const keptTurns = () => Array.from({ length: keptMatches + 1 }, (_, back) => presentTurn() - back);

const make = (turn: number) => {
  const making: Making = {
    done: play(turn).then(
      match => void (making.match = match),
      error => {
        made.delete(turn);
        throw error;
      },
    ),
  };
  made.set(turn, making);
  return making;
};

/** Plays those that are missing, a step at a time. What follows in this file knows only those that it has made. */
export const makeResidentMatches = async () => {
  const turns = keptTurns();
  for (const turn of made.keys()) if (!turns.includes(turn)) made.delete(turn);
  for (const turn of turns) await (made.get(turn) ?? make(turn)).done;
};

/** Newest first. */
export const finishedResidentMatches = () =>
  keptTurns()
    .flatMap(turn => made.get(turn)?.match ?? [])
    .filter(({ endsAt }) => endsAt <= now())
    .slice(0, keptMatches);

const openingAfter = (opening: WatchOpening, { t, msg }: MatchEvent): WatchOpening => {
  if (t === 'round')
    return { ...opening, kick: msg.kick, shooter: msg.shooter, suddenDeath: msg.suddenDeath };
  return t === 'kick' ? { ...opening, shooter: null, score: msg.score, marks: msg.marks } : opening;
};

/** The match that is on the air now, if one is. Nothing of it is told before its moment. */
export const residentBroadcast = (): Broadcast | null => {
  const match = made.get(presentTurn())?.match;
  if (!match || match.endsAt <= now()) return null;
  const { id, step, players, timeline, recording, card } = match;
  /** Once it is followed, only what has been told has happened. */
  let told: number | null = null;
  const soFar = () => timeline.slice(0, told ?? timeline.findLastIndex(({ at }) => at <= now()) + 1);
  return {
    id,
    mode: 'league',
    step,
    players,
    ranks: { home: card.home.rank, away: card.away.rank },
    isOver: () => soFar().some(({ t }) => t === 'over'),
    opening: () => soFar().reduce(openingAfter, recording.welcome),
    eventsSoFar: () =>
      soFar()
        .map((event): MatchEvent => event)
        .filter(isRecorded),
    follow(listener) {
      let cancel = () => {};
      const awaitNext = () => {
        const index = soFar().length;
        const next = timeline[index];
        told = index;
        if (!next) return;
        cancel = after(next.at - now(), () => {
          told = index + 1;
          listener(next);
          awaitNext();
        });
      };
      awaitNext();
      return () => cancel();
    },
    tellPlayers() {},
  };
};
