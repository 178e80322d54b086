import { isMusicFile, type SoundFile, soundFiles } from './catalogue.ts';
import type { AudioLibrary, SoundObject } from './library.ts';

const LONGEST_PRELOAD_MS = 12_000;

/** The decoded sounds. A missing or broken file is silence, never an error. */
export class SoundObjects {
  readonly failed = new Set<SoundFile>();

  private readonly library: AudioLibrary;
  private readonly objects = new Map<SoundFile, SoundObject>();
  private preloading: Promise<void> | null = null;

  constructor(library: AudioLibrary) {
    this.library = library;
  }

  /** Loads everything but music that won't play yet; settles when each has loaded or failed, or after 12 s. */
  preload(withMusic: boolean): Promise<void> {
    if (this.preloading) return this.preloading;
    this.library.takeOverSleep();
    const wanted = soundFiles.filter(file => file !== 'shop-music' && (withMusic || !isMusicFile(file)));
    this.preloading = Promise.race([
      this.loadAll(wanted),
      new Promise<void>(resolve => setTimeout(resolve, LONGEST_PRELOAD_MS)),
    ]);
    return this.preloading;
  }

  get(file: SoundFile): SoundObject | undefined {
    return this.objects.get(file);
  }

  /** A loop doesn't wait until the preload comes to its file. Music that failed or was unloaded is loaded anew. */
  forLoop(file: SoundFile): SoundObject | undefined {
    const existing = this.objects.get(file);
    if (existing && !(isMusicFile(file) && this.failed.has(file))) return existing;
    return this.preloading ? this.create(file) : undefined;
  }

  unload(file: SoundFile) {
    const sound = this.objects.get(file);
    this.objects.delete(file);
    try {
      sound?.unload();
    } catch {
      // It is out of our hands either way.
    }
  }

  loaded(): SoundObject[] {
    return [...this.objects.values()].filter(sound => sound.state() === 'loaded');
  }

  /** Lets the page draw after each file: on a slow phone, all at once would hold it up for many frames. */
  private async loadAll(files: SoundFile[]) {
    const loading: Promise<void>[] = [];
    for (const file of files) {
      if (!this.objects.has(file)) loading.push(new Promise(settled => this.create(file, settled)));
      await new Promise(next => setTimeout(next));
    }
    await Promise.all(loading);
  }

  private create(file: SoundFile, settled = () => {}): SoundObject | undefined {
    const failed = () => {
      this.failed.add(file);
      settled();
    };
    try {
      const sound = this.library.load(file);
      this.objects.set(file, sound);
      sound.once('load', () => {
        this.failed.delete(file);
        settled();
      });
      sound.once('loaderror', failed);
      return sound;
    } catch {
      failed();
      return undefined;
    }
  }
}
