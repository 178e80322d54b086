import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { newRequestId } from '../../src/net/api.ts';
import type { MeRecord, TokenReply } from '../../src/net/session.ts';
import { startServer } from '../main.ts';

// biome-ignore lint/suspicious/noExplicitAny: tests say what they expect of each answer
export type Reply = { status: number; body: any };
export type Asking = { token?: string; body?: object; from?: string; headers?: Record<string, string> };

/** One plain request, with a new request id unless the body brings its own. */
export const ask = async (origin: string, line: string, asking: Asking = {}): Promise<Reply> => {
  const { token, body = {}, from, headers } = asking;
  const [method, path] = line.split(' ');
  const answer = await fetch(origin + path, {
    method,
    headers: {
      'Content-Type': 'application/json',
      ...(token && { Authorization: `Bearer ${token}` }),
      ...(from && { 'X-Forwarded-For': from }),
      ...headers,
    },
    ...(method === 'POST' && { body: JSON.stringify({ requestId: newRequestId(), ...body }) }),
  });
  const text = await answer.text();
  return { status: answer.status, body: text && JSON.parse(text) };
};

/** A server of the test's own, in this process, on a data folder that goes when it closes. */
export const startGame = async () => {
  const data = mkdtempSync(join(tmpdir(), 'penalty-server-'));
  const settings = { port: 0, data, page: join(data, 'page') };
  let server = await startServer(settings);
  const origin = () => `http://127.0.0.1:${server.port}`;
  const call = (line: string, asking?: Asking) => ask(origin(), line, asking);
  return {
    data,
    page: settings.page,
    call,
    get origin() {
      return origin();
    },
    async guest() {
      const { token, secret } = (await call('POST /guest', { body: { device: 'web-test' } }))
        .body as TokenReply;
      const me = (await call('GET /me', { token })).body as MeRecord;
      return { token, secret: secret!, id: me.id };
    },
    async restart() {
      await server.close();
      server = await startServer(settings);
    },
    async close() {
      await server.close();
      rmSync(data, { recursive: true, force: true });
    },
  };
};
