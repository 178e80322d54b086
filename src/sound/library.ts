import { Howl, Howler } from 'howler';
import type { SoundFile } from './catalogue.ts';

export type SoundObject = Pick<
  Howl,
  'play' | 'pause' | 'stop' | 'volume' | 'fade' | 'rate' | 'loop' | 'state' | 'duration' | 'once' | 'unload'
>;

export type AudioDeviceHandle = Pick<
  AudioContext,
  'state' | 'sampleRate' | 'resume' | 'suspend' | 'addEventListener'
>;

/** The audio library as the game uses it; tests put a silent one in its place. */
export type AudioLibrary = {
  /** The device shared by all sounds; null until the first sound object exists. */
  device(): AudioDeviceHandle | null;
  /** The library plays at once only while it believes that its device runs. */
  believesRunning(): boolean;
  markRunning(): void;
  /** Hands the device's sleep over to the game. */
  takeOverSleep(): void;
  /** Starts loading and decoding a file; throws where there is no audio at all. */
  load(file: SoundFile): SoundObject;
};

export const howlerLibrary = (basePath = './'): AudioLibrary => {
  const library = Howler as typeof Howler & { state?: string };
  return {
    device: () => Howler.ctx ?? null,
    believesRunning: () => library.state === 'running',
    markRunning() {
      library.state = 'running';
    },
    takeOverSleep() {
      Howler.autoSuspend = false;
      Howler.html5PoolSize = 0;
    },
    load: file => new Howl({ src: [`${basePath}sounds/${file}.opus`], html5: false }),
  };
};
