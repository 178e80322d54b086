import { Howl, Howler } from 'howler';
import type { AudioLibrary } from './library.ts';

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
