import { followPlayer, hub } from '../net/hub.ts';
import { followDeviceClock } from '../net/server-status.ts';
import { mountConnectionBanner } from '../shell/connection/banner.ts';
import { wireContentInApp } from '../shell/content/content.ts';
import type { AppContext } from '../shell/context.ts';
import { followOtherTabs } from '../shell/other-tabs.ts';
import { wireWebUpdate } from '../shell/web-update/web-update.ts';
import { loadLocker, shopState } from '../stores/locker.ts';
import { prewarmModel } from '../world/models/gltf.ts';
import { warmUp } from '../world/models/warm-up.ts';
import {
  homeStadiumPack,
  mergeStadiumPatch,
  onStadiums,
  refreshStadiumsFor,
} from '../world/stadium/choice/list.ts';
import type { GamePage } from './page.ts';

/** Connects the loaded game to its server: accounts, the hub, downloads and new versions. */
export const wireServer = (game: AppContext, { screens }: GamePage) => {
  const { renderer, scene, camera, session, router } = game;
  followPlayer();
  followDeviceClock(session);
  mountConnectionBanner({ session, hub, initialScreen: router.top });
  wireContentInApp({
    shell: game,
    warm: { renderer, scene, camera, prewarmModel, warmUp },
    layer: screens,
    stadiums: { homePack: homeStadiumPack, onChange: onStadiums },
    locker: { onChange: shopState.onLocker, reload: () => loadLocker(game.api, { force: true }) },
  });
  followStadiums(session);
  wireWebUpdate({ shell: game, ready: Promise.resolve() });
  followOtherTabs(game);
};

const followStadiums = (session: AppContext['session']) => {
  const refresh = () => void refreshStadiumsFor();
  session.onChange(refresh);
  refresh();
  hub.on('stadiumLooks', ({ stadiums }) => mergeStadiumPatch(stadiums));
};
