// The signed-in player's friends with where they are, the requests both ways, and whom he has blocked.
import { createSignal } from '../base/signal.ts';
import { stored } from '../base/stored.ts';
import { type Api, api } from '../net/api.ts';
import { type Hub, hub } from '../net/hub.ts';
import type { FriendList, PlayerRef, Relation } from '../rules/friends.ts';

type Parts = { api: Pick<Api, 'call'>; hub: Pick<Hub, 'on'>; now?: () => number };

/** Who is muted belongs to the device, not to the player. */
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

  const friendOf = (id: string) => data?.friends.find(({ player }) => player.id === id);

  /** Asks anew: an answer that is on its way may be older than what has just happened. */
  const reload = () => {
    const settle = (answer: FriendList | null, failure: unknown) => {
      if (pending !== loading) return null;
      pending = null;
      data = answer ?? data;
      error = failure;
      changed.tell();
      return answer;
    };
    const loading: Promise<FriendList | null> = api.call('GET /friends').then(
      answer => settle(answer, null),
      failure => settle(null, failure),
    );
    pending = loading;
    return loading;
  };

  hub.on('presence', ({ player, presence }) => {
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
    /** Only while there is nothing to show: old data stays through a failed load. */
    get failed() {
      return !data && error !== null;
    },
    get error() {
      return error;
    },
    /** Never fails; null then. */
    load: () => pending ?? reload(),
    reload,
    /** null while nothing is loaded. */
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
