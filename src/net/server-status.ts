import type { Flag, StatusRecord } from '../rules/status.ts';
import type { Api } from './api.ts';

const checkClockEveryMs = 1000;
/** The device's clock and the time since the page began may drift apart by this much. */
const clockDriftMs = 1000;

/** What the server tells everybody: its time, its switches and its settings. */
export class ServerStatus {
  record: StatusRecord | null = null;
  private readonly api: Pick<Api, 'call'>;
  private readonly clock: () => number;
  private clockOffsetMs = 0;
  /** By how much the offset may be wrong. */
  private offsetErrorMs = Infinity;

  constructor(api: Pick<Api, 'call'>, clock: () => number) {
    this.api = api;
    this.clock = clock;
  }

  /** The server's time, as far as this device can know it. */
  now = () => this.clock() + this.clockOffsetMs;

  load = async () => {
    const askedAt = this.clock();
    try {
      const answer = await this.api.call('GET /status');
      // Another program may have answered at this address.
      if (!Number.isFinite(answer.serverTime)) return;
      this.record = answer;
      this.takeTime(answer.serverTime, askedAt, this.clock());
    } catch {
      // The old status and time are kept.
    }
  };

  /**
   * Hears what time it was when the server wrote a message. If that is yet to come, the server's clock was set after this
   * page had asked for it. A message of long ago may only be late. Either way the page asks again.
   */
  hear = (serverTime: number) => {
    const aheadMs = serverTime - this.now();
    if (Math.abs(aheadMs) < clockDriftMs) return;
    if (aheadMs > 0) this.clockOffsetMs += aheadMs;
    void this.load();
  };

  /**
   * A phone that was busy reads its answer late, and would then open and end its player's kicks late. So the quickest
   * answer counts, until a later one shows that the device's clock was set.
   */
  private takeTime(serverTime: number, askedAt: number, heardAt: number) {
    const offsetMs = serverTime - (askedAt + heardAt) / 2;
    const errorMs = (heardAt - askedAt) / 2;
    const clockWasSet = Math.abs(offsetMs - this.clockOffsetMs) > errorMs + this.offsetErrorMs;
    if (!clockWasSet && errorMs > this.offsetErrorMs) return;
    this.clockOffsetMs = offsetMs;
    this.offsetErrorMs = errorMs;
  }

  /** Whether a switch of the server is on. One that it doesn't list is off. */
  flag = (name: Flag): boolean => this.record?.flags?.[name]?.on === true;
}

/**
 * Asks the server for its time again when somebody has set the device's clock while the game was open. After an hour
 * back, each kick would otherwise open an hour late.
 */
export const followDeviceClock = ({ loadStatus }: { loadStatus(): Promise<void> }) => {
  const beganAt = () => Date.now() - performance.now();
  let known = beganAt();
  return setInterval(() => {
    if (Math.abs(beganAt() - known) < clockDriftMs) return;
    known = beganAt();
    void loadStatus();
  }, checkClockEveryMs);
};
