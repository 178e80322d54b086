import type { NetworkKind } from '../../device/names.ts';
import type { GraphicsTier } from '../../device/tier.ts';
import { newRequestId } from '../../net/api.ts';
import { postReport, type ReportServer } from './post.ts';

const FRAMES_KEPT = 600;

const ratePerSecond = (frameMs: number) => Math.min(1000, Math.round(10_000 / frameMs) / 10);

/** Collects the times of the last frames, and the pings since the last report. */
export class PerfCollector {
  private readonly ring = new Float32Array(FRAMES_KEPT);
  private writeIdx = 0;
  private filled = 0;
  private activeMs = 0;
  private pingSum = 0;
  private pingCount = 0;

  recordFrame(ms: number) {
    if (!(ms >= 4 && ms <= 2000)) return;
    this.ring[this.writeIdx] = ms;
    this.writeIdx = (this.writeIdx + 1) % FRAMES_KEPT;
    this.filled = Math.min(FRAMES_KEPT, this.filled + 1);
    this.activeMs += ms;
  }

  recordPing(ms: number) {
    if (!(ms >= 0 && ms <= 60_000)) return;
    this.pingSum += ms;
    this.pingCount += 1;
  }

  snapshot() {
    const samples = this.filled;
    if (samples === 0) return null;
    const frames = this.ring.slice(0, samples).sort();
    const mean = frames.reduce((sum, ms) => sum + ms, 0) / samples;
    const slow = Math.max(mean, frames[Math.min(samples - 1, Math.floor((samples - 1) * 0.99))]!);
    return {
      fpsAvg: ratePerSecond(mean),
      fpsSlow: ratePerSecond(slow),
      ...(this.pingCount > 0 && { pingMs: Math.round(this.pingSum / this.pingCount) }),
      samples,
      activeMs: Math.round(this.activeMs),
    };
  }

  reset() {
    this.writeIdx = 0;
    this.filled = 0;
    this.activeMs = 0;
    this.pingSum = 0;
    this.pingCount = 0;
  }
}

type Options = ReportServer & {
  enabled(): boolean;
  context(): { model: string; stadium: string; graphics: GraphicsTier; network: NetworkKind };
  minActiveMs?: number;
  minSamples?: number;
  minGapMs?: number;
  now?(): number;
};

/** Tells the server from time to time how smoothly the game runs. */
export const createPerfReporter = ({
  enabled,
  context,
  minActiveMs = 20_000,
  minSamples = 60,
  minGapMs = 180_000,
  now = Date.now,
  ...server
}: Options) => {
  const collector = new PerfCollector();
  let lastSentAt = Number.NEGATIVE_INFINITY;
  let sending = false;

  return {
    collector,
    async flush(keepAlive = false): Promise<boolean> {
      if (sending || !enabled() || !server.getToken() || now() - lastSentAt < minGapMs) return false;
      const seen = collector.snapshot();
      if (!seen || seen.samples < minSamples || seen.activeMs < minActiveMs) return false;
      collector.reset();
      lastSentAt = now();
      sending = true;
      const { fpsAvg, fpsSlow, pingMs } = seen;
      const sample = { requestId: `perf-${newRequestId()}`, ...context(), fpsAvg, fpsSlow, pingMs };
      const taken = await postReport(server, '/events/perf', sample, keepAlive);
      sending = false;
      return taken;
    },
  };
};
