import { isNumber, numberOr } from '../base/loose-numbers.ts';
import { clamp } from '../base/numbers.ts';
import { isNativeApp, type ListenerHandle, PowerThermal } from './native.ts';

export type DeviceHealth = {
  powerSave: boolean;
  /** 0 (cool) to 6 (about to shut down). */
  thermalStatus: number;
  /** How near the device is to slowing itself down: 1 is there; -1 is unknown. */
  headroom: number;
};

const MOST_HEADROOM = 2;

/** Reads what the phone has reported. Values that make no sense are replaced. */
export const readDeviceHealth = (report: unknown): DeviceHealth => {
  const { powerSave, thermalStatus, headroom } = (report ?? {}) as Record<string, unknown>;
  const known = isNumber(headroom) && headroom >= 0;
  return {
    powerSave: powerSave === true,
    thermalStatus: clamp(Math.trunc(numberOr(thermalStatus, 0)), 0, 6),
    headroom: known ? Math.min(MOST_HEADROOM, headroom) : -1,
  };
};

/** Tells of the phone's power saving and heat, now and on every change. Silent outside the phone app. */
export const watchPowerThermal = (listener: (health: DeviceHealth) => void): (() => void) => {
  if (!isNativeApp()) return () => {};
  let stopped = false;
  let handle: ListenerHandle | null = null;
  const ignore = () => {}; // Phones that can't tell count as cool and charged.
  const tell = (report: unknown) => {
    if (!stopped) listener(readDeviceHealth(report));
  };

  PowerThermal.addListener('stateChange', tell).then(added => {
    handle = added;
    if (stopped) added.remove().catch(ignore);
  }, ignore);
  PowerThermal.getState().then(tell, ignore);

  return () => {
    stopped = true;
    handle?.remove().catch(ignore);
  };
};
