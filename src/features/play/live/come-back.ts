import { wait } from '../../../base/wait.ts';
import { celebrationClips } from '../../../match/online/celebrations.ts';
import { matchOutfitsDressed, predressOnlineMatch } from '../../../match/outfits/online.ts';
import { matchClient } from '../../../net/match/client.ts';
import { showStadiumCover } from '../../../world/stadium/cover.ts';
import { holdStadium, switchStadiumWithin } from '../../../world/stadium/gate.ts';
import { loadItemFxAssets } from '../../powerups/effects/assets.ts';
import { type MatchScreenArgs, stadiumOf } from './args.ts';

const longestPreparationMs = 7000;
/** Whoever is this close to losing his seat takes it at once, ready or not. */
const seatInDangerMs = 15_000;

/**
 * Goes back to the match that a reload has interrupted. It waits for its player, so he takes his seat when there is a
 * pitch to be seen: the clock would run under the cover, and whatever still loads would hold up his first kick.
 */
export const comeBack = async (open: (args: MatchScreenArgs) => void) => {
  const { storedSeat } = matchClient;
  if (!storedSeat) return;
  const { welcome, keptForMs } = storedSeat;
  const cover = showStadiumCover();
  const releaseStadiumHold = holdStadium();
  predressOnlineMatch(welcome);
  const prepared = [
    switchStadiumWithin(stadiumOf(welcome)),
    matchOutfitsDressed(longestPreparationMs),
    loadItemFxAssets(),
    celebrationClips(),
  ];
  try {
    const patienceMs = Math.min(longestPreparationMs, keptForMs - seatInDangerMs);
    // What fails to come is left out of the picture; the match goes on.
    await Promise.race([Promise.allSettled(prepared), wait(patienceMs)]);
    const conn = await matchClient.resumeStored();
    if (conn) open({ conn, releaseStadiumHold });
    else releaseStadiumHold();
  } finally {
    void cover.close();
  }
};
