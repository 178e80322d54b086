import type { WebGLRenderer } from 'three';
import { lastScreenMode } from '../device/screen-rate.ts';
import type { FrameRateGovernor } from '../shell/pacing/governor.ts';
import type { FramePacer } from '../shell/pacing/pacer.ts';

type Sources = {
  renderer: WebGLRenderer;
  pacer: FramePacer;
  governor: FrameRateGovernor;
  running(): boolean;
};

/** Lets tests and developers read in the console how the game is drawn. Returns the count of drawn frames. */
export const showReadings = ({ renderer, pacer, governor, running }: Sources) => {
  const drawn = { frames: 0 };
  Object.assign(globalThis, {
    __drawn: drawn,
    __fps: {
      get running() {
        return running();
      },
      get calm() {
        return pacer.pace === 'full' && pacer.calm;
      },
      get hz() {
        return governor.meter.hz;
      },
      get cap() {
        return governor.cap;
      },
      get reason() {
        return governor.reason;
      },
      get burst() {
        return governor.burst;
      },
      get powerSave() {
        return governor.powerSave;
      },
      get thermalStatus() {
        return governor.thermalStatus;
      },
      get busy() {
        return governor.watch.lastBusy;
      },
      get scale() {
        return governor.scale;
      },
      get pixelRatio() {
        return renderer.getPixelRatio();
      },
      native: lastScreenMode,
    },
  });
  return drawn;
};
