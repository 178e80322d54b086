// "My team" of a player who has none: the teams that invite them, and those that they have asked.
import { api } from '../../../net/api.ts';
import { session } from '../../../net/session.ts';
import { clubEmblem, newClub, teamClubEmblem, translateTeamName } from '../../../panels/team-emblem.ts';
import type { MyTeamState } from '../../../rules/people/teams.ts';
import { teamStore } from '../../../stores/team.ts';
import { textCatalogue, timeUntilWordsFloor } from '../../../text/index.ts';
import { busy, button, type Child, h, icon, raw, tag, toast } from '../../../ui/index.ts';
import { withdrawButton } from './doors.ts';
import { type TeamFrame, type TeamView, titleBlock, viewBody } from './frame.ts';

/**
 * Taken from the state's own list, so the type follows any change to the shape of an invitation.
 */
type Invite = MyTeamState['invites'][number];

/**
 * Shared by invitations and by requests that are waiting; the callers differ only in the line
 * under the name and in the buttons.
 */
const teamRow = (team: Invite['team'], line: string, ...actions: Child[]) =>
  h(
    'div',
    { class: 'so-row tm1-offer', 'data-team': team.id },
    teamClubEmblem(team, 2),
    h(
      'div',
      { class: 'so-lines' },
      h('bdi', { class: 'live-ellipsis' }, h('b', null, translateTeamName(team.name))),
      h('small', { class: 'live-ellipsis' }, line),
    ),
    actions,
  );

const inviteRow = ({ team, from }: Invite) => {
  const words = textCatalogue.team101;
  // Makes the tap handler for either answer. The pressed button is handed to busy for as long as
  // the request runs.
  const answer = (accept: boolean) => async (pressed: Element) => {
    const answered = await busy(pressed, () =>
      api.call('POST /team/invites/answer', { body: { team: team.id, accept } }),
    );
    // After a failure the store keeps what it had, so the invitation stays in the list and can be
    // answered again.
    if (!answered.ok) return;
    teamStore.put(answered.value);
    // Judged by the state that came back, not by the button: a player who declined still has no
    // team there, and so gets no toast.
    if (answered.value.team) toast(textCatalogue.teams.find.joined(translateTeamName(team.name)), 'good');
  };
  return teamRow(
    team,
    words.invitedBy(from.name),
    button(words.accept, { kind: 'good', size: 'small', icon: 'check', onTap: answer(true) }),
    button(words.decline, { size: 'small', onTap: answer(false) }),
  );
};

/**
 * Gives false for an empty list, so that neither a heading nor a count of 0 appears. Otherwise the
 * tag shows the number of rows.
 */
const section = (title: string, rows: HTMLElement[]) =>
  rows.length > 0 && [
    h('div', { class: 'row' }, h('b', { class: 'cyan' }, title), tag(String(rows.length), 'gold')),
    rows,
  ];

/**
 * Takes the whole state afresh at each draw and keeps nothing between draws. A missing
 * cooldownUntil becomes 0, which is never later than the server's time, so the line about waiting
 * is left out.
 */
export const noTeamView = (
  frame: TeamFrame,
  { invites, requests, cooldownUntil = 0 }: MyTeamState,
): TeamView => {
  const words = textCatalogue.team101;
  const hero = h(
    'div',
    { class: 'so-well tm1-hero' },
    clubEmblem(newClub, 6.5),
    h('b', null, words.noTeamTitle),
    h('p', { class: 'soft' }, words.noTeamText),
    cooldownUntil > session.serverNow() &&
      h(
        'p',
        { class: 'row small yellow' },
        raw(icon('clock')),
        textCatalogue.teamsRules.waitLine(cooldownUntil),
      ),
    h(
      'div',
      { class: 'row' },
      button(words.backToList, {
        kind: 'main',
        size: 'small',
        icon: 'podium',
        onTap: () => frame.go('list'),
      }),
      button(words.createTeam, { size: 'small', icon: 'plus', onTap: () => frame.go('create') }),
    ),
  );
  // Each request shows the time left until it expires and its fee, with a button to take it back.
  // That button gets the frame as well as the team.
  const waiting = requests.map(({ team, expiresAt, fee }) =>
    teamRow(team, words.waitingLine(timeUntilWordsFloor(expiresAt), fee), withdrawButton(frame, team)),
  );
  // Hidden only when both lists are empty. With one invitation and no requests the sum is 1, so
  // the list shows and the second section leaves itself out.
  const offers = h(
    'div',
    { class: 'so-scroll fades-below', 'data-list': true, hidden: invites.length + requests.length === 0 },
    section(words.invitesHead, invites.map(inviteRow)),
    section(words.waitingHead, waiting),
  );
  return { head: titleBlock(words.noTeamTitle, words.noTeamText), body: viewBody('halves', hero, offers) };
};
