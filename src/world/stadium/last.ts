import type { StadiumLook } from './looks.ts';

const storageKey = 'penalty.c-stadiums.last';

/** The room's stadium as it was last shown. */
export const readLastStadium = (): StadiumLook | null => {
  try {
    const { model, seats, pack } = JSON.parse(localStorage.getItem(storageKey) ?? '{}');
    if (typeof model !== 'string' || typeof pack !== 'string') return null;
    return { model, seats: typeof seats === 'string' ? seats : null, pack };
  } catch {
    return null;
  }
};

export const saveLastStadium = (look: StadiumLook) => {
  try {
    localStorage.setItem(storageKey, JSON.stringify(look));
  } catch {
    // Only a visit without a server would have needed it.
  }
};
