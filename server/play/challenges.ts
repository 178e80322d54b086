import { residentId } from '../../src/rules/people.ts';
import type { Family } from '../frame/family.ts';
import { oneOf, optional, read, recordOf, text, whole } from '../frame/fields.ts';
import { happened } from '../frame/happenings.ts';
import { refuse } from '../frame/refusals.ts';
import { findPerson } from '../locker/person.ts';
import { online, presenceOf, tell } from '../players/online.ts';
import { drawResidentNear } from '../players/residents.ts';
import { admit, refusalOf } from './booking.ts';
import { isPlayer } from './contestants.ts';
import { openMatch } from './open-match.ts';
import { Pairing, type Party, pairingOf } from './pairing.ts';

/** The hub is the only way on which a challenge reaches its two players. */
const partyOf = (player: string): Party => ({
  player,
  device: online.deviceOf(player)!,
  show: view => tell(player, 'pairing', view),
  seat: seat => tell(player, 'paired', seat),
});

export const checkChallenge = (challenger: string, target: string, stadium: string) => {
  if (stadium === 'cup') refuse('forbidden', { reason: 'cupQueueOnly' });
  if (target === challenger) refuse('self');
  if (!findPerson(target)) refuse('notFound');
  admit(challenger, openMatch, stadium);
  if (!online.has(challenger)) refuse('offline');
  if (presenceOf(challenger).state !== 'free') refuse('inQueue');
  if (!isPlayer(target)) return;
  happened('wantsToChallenge', { challenger, target });
  const { state } = presenceOf(target);
  if (state === 'offline' || !online.has(target)) refuse('offline');
  // Why the other one can't play is his own business.
  if (state !== 'free' || refusalOf(target, openMatch, stadium)) refuse('busy');
};

export const challenges: Family = {
  name: 'challenges',
  calls: {
    'POST /lobby/pair': ({ player: { id: challenger, level }, body }) => {
      const { target, stadium } = read(body, {
        target: recordOf({
          id: optional(text({ max: 12 })),
          robotId: optional(whole(1)),
          robotSeed: optional(whole()),
        }),
        stadium: text({ max: 40 }),
      });
      const robot = target.robotSeed === undefined ? target.robotId : drawResidentNear(level).number;
      const rival = target.id ?? (robot ? residentId(robot) : refuse('badRequest'));
      checkChallenge(challenger, rival, stadium);
      const second = isPlayer(rival) ? partyOf(rival) : null;
      const meeting = { mode: openMatch, stadium, first: partyOf(challenger), second: second ?? rival };
      const pairing = new Pairing('challenge', meeting);
      second?.show(pairing.viewFor(rival));
      return pairing.viewFor(challenger);
    },

    'POST /lobby/pair/answer': ({ player, body }) => {
      const { pairing: id, fight } = read(body, { pairing: text(), fight: oneOf(true, false) });
      const pairing = pairingOf(player.id);
      if (pairing?.id !== id) return refuse('tooLate');
      if (fight) pairing.fight(player.id);
      else pairing.withdraw(player.id);
      return pairing.viewFor(player.id);
    },
  },
  hears: {
    hubLeft: ({ player }) => {
      const pairing = pairingOf(player);
      if (pairing?.kind === 'challenge') pairing.vanish(player);
    },
    playerBlocked({ player, other }) {
      const pairing = pairingOf(player);
      if (pairing?.kind === 'challenge' && pairing === pairingOf(other)) pairing.vanish(player);
    },
  },
};
