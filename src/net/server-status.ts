import type { Flag, StatusRecord } from '../rules/status.ts';
import type { Api } from './api.ts';

/** What the server tells everybody: its time, its switches and its settings. */
export class ServerStatus {
  record: StatusRecord | null = null;
  private readonly api: Pick<Api, 'call'>;
  private readonly clock: () => number;
  private clockOffsetMs = 0;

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
      this.clockOffsetMs = answer.serverTime - (askedAt + this.clock()) / 2;
      this.record = answer;
    } catch {
      // The old status and time are kept.
    }
  };

  /** Whether a switch of the server is on. One that it doesn't list is off. */
  flag = (name: Flag): boolean => this.record?.flags?.[name]?.on === true;
}
