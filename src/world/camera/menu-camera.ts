import type { Object3D } from 'three';
import type { AppContext } from '../../shell/context.ts';
import { applyCameraPreset, type CameraPreset, orbitShot } from './presets.ts';

const easeInOut = (share: number) => (1 - Math.cos(Math.PI * Math.min(1, Math.max(0, share)))) / 2;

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

type Controller = { readonly mode: MenuCameraMode; hold(): () => void };
let current: Controller | null = null;

export const menuCameraMode = (): MenuCameraMode => current?.mode ?? 'off';

export const titleCameraActive = () => menuCameraMode() === 'loop' || menuCameraMode() === 'held';

/** Holds the title's flight still, for whoever needs the camera meanwhile, until the returned function is called. */
export const holdTitleCamera = (): (() => void) => current?.hold() ?? (() => {});

/** Flies the camera over the empty stadium while the title is the first screen. Returns what ends it. */
export const attachMenuCamera = ({ router, camera, scene, row, show, onFrame }: AppContext): (() => void) => {
  const atTitle = () => router.root?.id === 'boot';
  if (!atTitle()) return () => {};

  const hidden = new Set<Object3D>();
  let mode: MenuCameraMode = 'loop';
  let seconds = 0;
  let holds = 0;

  const fly = () => applyCameraPreset(camera, loopPose(seconds), innerWidth / innerHeight);

  const empty = () => {
    for (const object of [row?.group, scene.getObjectByName('crowd')]) {
      if (!object?.visible) continue;
      object.visible = false;
      hidden.add(object);
    }
  };
  const fill = (withRow: boolean) => {
    for (const object of hidden) if (withRow || object !== row?.group) object.visible = true;
    hidden.clear();
  };

  const startLoop = () => {
    mode = 'loop';
    if (row) row.enabled = false;
    empty();
    fly();
  };
  const stop = () => {
    if (mode === 'off') return;
    mode = 'off';
    fill(true);
    row?.resize(innerWidth / innerHeight);
  };

  const evaluate = () => {
    if (mode === 'off') return;
    if (!atTitle()) {
      stop();
    } else if (holds > 0 && mode === 'loop') {
      mode = 'held';
      fill(false);
    } else if (holds === 0 && mode === 'held') {
      show('lobby');
      startLoop();
    }
  };

  const controller: Controller = {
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
  };
  current = controller;
  startLoop();

  const subscriptions = [
    router.onChange(evaluate),
    onFrame(dt => {
      if (mode !== 'loop') return;
      seconds += dt;
      fly();
    }),
  ];
  return () => {
    for (const end of subscriptions) end();
    stop();
    if (current === controller) current = null;
  };
};
