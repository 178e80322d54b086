/*
 * Connects a screen to a queue that may have spoken already, and words the line that is shown
 * during the search.
 */
import type { QueueHandle } from '../../../net/match/client.ts';
import type { PairingView } from '../../../rules/match/pairing.ts';
import type { MatchedSeat, Queued } from '../../../rules/match/seats.ts';
import type { ErrorReply } from '../../../rules/refusals.ts';
import { textCatalogue } from '../../../text/index.ts';
import { stadiumName } from '../../../world/stadium/choice/rooms.ts';

/**
 * Some of these methods are handed to the queue bare, so they must not rely on `this`.
 */
type QueueListener = {
  queued(message: Queued): void;
  pairing?(view: PairingView): void;
  matched(seat: MatchedSeat): void;
  stopped(error: ErrorReply): void;
  closed(error: ErrorReply): void;
};

/**
 * Tells the listener what a queue has said so far and all that it will say, until the returned function is called.
 */
export const followQueue = (queue: QueueHandle, listener: QueueListener) => {
  const stops = [
    queue.on('queued', listener.queued),
    queue.on('pairing', view => listener.pairing?.(view)),
    queue.on('matched', listener.matched),
    queue.on('stopped', ({ error }) => listener.stopped(error)),
    queue.onClosed(listener.closed),
  ];
  // The listener is called here before `followQueue` has returned. Of the three later messages at
  // most one is repeated: a seat counts more than an end, and an end more than a pairing view.
  const { queued, pairing, matched, stopped } = queue.last;
  if (queued) listener.queued(queued);
  if (matched) listener.matched(matched);
  else if (stopped) listener.stopped(stopped.error);
  else if (pairing) listener.pairing?.(pairing);
  return () => {
    for (const stop of stops) stop();
  };
};

export const searchLine = ({
  stadium,
  robotAfterSeconds,
}: {
  stadium: string;
  /**
   * null and a missing value both lead to the line with the stadium's name; 12.4 becomes 12
   * seconds.
   */
  robotAfterSeconds?: number | null;
}) =>
  typeof robotAfterSeconds === 'number'
    ? textCatalogue.pairingVs.robotSoon(Math.round(robotAfterSeconds))
    : textCatalogue.pairingVs.findingIn(stadiumName(stadium));
