/*
 * Seats a player against a robot, and makes a repeated call join the seat already being opened
 * instead of booking and paying again. The seat's promise is remembered under its live match for
 * as long as that match expects the player.
 */
import type { MatchedSeat, MatchMode } from '../../src/rules/match/seats.ts';
import { seating } from '../frame/calls.ts';
import type { Booking } from '../play/booking.ts';
import { type LiveMatch, liveMatchOf } from '../play/live-match.ts';
import { openBooked } from '../play/start.ts';
import type { Player } from '../players/players.ts';

const seats = new WeakMap<LiveMatch, Promise<MatchedSeat>>();

const unusedSeat = (player: string, mode: MatchMode) => {
  const live = liveMatchOf(player);
  return live?.booking.setup.mode === mode && live.expects(player) ? seats.get(live) : undefined;
};

/** A call that seats a player against a robot. Asked again before they have sat down, it gives the same seat. */
export const seatingAlone = <Ask extends { player: Player; device: string }>(
  mode: MatchMode,
  book: (ask: Ask) => Booking,
) =>
  seating<Ask, () => Promise<MatchedSeat>, MatchedSeat>(
    ask => {
      const { id } = ask.player;
      const unused = unusedSeat(id, mode);
      if (unused) return () => unused;
      const booking = book(ask);
      return () => {
        const seat = openBooked(booking, { [id]: ask.device }).then(opened => opened.get(id)!);
        // This must follow openBooked without an await between, and relies on the live match being
        // there already: a WeakMap takes no undefined key.
        seats.set(liveMatchOf(id)!, seat);
        return seat;
      };
    },
    open => open(),
  );
