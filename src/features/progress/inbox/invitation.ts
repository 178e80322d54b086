import type { Api } from '../../../net/api.ts';
import { isTeamInvite } from '../../../panels/mail-words.ts';
import { translateTeamName } from '../../../panels/team-emblem.ts';
import type { Mail } from '../../../rules/money/inbox.ts';
import { teamStore } from '../../../stores/team.ts';
import { errorText, textCatalogue } from '../../../text/index.ts';
import { errorBodyOf, toast } from '../../../ui/index.ts';

/** The invitation that the mail tells of, if it still waits. The team may have another name by now. */
const inviteOf = ({ params }: Mail) =>
  teamStore.state.value?.invites.find(({ team }) =>
    params?.id ? team.id === params.id : team.name === params?.team,
  );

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

/** Whether the invitation has been answered already: here, on the team's screen or on another phone. */
export const isAnswered = (mail: Mail) =>
  isTeamInvite(mail) && teamStore.state.value !== null && !inviteOf(mail);
