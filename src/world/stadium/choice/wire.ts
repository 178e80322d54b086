import type { Camera, Object3D, Scene, WebGLRenderer } from 'three';
import { stored } from '../../../base/stored.ts';
import { ensurePacks, hasPack } from '../../../net/content/assets.ts';
import { session } from '../../../net/session.ts';
import type { Shell } from '../../../shell/context.ts';
import { nextFrame, primeOffscreen, warmUp } from '../../models/warm-up.ts';
import { renderOutsideLoop } from '../../stage/current.ts';
import { applyStadiumFog } from '../fog.ts';
import { type StadiumLook, stadiumForHome, stadiumOrLast } from '../looks.ts';
import { paintClassicSeats } from '../seat-paint.ts';
import { loadStadiumScene } from '../stadium.ts';
import { stadiumChoice } from './choice.ts';
import { currentStadium, setStadiumLoader, switchStadium } from './current.ts';
import { followLobbyStadium } from './follow-lobby.ts';
import { setStadiumDriver } from './gate.ts';
import { cachedStadiums } from './list.ts';
import { lobbyStadium } from './rooms.ts';
import { StadiumSwitcher } from './switcher.ts';

/** When a download takes longer than this, the classic stadium is shown meanwhile. */
const STAND_IN_AFTER_MS = 1500;

type Surroundings = {
  shell: Shell;
  renderer: WebGLRenderer;
  scene: Scene;
  camera: Camera;
  /** The first stadium, already in the scene. */
  stadium: Object3D;
  /** Called with the new model, to change what belongs to it but is kept elsewhere: its air and the goal's net. */
  onModel(model: string): void;
  /** Seats the fans, before a stadium is first seen. */
  seatFans(stadium: Object3D): Promise<unknown>;
};

const last = stored('penalty.c-stadiums.last');

/** The room's stadium as it was last shown, perhaps on an earlier visit. */
const readLastStadium = (): StadiumLook | null => {
  const { model, seats, pack } = (last.read() ?? {}) as Record<string, unknown>;
  if (typeof model !== 'string' || typeof pack !== 'string') return null;
  return { model, seats: typeof seats === 'string' ? seats : null, pack };
};

const showRoom = async (id: string) => {
  const online = session.state === 'ready';
  const own = stadiumForHome(id, cachedStadiums());
  const look = stadiumOrLast(own, { online, has: hasPack, last: readLastStadium() });
  if (await stadiumChoice.show(look)) last.write(look);
};

/**
 * Asks for a stadium's download. The first one is asked for behind the title, when the downloads haven't been
 * started yet.
 */
const ensureStadiumPack = async (pack: string) => {
  (await import('../../../net/content/start.ts')).startContent();
  return ensurePacks([pack], { timeoutMs: STAND_IN_AFTER_MS });
};

/** Lets the stadium follow the current room from here on. */
export const wireStadiums = ({
  shell,
  renderer,
  scene,
  camera,
  stadium,
  onModel,
  seatFans,
}: Surroundings) => {
  const parts = {
    parent: scene,
    load: loadStadiumScene,
    paintClassic: paintClassicSeats,
    warmUps: [
      seatFans,
      (root: Object3D) => warmUp(renderer, scene, camera, [root]),
      async (root: Object3D) => {
        await nextFrame();
        primeOffscreen(renderer, scene, camera, root);
        // Any draw empties the canvas, and the loop may leave this frame out or be asleep. So the last picture is
        // drawn again.
        renderOutsideLoop(renderer, scene, camera);
      },
    ],
    ensure: ensureStadiumPack,
    frame: nextFrame,
    changed(model: string) {
      applyStadiumFog(scene, model);
      onModel(model);
    },
  };
  stadiumChoice.start(new StadiumSwitcher(parts, stadium, stadiumChoice.shown));
  setStadiumLoader(showRoom);
  setStadiumDriver({
    current: currentStadium,
    show: switchStadium,
    look: id => stadiumForHome(id, cachedStadiums()),
    has: hasPack,
    ensure: (pack, timeoutMs) => ensurePacks([pack], { priority: 'match', timeoutMs }),
  });
  if (lobbyStadium(shell.prefs) === currentStadium()) void showRoom(currentStadium());
  followLobbyStadium(shell, showRoom);
};
