import { deviceMemoryGb, isLowTier } from '../../device/tier.ts';
import { matchClient } from '../../net/match/client.ts';
import type { AppContext } from '../../shell/context.ts';

const assets = () => import('./effects/assets.ts');

const whenIdle = (work: () => void) =>
  typeof requestIdleCallback === 'function'
    ? requestIdleCallback(work, { timeout: 2500 })
    : setTimeout(work, 1500);

export const wireMatchItems = ({ nav, prefs }: AppContext) => {
  nav.registerScreen('hudLayout', async (game, args) =>
    (await import('./layout/screen.ts')).hudLayoutScreen(game, args?.role),
  );
  nav.registerScreen('itemLoadout', async game =>
    (await import('./loadout/screen.ts')).itemLoadoutScreen(game),
  );

  // If this fails, a match asks again for whatever it lacks.
  let preloaded = false;
  nav.onSession(player => {
    if (!player || preloaded || isLowTier(prefs.graphics, deviceMemoryGb())) return;
    preloaded = true;
    whenIdle(() =>
      assets().then(
        ({ preloadItemFxAssets }) => preloadItemFxAssets(),
        () => {},
      ),
    );
  });
  matchClient.onLink(() =>
    assets().then(
      ({ loadItemFxAssets }) => loadItemFxAssets(),
      () => {},
    ),
  );
};
