// Keeps the player's team and its badge up to date while no team screen is open.
import { invalidateCaches } from '../../../net/cache.ts';
import { hub } from '../../../net/hub.ts';
import { mailTextsOf, registerMailTexts } from '../../../panels/mail-words.ts';
import { translateTeamName } from '../../../panels/team-emblem.ts';
import type { Shell } from '../../../shell/context.ts';
import { teamStore } from '../../../stores/team.ts';
import { textCatalogue } from '../../../text/index.ts';
import { toast } from '../../../ui/notices/notices.ts';
import type { TeamPlace } from './frame.ts';

export const wireTeams = (game: Shell) => {
  const { api, nav, session } = game;
  const team = async (start: TeamPlace) => (await import('./screen.ts')).teamScreen(game, start);
  nav.registerScreen('team', () =>
    team(teamStore.state.status === 'ready' && !teamStore.team ? 'list' : 'mine'),
  );
  nav.registerScreen('teamFind', (_, args) =>
    team(
      ({ find: 'list', create: 'create', invites: 'mine', waiting: 'mine' } as const)[args?.tab ?? 'find'],
    ),
  );
  registerMailTexts(mailTextsOf(textCatalogue.teams.mail), mailTextsOf(textCatalogue.teams.mailBody));

  teamStore.onChange(() => nav.setBadge('team', (teamStore.team?.requests ?? teamStore.invites).length));
  // The player's record has the team's name too, for the card before a match.
  teamStore.onChange(({ status, value }) => {
    const team = value?.team ? { id: value.team.id, name: value.team.name } : null;
    if (status === 'ready' && team?.name !== session.me?.team?.name) session.patchMe({ team });
  });
  // Forgets the kept list of teams and the kept Champions Tournament when the player's team changes, because both
  // depend on it. The player's record can't tell whether it has changed: it may have heard of the new team first.
  let knownTeam: string | undefined;
  teamStore.onChange(({ status, value }) => {
    if (status !== 'ready' || knownTeam === value?.team?.id) return;
    knownTeam = value?.team?.id;
    invalidateCaches(api, 'teams:', 'champions:');
  });
  hub.on('notice', ({ notice }) => {
    const words = textCatalogue.teams.notice;
    if (notice.kind === 'teamInvite')
      toast(words.invite(notice.from.name, translateTeamName(notice.team.name)), 'good');
    else if (notice.kind === 'teamJoined') toast(words.joined(translateTeamName(notice.team.name)), 'good');
    else if (notice.kind !== 'teamChanged') return;
    void teamStore.load();
  });
  hub.on('hello', () => session.me && teamStore.load());
  nav.onSession(() => {
    teamStore.clear();
    void teamStore.load(); // Without a player, this only notes that the connection is lost.
  });
};
