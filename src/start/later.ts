import type { AppContext } from '../shell/context.ts';
import { prewarmModel } from '../world/models/gltf.ts';
import { warmUp } from '../world/models/warm-up.ts';
import type { Engine } from './engine.ts';
import type { GamePage } from './page.ts';

/** What nobody needs before the first match: it comes once the world stands, each by itself. */
export const joinLater = (game: AppContext, { renderer, scene, camera }: Engine, page: GamePage) => {
  const { session, router } = game;

  void import('../shell/content/content.ts').then(({ wireContentInApp }) =>
    wireContentInApp({
      shell: game,
      warm: { renderer, scene, camera, prewarmModel, warmUp },
      layer: page.screens,
    }),
  );

  void Promise.all([import('../shell/connection/banner.ts'), import('../net/hub.ts')]).then(
    ([{ mountConnectionBanner }, { hub }]) =>
      mountConnectionBanner({ hub, session, initialScreen: router.top }),
  );
};
