import type { AppContext } from '../../shell/context.ts';

export const wireWatching = ({ nav }: AppContext) => {
  nav.register('watchPlayer', async (game, { id, name, btn, exit }) => {
    const { startWatching } = await import('./live/start.ts');
    await startWatching(game, { id, name }, btn, exit);
  });
  nav.register('tv', async (game, args) => {
    const { tvScreen } = await import('./tv/screen.ts');
    game.router.go(tvScreen(game, args?.channel));
  });
};
