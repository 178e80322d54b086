/** What a player's record says of the tournament that he is in. */
export type ActiveKnockout = {
  id: string;
  state: 'searching' | 'checkin' | 'playing' | 'break' | 'finished' | 'paid' | 'cancelled';
  round: number;
  totalRounds: number;
  /** The draw, and the next round. */
  startsAt?: number;
  nextAt?: number;
};
