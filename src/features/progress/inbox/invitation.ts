import type { Api } from '../../../net/api.ts';
import { isTeamInvite } from '../../../panels/mail-words.ts';
import { translateTeamName } from '../../../panels/team-emblem.ts';
import type { Mail } from '../../../rules/money/inbox.ts';
import { teamStore } from '../../../stores/team.ts';
import { errorText, textCatalogue } from '../../../text/index.ts';
import { errorBodyOf, toast } from '../../../ui/index.ts';

/** Whether the mail invites into this team, which may have another name by now. */
const isInto = ({ params }: Mail, team: { id: string; name: string }) =>
  params?.id ? team.id === params.id : team.name === params?.team;

/** The invitation that the mail tells of, if it still waits. */
const inviteOf = (mail: Mail) => teamStore.invites.find(({ team }) => isInto(mail, team));

const accept = async (api: Api, mail: Mail) => {
  const words = textCatalogue.progress101.mail;
  teamStore.put(await api.call('GET /team/mine'));
  const invite = inviteOf(mail);
  if (!invite) return toast(words.inviteGone, 'bad');
  const answer = await api.call('POST /team/invites/answer', {
    body: { team: invite.team.id, accept: true },
  });
  teamStore.put(answer);
  toast(words.joined(translateTeamName(answer.team?.name ?? invite.team.name)), 'good');
};

/** Accepts the invitation, and tells the player that it worked, that it has ended, or why it failed. */
export const acceptInvitation = (api: Api, mail: Mail) =>
  accept(api, mail).catch(failure => {
    const reply = errorBodyOf(failure);
    toast(reply ? errorText(reply) : textCatalogue.progress.failed, 'bad');
  });

/**
 * What has become of an invitation that was answered: here, on the team's screen or on another phone. null while it
 * waits, and for every other mail.
 */
export const endOfInvite = (mail: Mail) => {
  if (!isTeamInvite(mail) || teamStore.state.value === null || inviteOf(mail)) return null;
  const { joined, inviteGone } = textCatalogue.progress101.mail;
  const { team } = teamStore;
  return team && isInto(mail, team) ? joined(translateTeamName(team.name)) : inviteGone;
};
