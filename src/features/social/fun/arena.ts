/*
 * Draws the two sides of a fun room with a box for each seat. `arenaView` splits the slots by
 * side, `seatView` draws a taken seat and hands an empty one to `openSeat`. The elements are built
 * afresh from the room passed in, but who the player is and whether they host come from the
 * `funRooms` store. Taps on a seat or a kick button go back to that store.
 */
import './arena.css';
import { personName } from '../../../panels/person-name.ts';
import type { FunRoom, FunRoomSlot } from '../../../rules/match/fun.ts';
import type { Side, Slot } from '../../../rules/match/seats.ts';
import { funRooms } from '../../../stores/fun-rooms.ts';
import { dotted, textCatalogue } from '../../../text/index.ts';
import { busy, h, icon, on, raw, tag } from '../../../ui/index.ts';

const openSeat = (room: FunRoom, { side }: FunRoomSlot, role: string | null) => {
  const { emptySlot, tapSwap } = textCatalogue.fun.room;
  const mine = funRooms.mySlot();
  // Switching needs an open room, a seat of one's own and a free seat on the other side. `role` is
  // null outside 2v2, so other formats offer no switch.
  if (!role || room.status !== 'open' || !mine || mine.side === side) {
    return h('div', { class: 'fun-seat open' }, h('b', null, emptySlot), role && h('small', null, role));
  }
  const hint = dotted(role, tapSwap);
  const seat = h(
    'button',
    { class: 'fun-seat open target', type: 'button', 'data-fun-act': 'switch' },
    h('b', null, emptySlot),
    h('small', null, hint),
  );
  on(seat, 'tap', () => busy(seat, () => funRooms.switchTeam(side)));
  return seat;
};

/**
 * Being offline outranks the host's badge, and the host's badge outranks readiness, so a host is
 * never shown as ready or waiting.
 */
const badgeOf = ({ offlineUntil, ready }: FunRoomSlot, isHost: boolean) => {
  const words = textCatalogue.fun.room;
  // The tag is made without text and only carries the time in its data attribute.
  if (offlineUntil !== null) return h('span', { class: 'ui-tag', 'data-offline-until': offlineUntil });
  if (isHost) return tag(words.creatorBadge, 'gold');
  return ready
    ? h('span', { class: 'ui-tag good' }, raw(icon('check')), words.readyBadge)
    : tag(words.waitingBadge, 'dim');
};

const kickButton = ({ id, name }: { id: string; name: string }) => {
  const label = textCatalogue.fun.room.kickAria(name);
  const kick = h(
    'button',
    { class: 'fun-kick', type: 'button', 'aria-label': label, 'data-fun-act': 'kick' },
    raw(icon('cross')),
  );
  on(kick, 'tap', () => busy(kick, () => funRooms.kickPlayer(id)));
  return kick;
};

const seatView = (room: FunRoom, seat: FunRoomSlot, role: string | null, justReady: boolean) => {
  const { player, ready, offlineUntil } = seat;
  if (!player) return openSeat(room, seat, role);
  const [isHost, offline] = [player.id === room.creatorId, offlineUntil !== null];
  const looks = [
    seat === funRooms.mySlot() && 'mine',
    ready && !isHost && !offline && 'ready',
    justReady && 'just-ready',
    offline && 'offline',
  ];
  // The kick button appears only for the host, on the seats of others, while the room is open.
  // Otherwise the last child is false.
  return h(
    'div',
    { class: ['fun-seat', ...looks].filter(Boolean).join(' ') },
    tag(String(player.level), 'official'),
    h(
      'div',
      { class: 'grow' },
      personName(player),
      h('div', { class: 'fun-seat-state' }, badgeOf(seat, isHost), role && h('small', null, role)),
    ),
    funRooms.isCreator() && !isHost && room.status === 'open' && kickButton(player),
  );
};

/** The two sides and their seats. */
export const arenaView = (room: FunRoom, justReady: readonly Slot[]) => {
  const { team1, team2, vs, slotShooter, slotKeeper } = textCatalogue.fun.room;
  // `place` counts within one side, after the filter. In 2v2 the first seat of each side is the
  // shooter (0) and the second the keeper (1), so the order of `room.slots` decides the roles.
  const roleAt = (place: number) =>
    room.config.format !== '2v2' ? null : place === 0 ? slotShooter : slotKeeper;
  const column = (side: Side, title: string) =>
    h(
      'div',
      { class: `fun-team ${side}` },
      h('b', null, title),
      room.slots
        .filter(seat => seat.side === side)
        .map((seat, place) => seatView(room, seat, roleAt(place), justReady.includes(seat.slot))),
    );
  // Fixed to left-to-right, so home stays on the left in right-to-left languages too.
  return h(
    'div',
    { class: 'fun-arena', dir: 'ltr' },
    column('home', team1),
    h('b', { class: 'fun-vs' }, vs),
    column('away', team2),
  );
};
