import { residentId } from '../../src/rules/people.ts';
import { cupRoom, stadiumOf } from '../../src/rules/stadiums.ts';
import type { Family } from '../frame/family.ts';
import { refusalIn, refuse } from '../frame/refusals.ts';
import { findPerson } from '../locker/person.ts';
import { checkChallenge } from '../play/challenges.ts';

export const cards: Family = {
  name: 'cards',
  calls: {
    'GET /lobby/card/:who': ({ player, params: { who }, query }) => {
      const robot = /^robot-(\d+)$/.exec(who);
      const person = findPerson(robot ? residentId(Number(robot[1])) : who) ?? refuse('notFound');
      const room = query.stadium === cupRoom.id ? cupRoom : stadiumOf(query.stadium);
      const { id: stadium, fee, prize } = room ?? refuse('unknownStadium');
      return {
        skills: { total: person.totalStats },
        challenge: {
          stadium,
          fee,
          prize,
          refusal: refusalIn(() => checkChallenge(player.id, person.id, stadium)),
        },
      };
    },
  },
};
