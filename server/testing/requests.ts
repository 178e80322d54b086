import { newRequestId } from '../../src/net/api.ts';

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
