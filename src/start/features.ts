import './areas.css';
import { attachTutorial } from '../features/arrival/coach/tutorial.ts';
import { wireCompetitions } from '../features/competitions/wire.ts';
import { wireLobby } from '../features/lobby/wire.ts';
import { wireLocker } from '../features/locker/wire.ts';
import { wireMatchItems } from '../features/match-items/wire.ts';
import { wireLiveMatch } from '../features/play/live/wire.ts';
import { wirePairing } from '../features/play/pairing/wire.ts';
import { wireProgress } from '../features/progress/wire.ts';
import { wireFunRooms } from '../features/social/fun/wire.ts';
import { wireSocial } from '../features/social/wire.ts';
import { wireWatching } from '../features/watch/wire.ts';
import type { AppContext } from '../shell/context.ts';
import { wireResultOffers } from './result-offers.ts';

/** Connects each feature: its names in `nav`, its badges, what it listens to. Screens load when opened. */
export const wireFeatures = (game: AppContext) => {
  attachTutorial(game);
  wireLobby(game);
  wireCompetitions(game);
  wireLocker(game);
  wireSocial(game);
  wirePairing(game);
  wireLiveMatch(game);
  wireResultOffers(game);
  wireWatching(game);
  wireFunRooms(game);
  wireMatchItems(game);
  wireProgress(game);
};
