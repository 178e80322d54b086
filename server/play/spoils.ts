import type { Family } from '../frame/family.ts';
import { collectForWin } from '../locker/collection/collection.ts';
import { masterWornJersey } from '../locker/shirts/running.ts';
import { tell } from '../players/online.ts';

/** What a win brings to the locker. */
export const spoils: Family = {
  name: 'spoils',
  hears: {
    matchEnded({ players }) {
      for (const { player, earns, result } of players) {
        if (!earns || result.result !== 'win') continue;
        masterWornJersey(player);
        const { key, box } = collectForWin(player, result.streak!.after);
        if (key || box) tell(player, 'notice', { kind: 'wallet' });
      }
    },
  },
};
