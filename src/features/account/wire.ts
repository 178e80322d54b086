import type { Shell } from '../../shell/context.ts';

export const wireAccount = ({ nav }: Pick<Shell, 'nav'>) => {
  nav.registerScreen('account', async game => (await import('./account.ts')).accountScreen(game));
  nav.registerScreen('accountForms', async (game, args) =>
    (await import('./forms/forms.ts')).accountFormsScreen(game, args),
  );
};
