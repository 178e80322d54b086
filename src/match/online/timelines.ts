/**
 * In milliseconds. The timelines below have no clock of their own: the screen calls `tick`, and a late call does
 * all that is due.
 */
export const reactionTiming = {
  bannerMs: 1600,
  reactionMs: 2300,
  waitWordMs: 1000,
  replayAfterMs: 600,
};

/** After a review the word stays for a shorter time, because the review has shown the outcome already. */
export const afterReviewTiming = { ...reactionTiming, bannerMs: 700 };

export type ReactionHandlers = { reaction(): void; done(): void; waiting(): void };

/** After a kick: the word for its outcome, the players' reactions, and then the wait for the other screen. */
export class ReactionTimeline {
  private readonly t0: number;
  private readonly timing: typeof reactionTiming;
  private reacted = false;
  private doneAt: number | null = null;
  private waitSaid = false;

  constructor(t0: number, timing = reactionTiming) {
    this.t0 = t0;
    this.timing = timing;
  }

  tick(now: number, handlers: ReactionHandlers) {
    const { bannerMs, reactionMs, waitWordMs } = this.timing;
    if (!this.reacted && now >= this.t0 + bannerMs) {
      this.reacted = true;
      handlers.reaction();
    }
    if (this.doneAt === null && now >= this.t0 + bannerMs + reactionMs) {
      this.doneAt = now;
      handlers.done();
    }
    if (this.doneAt !== null && !this.waitSaid && now >= this.doneAt + waitWordMs) {
      this.waitSaid = true;
      handlers.waiting();
    }
  }
}

export const endTimelineTiming = { overMs: 850, bandMs: 900, shotMs: 2100 };

const { overMs, bandMs, shotMs } = endTimelineTiming;
const endSteps = [
  { step: 'matchOver', afterMs: overMs },
  { step: 'endShot', afterMs: overMs + bandMs },
  { step: 'result', afterMs: overMs + bandMs + shotMs },
] as const;

type EndStep = (typeof endSteps)[number]['step'];
export type EndHandlers = Record<EndStep, () => void>;

/**
 * After the last kick: the word for its outcome, "Match Over!", the camera's shot of the winner and the loser
 * (`endShot`), and the result.
 */
export class EndTimeline {
  private readonly t0: number;
  private entered = 0;

  constructor(t0: number) {
    this.t0 = t0;
  }

  tick(now: number, handlers: EndHandlers) {
    while (this.entered < endSteps.length && now >= this.t0 + endSteps[this.entered].afterMs) {
      this.entered += 1;
      handlers[endSteps[this.entered - 1].step]();
    }
  }

  skip(handlers: EndHandlers) {
    this.tick(Number.POSITIVE_INFINITY, handlers);
  }
}
