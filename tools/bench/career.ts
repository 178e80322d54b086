import { Career, careerBeginsAt, daysOfSlack, gates } from '../../server/testing/career.ts';
import { startGame } from '../../server/testing/game.ts';
import type { Figure } from '../bench.ts';

const mostDays = 75;
const winPercent = { meant: 55, slack: 6 };

/**
 * Plays an ordinary player's first two months. It throws where the player is stuck, or the ledger doesn't add up.
 */
export const benchCareer = async (): Promise<Figure[]> => {
  const game = await startGame({ at: careerBeginsAt });
  const career = new Career(game, await game.player({ coachLocked: true, online: false }), 1);
  const isThrough = () => Object.keys(gates).every(gate => career.reached.has(gate));
  for (let days = 0; days < mostDays && !isThrough(); days++) await career.liveDay();
  await game.close();

  const everyday = career.matches.filter(({ mode }) => mode === 'league' || mode === 'cup');
  const percent = (100 * everyday.filter(({ won }) => won).length) / everyday.length;
  return [
    ...Object.entries(gates).map(([gate, meant]) => {
      const reached = career.reached.get(gate) ?? Infinity;
      return {
        name: `how far from its day a player reaches ${gate}, in what luck explains`,
        ratio: Math.abs(reached - meant) / daysOfSlack(meant),
        limit: 1,
        note: `day ${reached}, meant ${meant}`,
      };
    }),
    {
      name: `how far from ${winPercent.meant} % he wins against residents, in ${winPercent.slack} points`,
      ratio: Math.abs(percent - winPercent.meant) / winPercent.slack,
      limit: 1,
      note: `${percent.toFixed(0)} % of ${everyday.length} matches`,
    },
  ];
};
