import { isHome, stadiumOf } from '../../src/rules/match/stadiums.ts';
import { levelOf } from '../../src/rules/progress/levels.ts';
import { refuse } from '../frame/refusals.ts';
import { balanceOf } from '../players/ledger.ts';
import { paysHalf } from './half-fee.ts';
import type { Mode, PlayerReport } from './mode.ts';

export const xpForWin: Record<string, number> = { park: 100, pro: 140, champion: 200, top: 240 };

const stadiumFor = (id: string) => stadiumOf(id) ?? refuse('unknownStadium');

/** The match itself may have brought a new level, and with it another home. */
const levelBefore = ({ player, result: { xp = 0 } }: PlayerReport) => levelOf(balanceOf(player, 'xp') - xp);

/** The everyday match: for a stadium's fee and prize, against whoever is there. */
export const openMatch = {
  name: 'normal',
  terms(stadium) {
    const { fee, prize } = stadiumFor(stadium);
    return { fee, prize, xp: xpForWin[stadium], counts: true };
  },
  paysHalf,
  admit({ coachLocked, level }, stadium) {
    const { minLevel } = stadiumFor(stadium);
    if (coachLocked) refuse('inTutorial');
    if (level < minLevel) refuse('level', { level: minLevel });
  },
  rules: stadium => ({ countsFromStart: stadium === 'top' }),
  balanced: true,
  search: {},
  rematch: true,
  ended({ stadium, players }) {
    for (const report of players) {
      const { result } = report;
      if (!result.counts || result.result !== 'win') continue;
      result.noTrophies = isHome(stadiumFor(stadium), levelBefore(report)) ? 'notLeague' : 'notHome';
    }
  },
} satisfies Mode;
