import { Howl, Howler } from 'howler';
import { cafFromOgg } from './caf.ts';
import type { AudioLibrary } from './library.ts';

/**
 * For browsers that can decode Opus only in CAF files. The library believes that it loads such a file, and the
 * bytes are changed into one just before they are decoded.
 */
const decodeAsCaf = (device: AudioContext) => {
  if (Object.hasOwn(device, 'decodeAudioData')) return;
  const decode = device.decodeAudioData.bind(device);
  // The library hears of a broken file only through the promise.
  device.decodeAudioData = async bytes => decode(cafFromOgg(bytes));
};

/** `addressOf` says where a file such as `sounds/kick.opus` lies. */
export const howlerLibrary = (addressOf: (path: string) => string): AudioLibrary => {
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
    load(file) {
      const asCaf = !Howler.codecs('opus') && Howler.codecs('caf');
      const sound = new Howl({
        src: [addressOf(`sounds/${file}.opus`)],
        format: [asCaf ? 'caf' : 'opus'],
        html5: false,
      });
      if (asCaf && Howler.ctx) decodeAsCaf(Howler.ctx);
      return sound;
    },
  };
};
