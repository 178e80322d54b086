import type { MatchLink } from '../../../net/match/link.ts';
import type { FunSetup, MatchWelcome } from '../../../rules/match/messages.ts';
import type { MatchedSeat, MatchMode, SeatPlayer, Side, Slot } from '../../../rules/match/seats.ts';

/** What is known of a seat before the room's welcome. */
export type SeatTerms = Pick<MatchedSeat, 'you' | 'me' | 'opponent' | 'stadium' | 'mode' | 'ticket'> &
  Partial<Pick<MatchedSeat, 'prize' | 'fee' | 'knockout'>>;

/** What a match needs to know of the fun room that starts it. */
export type FunMatchStart = Pick<MatchedSeat, 'reservation' | 'you' | 'me' | 'opponent' | 'stadium'> & {
  roomId: string;
  config: Pick<FunSetup, 'format' | 'variant'>;
  mySlot: Slot;
  rosters: Record<Side, (SeatPlayer | null)[]>;
  stadiumModel?: string;
};

/** Whoever ends up with the link also has the stadium's hold. */
export type MatchScreenArgs = {
  conn: MatchLink;
  /** The caller's own choices, for "Play again". */
  stadium?: string;
  mode?: MatchMode;
  matched?: SeatTerms;
  funStart?: FunMatchStart;
  releaseStadiumHold?: () => void;
};

/** A match that was agreed elsewhere. Without any, the route goes back to the seat that the page still holds. */
export type MatchRouteArgs = { matched: MatchedSeat } | { funStart: FunMatchStart };

/** A fun room may have chosen its own stadium. */
export const chosenStadium = (model: string | undefined): string | undefined =>
  model === 'random' ? undefined : model;

export const stadiumOf = ({ fun, stadium }: MatchWelcome, funStart?: FunMatchStart): string =>
  chosenStadium(fun?.stadiumModel) ?? chosenStadium(funStart?.stadiumModel) ?? stadium;
