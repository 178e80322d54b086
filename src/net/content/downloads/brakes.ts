import { createSignal } from '../../../base/signal.ts';
import type { ContentEnv } from './env.ts';
import { type ContentSettings, downloadPriorities, type PauseMode } from './settings.ts';

/** Stops downloads while they would disturb the game: during each kick, and on some screens altogether. */
export class Brakes {
  kicking = false;
  mode: PauseMode = 'none';
  readonly pauseChange = createSignal<[PauseMode]>();
  /** Called when downloads may start again. */
  onRelease = () => {};
  /** Called when a pause begins. Running downloads that it affects stop now. */
  onPause = () => {};

  private kickTimer: ReturnType<typeof setTimeout> | undefined;
  private waiting: (() => void)[] = [];
  private swaps: (() => void)[] = [];
  private swapping = false;
  private env: ContentEnv;
  private settings: ContentSettings;

  constructor(env: ContentEnv, settings: ContentSettings) {
    this.env = env;
    this.settings = settings;
  }

  holdsBack(rank: number) {
    return (
      this.kicking || this.mode === 'all' || (this.mode === 'non-match' && rank !== downloadPriorities.match)
    );
  }

  setKicking(on: boolean) {
    clearTimeout(this.kickTimer);
    this.kicking = on;
    if (on) {
      this.kickTimer = setTimeout(() => this.setKicking(false), this.settings.kickMaxMs);
      return;
    }
    for (const goOn of this.waiting.splice(0)) goOn();
    this.onRelease();
    void this.runSwaps();
  }

  async kickEnd(): Promise<void> {
    if (this.kicking) await new Promise<void>(resolve => this.waiting.push(resolve));
  }

  setPaused(mode: PauseMode) {
    if (mode === this.mode) return;
    this.mode = mode;
    if (mode !== 'none') this.onPause();
    this.pauseChange.tell(mode);
    if (mode === 'all') return;
    this.onRelease();
    void this.runSwaps();
  }

  /** Runs the change later: one in a frame and never during a kick, as changing a model takes time. */
  queueSwap(swap: () => void) {
    this.swaps.push(swap);
    void this.runSwaps();
  }

  private async runSwaps() {
    if (this.swapping) return;
    this.swapping = true;
    const mayRun = () => this.swaps.length > 0 && !this.kicking && this.mode !== 'all';
    while (mayRun()) {
      await this.env.frame();
      if (!mayRun()) break;
      try {
        this.swaps.shift()!();
      } catch (error) {
        console.error('content: a swap failed', error);
      }
    }
    this.swapping = false;
  }
}
