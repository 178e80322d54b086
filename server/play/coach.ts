import { defaultLookItems } from '../../src/rules/items/basics.ts';
import { coachName } from '../../src/rules/match/seats.ts';
import { coachPrize } from '../../src/rules/people/players.ts';
import type { Family } from '../frame/family.ts';
import { refuse } from '../frame/refusals.ts';
import { setCoachBeaten } from '../players/players.ts';
import { grant } from '../rewards/grant.ts';
import type { Mode } from './mode.ts';

const beginner = { attack: 0, curve: 0, defence: 0 };

/** A new player's first match. It costs nothing, and is played until it is won. */
const coachMatch: Mode = {
  name: 'coach',
  terms: stadium =>
    stadium === 'park' ? { fee: 0, prize: coachPrize.gold, xp: 0, counts: false } : refuse('unknownStadium'),
  admit: ({ coachLocked }) => coachLocked || refuse('tutorialDone'),
  rules: () => ({ lessons: true, itemCaps: null }),
  search: {
    opponent: {
      seat: {
        id: null,
        robotId: 0,
        name: coachName,
        nation: null,
        level: 1,
        winRate: null,
        outfit: defaultLookItems,
      },
      robotLevel: 0,
      gentle: true,
      stats: { counted: beginner, total: beginner },
    },
  },
  ended({ players: [{ player, result }] }) {
    if (result.result !== 'win') return;
    result.counts = true;
    // Not as the result's gold: the card asks for the tutorial's state, and would show it twice.
    if (setCoachBeaten(player)) grant(player, coachPrize, 'coach');
  },
};

export const coach: Family = {
  name: 'coach',
  modes: [coachMatch],
  calls: {
    'GET /tutorial': ({ player }) => ({
      locked: player.coachLocked,
      reward: coachPrize,
      rewardPaid: player.coachPaid,
    }),
  },
};
