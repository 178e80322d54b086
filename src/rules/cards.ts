import type { Stats } from './people.ts';
import type { ErrorReply } from './refusals.ts';

/** Somebody who stands in a lobby, or has just been paired with. */
export type LobbyCard = {
  skills: { total: Stats };
  team?: { id: string; name: string } | null;
  /** `refusal` says why a challenge would be refused now. */
  challenge: { stadium: string; fee: number; prize: number; refusal: ErrorReply | null };
};

export type CardCalls = {
  /** `who` is a player's id, or `robot-17`. */
  'GET /lobby/card/:who': { query: { stadium: string }; answer: LobbyCard };
};
