import './areas.css';
import { attachTutorial } from '../features/arrival/coach/tutorial.ts';
import { joinCompetitions } from '../features/competitions/join.ts';
import { joinLobby } from '../features/lobby/join.ts';
import { joinLocker } from '../features/locker/join.ts';
import { joinLiveMatch } from '../features/play/live/join.ts';
import { joinPairing } from '../features/play/pairing/join.ts';
import { joinPowerups } from '../features/powerups/join.ts';
import { wireProgress } from '../features/progress/join.ts';
import { wireFunRooms } from '../features/social/fun/join.ts';
import { joinSocial } from '../features/social/join.ts';
import { joinWatching } from '../features/watch/join.ts';
import type { AppContext } from '../shell/context.ts';
import { wireResultOffers } from './result-offers.ts';

/** Connects each feature: its names in `nav`, its badges, what it listens to. Screens load when opened. */
export const joinFeatures = (game: AppContext) => {
  attachTutorial(game);
  joinLobby(game);
  joinCompetitions(game);
  joinLocker(game);
  joinSocial(game);
  joinPairing(game);
  joinLiveMatch(game);
  wireResultOffers(game);
  joinWatching(game);
  wireFunRooms(game);
  joinPowerups(game);
  wireProgress(game);
};
