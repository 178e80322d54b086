import { clamp } from '../../../base/numbers.ts';
import { type WatchMessages, type WatchRules, watchRules } from '../../../rules/match/watch.ts';

/** The page's own count of the faces that a watcher may still send. What the server says goes before it. */
export class FaceQuota {
  readonly max: number;
  private readonly windowMs: number;
  /** When faces were sent, the oldest first. */
  private sentAt: number[] = [];

  constructor({ emojiMax, emojiSeconds }: WatchRules = watchRules) {
    this.max = Math.max(1, emojiMax);
    this.windowMs = Math.max(1, emojiSeconds) * 1000;
  }

  left(now: number) {
    this.sentAt = this.sentAt.filter(at => at + this.windowMs > now);
    return Math.max(0, this.max - this.sentAt.length);
  }

  /** How long until a face can be sent again; 0 while there is one left. */
  waitMs(now: number) {
    return this.left(now) > 0 ? 0 : this.sentAt[0] + this.windowMs - now;
  }

  use(now: number) {
    this.sentAt.push(now);
  }

  acknowledge({ remaining, resetInMs }: WatchMessages['watchEmojiAck'], now: number) {
    const used = clamp(this.max - remaining, 0, this.max);
    if (used !== this.sentAt.length) this.rebuild(used, resetInMs, 10, now);
  }

  exhaust(forMs: number, now: number) {
    this.rebuild(this.max, forMs, 1, now);
  }

  private rebuild(used: number, freeInMs: number, apartMs: number, now: number) {
    const oldest = now - Math.max(0, this.windowMs - freeInMs);
    this.sentAt = Array.from({ length: used }, (_, index) => oldest + index * apartMs);
  }
}
