/*
 * Queues for another Coach match, takes the seat that is found and hands the connection to
 * `playOn`. If the old match is cleaned up during either wait, `playOn` is not called, and a
 * connection made by then is left again.
 */
import { joinErrorBody, MatchJoinError } from '../../../../net/join-error.ts';
import { matchClient } from '../../../../net/match/client.ts';
import type { MatchedSeat } from '../../../../rules/match/seats.ts';
import { errorText } from '../../../../text/index.ts';
import { toast } from '../../../../ui/index.ts';
import type { MatchScreenArgs } from '../args.ts';
import type { MatchDesk } from '../state.ts';

/** Gives the action that seats the player with the Coach once more, straight from the result card. */
export const coachAgain = (
  { state, cleanups }: MatchDesk,
  stadium: string,
  playOn: (next: MatchScreenArgs) => void,
) => {
  let searching = false;

  const search = async () => {
    // A window without height would otherwise mean a division by zero.
    const aspect = innerWidth / Math.max(1, innerHeight);
    const queue = await matchClient.queue({ stadium, mode: 'coach', aspect, pairing: true });
    cleanups.add(() => queue.cancel());
    // The match may have been found before the listeners are attached, so the last message is
    // looked at first. Whatever settles the promise first counts; later calls change nothing.
    const matched = await new Promise<MatchedSeat>((found, fail) => {
      if (queue.last.matched) found(queue.last.matched);
      queue.on('matched', found);
      queue.on('stopped', ({ error }) => fail(new MatchJoinError(error)));
      queue.onClosed(error => fail(new MatchJoinError(error)));
    });
    if (cleanups.done) return;
    const conn = await matchClient.seat(matched, queue);
    if (cleanups.done) void conn.leave();
    else playOn({ conn, stadium, mode: state.args.mode, matched });
  };

  return async () => {
    // Further taps are ignored until the search ends. A failure becomes a toast, after which the
    // player can tap again.
    if (searching) return;
    searching = true;
    await search().catch(error => toast(errorText(joinErrorBody(error)), 'bad'));
    searching = false;
  };
};
