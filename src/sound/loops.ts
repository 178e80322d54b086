import { type Bus, isMusicFile, itemLoopSounds, type LoopId, loops, type SoundFile } from './catalogue.ts';
import type { AudioDevice } from './device.ts';
import type { SoundObjects } from './files.ts';
import { clampVolume, type Voice, type Voices } from './voices.ts';

export type LoopHandle = {
  stop(fadeMs?: number): void;
  setVolume(volume: number): void;
};

export type LoopOptions = {
  /** For the loop `item`: the match item whose hum is played. */
  item?: string;
  volume?: number;
  fadeMs?: number;
};

type RunningLoop = {
  id: LoopId;
  key: string;
  bus: Bus;
  files: readonly SoundFile[];
  chained: boolean;
  volume: number;
  fadeInMs: number;
  stopped: boolean;
  /**
   * Whether its file is loading. It stays true when the file can't be had, so that a broken file isn't asked for
   * on every tap.
   */
  loading: boolean;
  /** Whether the music is turned down to nothing. It is then unloaded until it is turned up. */
  muted: boolean;
  lastFile: SoundFile | null;
  voice: Voice | null;
  handle: LoopHandle;
};

const silentHandle: LoopHandle = { stop() {}, setVolume() {} };

type Parts = { device: AudioDevice; voices: Voices; objects: SoundObjects; count(id: LoopId): void };

/** Sounds that go on until they are told to stop, also after the device has slept. */
export class Loops {
  private readonly parts: Parts;
  private readonly running = new Map<string, RunningLoop>();

  constructor(parts: Parts) {
    this.parts = parts;
  }

  get keys() {
    return [...this.running.keys()];
  }

  get active() {
    return [...this.running.values()].some(loop => !loop.muted);
  }

  has(key: string) {
    return this.running.has(key);
  }

  start(id: LoopId, { item, volume, fadeMs = 0 }: LoopOptions): LoopHandle {
    const spec = loopSpec(id, item);
    if (!spec) return silentHandle;

    const key = id === 'item' ? `item:${item}` : id;
    const existing = this.running.get(key);
    if (existing) {
      if (volume !== undefined) existing.handle.setVolume(volume);
      return existing.handle;
    }

    const loop: RunningLoop = {
      id,
      key,
      ...spec,
      volume: clampVolume(volume ?? 1),
      fadeInMs: fadeMs,
      stopped: false,
      loading: false,
      muted: false,
      lastFile: null,
      voice: null,
      handle: {
        stop: (ms = 0) => this.stop(loop, ms),
        setVolume: to => {
          if (loop.stopped) return;
          loop.volume = clampVolume(to);
          if (loop.voice) this.parts.voices.setVolume(loop.voice, loop.volume);
        },
      },
    };
    this.running.set(key, loop);
    this.sound(loop, loop.fadeInMs);
    return loop.handle;
  }

  stopEffects(fadeMs: number) {
    for (const loop of [...this.running.values()]) if (loop.bus !== 'music') loop.handle.stop(fadeMs);
  }

  /** Goes on with all loops, because the device runs again. */
  resume() {
    for (const loop of [...this.running.values()]) {
      if (loop.muted) continue;
      if (loop.voice?.paused) this.parts.voices.playOn(loop.voice);
      else if (!loop.voice) this.sound(loop, loop.fadeInMs);
    }
  }

  muteMusic() {
    for (const loop of [...this.running.values()]) {
      if (loop.bus !== 'music') continue;
      loop.muted = true;
      if (loop.voice) this.parts.voices.stop(loop.voice);
      else this.unloadUnused(loop);
    }
  }

  unmuteMusic() {
    for (const loop of [...this.running.values()]) if (loop.muted) this.sound(loop, 0);
  }

  /** Whether some loop still wants this music. */
  needs(file: SoundFile) {
    return [...this.running.values()].some(
      loop => (!loop.muted || loop.loading) && loop.files.includes(file),
    );
  }

  private sound(loop: RunningLoop, fadeInMs: number) {
    const { device, voices, objects } = this.parts;
    if (loop.stopped || device.appSuspended || loop.voice || loop.loading) return;
    loop.muted = loop.bus === 'music' && voices.buses.music === 0;
    if (loop.muted) {
      device.sleepWhenIdle();
      return;
    }
    device.stayAwake();
    if (!device.canPlay) {
      device.wake(true); // When the device runs, `resume` starts this loop.
      return;
    }

    const file = anotherFile(loop);
    const object = objects.forLoop(file);
    if (!object) return;
    if (object.state() !== 'loaded') {
      loop.loading = true;
      object.once('load', () => {
        loop.loading = false;
        if (loop.stopped) this.unloadUnused(loop);
        else this.sound(loop, fadeInMs);
        if (loop.muted) this.unloadUnused(loop);
      });
      return;
    }

    loop.lastFile = file;
    loop.voice = voices.start({
      file,
      sound: object,
      bus: loop.bus,
      volume: loop.volume,
      id: null,
      repeat: !loop.chained,
      fadeInMs,
      gone: reason => {
        loop.voice = null;
        if (reason === 'ended') this.sound(loop, 0);
      },
    });
    if (loop.voice) this.parts.count(loop.id);
  }

  private stop(loop: RunningLoop, fadeMs: number) {
    if (loop.stopped) return;
    loop.stopped = true;
    loop.muted = false;
    this.running.delete(loop.key);
    const { device, voices } = this.parts;
    if (loop.voice) voices.fadeStop(loop.voice, fadeMs, device.appSuspended);
    else if (!loop.loading) this.unloadUnused(loop);
    device.sleepWhenIdle();
  }

  private unloadUnused(loop: RunningLoop) {
    for (const file of loop.files) this.unloadMusic(file);
  }

  /** Frees a piece of music that nothing plays or waits for. */
  unloadMusic(file: SoundFile) {
    const playing = [...this.parts.voices.sounding].some(voice => voice.file === file);
    if (isMusicFile(file) && !playing && !this.needs(file)) this.parts.objects.unload(file);
  }
}

const loopSpec = (id: LoopId, item = ''): Pick<RunningLoop, 'files' | 'bus' | 'chained'> | null => {
  if (id !== 'item') {
    const { files, bus, ...rest } = loops[id];
    return { files, bus, chained: 'chained' in rest };
  }
  const file = Object.hasOwn(itemLoopSounds, item) ? itemLoopSounds[item] : undefined;
  return file ? { files: [file], bus: 'effects', chained: false } : null;
};

const anotherFile = ({ files, lastFile }: RunningLoop): SoundFile => {
  const choice = files.length > 1 ? files.filter(file => file !== lastFile) : files;
  return choice[Math.floor(Math.random() * choice.length)]!;
};
