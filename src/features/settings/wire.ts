import type { Shell } from '../../shell/context.ts';
import { tellLostAccount } from './actions.ts';
import { watchLastAccount } from './last-account.ts';
import { settingsRoute } from './settings.ts';

export const wireSettings = ({ nav, session }: Pick<Shell, 'nav' | 'session'>) => {
  nav.register('settings', game => game.router.go(settingsRoute(game)));
  watchLastAccount({
    onChange: session.onChange,
    hasSecret: () => session.hasSecret,
    tell: tellLostAccount(nav),
  });
};
