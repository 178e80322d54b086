/*
 * Checks that askForSeat keeps one request id per key until an answer comes, and turns away
 * overlapping calls. Both tests share its module state under the key 'boss'.
 */
import { expect, it, vi } from 'vitest';
import { ApiError } from '../../../net/api.ts';
import type { MatchedSeat } from '../../../rules/match/seats.ts';
import { askForSeat } from './seat.ts';

it('asks for a seat with the same id until the server has answered, be it with a refusal', async () => {
  const lost = () => Promise.reject(new TypeError('The line is gone.'));
  const refused = () => Promise.reject(new ApiError(400, { error: 'inMatch' }));
  const seated = async () => ({}) as MatchedSeat;
  const ids: string[] = [];
  for (const answer of [lost, lost, refused, lost, seated, seated])
    await askForSeat({
      key: 'boss',
      ask(id) {
        ids.push(id);
        return answer();
      },
      enter: async () => {},
    });
  // The refusal counts as an answer, so the fourth call gets a new id; that call is lost, so the
  // fifth repeats it, and the sixth starts afresh after a seat.
  expect(ids.map(id => ids.indexOf(id))).toEqual([0, 0, 0, 3, 3, 5]);
});

it('a second tap while the match is being opened asks for no other seat', async () => {
  const opened = Promise.withResolvers<void>();
  const ask = vi.fn(async () => ({}) as MatchedSeat);
  const challenge = () => askForSeat({ key: 'boss', ask, enter: () => opened.promise });
  const first = challenge();
  await vi.waitFor(() => expect(ask).toHaveBeenCalled());
  await challenge();
  opened.resolve();
  await first;
  expect(ask).toHaveBeenCalledTimes(1);
});
