/*
 * Registers the settings route and starts the watch for a lost account. hasSecret and savedGuests
 * are passed as functions, so each check reads the session's current values.
 */
import type { Shell } from '../../shell/context.ts';
import { tellLostAccount } from './actions.ts';
import { watchLostAccount } from './lost-account.ts';
import { settingsRoute } from './settings.ts';

export const wireSettings = ({ nav, session }: Pick<Shell, 'nav' | 'session'>) => {
  nav.register('settings', game => game.router.go(settingsRoute(game)));
  watchLostAccount({
    onChange: session.onChange,
    hasSecret: () => session.hasSecret,
    savedGuests: () => session.savedGuests,
    tell: tellLostAccount(nav),
  });
};
