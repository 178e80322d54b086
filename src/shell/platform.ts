/*
 * In the native app, hands the result of `sessionCopy` to the session and passes each back press
 * to a shared handler, with ways to close, go back or ask about leaving.
 */
import { App, isNativeApp } from '../device/native.ts';
import { sessionCopy } from '../net/vault.ts';
import { textCatalogue } from '../text/index.ts';
import { closeTop, dialog, handleBackButton } from '../ui/index.ts';
import type { Shell } from './context.ts';

const askLeave = async () => {
  const { leaveTitle, leave, stay } = textCatalogue.platform;
  const leaves = await dialog({
    title: leaveTitle,
    actions: [
      { label: leave, value: true, kind: 'main' },
      { label: stay, value: false },
    ],
  });
  if (leaves) await App.exitApp();
};

/** Connects the game to the phone's own functions, such as the back button. Does nothing in a browser. */
export const wirePlatform = ({ session, router }: Pick<Shell, 'session' | 'router'>) => {
  if (!isNativeApp()) return;
  void session.useNativeCopy(sessionCopy());
  void App.addListener('backButton', () =>
    handleBackButton({
      closeTop,
      // The depth is read when the handler asks for it, so it is still right if something was
      // closed just before.
      routerDepth: () => router.depth,
      routerBack: () => router.back(),
      askLeave: () => void askLeave(),
    }),
  );
};
