import type { LobbyPeople, LobbyPerson, LobbyState, Presence } from '../../src/net/hub-messages.ts';
import { levelOf } from '../levels.ts';
import { robotCount, robotOf } from '../robots.ts';
import { findPlayer } from '../state/players.ts';
import { online, presenceOf, tell } from './online.ts';

const places = 8;
const pushEveryMs = 1000;

/** Everybody who looks at a lobby stands in it, in the order in which they came. */
const standing = new Map<string, Set<string>>();
const placeOf = new Map<string, string>();
const changed = new Set<string>();
const sent = new Map<string, string>();

const wordOf: Record<Presence['state'], LobbyState> = {
  free: 'available',
  busy: 'busy',
  match: 'match',
  offline: 'offline',
};
const stateOf = (player: string) => wordOf[presenceOf(player).state];

const personOf = (id: string): LobbyPerson[] => {
  const player = findPlayer(id);
  if (!player) return [];
  const { name, nation, body } = player;
  return [{ id, name, nation, level: levelOf(player.xp), state: stateOf(id), outfit: [], look: { body } }];
};

/** Which robots stand where never changes: a figure that turned into somebody else would fade out and in. */
const robotsOf = (stadium: string, nearLevel: number, count: number): LobbyPerson[] => {
  const first = [...stadium].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % robotCount;
  return Array.from({ length: count }, (_, index) => ({
    id: null,
    ...robotOf(first + index, nearLevel),
    state: 'available',
  }));
};

const firstOf = (stadium: string) =>
  [...(standing.get(stadium) ?? [])].slice(0, places + 1).flatMap(personOf);

const seenBy = (viewer: string, stadium: string, first: LobbyPerson[]): LobbyPerson[] => {
  const people = first.filter(({ id }) => id !== viewer).slice(0, places);
  if (people.length === places) return people;
  const level = levelOf(findPlayer(viewer)?.xp ?? 0);
  return [...people, ...robotsOf(stadium, level, places - people.length)];
};

export const lobbyFor = (viewer: string, stadium: string): LobbyPeople => ({
  stadium,
  people: seenBy(viewer, stadium, firstOf(stadium)),
  me: stateOf(viewer),
});

export const peopleIn = (stadium: string) => standing.get(stadium)?.size ?? 0;

const push = (player: string, lobby: LobbyPeople, text = JSON.stringify(lobby)) => {
  if (sent.get(player) === text) return;
  sent.set(player, text);
  tell(player, 'lobby', lobby);
};

/** Tells everybody in the changed lobbies. Most of a crowd see the same eight, who are written out once. */
const pushChanges = () => {
  for (const stadium of changed) {
    const first = firstOf(stadium);
    const inFront = new Set(first.map(({ id }) => id));
    const crowd = { stadium, people: first.slice(0, places) };
    const crowdText = JSON.stringify(crowd);
    for (const viewer of standing.get(stadium) ?? []) {
      const me = stateOf(viewer);
      if (inFront.has(viewer)) push(viewer, { stadium, people: seenBy(viewer, stadium, first), me });
      else push(viewer, { ...crowd, me }, `${crowdText}${me}`);
    }
  }
  changed.clear();
};

const leave = (player: string) => {
  const stadium = placeOf.get(player);
  if (stadium === undefined) return;
  placeOf.delete(player);
  sent.delete(player);
  const people = standing.get(stadium);
  people?.delete(player);
  if (people?.size === 0) standing.delete(stadium);
  changed.add(stadium);
};

export const lobby = {
  /** The player looks at this lobby now, or at none. He is answered at once; the others hear of it a little later. */
  watch(player: string, stadium: string | null) {
    if (placeOf.get(player) !== stadium) leave(player);
    if (stadium === null) return;
    if (!standing.has(stadium)) standing.set(stadium, new Set());
    standing.get(stadium)!.add(player);
    placeOf.set(player, stadium);
    changed.add(stadium);
    sent.delete(player);
    push(player, lobbyFor(player, stadium));
  },
  open() {
    const timer = setInterval(pushChanges, pushEveryMs);
    return () => clearInterval(timer);
  },
};

online.onChange(player => {
  const stadium = placeOf.get(player);
  if (stadium !== undefined) changed.add(stadium);
});
