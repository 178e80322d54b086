// Finds all recipes, and has their things made by worker processes.
import { existsSync, globSync, rmSync } from 'node:fs';
import { join, relative, sep } from 'node:path';
import { keysOfScript } from './keys.ts';
import { packedTwin } from './packed.ts';
import { type Order, Pool } from './pool.ts';
import { copyWhole, folderOfThing, pruneStore, readIfThere, writeWhole } from './store.ts';
import type { Answer, Job, Listed } from './worker.ts';

export type Entry = Listed & { script: string; scriptKey: string };

/** What can be made. A recipe that can't be read is a fault here, and keeps no other from being made. */
export type Catalogue = { entries: Entry[]; byFile: Map<string, Entry>; faults: string[] };

export type MakerSettings = {
  /** the folder in which `*.art.ts` are looked for */
  recipes: string;
  /** the folder that gets a copy of each file under its own name */
  into: string;
  store: string;
  workers: number;
};

/** `soon`: somebody waits for it. `later`: after all of those, at low priority. */
export type Urgency = 'soon' | 'later';

/** Knows which recipe makes which file, and has each made once, when somebody asks for it. */
export class Maker {
  readonly #settings: MakerSettings;
  readonly #pools: Record<Urgency, Pool>;
  readonly #ordered = new Map<string, { order: Order; answer: Promise<Answer> }>();
  #catalogue: Promise<Catalogue> | null = null;

  constructor(settings: MakerSettings) {
    const { store, workers } = settings;
    this.#settings = settings;
    this.#pools = {
      soon: new Pool({ size: workers, store, lowPriority: false }),
      later: new Pool({ size: Math.ceil(workers / 2), store, lowPriority: true }),
    };
  }

  catalogue() {
    this.#catalogue ??= this.#readCatalogue();
    return this.#catalogue;
  }

  /** Scripts may have been edited: the next question reads them again. */
  forget() {
    this.#catalogue = null;
  }

  isMade({ key }: Entry) {
    return existsSync(folderOfThing(this.#settings.store, key));
  }

  /** Where a file lies, once it is made from the scripts as they stand; null if none of them names it. */
  async file(file: string, urgency: Urgency = 'soon'): Promise<string | null> {
    const { store, into } = this.#settings;
    const entry = (await this.catalogue()).byFile.get(file);
    if (!entry) return null;
    if (!this.isMade(entry)) {
      const { script, scriptKey, key, name } = entry;
      const answer = await this.#ask({ script, scriptKey, thingKey: key }, urgency);
      if ('error' in answer) throw new Error(`"${name}" could not be made. ${answer.error}`);
      if ('edited' in answer) {
        await this.#catchUp(entry);
        return this.file(file, urgency);
      }
    }
    for (const own of entry.files) {
      for (const name of [own, packedTwin(own)]) {
        const kept = join(folderOfThing(store, entry.key), name);
        if (name === own || existsSync(kept)) copyWhole(kept, join(into, name));
      }
    }
    return join(into, file);
  }

  /** Removes files that no recipe names any more, and old entries of the store. */
  async tidy() {
    const { into, store } = this.#settings;
    const { entries, byFile } = await this.catalogue();
    const known = new Set([...byFile.keys()].flatMap(file => [file, packedTwin(file)]));
    for (const found of globSync('**/*', { cwd: into, withFileTypes: true })) {
      const path = join(found.parentPath, found.name);
      if (found.isFile() && !known.has(relative(into, path).replaceAll(sep, '/')))
        rmSync(path, { force: true });
    }
    pruneStore(store, new Set(entries.flatMap(({ key, scriptKey }) => [key, scriptKey])));
  }

  /** After an edit, hundreds of waiting things may ask for the scripts to be read again; only the first does it. */
  async #catchUp({ files, scriptKey, script }: Entry) {
    const known = (await this.catalogue()).byFile.get(files[0]);
    if (known?.scriptKey === scriptKey && keysOfScript(script).whole !== scriptKey) this.forget();
  }

  #ask(job: Job, urgency: Urgency): Promise<Answer> {
    const id = job.thingKey ?? job.scriptKey;
    const known = this.#ordered.get(id);
    if (known) {
      if (urgency === 'soon' && this.#pools.later.withdraw(known.order)) this.#pools.soon.add(known.order);
      return known.answer;
    }
    const { promise, resolve } = Promise.withResolvers<Answer>();
    const order = { job, answer: resolve };
    const answer = promise.finally(() => this.#ordered.delete(id));
    this.#ordered.set(id, { order, answer });
    this.#pools[urgency].add(order);
    return answer;
  }

  async #entriesOf(script: string): Promise<Entry[]> {
    const scriptKey = keysOfScript(script).whole;
    const path = join(this.#settings.store, 'lists', scriptKey);
    const kept = readIfThere(path);
    const answer: Answer = kept
      ? JSON.parse(kept.toString())
      : await this.#ask({ script, scriptKey }, 'soon');
    if ('error' in answer) throw new Error(answer.error);
    if ('edited' in answer) return this.#entriesOf(script);
    if (!kept) writeWhole(path, JSON.stringify(answer));
    return answer.things.map(thing => ({ ...thing, script, scriptKey }));
  }

  async #readCatalogue(): Promise<Catalogue> {
    const { recipes } = this.#settings;
    const faults: string[] = [];
    const read = (script: string) =>
      this.#entriesOf(join(recipes, script)).catch((error: Error) => {
        faults.push(`${script} could not be read. ${error.message}`);
        return [];
      });
    const entries = (await Promise.all(globSync('**/*.art.ts', { cwd: recipes }).sort().map(read))).flat();
    const byFile = new Map<string, Entry>();
    for (const entry of entries) {
      for (const file of entry.files) {
        const other = byFile.get(file);
        if (!other) byFile.set(file, entry);
        else {
          const scripts = [other, entry].map(({ script }) => relative(recipes, script));
          faults.push(`${file} is named twice: by ${scripts.join(' and by ')}.`);
        }
      }
    }
    return { entries, byFile, faults };
  }
}
