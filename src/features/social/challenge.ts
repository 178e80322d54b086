import { notEnough } from '../../panels/not-enough.ts';
import { type CardChallenge, cardChallenge } from '../../panels/player-card.ts';
import type { Shell } from '../../shell/context.ts';
import { textCatalogue } from '../../text/index.ts';
import { loadedStadiumList } from '../../world/stadium/list.ts';
import { lobbyStadium, stadiumName } from '../../world/stadium/rooms.ts';

/** Where the player's challenges are played. */
export const challengeStadium = ({ prefs, session }: Shell) =>
  prefs.stadium || session.me?.homeStadium || lobbyStadium(prefs);

export const feeIn = (stadium: string) =>
  loadedStadiumList()?.find(({ id }) => id === stadium)?.feeNow ?? null;

/** The screen it is made from is left once the rival has been asked. */
export const startChallenge = (
  { session, router }: Shell,
  request: Omit<Parameters<CardChallenge>[0], 'close'>,
) => {
  const have = session.me?.wallet?.gold ?? 0;
  if (have < request.fee) {
    const thing = textCatalogue.cards.info.challengeThing(stadiumName(request.stadium));
    return notEnough({ money: 'gold', need: request.fee, have, thing });
  }
  const from = router.top;
  return cardChallenge()?.({ ...request, close: () => router.top === from && router.back() });
};
