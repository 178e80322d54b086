import type { MenuCameraMode } from '../../world/camera/menu-camera.ts';
import type { Place } from '../context.ts';
import type { Pace } from './pacer.ts';

const CALM_AFTER_MS = 1000;

let matchCalm = false;

/** The match screen says so once the match is over and its end view shows. */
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
  // The title's slow orbit looks the same at half the rate; its other moves don't.
  return menuCamera === 'loop' || (menuCamera === 'off' && !rowMoving);
};

/** Tells when the scene has been still for a second. */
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
