import type { Camera, Object3D, Scene, WebGLRenderer } from 'three';
import { ensurePacks, hasPack } from '../../net/content/assets.ts';
import { session } from '../../net/session.ts';
import type { Shell } from '../../shell/context.ts';
import { prepareCrowd } from '../crowd/crowd.ts';
import { nextFrame, primeOffscreen, warmUp } from '../models/warm-up.ts';
import { renderOutsideLoop } from '../stage/current.ts';
import { currentStadium, setStadiumLoader, switchStadium } from './current.ts';
import { applyStadiumFog } from './fog.ts';
import { followLobbyStadium } from './follow-lobby.ts';
import { setStadiumDriver } from './gate.ts';
import { readLastStadium, saveLastStadium } from './last.ts';
import { cachedStadiums } from './list.ts';
import { firstStadium, lookOf, type StadiumLook, stadiumForHome, stadiumOrLast } from './looks.ts';
import { lobbyStadium } from './rooms.ts';
import { paintClassicSeats } from './seat-paint.ts';
import { loadStadiumScene } from './stadium.ts';
import { StadiumSwitcher } from './switcher.ts';

/** A download that takes longer has the classic stadium stand in for it. */
const STAND_IN_AFTER_MS = 1500;

type Surroundings = {
  shell: Shell;
  renderer: WebGLRenderer;
  scene: Scene;
  camera: Camera;
  /** The first stadium, already in the scene. */
  stadium: Object3D;
  /** Brings what belongs to a stadium but lives elsewhere into line: its air, the net of the goal. */
  onModel(model: string): void;
};

let switcher: StadiumSwitcher | null = null;
/** The stadium of the current room. */
let room = lookOf(firstStadium);
/** The last of these goes before the room's. */
const held: { look: StadiumLook }[] = [];

const showWhatIsDue = async () => switcher?.show(held.at(-1)?.look ?? room);

const showRoom = async (id: string) => {
  const online = session.state === 'ready';
  const look = stadiumForHome(id, cachedStadiums());
  room = stadiumOrLast(look, { online, has: hasPack, last: readLastStadium() });
  await showWhatIsDue();
  if (switcher?.wanted === room && !switcher.standingIn) saveLastStadium(room);
};

/** The player's own room is asked for behind the title, before the start has come to the downloads. */
const ensureStadiumPack = async (pack: string) => {
  (await import('../../net/content/start.ts')).startContent();
  return ensurePacks([pack], { timeoutMs: STAND_IN_AFTER_MS });
};

/** From here on the stadium follows the current room. */
export const wireStadiums = ({ shell, renderer, scene, camera, stadium, onModel }: Surroundings) => {
  const parts = {
    parent: scene,
    load: loadStadiumScene,
    paintClassic: paintClassicSeats,
    warmUps: [
      prepareCrowd,
      (root: Object3D) => warmUp(renderer, scene, camera, [root]),
      async (root: Object3D) => {
        await nextFrame();
        primeOffscreen(renderer, scene, camera, root);
        // Any draw costs the canvas its last picture, and the loop may sit this frame out, or be asleep.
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
  switcher = new StadiumSwitcher(parts, stadium, room);
  setStadiumLoader(showRoom);
  setStadiumDriver({
    current: currentStadium,
    show: switchStadium,
    look: id => stadiumForHome(id, cachedStadiums()),
    has: hasPack,
    ensure: (pack, timeoutMs) => ensurePacks([pack], { priority: 'match', timeoutMs }),
  });
  if (lobbyStadium(shell.prefs) === currentStadium()) void showRoom(currentStadium());
  followLobbyStadium(shell, switcher, showRoom);
};

/** The model that stands in the scene, which may be standing in for another. */
export const shownStadiumModel = () => switcher?.shown.model ?? firstStadium;

/** Settles when the stadium that is due stands in the scene, or can't be had. */
export const stadiumSettled = showWhatIsDue;

/** Plays in this stadium, whatever the room's one is, until the returned function is called. */
export const holdStadiumLook = (look: StadiumLook): (() => void) => {
  const own = { look };
  held.push(own);
  void showWhatIsDue();
  return () => {
    const place = held.indexOf(own);
    if (place < 0) return;
    held.splice(place, 1);
    void showWhatIsDue();
  };
};
