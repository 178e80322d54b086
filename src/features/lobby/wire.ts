import { wireLobbyCup } from '../../lobby-row/cups.ts';
import { dressLobby } from '../../lobby-row/dressing.ts';
import { playerCard } from '../../panels/player-card.ts';
import type { AppContext } from '../../shell/context.ts';
import { bossStore } from '../../stores/boss.ts';

/** The lobby's row lives for the whole run; its screens load when they are opened. */
export const wireLobby = (game: AppContext) => {
  const { nav, router, api, session } = game;
  nav.registerScreen('stadiums', async () =>
    (await import('./stadiums/list-screen.ts')).stadiumsScreen(game),
  );
  nav.register('walk', async () => {
    const askedFrom = router.top;
    const { walkScreen } = await import('./walk/screen.ts');
    if (router.top !== askedFrom) return; // A match may have begun meanwhile, which this must not cover.
    if (router.current === 'stadiums') router.replace(walkScreen(game));
    else router.go(walkScreen(game));
  });
  nav.register('playerCard', (_, { seed }) => playerCard(seed));

  const loadBoss = () => session.me && bossStore.load(api);
  nav.onSession(() => {
    bossStore.reset();
    loadBoss();
  });
  nav.onLobby(loadBoss);

  dressLobby(game);
  wireLobbyCup(game);
};
