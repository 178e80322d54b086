// What features above the match add to its result card. The card is right without any of them.
import type { SeatPlayer } from '../../../../rules/match/seats.ts';
import type { ArtSource, Price } from '../../../../ui/index.ts';

export type PackOffer = {
  art: ArtSource;
  name: string;
  count: number;
  price: Price;
  hot?: boolean;
  onBuy(button: HTMLButtonElement): void;
};

type OfferSource = () => Promise<readonly PackOffer[] | null>;
type LossLeaveHook = (leave: () => void) => void;
/** Answers whether the request has been sent. */
type FriendAsk = (person: SeatPlayer, button: HTMLElement) => Promise<boolean>;

export let resultOffers: OfferSource | null = null;
export let lossLeaveHook: LossLeaveHook | null = null;
export let resultFriendAsk: FriendAsk | null = null;

export const setResultOffers = (source: OfferSource | null) => {
  resultOffers = source;
};

export const setLossLeaveHook = (hook: LossLeaveHook | null) => {
  lossLeaveHook = hook;
};

export const setResultFriendAsk = (ask: FriendAsk | null) => {
  resultFriendAsk = ask;
};
