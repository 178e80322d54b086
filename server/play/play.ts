import type { Family } from '../frame/family.ts';
import { callOffLater, forgetLiveMatches } from './live-match.ts';
import { MatchRoom } from './match-room.ts';
import { openMatch } from './open-match.ts';
import { forgetPairings } from './pairing.ts';
import { forgetSearches, QueueRoom } from './queue.ts';

export const play: Family = {
  name: 'play',
  modes: [openMatch],
  rooms: { queue: { room: QueueRoom, byName: true }, match: { room: MatchRoom } },
  status: () => ({ flags: { pairing: { on: true }, woodworkVar: { on: true }, matchSplit: { on: true } } }),
  jobs: [callOffLater],
  starts() {
    forgetSearches();
    forgetPairings();
    forgetLiveMatches();
  },
};
