// The screens that need a server, connected to a real one:
//   ?server=http://localhost:2567&screen=accountForms
import '../../src/persian/learn.ts';
import { accountFormsScreen } from '../../src/features/account/forms/forms.ts';
import { storageScreen } from '../../src/features/settings/storage.ts';
import { followPlayer, hub } from '../../src/net/hub.ts';
import { matchClient } from '../../src/net/match/client.ts';
import { mountConnectionBanner } from '../../src/shell/connection/banner.ts';
import { wireContentInApp } from '../../src/shell/content/content.ts';
import type { Shell } from '../../src/shell/context.ts';
import { nav } from '../../src/shell/nav.ts';
import { createRouter } from '../../src/shell/router.ts';
import { wireWebUpdate } from '../../src/shell/web-update/web-update.ts';
import { setLanguage } from '../../src/text/index.ts';
import { h, page } from '../../src/ui/index.ts';

const query = new URLSearchParams(location.search);
const language = query.get('lang') === 'fa' ? 'fa' : 'en';
// The page must hold this tag, or the script ends here with a TypeError.
document.querySelector<HTMLMetaElement>('meta[name="game-server"]')!.content = query.get('server') ?? '';
document.documentElement.lang = language;
setLanguage(language);

/**
 * Static imports run before the body of a module, so these two are asked for here, after the
 * address and the language are set.
 */
const { api } = await import('../../src/net/api.ts');
const { session } = await import('../../src/net/session.ts');

const layer = h('div', { class: 'ui' });
document.body.append(layer);
const router = createRouter(layer);
/**
 * Only four members are filled in, and the cast hides that from the type checker. A screen opened
 * here can count on no others.
 */
const shell = { router, nav, api, session } as unknown as Shell;

router.go({
  id: 'lobby',
  mount(host) {
    const { el, body } = page({ title: 'Lobby' });
    const show = () => {
      body.textContent = session.me
        ? `${session.me.name} ${session.me.account?.username ?? 'guest'}`
        : session.state;
    };
    show();
    host.append(el);
    return session.onChange(show);
  },
});

followPlayer();
// Waits for the start to settle, so a screen named in the address is opened only after it.
await session.start();
mountConnectionBanner({ session, hub, initialScreen: router.top });
wireContentInApp({ shell });
const screens: Record<string, (tab?: string) => void> = {
  accountForms: tab => router.go(accountFormsScreen(shell, { tab: tab as 'login' })),
  storage: () => router.go(storageScreen(() => router.back())),
};
// An unknown or absent name opens nothing and leaves the lobby in view.
screens[query.get('screen') ?? '']?.(query.get('tab') ?? undefined);
// done is set last, so whoever waits for it finds the other globals in place.
Object.assign(globalThis, { session, hub, router, screens, matchClient, wireWebUpdate, done: true });
