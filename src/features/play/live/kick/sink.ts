import type { LaunchOptions } from '../../../../match/online/online-play.ts';
import type { DiveInput } from '../../../../rules/match/messages.ts';
import type { ShotParams } from '../../../../sim/index.ts';
import { type MatchDesk, sendNow } from '../state.ts';
import { slipKick } from './kick-sync.ts';

/** All that `KickSync` can make happen: on the pitch, and on the server. */
export const kickSyncSink = (live: MatchDesk) => ({
  /**
   * `secondsToContact` is how long the foot still needs to the ball; null plays the run-up from its first step.
   */
  startRunUp(clip: number, secondsToContact: number | null, slip: boolean): void {
    live.play.startRunUp(clip, secondsToContact, slip ? slipKick : null);
  },
  hold(): void {
    live.play.hold();
  },
  ready(): void {
    live.play.ready();
  },
  launch(shot: ShotParams, options: LaunchOptions, since: number): void {
    const { play, state, sounds } = live;
    // Until the verdict comes, the keeper may still turn out to have stopped the ball.
    play.suppressNetRipple = state.kick?.role === 'shooter' && !state.kick.result;
    play.launch(shot, options, since);
    sounds.stopItem();
  },
  sendDive(input: DiveInput): void {
    sendNow(live, 'diveInput', input);
  },
  /** From now on the keeper's swipe counts. */
  windowOpens(): void {
    live.play.restartKeeperSwipe();
  },
});

export type KickSyncSink = ReturnType<typeof kickSyncSink>;
