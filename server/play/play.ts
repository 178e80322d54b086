import { coachPrize } from '../../src/rules/players.ts';
import type { Family } from '../frame/family.ts';
import { MatchRoom } from './match.ts';
import { QueueRoom } from './queue.ts';

export const play: Family = {
  name: 'play',
  rooms: { queue: { room: QueueRoom, byName: true }, match: { room: MatchRoom } },
  status: () => ({ flags: { woodworkVar: { on: true } } }),
  calls: {
    'GET /tutorial': ({ player }) => ({
      locked: player.coachLocked,
      reward: coachPrize,
      rewardPaid: player.coachPaid,
    }),
  },
};
