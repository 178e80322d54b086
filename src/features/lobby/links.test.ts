/*
 * Runs followStadiumLink against a fake server and a stadium choice held in a variable.
 */
import { expect, it, vi } from 'vitest';
import { followStadiumLink } from './links.ts';

const where = { stadium: 'pro' };

it('follows the server to its stadium once, asks again after a failure, and leaves a newer choice alone', async () => {
  let chosen = 'park';
  const open = vi.fn((id: string) => {
    chosen = id;
  });
  const ask = vi.fn(async () => where).mockRejectedValueOnce(new Error('no answer'));
  const follow = followStadiumLink({ ask, current: () => chosen, open, say() {} });
  for (const player of ['anna', 'anna', 'anna']) await follow(player);
  // The first call fails, the second opens 'pro', and the third asks nothing.
  expect([ask.mock.calls.length, open.mock.calls]).toEqual([2, [['pro']]]);

  const asked = follow('ben');
  // Chosen while the answer is still on its way.
  chosen = 'champion';
  await asked;
  expect(chosen).toBe('champion');
});
