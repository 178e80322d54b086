import { askBeforeLeaving, backGuard } from '../../../match/face-off/guard.ts';
import type { MatchMode } from '../../../rules/match/seats.ts';
import type { AppContext } from '../../../shell/context.ts';
import { textCatalogue } from '../../../text/index.ts';
import { closeCurrentModal } from '../../../ui/index.ts';
import { goLobby, goLobbyLocker } from '../../lobby/screen.ts';

/** Screens on the way into a match, to which nobody wants to come back. */
const passages = ['boot', 'pairing', 'match', 'solo', 'coach'];

/** Where a match can lead. Made as its screen mounts, while the screen below is still the top one. */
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

const costOfLeaving = (mode?: MatchMode): string | undefined => {
  const { leaveText, coachLeaveText } = textCatalogue.online;
  if (mode === 'fun') return undefined;
  return mode === 'coach' ? coachLeaveText : leaveText;
};

type Leaving = { mode(): MatchMode | undefined; leave(): void };

/** Turns the back button into the question whether to leave, until it is dropped. */
export const leaveGuard = ({ mode, leave }: Leaving) => {
  let dropped = false;
  let asking = false;

  const ask = async () => {
    if (dropped || asking) return;
    asking = true;
    const wantsOut = await askBeforeLeaving(costOfLeaving(mode()));
    asking = false;
    if (wantsOut && !dropped) leave();
  };
  const back = backGuard(ask);

  return {
    ask,
    /** From the screen's `shown`: the router puts its own way back on the stack after the mount. */
    install() {
      if (!dropped) back.install();
    },
    drop() {
      if (asking && !dropped) closeCurrentModal(); // The question has answered itself.
      dropped = true;
      back.drop();
    },
  };
};
