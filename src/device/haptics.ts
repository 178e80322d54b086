import { stored } from '../base/stored.ts';
import { Haptics, nativePlugin } from './native.ts';

const patternsMs = {
  nudge: [120, 70, 180],
  call: [140, 80, 140, 80, 200],
  ready: [45],
};

export type HapticKind = keyof typeof patternsMs;

// The player's settings record. It is read afresh, since the player may have just changed it.
const settingsKey = 'penalty.prefs';

const vibrationOff = () =>
  (stored(settingsKey).read() as { vibration?: unknown } | null)?.vibration === false;

const vibratePage = (pattern: readonly number[]): boolean => {
  try {
    return navigator.vibrate?.([...pattern]) ?? false;
  } catch {
    return false;
  }
};

/** Plays a vibration by name; false when none was started. */
export const vibrate = (kind: HapticKind): boolean => {
  if (vibrationOff() || !Object.hasOwn(patternsMs, kind)) return false;
  const pattern = patternsMs[kind];
  try {
    const plugin = nativePlugin('Haptics', Haptics);
    if (plugin) {
      plugin.vibratePattern({ kind, pattern: [...pattern] }).catch(() => vibratePage(pattern));
      return true;
    }
  } catch {}
  return vibratePage(pattern);
};
