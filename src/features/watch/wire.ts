/*
 * Registers the ways into watching, and loads the code behind them only when one is used.
 */
import type { AppContext } from '../../shell/context.ts';

export const wireWatching = ({ nav }: AppContext) => {
  nav.register('watchPlayer', async (game, { id, name, btn, exit }) => {
    const askedFrom = game.router.top;
    const { startWatching } = await import('./live/start.ts');
    // The import takes time; if the viewer has moved to another screen meanwhile, nothing is
    // opened over it.
    if (game.router.top === askedFrom) await startWatching(game, { id, name }, btn, exit);
  });
  nav.registerScreen('tv', async (game, args) =>
    (await import('./tv/screen.ts')).tvScreen(game, args?.channel),
  );
};
