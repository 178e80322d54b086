import { within } from '../../../../base/wait.ts';
import { celebrationClips } from '../../../../match/online/celebrations.ts';
import { matchOutfitsDressed, predressOnlineMatch } from '../../../../match/outfits/online.ts';
import { matchClient } from '../../../../net/match/client.ts';
import { holdStadium, switchStadiumWithin } from '../../../../world/stadium/choice/gate.ts';
import { showStadiumCover } from '../../../../world/stadium/cover.ts';
import { loadItemFxAssets } from '../../../match-items/effects/assets.ts';
import { type MatchScreenArgs, stadiumOfMatch } from '../args.ts';

const longestPreparationMs = 7000;
/** When the seat will be lost in less time than this, the player takes it at once, ready or not. */
const seatInDangerMs = 15_000;

/**
 * Goes back to the match that a reload has interrupted. The match waits for its player, so they take their seat
 * only when there is a pitch to be seen. Otherwise the clock would run under the cover, and whatever still loads
 * would hold up their first kick.
 */
export const comeBack = async (open: (args: MatchScreenArgs) => void) => {
  const { storedSeat } = matchClient;
  if (!storedSeat) return;
  const { welcome, keptForMs } = storedSeat;
  const cover = showStadiumCover();
  cover.el.classList.add('cc-cover'); // While it is there, the banner for a lost connection doesn't show.
  const releaseStadiumHold = holdStadium();
  predressOnlineMatch(welcome);
  const prepared = [
    switchStadiumWithin(stadiumOfMatch(welcome)),
    matchOutfitsDressed(longestPreparationMs),
    loadItemFxAssets(),
    celebrationClips(),
  ];
  try {
    const patienceMs = Math.min(longestPreparationMs, keptForMs - seatInDangerMs);
    // Whatever fails to load is left out of the picture; the match goes on.
    await within(patienceMs, Promise.allSettled(prepared));
    const conn = await matchClient.resumeStored();
    if (conn) open({ conn, releaseStadiumHold });
    else releaseStadiumHold();
  } finally {
    void cover.close();
  }
};
