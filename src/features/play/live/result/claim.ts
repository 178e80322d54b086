/*
 * Claims one achievement on the server while its button shows as busy, copies the wallet from the
 * answer into the session, and then drops the cached achievements.
 */
import type { CollectReward } from '../../../../match/result/result-parts.ts';
import { ApiError } from '../../../../net/api.ts';
import { invalidateCaches } from '../../../../net/cache.ts';
import type { Shell } from '../../../../shell/context.ts';
import { busy } from '../../../../ui/index.ts';

/** A reward that was claimed before, or came by mail, counts as the player's as well. */
export const claimAchievement =
  ({ api, session }: Pick<Shell, 'api' | 'session'>): CollectReward =>
  async ({ id }, button) => {
    const { ok } = await busy(button, async () => {
      try {
        const { wallet } = await api.call('POST /achievements/claim', { body: { id } });
        session.patchMe({ wallet });
      } catch (error) {
        // Only the answer 'already' ends quietly, with the session's wallet left as it was; every
        // other error goes on to `busy`.
        if (!(error instanceof ApiError && error.body.error === 'already')) throw error;
      }
    });
    invalidateCaches(api, 'achievements:');
    return ok;
  };
