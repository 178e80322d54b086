import type { Object3D } from 'three';
import { clamp01, lerp } from '../../base/numbers.ts';
import type { AppContext } from '../../shell/context.ts';
import {
  applyCameraPreset,
  aspectAdjust,
  type CameraPreset,
  cameraBlend,
  lineupView,
  orbitShot,
} from './presets.ts';

const easeInOut = (share: number) => (1 - Math.cos(Math.PI * clamp01(share))) / 2;

/** Swings to the far end in one pass and back in the next, slowing down at both. */
export const loopYaw = (seconds: number): number => {
  const { passSeconds, yawFromDeg, yawToDeg } = orbitShot;
  const passes = (((seconds / passSeconds) % 2) + 2) % 2;
  return yawFromDeg + (yawToDeg - yawFromDeg) * easeInOut(passes <= 1 ? passes : 2 - passes);
};

export const loopPose = (seconds: number): CameraPreset => {
  const { pivot, radius, height, pitchDeg, lensDeg, near, far } = orbitShot;
  const yawDeg = loopYaw(seconds);
  const yaw = (yawDeg * Math.PI) / 180;
  const position = [pivot[0] + radius * Math.sin(yaw), height, pivot[2] + radius * Math.cos(yaw)] as const;
  return { position, yawDeg, pitchDeg, lensDeg, near, far };
};

/** What the title's camera is doing: circling, held still, or dropping into the stadium. */
export type MenuCameraMode = 'off' | 'loop' | 'held' | 'drop';

/** A pose on the way from one to another, turning the shorter way round. */
export const dropPose = (from: CameraPreset, to: CameraPreset, progress: number): CameraPreset => {
  if (progress >= 1) return { ...to };
  const share = easeInOut(progress);
  const along = (axis: number) => lerp(from.position[axis], to.position[axis], share);
  const turnDeg = ((((to.yawDeg - from.yawDeg) % 360) + 540) % 360) - 180;
  return {
    position: [along(0), along(1), along(2)],
    yawDeg: from.yawDeg + turnDeg * share,
    pitchDeg: lerp(from.pitchDeg, to.pitchDeg, share),
    lensDeg: lerp(from.lensDeg, to.lensDeg, share),
    near: Math.min(from.near, to.near),
    far: Math.max(from.far, to.far),
  };
};

/** A drop ends after this time even when no frame is drawn. */
const longestDropMs = cameraBlend.seconds * 1000 + 600;

/**
 * Screens that use the camera themselves. They can lie over the title: a match that a reload has interrupted, and the
 * layout of the match buttons, which opens from the settings.
 */
const pitchScreens = ['match', 'pairing', 'hudLayout'];

type Controller = { readonly mode: MenuCameraMode; hold(): () => void; drop(): Promise<void> };
let current: Controller | null = null;

export const menuCameraMode = (): MenuCameraMode => current?.mode ?? 'off';

export const titleCameraActive = () => menuCameraMode() === 'loop' || menuCameraMode() === 'held';

/** Stops the title's flight for whoever needs the camera, until the returned function is called. */
export const holdTitleCamera = (): (() => void) => current?.hold() ?? (() => {});

/** Eases the camera from the title's flight down into the lobby. */
export const dropIntoStadium = async () => current?.drop();

/** Flies the camera over the empty stadium while the title is the first screen. */
export const attachMenuCamera = ({ router, camera, scene, row, show, onFrame }: AppContext) => {
  const atTitle = () => router.root?.id === 'boot';
  if (!atTitle()) return;
  const onPitch = () => pitchScreens.includes(router.current ?? '');

  const hidden = new Set<Object3D>();
  let mode: MenuCameraMode = 'loop';
  let seconds = 0;
  let holds = 0;
  let dropProgress = 0;
  let land = () => {};
  const landed = new Promise<void>(resolve => {
    land = resolve;
  });

  const aspect = () => innerWidth / innerHeight;
  const fly = () => applyCameraPreset(camera, loopPose(seconds), aspect());

  const empty = () => {
    for (const object of [row.group, scene.getObjectByName('crowd')]) {
      if (!object?.visible) continue;
      object.visible = false;
      hidden.add(object);
    }
  };
  const fill = (withRow: boolean) => {
    for (const object of hidden) if (withRow || object !== row.group) object.visible = true;
    hidden.clear();
  };

  const startLoop = () => {
    mode = 'loop';
    row.enabled = false;
    empty();
    fly();
  };
  const stop = () => {
    if (mode === 'off') return;
    mode = 'off';
    fill(true);
    if (!onPitch()) row.resize(aspect());
    for (const end of subscriptions) end();
    land();
  };

  const descend = (dt: number) => {
    dropProgress += dt / cameraBlend.seconds;
    if (dropProgress >= 1) return stop();
    // The row has just put the camera where the lobby wants it.
    const lobby = {
      ...lineupView,
      ...aspectAdjust(lineupView, aspect()),
      position: camera.position.toArray(),
    };
    applyCameraPreset(camera, dropPose(loopPose(seconds), lobby, dropProgress), aspect());
    row.showWhatIsInView();
  };

  const evaluate = () => {
    if (mode === 'off') return;
    const held = holds > 0 || onPitch();
    if (!atTitle() || (mode === 'drop' && onPitch())) {
      stop();
    } else if (held && mode === 'loop') {
      mode = 'held';
      fill(false);
    } else if (!held && mode === 'held') {
      show('lobby');
      startLoop();
    }
  };

  const subscriptions = [
    router.onChange(evaluate),
    onFrame(dt => {
      if (mode === 'drop') return descend(dt);
      if (mode !== 'loop') return;
      seconds += dt;
      fly();
    }),
  ];

  current = {
    get mode() {
      return mode;
    },
    hold() {
      let held = true;
      holds += 1;
      evaluate();
      return () => {
        if (!held) return;
        held = false;
        holds -= 1;
        evaluate();
      };
    },
    async drop() {
      if (mode === 'loop') {
        mode = 'drop';
        fill(true);
        setTimeout(stop, longestDropMs);
      }
      if (mode === 'drop') await landed;
    },
  };
  startLoop();
};
