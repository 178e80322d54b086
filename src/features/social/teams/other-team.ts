/*
 * Shows the page of a team that isn't the player's own, with its members and, if it was opened
 * from a known list entry, the control for joining. The outer call keeps what was loaded, and the
 * function it returns draws from that. A draw may start a request, and the request's end asks the
 * frame to draw again.
 */
import { api } from '../../../net/api.ts';
import { translateTeamName } from '../../../panels/team-emblem.ts';
import type { Team, TeamListItem } from '../../../rules/people/teams.ts';
import { teamStore } from '../../../stores/team.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, stateNote } from '../../../ui/index.ts';
import { failureText, loadingNote } from '../parts.ts';
import { doorControl } from './doors.ts';
import { footRow, type TeamFrame, type TeamView, teamHead, titleBlock, viewBody } from './frame.ts';
import { membersTable } from './members.ts';

/** Another team's page. It loads again whenever the player has asked to join it, or taken that back. */
export const otherTeamPage = (
  frame: TeamFrame,
  { id, name }: Pick<Team, 'id' | 'name'>,
  listed?: TeamListItem,
) => {
  // Empty until the first answer, then either a team or a failure. It stays as it was during a
  // later load, so the old page remains visible.
  let shown: { team?: Team; failure?: unknown } = {};
  let loadedAsked: boolean | undefined;

  const load = async () => {
    // Both outcomes become a value, so load never rejects because of the request and the redraw
    // follows either way.
    shown = await api.call('GET /team/:id', { params: { id } }).then(
      team => ({ team }),
      failure => ({ failure }),
    );
    frame.redraw();
  };

  return (): TeamView => {
    const asked = teamStore.state.value?.requests.some(({ team }) => team.id === id) ?? false;
    // At first loadedAsked is undefined, which differs from both true and false, so the first draw
    // always loads. It is then set before the answer can arrive, or the redraw after loading would
    // load again without end.
    if (asked !== loadedAsked) void load();
    loadedAsked = asked;
    const { team, failure } = shown;
    const back = button(textCatalogue.team101.backToList, {
      size: 'small',
      icon: 'back',
      onTap: () => frame.go('list'),
    });
    // Called only while there is no team to show: the failure's text if there is one, or else the
    // note that it is loading.
    const instead = () => (failure ? stateNote('info', failureText(failure)) : loadingNote());
    return {
      head: team ? teamHead(team) : titleBlock(translateTeamName(name), '', false),
      body: viewBody(
        'other',
        team ? membersTable(team) : instead(),
        footRow(back, team && listed && doorControl(frame, listed)),
      ),
    };
  };
};
