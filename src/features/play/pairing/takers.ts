import type { PairingView } from '../../../rules/match/pairing.ts';
import type { MatchedSeat } from '../../../rules/match/seats.ts';
import { nav } from '../../../shell/nav.ts';

/** A screen that takes the hub's messages about a pairing. */
export type PairingTaker = {
  takes(pairing: string): boolean;
  put(view: PairingView): void;
  paired(seat: MatchedSeat): void;
};

const takers = new Set<PairingTaker>();

export const addPairingTaker = (taker: PairingTaker) => {
  takers.add(taker);
  return () => void takers.delete(taker);
};

const takerOf = (pairing: string) => [...takers].find(taker => taker.takes(pairing));

export const routeHubPairing = (view: PairingView) => {
  const taker = takerOf(view.id);
  if (taker) taker.put(view);
  else if (view.state === 'pairing') nav.open('pairingScene', { kind: 'view', view });
};

export const routeHubPaired = (seat: MatchedSeat) => takerOf(seat.pairing ?? '')?.paired(seat);

/** Keeps the messages about a pairing while its screen is still loading. The returned function passes them on. */
export const holdPairing = (pairing: string) => {
  const held: (() => void)[] = [];
  const release = addPairingTaker({
    takes: id => id === pairing,
    put: view => held.push(() => takerOf(pairing)?.put(view)),
    paired: seat => held.push(() => routeHubPaired(seat)),
  });
  return () => {
    release();
    for (const handOn of held) handOn();
  };
};
