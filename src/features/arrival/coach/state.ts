import { createLatest } from '../../../base/latest.ts';
import { createSignal } from '../../../base/signal.ts';
import { type Api, ApiError } from '../../../net/api.ts';
import type { MeRecord } from '../../../rules/people/me.ts';

/** What the server knows of the player's first task: to beat the Coach. */
export type TutorialState = {
  /** True until the player has beaten the Coach; most of the game is closed until then. */
  locked?: boolean;
  reward?: { gold?: number };
  rewardPaid?: boolean;
};

const USUAL_PRIZE = 10;

/** Whether the player must beat the Coach first. Until the server has answered, the player's record says so. */
export const tutorialLocked = (
  state: TutorialState | null,
  me: Pick<MeRecord, 'tutorial'> | null,
): boolean => (typeof state?.locked === 'boolean' ? state.locked : (me?.tutorial?.locked ?? false));

export const coachPrize = (state: TutorialState | null) => state?.reward?.gold ?? USUAL_PRIZE;

export type TutorialBackend = { get(): Promise<TutorialState | null> };

/** Asks the server. When it refuses or can't be reached, there is no state. */
export const tutorialBackend = (api: Pick<Api, 'call'>): TutorialBackend => ({
  get: () =>
    api.call('GET /tutorial').catch(error => {
      if (error instanceof ApiError) return null;
      throw error;
    }),
});

export const tutorialStore = (backend: TutorialBackend) => {
  const changed = createSignal();
  const loads = createLatest();
  let state: TutorialState | null = null;

  const set = (next: TutorialState | null) => {
    state = next;
    changed.tell();
  };

  return {
    get state() {
      return state;
    },
    /** Resolves with the state after the load, whichever load it came from. */
    async load() {
      const mine = loads.begin();
      try {
        const answer = await backend.get();
        if (mine.isLatest) set(answer);
      } catch {
        // The state that was known before stays.
      }
      return state;
    },
    reset() {
      loads.drop();
      set(null);
    },
    onChange: changed.on,
  };
};

export type TutorialStore = ReturnType<typeof tutorialStore>;
