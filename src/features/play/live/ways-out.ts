import { askBeforeLeaving, backGuard } from '../../../match/face-off/guard.ts';
import type { AppContext } from '../../../shell/context.ts';
import { closeCurrentModal } from '../../../ui/index.ts';
import { goLobby, goLobbyLocker } from '../../lobby/screen.ts';

/**
 * Nobody comes back to these: they lead into a match, or show one that has gone on without its watcher and lost its
 * stadium.
 */
const passages = ['boot', 'pairing', 'match', 'coach', 'watch'];

/**
 * Where the player can go from a match. To be called as its screen mounts, while the screen below is still the top
 * one.
 */
export const waysOut = (game: AppContext) => {
  const { router, nav } = game;
  const caller = { id: router.current ?? 'boot', depth: router.depth };
  const lobby = () => goLobby(game);
  const backToCaller = () => {
    const stillBelow = router.current === 'match' && router.depth === caller.depth + 1;
    if (stillBelow && !passages.includes(caller.id)) router.back();
    else lobby();
  };
  const backTo = (feature: 'knockout' | 'clash') => {
    backToCaller();
    if (router.current !== feature) nav.open(feature);
  };
  return {
    /** The screen that the match was opened from; null for the lobby and for what only leads here. */
    caller: [...passages, 'lobby'].includes(caller.id) ? null : caller.id,
    lobby,
    backToCaller,
    backTo,
    locker: (firstKit = false) =>
      goLobbyLocker(game, firstKit ? { folder: 'jersey', lesson: 'firstKit' } : undefined),
  };
};

export type WaysOut = ReturnType<typeof waysOut>;

type Leaving = {
  /**
   * What leaving costs, which the question adds. It can change while the player thinks, because the match goes on.
   */
  cost(): string | undefined;
  leave(): void;
};

/** Makes the back button ask whether to leave, until it is dropped. */
export const leaveGuard = ({ cost, leave }: Leaving) => {
  let dropped = false;
  let asking = false;

  const ask = async () => {
    if (dropped || asking) return;
    const named = cost();
    asking = true;
    const wantsOut = await askBeforeLeaving(named);
    asking = false;
    if (!wantsOut || dropped) return;
    // The match has gone on meanwhile, and leaving may cost more than the player has read.
    if (cost() && cost() !== named) void ask();
    else leave();
  };
  const back = backGuard(ask);

  return {
    ask,
    /** To be called in the screen's `shown`: the router puts its own way back on the stack after the mount. */
    install() {
      if (!dropped) back.install();
    },
    drop() {
      if (asking && !dropped) closeCurrentModal(); // The answer no longer matters.
      dropped = true;
      back.drop();
    },
  };
};
