import { weekMs } from '../../src/rules/calendar.ts';
import { isResident } from '../../src/rules/people/people.ts';
import { now } from '../frame/clock.ts';
import { trophiesOf } from '../rewards/trophies.ts';
import { leagueCups } from './prizes.ts';
import { trophiesOfResident } from './resident-trophies.ts';

/**
 * The cup that somebody holds at present: winners hold theirs for a week. Boards show it beside the name. One that was
 * won while the machine's clock was ahead isn't held until that week.
 */
export const heldCupOf = (who: string) => {
  const trophies = isResident(who) ? trophiesOfResident(who) : trophiesOf(who);
  const won = trophies.find(({ place, at }) => place === 1 && at > now() - weekMs && at <= now());
  return won?.kind === 'league' ? `league${leagueCups.indexOf(won.league!) + 1}` : won?.kind;
};
