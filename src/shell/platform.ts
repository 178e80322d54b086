import { App, isNativeApp, nativePlugin, Preferences } from '../device/native.ts';
import { textCatalogue } from '../text/index.ts';
import { closeTop, dialog, handleBackButton } from '../ui/index.ts';
import type { Shell } from './context.ts';

const SESSION_COPY_KEY = 'penalty.session.copy';

/** A phone may clear the web view's storage; the player outlives that here. */
const sessionCopy = {
  get: () =>
    Preferences.get({ key: SESSION_COPY_KEY }).then(
      ({ value }) => value,
      () => null,
    ),
  set: (text: string) => Preferences.set({ key: SESSION_COPY_KEY, value: text }).catch(() => {}),
};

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

/** Joins the game to the phone it runs on. Does nothing in a browser. */
export const wirePlatform = ({ session, router }: Pick<Shell, 'session' | 'router'>) => {
  if (!isNativeApp()) return;
  // Where the phone has a key store, the session keeps its secret there, and this copy would only lay it open.
  if (!nativePlugin('SecureStorage', true)) void session.useNativeCopy(sessionCopy);
  void App.addListener('backButton', () =>
    handleBackButton({
      closeTop,
      routerDepth: () => router.depth,
      routerBack: () => router.back(),
      askLeave: () => void askLeave(),
    }),
  );
};
