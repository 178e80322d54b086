import { always, duringBreak } from '../frame/calls.ts';
import type { Family } from '../frame/family.ts';
import { refuseDuringMaintenance } from '../frame/maintenance.ts';
import { meOf, statusRecord } from '../frame/shares.ts';
import { online } from '../players/online.ts';

export const status: Family = {
  name: 'status',
  calls: {
    'GET /status': always(statusRecord),
    'GET /me': duringBreak(({ player }) => {
      if (!online.isPlaying(player.id)) refuseDuringMaintenance();
      return meOf(player);
    }),
  },
};
