/*
 * Decides which way a tap on Play takes. Practice is ended first, and a request without a stadium
 * gets the lobby's.
 */
import type { AppContext } from '../../../shell/context.ts';
import { endPractice } from '../../../shell/practice.ts';
import { lobbyStadium } from '../../../world/stadium/choice/rooms.ts';
import { classicPairingScreen } from './classic.ts';
import type { PlayRequest } from './request.ts';
import { pairingScene } from './scene.ts';
import { searchOverlay } from './search.ts';

/** Leads from the Play button to a search, for a player who is connected. */
export const openPlayRoute = async (game: AppContext, request: PlayRequest): Promise<void> => {
  const { session, router, prefs } = game;
  endPractice(game);
  const search = { ...request, stadium: request.stadium ?? lobbyStadium(prefs) };
  // Without the flag, the plain page serves every mode, the coach's included. With it, a coach
  // match skips the search overlay and goes straight to the scene.
  if (!session.flag('pairing')) router.go(classicPairingScreen(game, search));
  else if (search.mode === 'coach') router.go(pairingScene(game, { kind: 'play', ...search }));
  else await searchOverlay(game, search);
};
