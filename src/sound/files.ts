import { wait, within } from '../base/wait.ts';
import { isMusicFile, type SoundFile, soundFiles } from './catalogue.ts';
import type { AudioLibrary, SoundObject } from './library.ts';

const LONGEST_PRELOAD_MS = 12_000;

/** Loads and keeps the decoded sounds. A missing or broken file is silent, and never an error. */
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
    this.preloading = within(LONGEST_PRELOAD_MS, this.loadAll(wanted));
    return this.preloading;
  }

  get(file: SoundFile): SoundObject | undefined {
    return this.objects.get(file);
  }

  /**
   * The sound of a loop. It is loaded at once if the preload hasn't come to it yet, and music also after it has
   * failed or been unloaded.
   */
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
      // Nothing can be done about that.
    }
  }

  loaded(): SoundObject[] {
    return [...this.objects.values()].filter(sound => sound.state() === 'loaded');
  }

  /**
   * Starts one file after the other and lets the page draw in between. All at once, they would hold up a slow
   * phone for many frames.
   */
  private async loadAll(files: SoundFile[]) {
    const loading: Promise<void>[] = [];
    for (const file of files) {
      if (!this.objects.has(file)) loading.push(new Promise(settled => this.create(file, settled)));
      await wait(0);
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
