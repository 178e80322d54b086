import { ApiError } from '../../net/api.ts';
import type { Shell } from '../../shell/context.ts';
import type { Nav } from '../../shell/nav.ts';
import { textCatalogue } from '../../text/index.ts';
import { copyText, dialog, onPageOpen, onTopScreen, reloadPage, toast } from '../../ui/index.ts';

export const comingSoon = () => toast(textCatalogue.settings101.comingSoon, 'info');

export const copyToClipboard = async (text: string) => {
  const { copied, copyFailed } = textCatalogue.settings101;
  if (await copyText(text)) toast(copied, 'good');
  else toast(copyFailed, 'bad');
};

const asksToLogOut = (text: string) => {
  const { logoutTitle, logout, stay } = textCatalogue.settings101;
  return dialog({
    title: logoutTitle,
    icon: 'cross',
    text,
    actions: [
      { label: logout, value: true },
      { label: stay, value: false, kind: 'main' },
    ],
  });
};

/** Refusals that mean that this phone has no login any more, so that there is nothing left to end. */
const alreadyLoggedOut = (error: unknown) =>
  error instanceof ApiError && ['forbidden', 'login', 'badSecret'].includes(error.code);

/** Logs a registered account out on this phone. */
export const confirmLogout = async ({ api, session }: Pick<Shell, 'api' | 'session'>) => {
  if (!(await asksToLogOut(textCatalogue.settings101.logoutText))) return;
  try {
    await api.call('POST /account/logout', { body: {} });
  } catch (error) {
    if (!alreadyLoggedOut(error)) {
      toast(textCatalogue.settings101.logoutFailed, 'bad');
      return;
    }
  }
  session.forget();
  await session.flush();
  reloadPage();
};

/** Logs the guest out. The phone remembers them, so that they can come back. */
export const logoutGuest = async ({ session }: Pick<Shell, 'session'>) => {
  if (!(await asksToLogOut(textCatalogue.settings101.guestLogoutText))) return;
  await session.logOutGuest();
  reloadPage();
};

const nextCalmScreen = () =>
  new Promise<void>(resolve => {
    const stop = onTopScreen(screen => {
      if (screen?.quiet) return;
      stop();
      resolve();
    });
  });

/**
 * Says that this phone has lost its account; `watchLostAccount` calls it. A change of screen closes every dialog,
 * so this one opens again until the player has answered.
 */
export const tellLostAccount = (nav: Pick<Nav, 'open'>) => async (user: string) => {
  const { lostTitle, lostText, later, lostLogin } = textCatalogue.settings101;
  for (;;) {
    const sweeps: Promise<void>[] = [];
    const stop = onPageOpen(() => sweeps.push(nextCalmScreen()));
    const logsIn = await dialog({
      title: lostTitle,
      icon: 'key',
      text: lostText(user),
      actions: [
        { label: later, value: false },
        { label: lostLogin, value: true, kind: 'main' },
      ],
    });
    stop();
    if (logsIn) nav.open('accountForms', { tab: 'login' });
    if (logsIn !== undefined || sweeps.length === 0) return;
    await Promise.all(sweeps);
  }
};
