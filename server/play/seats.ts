import { matchMaker } from '@colyseus/core';
import type { MatchedSeat, SeatPlayer, Side } from '../../src/net/match/messages.ts';
import type { GameClient } from '../players/game-room.ts';

/** What is played for, where and how. */
export type Terms = Pick<MatchedSeat, 'stadium' | 'mode' | 'fee' | 'prize' | 'ticket'>;

/** Somebody to be seated; without a client it is a robot. */
export type Opponent = { seat: SeatPlayer; client?: GameClient };

export const otherSide = (side: Side): Side => (side === 'home' ? 'away' : 'home');

/** Opens a match room for the two and hands each player the reservation of his seat. */
export const seatMatch = async (home: Opponent, away: Opponent, terms: Terms) => {
  const sides = { home, away };
  const room = await matchMaker.createRoom('match', { home: home.seat, away: away.seat, terms });
  for (const you of ['home', 'away'] as const) {
    const { client, seat: me } = sides[you];
    if (!client) continue;
    const reservation = await matchMaker.reserveSeatFor(room, { side: you }, client.auth);
    client.send('matched', {
      ...terms,
      reservation,
      you,
      me,
      opponent: sides[otherSide(you)].seat,
    } satisfies MatchedSeat);
  }
};
