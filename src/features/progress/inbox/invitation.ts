import type { Api } from '../../../net/api.ts';
import type { Mail } from '../../../rules/inbox.ts';
import { errorText, textCatalogue } from '../../../text/index.ts';
import { errorBodyOf, toast } from '../../../ui/index.ts';

/** The mail names the team only by its name: the invitation itself is looked for among the player's. */
const accept = async (api: Api, { params, from }: Mail) => {
  const words = textCatalogue.progress101.mail;
  const name = String(params?.team);
  const invites = (await api.call('GET /team/mine')).invites.filter(({ team }) => team.name === name);
  const invite = invites.find(one => one.from.id === from?.id) ?? invites.at(0);
  if (!invite) return toast(words.inviteGone, 'bad');
  const { team } = await api.call('POST /team/invites/answer', {
    body: { team: invite.team.id, accept: true },
  });
  toast(words.joined(team?.name ?? name), 'good');
};

/** True when the mail is done with: he is in, or the invitation has ended. Says either, and why it failed. */
export const acceptInvitation = (api: Api, mail: Mail) =>
  accept(api, mail).then(
    () => true,
    failure => {
      const reply = errorBodyOf(failure);
      toast(reply ? errorText(reply) : textCatalogue.progress.failed, 'bad');
      return false;
    },
  );
