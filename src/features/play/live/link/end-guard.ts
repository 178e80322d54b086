/** Decides when a closed link means that the player is out of the match. */
export class MatchEndGuard {
  private readonly waitMs: number;
  private readonly tooLate: () => void;
  private ended = false;
  private over = false;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(waitMs: number, tooLate: () => void) {
    this.waitMs = waitMs;
    this.tooLate = tooLate;
  }

  serverSaysOver() {
    this.over = true;
  }

  /** If the server has said that the match is over, its result may still be on the way and is waited for. */
  linkClosed() {
    if (this.ended || this.timer !== undefined) return;
    if (this.over) this.timer = setTimeout(this.tooLate, this.waitMs);
    else this.tooLate();
  }

  /** The result has come, or nobody waits for it any more. */
  end() {
    this.ended = true;
    clearTimeout(this.timer);
  }
}
