import type { Shell } from '../../shell/context.ts';

export const wireAccount = ({ nav }: Pick<Shell, 'nav'>) => {
  nav.register('account', async game => {
    const { accountScreen } = await import('./account.ts');
    game.router.go(accountScreen(game));
  });
  nav.register('accountForms', async (game, args) => {
    const { accountFormsScreen } = await import('./forms/forms.ts');
    game.router.go(accountFormsScreen(game, args));
  });
};
