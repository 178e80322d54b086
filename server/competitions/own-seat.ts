import type { MatchedSeat, MatchMode } from '../../src/rules/match/seats.ts';
import { seating } from '../frame/calls.ts';
import type { Booking } from '../play/booking.ts';
import { isInMatch } from '../play/history.ts';
import { openBooked } from '../play/start.ts';
import { online } from '../players/online.ts';
import type { Player } from '../players/players.ts';

const unused = new Map<string, { mode: MatchMode; seat: Promise<MatchedSeat> }>();

/** Once he has sat down, or the match is off. */
export const forgetOwnSeat = (player: string) => unused.delete(player);

/** A call that seats a player against a robot. Asked again before he has sat down, it gives the same seat. */
export const seatingAlone = <Ask extends { player: Player; device: string }>(
  mode: MatchMode,
  book: (ask: Ask) => Booking,
) =>
  seating<Ask, { open(): Promise<MatchedSeat> }, MatchedSeat>(
    (ask: Ask) => {
      const { id } = ask.player;
      const waiting = unused.get(id);
      if (waiting?.mode === mode && isInMatch(id) && !online.isPlaying(id))
        return { open: () => waiting.seat };
      const booking = book(ask);
      return {
        open() {
          const seat = openBooked(booking, { [id]: ask.device }).then(seats => seats.get(id)!);
          unused.set(id, { mode, seat });
          return seat;
        },
      };
    },
    ({ open }) => open(),
  );
