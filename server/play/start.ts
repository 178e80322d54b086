// The one way into a match.
import { matchMaker } from '@colyseus/core';
import { type MatchedSeat, sideOfSlot, swapSide } from '../../src/rules/match/seats.ts';
import { type Booking, bookMatch } from './booking.ts';
import { withWayBack } from './kept-seat.ts';
import { LiveMatch } from './live-match.ts';
import type { MatchPlan } from './mode.ts';

/** Each player's seat, by their id. */
export type Seats = Map<string, MatchedSeat>;

/** The phone of each player, by their id: a seat is lost with the phone that it was reserved for. */
export type Devices = Record<string, string>;

/** Opens the room of a booked match. If that fails the match is off, and its players are free again. */
export const openBooked = async (booking: Booking, devices: Devices): Promise<Seats> => {
  const { setup, terms, players } = booking;
  const live = new LiveMatch(booking);
  try {
    const room = await matchMaker.createRoom('match', { matchId: setup.matchId });
    const seats: Seats = new Map();
    for (const { player, slot, side, fee, ticket } of players) {
      seats.set(player, {
        reservation: withWayBack(
          await matchMaker.reserveSeatFor(room, {}, { player, device: devices[player] }),
        ),
        you: side,
        me: setup.contestants.find(one => one.slot === slot)!.seat,
        opponent: setup.contestants.find(one => sideOfSlot(one.slot) === swapSide(side))!.seat,
        stadium: setup.stadium,
        mode: setup.mode,
        prize: terms.prize,
        fee,
        ticket,
      });
    }
    return seats;
  } catch (error) {
    live.put({ is: 'calledOff', reason: 'admin' });
    throw error;
  }
};

/** Not inside a transaction: a call books in its own, and opens when it finishes (`seating`). */
export const startMatch = async (plan: MatchPlan, devices: Devices) => openBooked(bookMatch(plan), devices);
