import { stadiumOf } from '../../src/rules/match/stadiums.ts';
import { refuse } from '../frame/refusals.ts';
import type { Mode } from './mode.ts';

export const xpForWin: Record<string, number> = { park: 100, pro: 140, champion: 200, top: 240 };

const stadiumFor = (id: string) => stadiumOf(id) ?? refuse('unknownStadium');

/** The everyday match: for a stadium's fee and prize, against whoever is there. */
export const openMatch = {
  name: 'normal',
  terms(stadium) {
    const { fee, prize } = stadiumFor(stadium);
    return { fee, prize, xp: xpForWin[stadium], counts: true };
  },
  admit({ coachLocked, level }, stadium) {
    const { minLevel } = stadiumFor(stadium);
    if (coachLocked) refuse('inTutorial');
    if (level < minLevel) refuse('level', { level: minLevel });
  },
  rules: stadium => ({ countsFromStart: stadium === 'top' }),
  balanced: true,
  search: {},
  rematch: true,
} satisfies Mode;
