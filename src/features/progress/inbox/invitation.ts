import type { Api } from '../../../net/api.ts';
import { isTeamInvite } from '../../../panels/mail-words.ts';
import type { Mail } from '../../../rules/money/inbox.ts';
import { teamStore } from '../../../stores/team.ts';
import { errorText, textCatalogue } from '../../../text/index.ts';
import { errorBodyOf, toast } from '../../../ui/index.ts';

const invitesTo = (team: string) =>
  (teamStore.state.value?.invites ?? []).filter(invite => invite.team.name === team);

/** Accepts an invitation. The mail has only the team's name, so the player's invitations are searched for it. */
const accept = async (api: Api, { params, from }: Mail) => {
  const words = textCatalogue.progress101.mail;
  const name = String(params?.team);
  teamStore.put(await api.call('GET /team/mine'));
  const invites = invitesTo(name);
  const invite = invites.find(one => one.from.id === from?.id) ?? invites.at(0);
  if (!invite) return toast(words.inviteGone, 'bad');
  const answer = await api.call('POST /team/invites/answer', {
    body: { team: invite.team.id, accept: true },
  });
  teamStore.put(answer);
  toast(words.joined(answer.team?.name ?? name), 'good');
};

/** Accepts the invitation, and tells the player that it worked, that it has ended, or why it failed. */
export const acceptInvitation = (api: Api, mail: Mail) =>
  accept(api, mail).catch(failure => {
    const reply = errorBodyOf(failure);
    toast(reply ? errorText(reply) : textCatalogue.progress.failed, 'bad');
  });

/** Whether the invitation has been answered already: here, on the team's screen or on another phone. */
export const isAnswered = (mail: Mail) =>
  isTeamInvite(mail) && teamStore.state.value !== null && invitesTo(String(mail.params?.team)).length === 0;
