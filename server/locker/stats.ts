import { capOfStep } from '../../src/rules/competitions/leagues.ts';
import { bareSkinBonus } from '../../src/rules/items/collection.ts';
import { gearSlots, type LockerStats } from '../../src/rules/items/locker.ts';
import { itemStats } from '../../src/rules/items/stats.ts';
import { isResident, type Stats } from '../../src/rules/people/people.ts';
import { trainingCapOf } from '../../src/rules/progress/training.ts';
import { statBreakdown, trainingStep } from '../../src/sim/player-stats.ts';
import { earnedStepOf } from '../players/league-steps.ts';
import type { Player } from '../players/players.ts';
import { leagueStepOfResident } from '../players/resident-leagues.ts';
import { skinsOf } from './collection/finds.ts';
import { type Copy, statsOfCopy, wornBy } from './copies.ts';
import { trainedOf } from './trained.ts';

const evenly = (each: number) => itemStats(each, each, each);

const sumOf = (all: Stats[]) =>
  all.reduce(
    (sum, one) => itemStats(sum.attack + one.attack, sum.curve + one.curve, sum.defence + one.defence),
    evenly(0),
  );

export const statsOf = (
  level: number,
  worn: Pick<Copy, 'item' | 'tier'>[],
  trained = evenly(0),
  bonus = 0,
): LockerStats => {
  const gear = sumOf([...worn.map(statsOfCopy), evenly(bonus)]);
  return { base: evenly(0), trained, gear, total: sumOf([trained, gear]), cap: evenly(trainingCapOf(level)) };
};

/** `bonus` is added to each stat of the gear. */
export const statsOfPlayer = ({ id, level }: Pick<Player, 'id' | 'level'>, bonus = 0) => {
  const worn = wornBy(id);
  const skins = skinsOf(id);
  const covered = gearSlots.filter(slot => skins[slot] || (slot === 'shirt' && skins.fullskin));
  const overNothing = covered.filter(slot => !worn.some(({ wornAs }) => wornAs === slot));
  return statsOf(level, worn, trainedOf(id), bonus + overNothing.length * bareSkinBonus);
};

/** The lowest step that a player or a resident can stand on: it follows from their level and their training. */
export const leagueFloorOf = ({ id, level }: Pick<Player, 'id' | 'level'>) =>
  trainingStep({ level, ...(!isResident(id) && { trained: trainedOf(id) }) });

/** The step of the player's league, 1 to 7. */
export const leagueStepOf = (player: Pick<Player, 'id' | 'level'>) =>
  Math.max(earnedStepOf(player.id), leagueFloorOf(player));

/** The same for whoever may be a resident. */
export const leagueStepOfPerson = (person: Pick<Player, 'id' | 'level'>) =>
  isResident(person.id) ? leagueStepOfResident(person) : leagueStepOf(person);

/** No stat counts for more than the league allows. */
export const countedStats = (
  level: number,
  { trained, gear }: LockerStats,
  step = trainingStep({ level, trained }),
): Stats => {
  const { attack, curve, defence } = statBreakdown(trained, gear, capOfStep(step));
  return itemStats(attack.effective, curve.effective, defence.effective);
};
