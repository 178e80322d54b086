// The player's friends and where they are, the requests in both directions, and the players they have blocked.
import { createSignal } from '../base/signal.ts';
import { stored } from '../base/stored.ts';
import { type Api, api } from '../net/api.ts';
import { type Hub, hub } from '../net/hub.ts';
import type { FriendList, PlayerRef, Relation } from '../rules/people/friends.ts';
import type { Presence } from '../rules/people/hub.ts';

type Parts = { api: Pick<Api, 'call'>; hub: Pick<Hub, 'on'>; now?: () => number };

/** Muted players are kept on the device, not in the player's account. */
const keptMutes = stored('penalty.social');

const readMuted = () => {
  const { muted } = Object(keptMutes.read());
  return new Set<string>(Array.isArray(muted) ? muted.filter(id => typeof id === 'string') : []);
};

const withRelation = (list: FriendList, player: PlayerRef, relation: Relation, at: number): FriendList => {
  const isOther = (entry: { player: PlayerRef }) => entry.player.id !== player.id;
  const next = {
    ...list,
    friends: list.friends.filter(isOther),
    incoming: list.incoming.filter(isOther),
    outgoing: list.outgoing.filter(isOther),
    blocked: list.blocked.filter(({ id }) => id !== player.id),
  };
  if (relation === 'friend') {
    const known = list.friends.find(entry => !isOther(entry));
    next.friends.push(known ?? { player, presence: { state: 'offline' }, since: at });
  }
  if (relation === 'requestedByMe') next.outgoing.unshift({ player, at });
  if (relation === 'requestedByThem') next.incoming.unshift({ player, at });
  if (relation === 'blocked') next.blocked.unshift(player);
  return next;
};

export const createFriendsStore = ({ api, hub, now = Date.now }: Parts) => {
  const changed = createSignal();
  const muted = readMuted();
  let data: FriendList | null = null;
  let error: unknown = null;
  let pending: Promise<FriendList | null> | null = null;
  /** Where friends have gone while the list was on its way, which may not know it yet. */
  const movedMeanwhile = new Map<string, Presence>();

  const friendOf = (id: string) => data?.friends.find(({ player }) => player.id === id);

  /** Loads the list anew even while a request is under way: that one's answer may be out of date already. */
  const reload = () => {
    const settle = (answer: FriendList | null, failure: unknown) => {
      if (pending !== loading) return null;
      pending = null;
      for (const friend of answer?.friends ?? [])
        friend.presence = movedMeanwhile.get(friend.player.id) ?? friend.presence;
      data = answer ?? data;
      error = failure;
      changed.tell();
      return answer;
    };
    movedMeanwhile.clear();
    const loading: Promise<FriendList | null> = api.call('GET /friends').then(
      answer => settle(answer, null),
      failure => settle(null, failure),
    );
    pending = loading;
    return loading;
  };

  hub.on('presence', ({ player, presence }) => {
    if (pending) movedMeanwhile.set(player, presence);
    const friend = friendOf(player);
    if (!friend) return;
    friend.presence = presence;
    changed.tell();
  });
  hub.on('notice', ({ notice: { kind } }) => {
    if (data && ['friendRequest', 'friendAccepted', 'friendsChanged'].includes(kind)) void reload();
  });

  return {
    get data() {
      return data;
    },
    /** True only when there is nothing to show. After a failed load the old list is kept. */
    get failed() {
      return !data && error !== null;
    },
    get error() {
      return error;
    },
    /** Loads the list, or waits for the request under way. Never fails: it returns null instead. */
    load: () => pending ?? reload(),
    reload,
    /** How the player stands to another one; null while the list isn't loaded. */
    relationOf(id: string): Relation | null {
      if (!data) return null;
      if (friendOf(id)) return 'friend';
      if (data.incoming.some(({ player }) => player.id === id)) return 'requestedByThem';
      if (data.outgoing.some(({ player }) => player.id === id)) return 'requestedByMe';
      return data.blocked.some(player => player.id === id) ? 'blocked' : 'none';
    },
    presenceOf: (id: string) => friendOf(id)?.presence ?? null,
    setRelation(player: PlayerRef, relation: Relation) {
      if (!data) return;
      data = withRelation(data, player, relation, now());
      changed.tell();
    },
    isMuted: (id: string) => muted.has(id),
    setMuted(id: string, on: boolean) {
      if (on) muted.add(id);
      else muted.delete(id);
      keptMutes.write({ muted: [...muted] });
      changed.tell();
    },
    onChange: changed.on,
    clear() {
      data = error = pending = null;
      changed.tell();
    },
  };
};

export const friendsStore = createFriendsStore({ api, hub });
