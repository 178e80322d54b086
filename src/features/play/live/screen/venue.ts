import {
  matchOutfitsDressed,
  matchOutfitsReady,
  predressOnlineMatch,
} from '../../../../match/outfits/online.ts';
import type { MatchWelcome } from '../../../../rules/match/messages.ts';
import { defaultStats } from '../../../../sim/index.ts';
import { setMatchLevels } from '../../../../world/crowd/shares.ts';
import { enterStadium } from '../../../../world/stadium/choice/gate.ts';
import { showStadiumCover } from '../../../../world/stadium/cover.ts';
import { stage } from '../../../../world/stage/current.ts';
import { stadiumOfMatch } from '../args.ts';
import type { Aftermath } from '../kick/aftermath.ts';
import type { MatchDesk } from '../state.ts';

/**
 * Sets up all that a welcome settles: the stadium and its crowd, the players in their outfits, the terms on the
 * HUD.
 */
export const setUpVenue = (live: MatchDesk, aftermath: Aftermath) => {
  const { state, conn, play, hud, sounds, cleanups } = live;
  let releaseHold = state.args.releaseStadiumHold;
  let entered: string | null = null;

  const enter = async (stadium: string) => {
    if (stadium === entered) return;
    entered = stadium;
    const { releaseHold: release } = await enterStadium(stadium);
    if (cleanups.done) return release();
    releaseHold?.();
    releaseHold = release;
  };

  const hideVariant = () => aftermath.highlight.hide();

  const greet = (welcome: MatchWelcome) => {
    const { fun, me, opponent } = welcome;
    state.greet(welcome);
    aftermath.highlight.show(fun?.variant);
    setMatchLevels([me.level ?? 1, opponent.level ?? 1]);
    void enter(stadiumOfMatch(welcome, state.args.funStart));
    hud.setup();
    live.items.greet(welcome);
    sounds.startStadium();
  };

  /** Hides the figures while they change clothes, unless the face-off's band does so already. */
  const coverDressing = async () => {
    if (matchOutfitsReady() || document.querySelector('.pv-wipe')) return;
    const cover = showStadiumCover();
    cleanups.add(cover.close);
    await matchOutfitsDressed();
    await cover.close();
  };

  /** Shows the screen's first picture: the pitch ready for the first kick, whenever that comes. */
  const open = () => {
    const { welcome } = conn;
    stage()?.view?.close(true);
    predressOnlineMatch(welcome ?? state.args.matched);
    if (welcome) greet(welcome);
    else hud.setup();
    const role = welcome && welcome.first !== welcome.you ? 'keeper' : 'shooter';
    play.begin(role, { defence: defaultStats.defence, flyIn: false });
    void coverDressing();
  };

  cleanups.add(
    hideVariant,
    () => setMatchLevels(null),
    () => releaseHold?.(),
  );
  return { open, greet, hideVariant };
};
