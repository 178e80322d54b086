/*
 * Stores a single look and reads it back, giving null unless model and pack are both strings.
 */
import { stored } from '../../../base/stored.ts';
import type { StadiumLook } from '../looks.ts';

const last = stored('penalty.c-stadiums.last');

/** The room's stadium as it was last shown. */
export const readLastStadium = (): StadiumLook | null => {
  const { model, seats, pack } = (last.read() ?? {}) as Record<string, unknown>;
  if (typeof model !== 'string' || typeof pack !== 'string') return null;
  // Seats of another type become null without spoiling the rest.
  return { model, seats: typeof seats === 'string' ? seats : null, pack };
};

export const saveLastStadium = (look: StadiumLook) => last.write(look);
