// A process that runs recipes, one job at a time. It stays for the next job, so that scripts are loaded only once.
import { existsSync, mkdirSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { Recipe, Thing } from '../tools/recipe.ts';
import { keyOf, keyOfData, keysOfScript, sawAnEdit } from './keys.ts';
import { packBeside } from './packed.ts';
import { claim, draftOf, folderOfThing, storeFolder } from './store.ts';

export type Listed = { name: string; files: string[]; key: string };

/** Lists what a script makes and, where a thing is named by its key, makes it. */
export type Job = { script: string; scriptKey: string; thingKey?: string };
export type Answer = { things: Listed[] } | { error: string } | { edited: true };

type Loaded = { recipe: Recipe; things: Listed[] };
const loaded = new Map<string, Loaded>();

const load = async (script: string): Promise<Loaded> => {
  const recipe: Recipe = (await import(pathToFileURL(script).href)).default;
  if (!Array.isArray(recipe)) throw new Error('Its default export must be a list of things.');
  const { code, whole } = keysOfScript(script);
  const things = recipe.map(({ name, files, row }) => {
    const rowKey = row === undefined ? null : keyOfData(row);
    return { name, files, key: keyOf(rowKey ? code + rowKey : whole, name, ...files) };
  });
  return { recipe, things };
};

const makeInto = async (folder: string, thing: Thing) => {
  const owed = new Set(thing.files);
  await thing.make((file, content) => {
    if (!thing.files.includes(file)) throw new Error(`It writes ${file}, which is not among its files.`);
    mkdirSync(dirname(join(folder, file)), { recursive: true });
    writeFileSync(join(folder, file), content);
    owed.delete(file);
  });
  if (owed.size) throw new Error(`It names ${[...owed].join(', ')} but didn't write it.`);
  await Promise.all(thing.files.map(file => packBeside(join(folder, file))));
};

const makeAndKeep = async (thing: Thing, key: string) => {
  const folder = folderOfThing(storeFolder, key);
  const draft = draftOf(folder);
  const letGo = claim(folder);
  try {
    if (existsSync(folder)) return;
    await makeInto(draft, thing);
    renameSync(draft, folder);
  } catch (error) {
    if (!existsSync(folder)) throw error; // Otherwise another process was quicker.
  } finally {
    rmSync(draft, { recursive: true, force: true });
    letGo();
  }
};

const run = async ({ script, scriptKey, thingKey }: Job): Promise<Answer> => {
  const isEdited = () => keysOfScript(script).whole !== scriptKey || sawAnEdit();
  if (isEdited()) return { edited: true };
  const { recipe, things } = loaded.get(script) ?? (await load(script));
  loaded.set(script, { recipe, things });
  if (isEdited()) return { edited: true };
  if (!thingKey) return { things };
  await makeAndKeep(recipe[things.findIndex(({ key }) => key === thingKey)], thingKey);
  return { things: [] };
};

process.on('message', async (job: Job) => {
  const answer = await run(job).catch(error => ({ error: String(error?.stack ?? error) }));
  if (process.connected) process.send?.(answer, () => {}); // The parent may have ended just now.
});
// Ctrl+C reaches every process of a terminal: a worker ends with its parent, not before it.
process.on('SIGINT', () => {});
process.on('disconnect', () => process.exit());
