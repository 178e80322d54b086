import { type Bus, type LoopId, type OneShot, oneShots, type SoundId, soundFiles } from './catalogue.ts';
import { AudioDevice } from './device.ts';
import { SoundObjects } from './files.ts';
import type { AudioLibrary } from './library.ts';
import { type LoopOptions, Loops } from './loops.ts';
import { clampVolume, Voices } from './voices.ts';

export type PlayOptions = { volume?: number; rate?: number };

type QueuedPlay = { id: SoundId; options: PlayOptions; at: number };

const LONGEST_QUEUE = 4;
/** A sound that comes later than this after its moment is worse than none. */
const LATEST_PLAY_MS = 350;

const soundFor = (id: string): OneShot | undefined =>
  Object.hasOwn(oneShots, id) ? oneShots[id as SoundId] : undefined;

export const createSounds = (library: AudioLibrary) => {
  const objects = new SoundObjects(library);
  const queue: QueuedPlay[] = [];
  const played: Partial<Record<SoundId | LoopId, number>> = {};
  const counters = { late: 0, dropped: 0, wakes: 0 };
  const lastVariant = new Map<SoundId, number>();

  const count = (id: SoundId | LoopId) => {
    played[id] = (played[id] ?? 0) + 1;
  };

  const device = new AudioDevice(library, {
    active: () => voices.sounding.size > 0 || loops.active,
    queued: () => queue.length > 0,
    resumed,
  });
  const voices = new Voices({
    started: () => device.stayAwake(),
    silenced(file) {
      loops.unloadMusic(file);
      device.sleepWhenIdle();
    },
  });
  const loops = new Loops({ device, voices, objects, count });

  function resumed() {
    if (device.appSuspended || !device.canPlay) return;
    if (library.device() && !library.believesRunning()) {
      library.markRunning();
      counters.wakes += 1;
    }
    loops.resume();
    for (const { id, options, at } of queue.splice(0)) {
      const inTime = performance.now() - at <= LATEST_PLAY_MS;
      counters[inTime ? 'late' : 'dropped'] += 1;
      if (inTime) playNow(id, options);
    }
    device.sleepWhenIdle();
  }

  const anotherVariant = (id: SoundId, { variants }: OneShot) => {
    const among = variants.length;
    let index = Math.floor(Math.random() * among);
    if (among > 1 && index === lastVariant.get(id)) {
      index = (index + 1 + Math.floor(Math.random() * (among - 1))) % among;
    }
    lastVariant.set(id, index);
    return variants[index]!;
  };

  const playNow = (id: SoundId, { volume = 1, rate = 1 }: PlayOptions) => {
    const spec: OneShot = oneShots[id];
    const variant = anotherVariant(id, spec);
    const relative = clampVolume((variant.gain ?? 1) * volume);
    const sound = objects.get(variant.file);
    if (!sound || voices.buses.effects * relative === 0) return;

    const alike = [...voices.sounding].filter(voice => voice.id === id && !voice.ending);
    for (const oldest of alike.slice(0, Math.max(0, alike.length - spec.cap + 1))) voices.stop(oldest);

    const voice = voices.start({
      file: variant.file,
      sound,
      bus: 'effects',
      volume: relative,
      id,
      rate: (variant.rate ?? 1) * rate,
      gone() {},
    });
    if (voice) count(id);
  };

  const playOrQueue = (id: SoundId, options: PlayOptions) => {
    if (device.appSuspended || !soundFor(id)) return;
    if (voices.buses.effects * clampVolume(options.volume ?? 1) === 0) return;
    if (device.canPlay) {
      playNow(id, options);
      return;
    }
    if (queue.length >= LONGEST_QUEUE) {
      queue.shift();
      counters.dropped += 1;
    }
    queue.push({ id, options, at: performance.now() });
    device.wake(true);
  };

  const setBusVolume = (bus: Bus, volume: number) => {
    voices.setBus(bus, volume);
    if (bus !== 'music') return;
    if (voices.buses.music > 0) {
      loops.unmuteMusic();
    } else {
      loops.muteMusic();
      device.sleepWhenIdle();
    }
  };

  return {
    /**
     * Sets the volumes. The first call also starts loading the sounds, and resolves when they are there or given
     * up.
     */
    initSound(volumes: Partial<Record<Bus, number>> = {}): Promise<void> {
      for (const bus of ['music', 'effects'] as const) {
        const volume = volumes[bus];
        if (volume !== undefined) setBusVolume(bus, volume);
      }
      const loading = objects.preload(voices.buses.music > 0);
      device.watch();
      return loading;
    },

    /**
     * Plays a sound once: `playSound('kick')`. If the device has to wake up first, a sound that would come too
     * late is left out.
     */
    playSound(id: SoundId, options: PlayOptions = {}) {
      playOrQueue(id, options);
    },

    stopSound(id: SoundId, fadeMs = 0) {
      for (let at = queue.length - 1; at >= 0; at--) if (queue[at]!.id === id) queue.splice(at, 1);
      for (const voice of [...voices.sounding]) {
        if (voice.id === id) voices.fadeStop(voice, fadeMs, device.appSuspended);
      }
    },

    startLoop: (id: LoopId, options: LoopOptions = {}) => loops.start(id, options),
    isLoopOn: (key: string) => loops.has(key),
    stopEffectLoops: (fadeMs = 0) => loops.stopEffects(fadeMs),

    setBusVolume,

    /** Silences everything while the app is in the background. */
    setAudioSuspended(on: boolean) {
      if (on === device.appSuspended) return;
      if (!on) {
        device.resumeForApp();
        return;
      }
      queue.length = 0;
      for (const voice of [...voices.sounding]) {
        if (voice.id === null) voices.pause(voice);
        else voices.stop(voice);
      }
      device.suspendForApp();
    },

    wakeAudio: (force = false) => device.wake(force),

    soundStats() {
      const sampleRate = library.device()?.sampleRate;
      const seconds = objects.loaded().reduce((sum, sound) => sum + sound.duration(), 0);
      const decodedBytes = seconds * (sampleRate ?? 48_000) * 4;
      return {
        device: device.state,
        ...(sampleRate !== undefined && { sampleRate }),
        files: soundFiles.length,
        loaded: objects.loaded().length,
        decodedMB: Math.round((decodedBytes / 1_048_576) * 10) / 10,
        failed: [...objects.failed],
        played: { ...played },
        ...counters,
        suspended: device.appSuspended,
        volumes: { ...voices.buses },
        live: voices.sounding.size,
        loops: loops.keys,
      };
    },
  };
};
