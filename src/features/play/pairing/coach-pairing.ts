import { defaultLookItems } from '../../../rules/items/basics.ts';
import { type PairingView, pairingMoments } from '../../../rules/match/pairing.ts';
import type { MeRecord } from '../../../rules/people/me.ts';
import { textCatalogue } from '../../../text/index.ts';

/** How many seconds before the count ends the server is asked for the match. */
export const coachJoinAt = 1.2;
const usualPrize = 10;

/** The Coach is always there, so this count-down needs no server. */
export const coachPairing = (me: MeRecord | null, stadium: string, now: number): PairingView => {
  const unknown = { id: null, nation: null, level: 1, winRate: null };
  return {
    id: `coach-${now}`,
    kind: 'play',
    stadium,
    mode: 'coach',
    counts: false,
    fee: 0,
    prize: me?.tutorial?.reward.gold ?? usualPrize,
    me: { ...unknown, name: me?.name ?? textCatalogue.lobby.you, outfit: [] },
    opponent: { ...unknown, name: textCatalogue.coach101.name, outfit: [...defaultLookItems] },
    state: 'pairing',
    ...pairingMoments(now),
    fight: { me: false, opponent: true },
  };
};
