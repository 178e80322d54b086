// The made-up matches that one can bet on. Each is known by its kick-off.

import { day, dayMs, hourMs } from '../../../src/rules/calendar.ts';
import { betLimits } from '../../../src/rules/competitions/bets.ts';
import { draw, shuffled } from '../../frame/chance.ts';
import { now } from '../../frame/clock.ts';
import { fixedChance } from '../../players/residents.ts';
import { residentTeamNames } from '../../teams/resident-teams.ts';

const openAtOnce = 3;
/** Nobody can bet on a match earlier than this before its kick-off. */
export const longestOpenMs = 2 * dayMs;
/** What the house pays back of each cash, before tax. */
const houseShare = 0.92;

export const openKickoffs = () =>
  [0, 1]
    .flatMap(days =>
      betLimits.kickoffHours.map(hour => day.at(now()).startsAt + days * dayMs + hour * hourMs),
    )
    .filter(kickoff => kickoff > now())
    .slice(0, openAtOnce);

export const fixtureAt = (kickoff: number) => {
  const luck = fixedChance('fixture', kickoff);
  const [home, away] = shuffled(residentTeamNames, luck);
  const drawn = luck.range(0.2, 0.3);
  const homeWins = (1 - drawn) * luck.range(0.3, 0.75);
  const chances = [homeWins, drawn, 1 - drawn - homeWins];
  const over = now() >= kickoff;
  return {
    match: {
      home,
      away,
      kickoff,
      state: over ? ('over' as const) : ('open' as const),
      // Drawn from a random source of its own, so that nothing shown before the kick-off gives the result away.
      result: over ? draw([0, 1, 2], option => chances[option], fixedChance('result', kickoff)) : null,
    },
    houseOdds: chances.map(chance => Math.floor((10 * houseShare) / chance) / 10),
  };
};
