import type { Api } from '../net/api.ts';
import type { MeRecord } from '../rules/me.ts';
import type { Wallet } from '../rules/money.ts';
import { type BusyResult, busy, errorBodyOf } from './busy.ts';

/**
 * One request identifier for each action, kept until the server has answered: whoever taps again after a lost answer
 * repeats the same action instead of starting a second one.
 */
export class RequestIds {
  api: Pick<Api, 'newRequestId'>;
  ids = new Map<string, string>();

  constructor(api: Pick<Api, 'newRequestId'>) {
    this.api = api;
  }

  get(key: string): string {
    const held = this.ids.get(key) || this.api.newRequestId();
    this.ids.set(key, held);
    return held;
  }

  done(key: string): void {
    this.ids.delete(key);
  }
}

/** Whether the server itself refused; without its answer, the action may still have been done. */
export const isHttpError = (error: unknown): boolean => {
  const status = (error as { status?: unknown } | null | undefined)?.status;
  return typeof status === 'number' && status > 0;
};

export const errorCodeOf = (error: unknown): string | null => errorBodyOf(error)?.error ?? null;

type Action<Answer> = (requestId: string) => Promise<Answer>;

/** Runs a button's action with the identifier that belongs to it. */
export const callWithRequestId = async <Answer>(
  button: Element,
  ids: RequestIds,
  key: string,
  action: Action<Answer>,
): Promise<BusyResult<Answer>> => {
  const requestId = ids.get(key);
  const result = await busy(button, () => action(requestId));
  if (result.ok || (result.reason === 'error' && isHttpError(result.error))) ids.done(key);
  return result;
};

export type BuyOptions = {
  ids: RequestIds;
  key: string;
  button: Element;
  session: { patchMe: (part: Partial<MeRecord>) => void; refreshMe: () => Promise<unknown> };
};

/** The same for what changes the wallet: the new one shows at once, and the player's record follows. */
export const buyWithRequestId = async <Answer extends { wallet: Wallet }>(
  { ids, key, button, session }: BuyOptions,
  action: Action<Answer>,
): Promise<BusyResult<Answer>> => {
  const result = await callWithRequestId(button, ids, key, action);
  if (result.ok) {
    session.patchMe({ wallet: result.value.wallet });
    session.refreshMe().catch(() => {});
  }
  return result;
};
