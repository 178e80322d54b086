import { type FriendList, PLAYER_REPORT_REASONS, type Relation } from '../../src/rules/people/friends.ts';
import type { Presence } from '../../src/rules/people/hub.ts';
import { isResident } from '../../src/rules/people/people.ts';
import { now } from '../frame/clock.ts';
import { sql } from '../frame/database.ts';
import type { Family } from '../frame/family.ts';
import { oneOf, read, text, type Unchecked } from '../frame/fields.ts';
import { happened } from '../frame/happenings.ts';
import { noneAhead } from '../frame/jobs.ts';
import { refuse } from '../frame/refusals.ts';
import { findPerson } from '../locker/person.ts';
import { recentOpponentsOf } from '../play/records.ts';
import {
  block,
  blockedBy,
  createAskerLimit,
  createStrangerLimit,
  refuseIfBlocked,
  refuseIfPestering,
  unblock,
} from '../players/blocks.ts';
import { friendIdsOf, friendsOf, incomingOf, outgoingOf, type Tie } from '../players/friendships.ts';
import { online, presenceOf, tell, tellUnread } from '../players/online.ts';
import type { Player } from '../players/players.ts';
import { otherPlayer, refOf } from '../players/refs.ts';
import { complain } from './complaints.ts';

const mostFriends = 100;

const wishes = (player: string, other: string) =>
  sql.one('SELECT 1 FROM friend_wishes WHERE player = ? AND other = ?', player, other) !== undefined;

export const relationOf = (me: string, other: string): Relation => {
  if (blockedBy(me).includes(other)) return 'blocked';
  if (wishes(me, other)) return wishes(other, me) ? 'friend' : 'requestedByMe';
  return wishes(other, me) ? 'requestedByThem' : 'none';
};

/** With the time at which somebody was last here, once they have gone. */
export const shownPresenceOf = (player: string): Presence => {
  const presence = presenceOf(player);
  if (presence.state !== 'offline') return presence;
  return {
    ...presence,
    ...sql.one<Pick<Presence, 'lastOnline'>>(
      'SELECT at AS lastOnline FROM last_online WHERE player = ?',
      player,
    ),
  };
};

const listOfFriends = (me: string): FriendList => {
  const request = ({ id, at }: Tie) => ({ player: refOf(id), at });
  return {
    friends: friendsOf(me).map(({ id, at }) => ({
      player: refOf(id),
      presence: shownPresenceOf(id),
      since: at,
    })),
    incoming: incomingOf(me).map(request),
    outgoing: outgoingOf(me).map(request),
    blocked: blockedBy(me).map(refOf),
    limit: mostFriends,
  };
};

/** Enough to ask a whole team's worth of friends in one go. */
const countRequest = createAskerLimit(20);
const countRequestTo = createStrangerLimit(10);

const wishFor = ({ id: me, name }: Player, other: string) => {
  refuseIfBlocked(me, other);
  if (wishes(me, other)) refuse('already');
  const accepts = wishes(other, me);
  const full = accepts
    ? [me, other].some(one => friendsOf(one).length >= mostFriends)
    : friendsOf(me).length + outgoingOf(me).length >= mostFriends;
  if (full) refuse('full', { limit: mostFriends });
  if (!accepts) {
    countRequest(me);
    refuseIfPestering(me, other);
    try {
      countRequestTo(other);
    } catch (refusal) {
      refuseIfPestering(me, other, -1);
      throw refusal;
    }
  }
  sql.run('INSERT INTO friend_wishes (player, other, at) VALUES (?, ?, ?)', me, other, now());
  sql.run('UPDATE friend_wishes SET at = ? WHERE player = ? AND other = ?', now(), other, me);
  tell(
    other,
    'notice',
    accepts ? { kind: 'friendAccepted', by: { name } } : { kind: 'friendRequest', from: { name } },
  );
};

const part = (me: string, other: string) => {
  if (wishes(me, other) || wishes(other, me)) tell(other, 'notice', { kind: 'friendsChanged' });
  sql.run(
    'DELETE FROM friend_wishes WHERE (player = ?1 AND other = ?2) OR (player = ?2 AND other = ?1)',
    me,
    other,
  );
};

/** A call that changes how two players stand to each other. */
const between =
  <Body extends Unchecked<{ player: string }>>(change: (me: Player, other: string, body: Body) => unknown) =>
  ({ player, body }: { player: Player; body: Body }) => {
    const other = otherPlayer(player.id, text()(body.player, 'player'));
    change(player, other, body);
    for (const one of [player.id, other]) tellUnread(one);
    return { relation: relationOf(player.id, other) };
  };

export const friends: Family = {
  name: 'friends',
  tables: [
    `CREATE TABLE friend_wishes (
      player TEXT NOT NULL REFERENCES players,
      other TEXT NOT NULL REFERENCES players,
      at INTEGER NOT NULL,
      PRIMARY KEY (player, other)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX friend_wishes_by_other ON friend_wishes (other);
    CREATE TABLE last_online (player TEXT PRIMARY KEY REFERENCES players, at INTEGER NOT NULL) STRICT, WITHOUT ROWID`,
  ],
  starts() {
    noneAhead('friend_wishes', 'at');
    noneAhead('last_online', 'at');
  },
  me: ({ id }) => ({ friendRequests: incomingOf(id).length }),
  unread: ({ id }) => ({ friends: incomingOf(id).length }),
  hears: {
    presenceChanged({ player }) {
      const all = friendIdsOf(player);
      // Only friends are shown it, and most who come and go have none: that saves the write.
      if (all.length > 0 && !online.has(player))
        sql.run('INSERT OR REPLACE INTO last_online (player, at) VALUES (?, ?)', player, now());
      for (const friend of all.filter(online.has))
        tell(friend, 'presence', { player, presence: shownPresenceOf(player) });
    },
  },
  calls: {
    'GET /friends': ({ player }) => listOfFriends(player.id),
    'GET /friends/recent': ({ player }) => ({ items: recentOpponentsOf(player.id) }),
    'POST /friends/request': between(wishFor),
    'POST /friends/remove': between(({ id }, other) => part(id, other)),
    'POST /friends/unblock': between(({ id }, other) => {
      unblock(id, other);
      happened('playerUnblocked', { player: id, other });
    }),

    'POST /friends/answer': between((me, other, body: Unchecked<{ player: string; accept: boolean }>) => {
      const { accept } = read(body, { accept: oneOf(true, false) });
      const relation = relationOf(me.id, other);
      if (relation === 'friend') return;
      if (relation !== 'requestedByThem') refuse('notFound');
      if (accept) wishFor(me, other);
      else part(me.id, other);
      countRequestTo(me.id, -1);
    }),

    'POST /friends/block': between(({ id }, other) => {
      part(id, other);
      block(id, other);
      happened('playerBlocked', { player: id, other });
    }),

    'POST /players/report': ({ player, body }) => {
      const { player: other, reason } = read(body, {
        player: text(),
        reason: oneOf(...PLAYER_REPORT_REASONS),
      });
      // In the lists a resident stands among the players, with the same menu.
      const about = isResident(other)
        ? (findPerson(other)?.id ?? refuse('notFound'))
        : otherPlayer(player.id, other);
      complain(player.id, { about: refOf(about), reason });
    },
  },
};
