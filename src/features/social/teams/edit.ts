import { api } from '../../../net/api.ts';
import { teamClub } from '../../../panels/team-emblem.ts';
import type { Team, TeamSettings } from '../../../rules/people/teams.ts';
import { textCatalogue } from '../../../text/index.ts';
import { button, toast } from '../../../ui/index.ts';
import { teamForm } from './form.ts';
import { applyTeamCall, type TeamView, titleBlock, viewBody } from './frame.ts';

const changesTo = (team: Team, wanted: TeamSettings): Partial<TeamSettings> => {
  const now: Record<string, unknown> = { ...team, club: teamClub(team) };
  return Object.fromEntries(Object.entries(wanted).filter(([field, value]) => value !== now[field]));
};

/** The form is filled only once, so that a change to the team doesn't undo what the player is typing. */
export const editTeamView = (team: Team): TeamView => {
  const words = textCatalogue.team101;
  const form = teamForm('edit');
  /** What the form was filled with. What somebody else has changed since must not be changed back. */
  let before = team;
  form.fill(before);

  const save = async (pressed: Element) => {
    const body = changesTo(before, form.value());
    if (Object.keys(body).length === 0) return toast(words.nothing);
    if (body.name !== undefined && !form.checkName()) return;
    const saved = await applyTeamCall(pressed, () => api.call('POST /team/settings', { body }), words.saved);
    if (!saved) return;
    before = saved;
    form.fill(before);
  };
  return {
    head: [
      titleBlock(words.editTitle, words.editSub),
      button(words.save, { kind: 'main', icon: 'check', onTap: save }),
    ],
    body: viewBody('edit', form.el),
  };
};
