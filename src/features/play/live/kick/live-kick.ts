import type { HudClock, HudOutcome } from '../../../../match/hud/state.ts';
import type { Marks, Score } from '../../../../rules/match/messages.ts';
import { KickSync } from './kick-sync.ts';

type Standing = { score: Score; marks: Marks };

/** The kick on the screen. Each kick has a record of its own, so that nothing is carried over into the next. */
export class LiveKick extends KickSync {
  /**
   * `whistled` once the camera has arrived and the whistle has blown; `over` once the banner has gone and the turn
   * is open.
   */
  opening: 'silent' | 'whistled' | 'over' = 'over';
  /** Whether it is the first kick of its round. */
  newRound = false;
  /**
   * When time starts and runs out, in server time, and the clock that shows it. null for a kick without a time
   * limit, and while somebody is waited for.
   */
  clock: { startsAt: number; deadline: number; shown: HudClock | null } | null = null;
  replayAt: number | null = null;
  /** The outcome whose word is on the screen. */
  outcome: HudOutcome | null = null;
  /** Score and marks from before the verdict. The board shows them until the outcome is on the screen. */
  boardBefore: Standing | null = null;
  private readonly told = new Set<string>();

  /** Returns true the first time, for what is said or played only once a kick. */
  once(what: 'timeUp' | 'speed' | 'suspense'): boolean {
    const first = !this.told.has(what);
    this.told.add(what);
    return first;
  }
}
