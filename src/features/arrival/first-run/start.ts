import { stored } from '../../../base/stored.ts';
import type { Api } from '../../../net/api.ts';
import type { TokenReply } from '../../../rules/people/players.ts';
import { isAnswerLost } from '../../../ui/request-ids.ts';

export type NewPlayer = { name: string; nation: string; body: 'boy' | 'girl' };

/** What the server was asked for, until the player is signed in. Phones may close the page before the answer comes. */
const kept = stored('penalty.firstRun');
const asked = () => kept.read() as { requestId: string; name: string } | null;

/** Whether this name may be taken by the very player whom this phone has asked for. */
export const hasAskedFor = (name: string) => asked()?.name === name;

export const forgetAsked = kept.remove;

/**
 * Creates the player on the server. One identifier serves every try until the server refuses, also on a page that was
 * opened anew: an answer that was lost, or came after the button had given up, must not make a second player.
 */
export const startPlayer = async (
  api: Pick<Api, 'call' | 'newRequestId'>,
  player: NewPlayer,
): Promise<TokenReply> => {
  const requestId = asked()?.requestId ?? api.newRequestId();
  kept.write({ requestId, name: player.name });
  try {
    return await api.call('POST /account/start', { body: { ...player, requestId } });
  } catch (error) {
    if (!isAnswerLost(error)) forgetAsked();
    throw error;
  }
};
