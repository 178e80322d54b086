import { expect, test, vi } from 'vitest';
import { createOriginChoice } from './origin.ts';

const [east, west, last] = ['https://east.game', 'https://west.game', 'http://10.0.0.1:2567'];

const createChoice = (configured: string, stored: string | null = null) => {
  const written = vi.fn();
  const choice = createOriginChoice({
    configured,
    preferred: [east, west],
    fallback: last,
    builtIn: [east, west, last],
    pageOrigin: () => 'http://page:2567',
    store: { get: () => stored, set: written },
  });
  return { ...choice, written };
};

/** Servers that answer with a status after some time. All others never answer. */
const network = (servers: Record<string, [ms: number, status: number]>) =>
  vi.fn(async (url: string | URL | Request, options?: RequestInit) => {
    const [ms, status] = servers[String(url).replace('/status', '')] ?? [10_000, 0];
    await new Promise((resolve, reject) => {
      setTimeout(resolve, ms);
      options?.signal?.addEventListener('abort', () => reject(new Error('aborted')));
    });
    return new Response(null, { status });
  });

test('a build for one server uses that one, and an empty one the server of the page', async () => {
  const transport = network({});
  const own = createChoice('http://my.server:99//');
  expect([await own.chooseServerOrigin({ transport }), own.serverOrigin()]).toEqual(
    Array(2).fill('http://my.server:99'),
  );
  expect(createChoice('').serverOrigin()).toBe('http://page:2567');
  expect(transport).not.toHaveBeenCalled();
});

test('the quickest regional server that works is chosen once and remembered', async () => {
  const choice = createChoice(last, last);
  expect(choice.serverOrigin()).toBe(east);
  const transport = network({ [east]: [1, 503], [west]: [10, 200] });
  const answers = await Promise.all([
    choice.chooseServerOrigin({ transport }),
    choice.chooseServerOrigin({ transport }),
  ]);
  expect(answers).toEqual([west, west]);
  expect(await choice.chooseServerOrigin({ transport })).toBe(west);
  expect(transport).toHaveBeenCalledTimes(2);
  expect(choice.written).toHaveBeenCalledExactlyOnceWith(west);
  expect(choice.serverOrigin()).toBe(west);
});

test('without a regional server the last one serves, and without any the game goes on hoping', async () => {
  const choice = createChoice(last, west);
  expect(await choice.chooseServerOrigin({ timeoutMs: 20, transport: network({ [last]: [1, 200] }) })).toBe(
    last,
  );
  expect(choice.written).not.toHaveBeenCalled();
  const alone = createChoice(last, west);
  expect(await alone.chooseServerOrigin({ timeoutMs: 20, transport: network({}) })).toBe(west);
});
