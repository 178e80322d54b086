import { createSignal } from '../../../base/signal.ts';
import { type Api, ApiError } from '../../../net/api.ts';
import type { MeRecord } from '../../../rules/me.ts';

/** What the server knows of the player's first task: to beat the Coach. */
export type TutorialState = {
  /** The game is held until the Coach is beaten. */
  locked?: boolean;
  reward?: { gold?: number };
  rewardPaid?: boolean;
};

const USUAL_PRIZE = 10;

/** The state says so; before it is known the player's record does. */
export const tutorialLocked = (
  state: TutorialState | null,
  me: Pick<MeRecord, 'tutorial'> | null,
): boolean => (typeof state?.locked === 'boolean' ? state.locked : (me?.tutorial?.locked ?? false));

export const coachPrize = (state: TutorialState | null) => state?.reward?.gold ?? USUAL_PRIZE;

export type TutorialBackend = { get(): Promise<TutorialState | null> };

/** A refused or unreachable server counts as no state. */
export const tutorialBackend = (api: Pick<Api, 'call'>): TutorialBackend => ({
  get: () =>
    api.call('GET /tutorial').catch(error => {
      if (error instanceof ApiError) return null;
      throw error;
    }),
});

export const tutorialStore = (backend: TutorialBackend) => {
  const changed = createSignal();
  let state: TutorialState | null = null;
  let latest = 0;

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
      const mine = ++latest;
      try {
        const answer = await backend.get();
        if (mine === latest) set(answer);
      } catch {
        // What was known before still stands.
      }
      return state;
    },
    reset() {
      latest += 1;
      set(null);
    },
    onChange: changed.on,
  };
};
