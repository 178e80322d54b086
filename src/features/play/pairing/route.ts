import { startSessionSoon } from '../../../net/session.ts';
import { maintenanceFromFailure } from '../../../rules/server-gate.ts';
import type { AppContext } from '../../../shell/context.ts';
import { endPractice } from '../../../shell/practice.ts';
import { textCatalogue } from '../../../text/index.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { lobbyStadium } from '../../../world/stadium/choice/rooms.ts';
import { classicPairingScreen } from './classic.ts';
import { connectWithCover } from './connect-cover.ts';
import type { PlayRequest } from './request.ts';
import { pairingScene } from './scene.ts';
import { searchOverlay } from './search.ts';

let waitsForSession = false;

/** Leads from the Play button to a search. If there is no connection, that comes first. */
export const openPlayRoute = async (game: AppContext, request: PlayRequest): Promise<void> => {
  const { session, router, nav, prefs } = game;
  if (session.state === 'connecting') {
    if (waitsForSession) return;
    waitsForSession = true;
    toast(textCatalogue.online.stillConnecting, 'info');
    await session.start().catch(() => {}); // The call below then shows what went wrong.
    waitsForSession = false;
    return openPlayRoute(game, request);
  }
  if (session.state !== 'ready') {
    const update = maintenanceFromFailure(session.lastError?.body);
    if (!update) return (await connectWithCover(game)) ? openPlayRoute(game, request) : undefined;
    startSessionSoon();
    return nav.open('maintenance', update);
  }

  endPractice(game);
  const search = { ...request, stadium: request.stadium ?? lobbyStadium(prefs) };
  if (!session.flag('pairing')) router.go(classicPairingScreen(game, search));
  else if (search.mode === 'coach') router.go(pairingScene(game, { kind: 'play', ...search }));
  else await searchOverlay(game, search);
};
