import { describe, expect, test, vi } from 'vitest';
import type { Line } from '../rules/wire.ts';
import { type ApiError, createApiClient, errorReplyFor, knownErrorCodes, newRequestId } from './api.ts';

type Sent = {
  url: string;
  method: string;
  headers: Record<string, string>;
  body?: { requestId: string; name?: string };
};
type Answer = [status: number, body?: unknown] | 'lost';

/** A client whose server gives these answers one after another. */
const withAnswers = (...answers: Answer[]) => {
  const sent: Sent[] = [];
  const transport = (async (url: string, { method, headers, body }: RequestInit) => {
    sent.push({
      url,
      method: method!,
      headers: headers as Sent['headers'],
      body: body && JSON.parse(body as string),
    });
    const answer = answers.shift() ?? 'lost';
    if (answer === 'lost') throw new TypeError('Failed to fetch');
    const [status, content] = answer;
    return new Response(typeof content === 'string' ? content : JSON.stringify(content), { status });
  }) as typeof fetch;
  const client = createApiClient({ baseUrl: () => 'http://server', version: '2.0.0', transport });
  let issued = 0;
  const refresh = vi.fn(async () => void issued++);
  client.useAuth({ token: async () => `token-${issued}`, refresh, playerChanges: 0 });
  const failure = (line: Line) =>
    client.call(line, {} as never).catch((error: ApiError) => [error.status, error.body]);
  return { client, sent, refresh, failure };
};

test('the address takes its parameters, and a missing one is a fault of ours', async () => {
  const { client, sent } = withAnswers([200, {}], [200, {}]);
  await client.call('GET /lobby/:stadium', { params: { stadium: 'a/b' }, query: { in: 'park', no: null } });
  await client.call('GET /lobby/:stadium', { params: { stadium: 0 } });
  expect(sent.map(({ url }) => url)).toEqual(['http://server/lobby/a%2Fb?in=park', 'http://server/lobby/0']);
  // @ts-expect-error: a missing parameter is a type error as well
  await expect(client.call('GET /lobby/:stadium')).rejects.toThrow(
    'api: missing path param stadium for /lobby/:stadium',
  );
  expect(sent).toHaveLength(2);
});

test('a repeat after a lost network or an old token is the same request', async () => {
  const { client, sent, refresh } = withAnswers('lost', [401, { error: 'login' }], [200, { ok: true }]);
  expect(await client.call('POST /me/profile', { body: { name: 'Mia' } })).toEqual({ ok: true });
  expect(new Set(sent.map(({ body }) => JSON.stringify(body))).size).toBe(1);
  expect(new Set(sent.map(({ headers }) => headers['X-Request-Id'])).size).toBe(3);
  expect(sent.map(({ headers }) => headers.Authorization)).toEqual(
    ['token-0', 'token-0', 'token-1'].map(t => `Bearer ${t}`),
  );
  expect(refresh).toHaveBeenCalledOnce();
  expect(sent[0].body!.requestId).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/);
});

test('however many calls meet an old token, it is renewed once', async () => {
  const old: Answer = [401, { error: 'login' }];
  const { client, refresh } = withAnswers(old, old, [200, 1], [200, 2]);
  await Promise.all([client.call('GET /me'), client.call('GET /locker')]);
  expect(refresh).toHaveBeenCalledOnce();
});

test('a public call carries no token and is never renewed', async () => {
  const { sent, refresh, failure } = withAnswers([401, { error: 'login' }]);
  expect(await failure('POST /guest')).toEqual([401, { error: 'login' }]);
  expect(sent[0].headers.Authorization).toBeUndefined();
  expect(refresh).not.toHaveBeenCalled();
});

test('two lost networks end a call, a time-out does at once', async () => {
  const { failure, sent } = withAnswers('lost', 'lost', [200]);
  expect(await failure('GET /status')).toEqual([0, { error: 'noNetwork' }]);
  expect(sent).toHaveLength(2);
  const attempts = vi.fn((_: unknown, { signal }: RequestInit) => {
    return new Promise<Response>((_, reject) =>
      signal!.addEventListener('abort', () => reject(signal!.reason)),
    );
  });
  const slow = createApiClient({
    baseUrl: () => '',
    version: '2',
    timeoutMs: 5,
    transport: attempts as typeof fetch,
  });
  await expect(slow.call('GET /status')).rejects.toMatchObject({ status: 0, code: 'timeout' });
  expect(attempts).toHaveBeenCalledOnce();
});

describe('a refusal', () => {
  test.each([
    [404, { error: 'taken', field: 'name' }, { error: 'taken', field: 'name' }],
    [404, { error: 'elsewhere', until: 5 }, { error: 'notFound' }],
    [401, undefined, { error: 'login' }],
    [429, 'text', { error: 'tooMany' }],
    [502, { error: 'noNetwork' }, { error: 'server' }],
    [400, { error: 'toString' }, { error: 'server' }],
  ])('%i %j reads %j', (status, answer, reply) => {
    expect(errorReplyFor(status, answer)).toEqual(reply);
    expect(knownErrorCodes).toHaveLength(115);
  });

  test('that closes the game is told to its gate before the caller', async () => {
    const { client, failure } = withAnswers(
      [426, { error: 'tooOld' }],
      [503, { error: 'maintenance' }],
      [503, { error: 'serverBusy' }],
    );
    const heard: string[] = [];
    client.onFailure(() => {
      throw new Error('a broken screen');
    });
    client.onFailure(({ code }) => heard.push(code));
    for (let count = 0; count < 3; count++) await failure('GET /me');
    expect(heard).toEqual(['tooOld', 'maintenance']);
  });
});

test('request ids differ', () => {
  expect(new Set(Array.from({ length: 100 }, newRequestId)).size).toBe(100);
});
