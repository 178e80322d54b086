/*
 * Checks what the till does after a purchase fails, using a fake api, session and button. A lost
 * answer must drop the cached locker, refresh the wallet and let the same purchase be asked for
 * again without money; a refusal must do none of this. The steps build on each other: the room
 * opens, the purchase fails, the room opens again, and then two purchases are tried.
 */
import { expect, it, vi } from 'vitest';
import { ApiError } from '../../../../net/api.ts';
import { cacheFor } from '../../../../net/cache.ts';
import type { AppContext } from '../../../../shell/context.ts';
import { createTill } from './till.ts';

vi.mock('../../../../ui/notices/notices.ts', () => ({ toast: vi.fn() }));
vi.mock('../../../../panels/not-enough.ts', () => ({ notEnough: vi.fn() }));

it.each([
  ['whose answer was lost is followed by a new look at locker and wallet', 0, 'noNetwork', 1],
  ['whose answer was lost by a proxy, too', 502, 'server', 1],
  ['that was refused changes nothing', 409, 'insufficient', 0],
] as const)('a purchase %s', async (_, status, error, looks) => {
  const api = { newRequestId: () => 'once' };
  const session = { refreshMe: vi.fn(async () => {}) };
  const load = vi.fn(async () => ({}));
  // The 45 seconds outlast the test, so a second load means that the cached entry was dropped.
  const openRoom = () => cacheFor(api as never).getOrLoad('shop:locker', load, { ttlMs: 45_000 });
  const button = {
    hasAttribute: () => false,
    setAttribute() {},
    removeAttribute() {},
    classList: { add() {}, remove() {} },
  };
  const till = createTill({ api, session } as unknown as AppContext, {} as HTMLElement, () => ({}) as never);
  await openRoom();
  await till.act(button as unknown as Element, 'buy:hat', () =>
    Promise.reject(new ApiError(status, { error })),
  );
  await openRoom();
  expect(load).toHaveBeenCalledTimes(1 + looks);
  expect(session.refreshMe).toHaveBeenCalledTimes(looks);
  // The wallet is empty now. Who may have paid for the hat already asks for the answer again, but for no shoes.
  const asked = vi.fn(async (_: string) => true);
  const price = { currency: 'cash', amount: 9 } as const;
  // The session has no wallet, so the till counts 0 against a price of 9. The shoes stop at the
  // dialog, as no earlier purchase of them is waiting for its answer.
  for (const name of ['shoes', 'hat'])
    await till.pay(button as unknown as Element, { key: `buy:${name}`, name, price }, () => asked(name));
  expect(asked.mock.calls).toEqual(looks ? [['hat']] : []);
});
