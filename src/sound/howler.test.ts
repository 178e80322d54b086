import { expect, test, vi } from 'vitest';
import { howlerLibrary } from './howler.ts';

const device = vi.hoisted(() => {
  class Device {
    async decodeAudioData() {}
  }
  return new Device();
});
vi.mock('howler', () => ({
  Howler: { ctx: device, codecs: (kind: string) => kind === 'caf' },
  Howl: class {
    load() {}
  },
}));

test('on an older iPhone a broken sound is refused like anywhere else, and not thrown at the page', async () => {
  howlerLibrary(path => path).load('kick');
  const { decodeAudioData } = device as unknown as AudioContext;
  await expect(decodeAudioData(new ArrayBuffer(40))).rejects.toThrow('No page of an Ogg file');
  expect(decodeAudioData).toHaveLength(1); // By this the library knows that it gets a promise.
});
