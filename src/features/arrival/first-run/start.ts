import type { Api } from '../../../net/api.ts';
import type { TokenReply } from '../../../rules/people/players.ts';
import { RequestIds } from '../../../ui/request-ids.ts';

export type NewPlayer = { name: string; nation: string; body: 'boy' | 'girl' };

/**
 * Creates the player on the server. One identifier serves every try until the server refuses, also when the screen is
 * left and opened again: an answer that was lost, or came after the button had given up, must not make a second player.
 */
export const createPlayerStart = (api: Pick<Api, 'call' | 'newRequestId'>) => {
  const ids = new RequestIds(api);
  return async (player: NewPlayer): Promise<TokenReply> => {
    try {
      return await api.call('POST /account/start', {
        body: { ...player, requestId: ids.get('start') },
      });
    } catch (error) {
      ids.failed('start', error);
      throw error;
    }
  };
};
