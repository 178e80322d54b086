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

/** What the match screen is opened with. Whoever gets the link must also release the stadium's hold in the end. */
export type MatchScreenArgs = {
  /** The connection to the match's room. */
  conn: MatchLink;
  /** The caller's own choices, for "Play again". */
  stadium?: string;
  mode?: MatchMode;
  matched?: SeatTerms;
  funStart?: FunMatchStart;
  releaseStadiumHold?: () => void;
};

/**
 * The match to open, which was agreed elsewhere. Without one, the route goes back to the match in which the page
 * still has a seat.
 */
export type MatchRouteArgs = { matched: MatchedSeat } | { funStart: FunMatchStart };

/** The stadium that a fun room has chosen, unless it has left the choice to chance. */
export const chosenStadium = (model: string | undefined): string | undefined =>
  model === 'random' ? undefined : model;

export const stadiumOfMatch = ({ fun, stadium }: MatchWelcome, funStart?: FunMatchStart): string =>
  chosenStadium(fun?.stadiumModel) ?? chosenStadium(funStart?.stadiumModel) ?? stadium;
