import { expect, it } from 'vitest';
import type { Mail } from '../../../rules/money/inbox.ts';
import type { MyTeamState } from '../../../rules/people/teams.ts';
import { teamStore } from '../../../stores/team.ts';
import { isAnswered } from './invitation.ts';

const mail = {
  title: 'teams.invite',
  from: { id: 'A', name: 'Anna' },
  params: { team: 'Foxes', id: 'f' },
} as Partial<Mail>;
const waiting = { team: { id: 'f', name: 'Foxes' }, from: { id: 'A', name: 'Anna' } };

it.each([
  ['is open while nothing is known', null, false],
  ['is open while it waits on the team screen', { invites: [waiting] }, false],
  ['is open while the team is full', { invites: [{ ...waiting, full: true }] }, false],
  [
    'is open when the team has another name now',
    { invites: [{ ...waiting, team: { id: 'f', name: 'Owls' } }] },
    false,
  ],
  ['is answered once it waits there no longer', { invites: [] }, true],
])('an invitation in the mail %s', (_, state, answered) => {
  teamStore.put(state as MyTeamState | null);
  expect(isAnswered(mail as Mail)).toBe(answered);
});
