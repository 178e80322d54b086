// The shell's own features join the game here, loaded with its first screen.
import { session } from '../net/session.ts';
import { nav } from './nav.ts';
import { tellLostAccount } from './settings/actions.ts';
import { watchLastAccount } from './settings/last-account.ts';
import { settingsRoute } from './settings/settings.ts';

nav.register('settings', game => game.router.go(settingsRoute(game)));
nav.register('account', async game => {
  const { accountScreen } = await import('./account/account.ts');
  game.router.go(accountScreen(game));
});

watchLastAccount({
  onChange: session.onChange,
  hasSecret: () => session.hasSecret,
  tell: tellLostAccount(nav),
});
