import { createSignal } from '../../../base/signal.ts';
import {
  type PackEntry,
  type PackFile,
  type PackManifest,
  packAllowedForClient,
} from '../lists/pack-manifest.ts';
import { assetPackRules } from '../lists/pack-rules.ts';
import type { ContentEnv } from './env.ts';
import { type ContentSettings, packKindOrder } from './settings.ts';
import { emptyMeta } from './stores.ts';

export type ProgressEvent = { pack: string; done: number; size: number };

const byText = (a: string, b: string) => (a < b ? -1 : Number(a > b));

/** Knows which packs exist, which of them are on the device and which must stay there. */
export class PackLibrary {
  meta = emptyMeta();
  manifest: PackManifest | null = null;
  readonly packs = new Map<string, PackEntry>();
  readonly files = new Map<string, { file: PackFile; pack: PackEntry }>();
  /** The packs that contain a file, by the file's hash. */
  readonly packsOf = new Map<string, PackEntry[]>();
  /** How many bytes of unfinished files have arrived. */
  readonly received = new Map<string, number>();
  /** How many requests wait for each pack. */
  readonly busy = new Map<string, number>();
  readonly holders = new Map<string, Set<string>>();

  readonly progress = createSignal<[ProgressEvent]>();
  readonly packReady = createSignal<[string]>();
  readonly manifestChange = createSignal();

  private env: ContentEnv;
  private settings: ContentSettings;
  private saving: ReturnType<typeof setTimeout> | undefined;
  private toldAt = new Map<string, number>();

  constructor(env: ContentEnv, settings: ContentSettings) {
    this.env = env;
    this.settings = settings;
  }

  isInApp = ({ id, inApp }: Pick<PackEntry, 'id' | 'inApp'>) =>
    inApp === true || assetPackRules.inApp.includes(id);
  isUsable = (pack: PackEntry) => packAllowedForClient(pack, this.env.appVersion);
  isComplete = (hash: string) => Object.hasOwn(this.meta.files, hash);
  isOnPhone = (pack: PackEntry) => pack.files.every(({ hash }) => this.isComplete(hash));

  /** Every pack that can be downloaded, in the order in which all are downloaded. */
  listed(): PackEntry[] {
    return [...this.packs.values()]
      .filter(pack => this.isUsable(pack) && !this.isInApp(pack))
      .sort((a, b) => packKindOrder.indexOf(a.kind) - packKindOrder.indexOf(b.kind) || byText(a.id, b.id));
  }

  /** Those of these packs that don't come with the app. */
  downloadable(ids: readonly string[]): PackEntry[] {
    return [...new Set(ids)].flatMap(id => {
      const pack = this.packs.get(id);
      return pack && !this.isInApp(pack) ? [pack] : [];
    });
  }

  install(manifest: PackManifest) {
    this.manifest = manifest;
    for (const index of [this.packs, this.files, this.packsOf]) index.clear();
    for (const pack of manifest.packs) {
      this.packs.set(pack.id, pack);
      for (const file of pack.files) {
        this.files.set(file.path, { file, pack });
        const holding = this.packsOf.get(file.hash) ?? [];
        if (!holding.includes(pack)) this.packsOf.set(file.hash, [...holding, pack]);
      }
    }
    this.recountDone();
    this.manifestChange.tell();
  }

  recountDone() {
    const complete = [...this.packs.values()].filter(pack => !this.isInApp(pack) && this.isOnPhone(pack));
    this.meta.done = Object.fromEntries(complete.map(({ id, version }) => [id, version]));
  }

  saveNow() {
    clearTimeout(this.saving);
    this.saving = undefined;
    try {
      this.env.saveMeta(this.meta);
    } catch {
      // The next start finds out from the store which files there are.
    }
  }

  saveLater() {
    this.saving ??= setTimeout(() => this.saveNow(), this.settings.metaSaveEveryMs);
  }

  /** Marks a file as used just now, so that it is deleted last. */
  touch(hash: string) {
    const file = this.meta.files[hash];
    if (!file) return;
    file.used = this.env.now();
    this.saveLater();
  }

  wait(pack: string, by: 1 | -1) {
    this.busy.set(pack, (this.busy.get(pack) ?? 0) + by);
  }

  isInUse(hash: string) {
    const holders = [...this.holders.values()];
    return (this.packsOf.get(hash) ?? []).some(
      ({ id }) => (this.busy.get(id) ?? 0) > 0 || holders.some(packs => packs.has(id)),
    );
  }

  doneBytes(pack: PackEntry) {
    return pack.files.reduce((sum, { hash, size }) => {
      return sum + (this.isComplete(hash) ? size : Math.min(size, this.received.get(hash) ?? 0));
    }, 0);
  }

  tellProgress(id: string, force = false) {
    const pack = this.packs.get(id);
    if (!pack || this.progress.size === 0) return;
    const now = this.env.now();
    const sinceMs = Math.abs(now - (this.toldAt.get(id) ?? Number.NEGATIVE_INFINITY));
    if (!force && sinceMs < this.settings.progressEveryMs) return;
    this.toldAt.set(id, now);
    this.progress.tell({ pack: id, done: this.doneBytes(pack), size: pack.size });
  }

  /** Call it when a file has been stored. It may complete one or more packs. */
  fileStored(hash: string) {
    let completed = false;
    for (const pack of this.packsOf.get(hash) ?? []) {
      const complete = !this.isInApp(pack) && this.isOnPhone(pack) && !Object.hasOwn(this.meta.done, pack.id);
      if (complete) {
        completed = true;
        this.meta.done[pack.id] = pack.version;
      }
      this.tellProgress(pack.id, complete);
      if (complete) this.packReady.tell(pack.id);
    }
    if (completed) this.saveNow();
    else this.saveLater();
  }
}
