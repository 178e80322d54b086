import { minuteMs } from '../../src/rules/calendar.ts';
import { leagueOf } from '../../src/rules/competitions/leagues.ts';
import { isStadiumId } from '../../src/rules/match/stadiums.ts';
import { hiddenPage, isWatching, type Presence } from '../../src/rules/people/hub.ts';
import {
  type LobbyPeople,
  type LobbyPerson,
  type LobbyState,
  lobbyPlaces,
} from '../../src/rules/people/lobby.ts';
import { seatIdOf } from '../../src/rules/people/people.ts';
import { shuffled } from '../frame/chance.ts';
import { every, now } from '../frame/clock.ts';
import type { Family } from '../frame/family.ts';
import { personOf } from '../locker/person.ts';
import { leagueStepOfPerson } from '../locker/stats.ts';
import { streakOf } from '../play/standing.ts';
import { activityOf, presenceOf, tellMany } from '../players/online.ts';
import { playerOf } from '../players/players.ts';
import { fixedChance, residentsNear } from '../players/residents.ts';
import { medalsOf } from '../teams/roster.ts';

const pushEveryMs = 1000;

/** Pages that were left open would fill the row in time, and newcomers would find nobody to challenge. */
const standsUnseenMs = 5 * minuteMs;

/** The lobby that each player's page shows, whether or not they look at it. */
const placeOf = new Map<string, string>();
/** Who stands in each lobby, in the order in which they came. */
const standing = new Map<string, Set<string>>();
/** When each player last saw their page. */
const seenAt = new Map<string, number>();
const changed = new Set<string>();
const sent = new Map<string, string>();

const wordOf: Record<Presence['state'], LobbyState> = {
  free: 'available',
  busy: 'busy',
  match: 'match',
  offline: 'offline',
};
/**
 * A player's state as they are told it themselves: which screen they look at doesn't count, as it does for others.
 */
const stateOf = (player: string) => wordOf[activityOf(player).state];

const standingAs = (id: string, presence = presenceOf(id)): LobbyPerson => {
  const { name, nation, level, outfit, look } = personOf(id);
  const doing = { state: wordOf[presence.state], ...(isWatching(presence) && { watching: true }) };
  const league = leagueOf({ step: leagueStepOfPerson({ id, level }) }).id;
  return { ...seatIdOf(id), name, nation, level, league, medals: medalsOf(id), ...doing, outfit, look };
};

/** The poses of the robots in a row. In this order no two neighbours stand alike. */
const robotPoses = ['streak', 'stand', 'sit', 'stand'] as const;

/** Which robots stand where never changes: a figure that turned into somebody else would fade out and in. */
const robotsOf = (stadium: string, nearLevel: number, count: number) =>
  shuffled(residentsNear(Math.max(2, nearLevel)), fixedChance('lobby', stadium))
    .slice(0, count)
    .map(({ id }, place) => ({
      ...standingAs(id, { state: 'free' }),
      pose: robotPoses[place % robotPoses.length],
    }));

/** From this many wins in a row on, a player stands in a pose that shows it. */
const proudStreak = 3;

const playerIn = (stadium: string, id: string): LobbyPerson => ({
  ...standingAs(id),
  pose: streakOf(id, stadium) >= proudStreak ? 'streak' : 'stand',
});

/** Who is in front in each lobby, until the next round of news: many ask for the same ones. */
const fronts = new Map<string, LobbyPerson[]>();

const firstOf = (stadium: string) => {
  const front =
    fronts.get(stadium) ??
    [...(standing.get(stadium) ?? [])].slice(0, lobbyPlaces + 1).map(id => playerIn(stadium, id));
  fronts.set(stadium, front);
  return front;
};

const seenBy = (viewer: string, stadium: string, first: LobbyPerson[]): LobbyPerson[] => {
  const people = first.filter(({ id }) => id !== viewer).slice(0, lobbyPlaces);
  if (people.length === lobbyPlaces) return people;
  const { level } = playerOf(viewer);
  return [...people, ...robotsOf(stadium, level, lobbyPlaces - people.length)];
};

export const lobbyFor = (viewer: string, stadium: string): LobbyPeople => ({
  stadium,
  people: seenBy(viewer, stadium, firstOf(stadium)),
  me: stateOf(viewer),
});

/** With the player who asks, as they are there when they read it. */
export const peopleIn = (stadium: string, reader: string) => {
  const people = standing.get(stadium);
  const isBack = placeOf.get(reader) === stadium && !people?.has(reader);
  return (people?.size ?? 0) + Number(isBack);
};

/** Tells these players of a lobby that looks the same to all of them, except those who know it as it stands. */
const push = (players: string[], lobby: LobbyPeople) => {
  const text = JSON.stringify(lobby);
  const unaware = players.filter(player => sent.get(player) !== text);
  for (const player of unaware) sent.set(player, text);
  if (unaware.length > 0) tellMany(unaware, 'lobby', lobby);
};

const stepIn = (player: string, stadium: string) => {
  if (!standing.has(stadium)) standing.set(stadium, new Set());
  standing.get(stadium)!.add(player);
  changed.add(stadium);
};

const stepOut = (player: string, stadium: string) => {
  const people = standing.get(stadium);
  people?.delete(player);
  if (people?.size === 0) standing.delete(stadium);
  changed.add(stadium);
};

/** Whoever plays, searches or watches counts as there also while their page is hidden. */
const isThere = (player: string) =>
  now() < (seenAt.get(player) ?? 0) + standsUnseenMs || activityOf(player).state !== 'free';

const noteWhoIsThere = () => {
  for (const [player, stadium] of placeOf) {
    const stands = standing.get(stadium)?.has(player) ?? false;
    if (isThere(player) !== stands) (stands ? stepOut : stepIn)(player, stadium);
  }
};

/**
 * Tells everybody in the changed lobbies. Whoever stands in front sees the others there; the rest of a crowd all see
 * the same eight.
 */
const pushChanges = () => {
  noteWhoIsThere();
  fronts.clear();
  for (const stadium of changed) {
    const everybody = [...(standing.get(stadium) ?? [])];
    const crowd = everybody.splice(lobbyPlaces + 1);
    for (const viewer of everybody) push([viewer], lobbyFor(viewer, stadium));
    const people = firstOf(stadium).slice(0, lobbyPlaces);
    for (const [me, viewers] of Map.groupBy(crowd, stateOf)) push(viewers, { stadium, people, me });
  }
  changed.clear();
};

const leave = (player: string) => {
  const stadium = placeOf.get(player);
  if (stadium === undefined) return;
  placeOf.delete(player);
  sent.delete(player);
  stepOut(player, stadium);
};

/**
 * The player looks at this lobby now, and is answered at once. The others hear of it with the next round of news, and
 * so does a player who stands there already.
 */
const enter = (player: string, stadium: string) => {
  if (placeOf.get(player) === stadium) {
    changed.add(stadium);
    sent.delete(player);
    return;
  }
  leave(player);
  placeOf.set(player, stadium);
  seenAt.set(player, now());
  stepIn(player, stadium);
  sent.delete(player);
  push([player], lobbyFor(player, stadium));
};

const noteChange = ({ player }: { player: string }) => {
  const stadium = placeOf.get(player);
  if (stadium !== undefined) changed.add(stadium);
};

export const lobby: Family = {
  name: 'lobby',
  starts() {
    fronts.clear();
    every(pushEveryMs, pushChanges);
  },
  hears: {
    presenceChanged: noteChange,
    personChanged: noteChange,
    levelReached: noteChange,
    hubLeft({ player }) {
      leave(player);
      seenAt.delete(player);
    },
  },
  hub: {
    screen({ player, body: { name } }) {
      if (name !== hiddenPage) seenAt.set(player.id, now());
    },
    watch: ({ player, body: { topic, stadium } }) => {
      if (topic !== 'lobby') leave(player.id);
      else if (isStadiumId(stadium)) enter(player.id, stadium);
    },
  },
};
