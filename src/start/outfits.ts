import { deviceMemoryGb, isLowMemory, isLowTier } from '../device/tier.ts';
import { loadGirlLodModel, loadGirlModel } from '../items/figure/player-models.ts';
import { pinScreenModels, pinWornModels } from '../items/models/cache.ts';
import { paintTexturePool } from '../items/paint/texture-pool.ts';
import { inAppLookItems, starterGearItems } from '../net/content/lists/item-tables.ts';
import { hub } from '../net/hub.ts';
import type { LockerRecord } from '../rules/items/locker.ts';
import { outfitOfLocker } from '../rules/items/outfit-art.ts';
import type { AppContext } from '../shell/context.ts';
import { loadLocker, shopState } from '../stores/locker.ts';
import { myOutfit, setMyOutfit } from '../stores/my-outfit.ts';

/**
 * How many painted pictures are kept while no figure wears them. In a match the two figures swap their outfits at
 * every kick, so both pairs are worth keeping.
 */
const idlePaintings = (screen: string | null) => {
  if (isLowMemory(deviceMemoryGb())) return screen === 'match' ? 2 : 0;
  return screen === 'match' || screen === 'pairing' ? 4 : 1;
};

const dressFrom = (locker: LockerRecord | null) => {
  const outfit = outfitOfLocker(locker);
  if (outfit.join() === myOutfit().join()) return;
  void pinScreenModels(outfit);
  setMyOutfit(outfit);
};

/** Keeps the player's own outfit as it is in their locker. */
const followLocker = ({ api, nav, session }: AppContext) => {
  let owner: string | undefined;
  shopState.onLocker(dressFrom);
  nav.onSession(player => {
    if (player?.id !== owner) shopState.dropLocker();
    owner = player?.id;
    if (shopState.locker) dressFrom(shopState.locker);
    else if (player)
      loadLocker(api).catch(() => {}); // The player goes on in what they wore last.
    else if (!session.hasSecret) dressFrom(null);
  });
  // The player may have changed clothes on another device while this one was asleep or lay aside.
  hub.on('hello', () => loadLocker(api).catch(() => {}));
};

/** Loads ahead what most figures wear, and keeps every match's figures dressed. */
export const wireOutfits = (game: AppContext) => {
  const { router, prefs } = game;
  const keepPaintings = () => paintTexturePool.keepIdle(idlePaintings(router.current));
  keepPaintings();
  router.onChange(keepPaintings);

  void pinWornModels([...starterGearItems, ...inAppLookItems]);
  void pinScreenModels(myOutfit());
  void loadGirlLodModel();
  if (!isLowTier(prefs.graphics, deviceMemoryGb())) loadGirlModel().catch(() => {}); // The first girl tries again.

  followLocker(game);
  void import('../match/outfits/online.ts').then(({ wireOnlineOutfits }) => wireOnlineOutfits(game));
};
