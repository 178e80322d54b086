import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fetchFile } from './fetch-file.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Sends a few bytes after each pause, then either ends the answer or goes silent. */
const server = (...answers: { pausesMs: number[]; ends: boolean }[]) => {
  const requests = vi.fn(async (_address: string, { signal }: { signal: AbortSignal }) => {
    const { pausesMs, ends } = answers[requests.mock.calls.length - 1];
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
    return new Response(body);
  });
  vi.stubGlobal('fetch', requests);
  return requests;
};

const slow = { pausesMs: [10_000, 10_000, 10_000], ends: true };
const silent = { pausesMs: [10_000], ends: false };

it.each([
  ['a slow file is waited for', [slow], 'goal goal goal '],
  ['a silent request is made once more', [silent, slow], 'goal goal goal '],
  ['a file that never comes fails', [silent, silent], 'silent'],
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
