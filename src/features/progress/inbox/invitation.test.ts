/*
 * Puts a team state into the store and checks what endOfInvite says about one and the same mail:
 * null while the invitation counts as open, otherwise the sentence for the player.
 */
import { expect, it } from 'vitest';
import type { Mail } from '../../../rules/money/inbox.ts';
import type { MyTeamState } from '../../../rules/people/teams.ts';
import { teamStore } from '../../../stores/team.ts';
import { endOfInvite } from './invitation.ts';

/**
 * The id decides, not the name: with id 'f' the mail still matches a team now called Owls.
 */
const mail = {
  title: 'teams.invite',
  from: { id: 'A', name: 'Anna' },
  params: { team: 'Foxes', id: 'f' },
} as Partial<Mail>;
const waiting = { team: { id: 'f', name: 'Foxes' }, from: { id: 'A', name: 'Anna' } };

it.each([
  ['is open while nothing is known', null, null],
  ['is open while it waits on the team screen', { invites: [waiting] }, null],
  [
    'is open when the team has another name now',
    { invites: [{ ...waiting, team: { id: 'f', name: 'Owls' } }] },
    null,
  ],
  ['says that it has ended', { invites: [] }, 'This invitation has ended.'],
  ['says that the player has joined', { invites: [], team: { id: 'f', name: 'Owls' } }, 'You joined Owls.'],
])('an invitation in the mail %s', (_, state, end) => {
  // The store outlives a single case, so each one puts its own state.
  teamStore.put(state as MyTeamState | null);
  expect(endOfInvite(mail as Mail)).toBe(end);
});
