import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fetchFile } from './fetch-file.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

type Answer = { pausesMs: number[]; ends: boolean; status?: number };

/** Sends a few bytes after each pause, then either ends the answer or goes silent. null breaks the request off. */
const server = (...answers: (Answer | null)[]) => {
  const requests = vi.fn(async (_address: string, { signal }: { signal: AbortSignal }) => {
    const answer = answers[requests.mock.calls.length - 1];
    if (!answer) throw new TypeError('Failed to fetch');
    const { pausesMs, ends, status } = answer;
    const body = new ReadableStream({
      async start(line) {
        signal.addEventListener('abort', () => line.error(signal.reason));
        for (const ms of pausesMs) {
          await new Promise(resolve => setTimeout(resolve, ms));
          line.enqueue(new TextEncoder().encode('goal '));
        }
        if (ends) line.close();
      },
    });
    return new Response(body, { status });
  });
  vi.stubGlobal('fetch', requests);
  return requests;
};

const slow = { pausesMs: [10_000, 10_000, 10_000], ends: true };
const quick = { pausesMs: [1000], ends: true };
const silent = { pausesMs: [10_000], ends: false };

it.each([
  ['a slow file is waited for', [slow], 'goal goal goal '],
  ['a request that falls silent late is made once more', [{ ...slow, ends: false }, quick], 'goal '],
  ['a broken request is made again', [null, null, slow], 'goal goal goal '],
  ['a file that never comes fails', [silent, silent], 'come'],
  ['a refused file fails at once', [{ ...slow, status: 404 }], '404'],
])('%s', async (_, answers, told) => {
  const requests = server(...answers);
  const file = fetchFile('./kit.glb').then(
    blob => blob.text(),
    error => error.message,
  );
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await file).toContain(told);
  expect(requests).toHaveBeenCalledTimes(answers.length);
});
