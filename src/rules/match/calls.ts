import type { PairingView } from './pairing.ts';
import type { FinishedMatch } from './results.ts';
import type { ChallengeTarget } from './seats.ts';

export type TutorialState = { locked: boolean; reward: { gold: number }; rewardPaid: boolean };

export type MatchCalls = {
  'POST /lobby/pair': { body: { target: ChallengeTarget; stadium: string }; answer: PairingView };
  /** Answers a pairing from a search as well as a challenge. */
  'POST /lobby/pair/answer': { body: { pairing: string; fight: boolean }; answer: PairingView };
  /** Newest first. */
  'GET /matches': { query: { kind?: 'all'; limit?: number }; answer: { items: FinishedMatch[] } };
  'GET /tutorial': { answer: TutorialState };
};
