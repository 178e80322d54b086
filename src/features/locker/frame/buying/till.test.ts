import { expect, it, vi } from 'vitest';
import { cacheFor } from '../../../../net/cache.ts';
import type { AppContext } from '../../../../shell/context.ts';
import { createTill } from './till.ts';

vi.mock('../../../../ui/notices/notices.ts', () => ({ toast: vi.fn() }));

it('after a purchase whose answer was lost, the locker is loaded anew', async () => {
  const api = { newRequestId: () => 'once' };
  const session = { refreshMe: vi.fn(async () => {}) };
  const load = vi.fn(async () => ({}));
  const openRoom = () => cacheFor(api as never).getOrLoad('shop:locker', load, { ttlMs: 45_000 });
  const button = {
    hasAttribute: () => false,
    setAttribute() {},
    removeAttribute() {},
    classList: { add() {}, remove() {} },
  };
  const till = createTill({ api, session } as unknown as AppContext, {} as HTMLElement, () => ({}) as never);
  await openRoom();
  await till.act(button as unknown as Element, 'buy:hat', () => Promise.reject(new TypeError('no line')));
  await openRoom();
  expect(load).toHaveBeenCalledTimes(2);
  expect(session.refreshMe).toHaveBeenCalled();
});
