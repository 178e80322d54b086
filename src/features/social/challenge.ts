/*
 * Looks up what a challenge costs in a stadium, and starts one only when the player's gold covers
 * the fee.
 */
import { notEnough } from '../../panels/not-enough.ts';
import { type CardChallenge, cardChallenge } from '../../panels/player-card.ts';
import type { Shell } from '../../shell/context.ts';
import { textCatalogue } from '../../text/index.ts';
import { loadedStadiumList } from '../../world/stadium/choice/list.ts';
import { stadiumName } from '../../world/stadium/choice/rooms.ts';

/**
 * Null while the list isn't loaded, and for a stadium that is not in it or has no fee.
 */
export const feeIn = (stadium: string) =>
  loadedStadiumList()?.find(({ id }) => id === stadium)?.feeNow ?? null;

/** Challenges a player. The screen on which this was tapped closes once the rival has been asked. */
export const startChallenge = (
  { session, router }: Shell,
  request: Omit<Parameters<CardChallenge>[0], 'close'>,
) => {
  const have = session.me?.wallet?.gold ?? 0;
  if (have < request.fee) {
    const thing = textCatalogue.cards.info.challengeThing(stadiumName(request.stadium));
    return notEnough({ money: 'gold', need: request.fee, have, thing });
  }
  // Remembered so that `close` goes back only while this screen is still on top.
  const from = router.top;
  return cardChallenge()?.({ ...request, close: () => router.top === from && router.back() });
};
