import type { Unsubscribe } from '../../../src/base/signal.ts';
import type { MatchMessage } from '../../../src/rules/match/messages.ts';
import type { MatchEvent, RecordedEvent, WatchOpening } from '../../../src/rules/match/recording.ts';
import type { MatchMode } from '../../../src/rules/match/seats.ts';
import { leagueStepOf } from '../../locker/stats.ts';
import { playerOf } from '../../players/players.ts';
import type { LiveMatch } from '../live-match.ts';
import { watchOpeningOf } from '../shootout/views.ts';
import { type Ranks, ranksIn } from './tv-cards.ts';

/** A running match as its watchers get it, whether players play it or only residents do. */
export type Broadcast = {
  id: string;
  mode: MatchMode;
  /** The league that TV shows it in. */
  step: number;
  /** The ids of those who play, the home side first. */
  players: string[];
  /** As they stood when it began. */
  ranks: Ranks;
  isOver(): boolean;
  /** How it stands now. */
  opening(): WatchOpening;
  eventsSoFar(): readonly RecordedEvent[];
  follow(listener: (event: MatchEvent) => void): Unsubscribe;
  tellPlayers(message: MatchMessage): void;
};

export const highestLeagueOf = (players: string[]) =>
  Math.max(...players.map(id => leagueStepOf(playerOf(id))));

const newBroadcast = (live: LiveMatch): Broadcast => {
  const { setup, players: booked } = live.booking;
  const players = booked.map(({ player }) => player);
  return {
    id: setup.matchId,
    mode: setup.mode,
    step: highestLeagueOf(players),
    players,
    ranks: ranksIn(watchOpeningOf(live.state)),
    isOver: () => live.state.ending !== null,
    opening: () => watchOpeningOf(live.state),
    eventsSoFar: () => live.events,
    follow: live.happening.on,
    tellPlayers(message) {
      for (const { slot } of booked) live.said.tell(slot, message);
    },
  };
};

const made = new WeakMap<LiveMatch, Broadcast>();

/** Every lobby asks what is on, and finding leagues and places takes many look-ups: once a match is enough. */
export const broadcastOf = (live: LiveMatch) => {
  const broadcast = made.get(live) ?? newBroadcast(live);
  made.set(live, broadcast);
  return broadcast;
};
