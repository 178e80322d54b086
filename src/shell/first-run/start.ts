import type { Api } from '../../net/api.ts';
import type { TokenReply } from '../../net/session.ts';
import { isHttpError, RequestIds } from '../../ui/request-ids.ts';

export type NewPlayer = { name: string; nation: string; body: 'boy' | 'girl' };

/**
 * Creates the player on the server. One identifier serves every try until the server has really answered, also when
 * the screen is left and opened again: a lost answer must not make a second player.
 */
export const createPlayerStart = (api: Pick<Api, 'call' | 'newRequestId'>) => {
  const ids = new RequestIds(api);
  return async (player: NewPlayer): Promise<TokenReply> => {
    try {
      const reply = await api.call<TokenReply>('POST /account/start', {
        body: { ...player, requestId: ids.get('start') },
      });
      ids.done('start');
      return reply;
    } catch (error) {
      if (isHttpError(error)) ids.done('start');
      throw error;
    }
  };
};
