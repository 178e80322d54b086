// Tells whether the picture stands still enough for fewer frames. How many it then gets, `pacer.ts` says.
import type { MenuCameraMode } from '../../world/camera/menu-camera.ts';
import type { Place } from '../context.ts';
import type { Pace } from './pacer.ts';

const CALM_AFTER_MS = 1000;

let matchCalm = false;

/** Called by the match screen: the match is calm once it is over and the result shows. */
export const setMatchCalm = (calm: boolean) => {
  matchCalm = calm;
};
export const isMatchCalm = () => matchCalm;

export type SceneFacts = {
  place: Place;
  pace: Pace;
  pointerBusy: boolean;
  rowMoving: boolean;
  menuCamera: MenuCameraMode;
  stageBusy: boolean;
  matchCalm: boolean;
};

const isStill = ({ place, pace, pointerBusy, rowMoving, menuCamera, stageBusy, matchCalm }: SceneFacts) => {
  if (pace !== 'full' || pointerBusy || stageBusy) return false;
  if (place === 'match') return matchCalm;
  // The title's slow camera looks the same at half the frame rate. Its other movements don't.
  return menuCamera === 'loop' || (menuCamera === 'off' && !rowMoving);
};

/** Makes a function that tells whether the scene has been still for a second. */
export const makeIdleDetector = () => {
  let stillSince: number | null = null;
  return (timeMs: number, facts: SceneFacts) => {
    if (!isStill(facts)) {
      stillSince = null;
      return false;
    }
    stillSince ??= timeMs;
    return timeMs - stillSince >= CALM_AFTER_MS;
  };
};
