import { expect, it } from 'vitest';
import { createApiClient } from '../net/api.ts';
import { loadLocker, shopState } from './locker.ts';

/** A server that answers each request only when it is told to. */
const slowServer = () => {
  const answers: ((skin: number) => void)[] = [];
  const transport = () =>
    new Promise<Response>(resolve => answers.push(skin => resolve(Response.json({ skin }))));
  const api = createApiClient({ baseUrl: () => '', version: '1', transport });
  api.useAuth({ token: async () => 'token', refresh: async () => {}, playerChanges: 0 });
  const ask = async () => {
    const asked = answers.length;
    const loaded = loadLocker(api, { force: true });
    await expect.poll(() => answers.length).toBe(asked + 1);
    return (skin: number) => {
      answers[asked](skin);
      return loaded;
    };
  };
  return ask;
};

it('keeps the later locker when an earlier answer comes last', async () => {
  const ask = slowServer();
  const [beforeBuying, afterBuying] = [await ask(), await ask()];
  await afterBuying(2);
  await beforeBuying(1);
  expect(shopState.locker?.skin).toBe(2);
});

it('takes no locker that was asked for before the player changed', async () => {
  const answer = await slowServer()();
  shopState.dropLocker();
  await answer(1);
  shopState.patchLocker({ skin: 3 });
  expect(shopState.locker).toBeNull();
});
