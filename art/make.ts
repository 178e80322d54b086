// Makes every model, picture, sound and data file that is missing or whose script has changed.
//   node art/make.ts            all of them
//   node art/make.ts ball       only recipes whose name holds "ball"
import { fork } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { glob } from 'node:fs/promises';
import { availableParallelism } from 'node:os';
import { dirname, join, relative, resolve } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import type { Recipe, Write } from './tools/recipe.ts';

const project = resolve(dirname(fileURLToPath(import.meta.url)), '..');
const publicFolder = join(project, 'public');
const memoryFile = join(project, '.cache', 'art.json');

type Made = { key: string; files: Record<string, number> };
type Memory = Record<string, Made>;

const readMemory = (): Memory => {
  try {
    return JSON.parse(readFileSync(memoryFile, 'utf8'));
  } catch {
    return {};
  }
};

const importPattern = /(?:from|import|new URL\()\s*\(?\s*['"]([^'"]+)['"]/g;

/** The recipe's script with everything it imports: its own files by content, packages by version. */
const keyOf = (script: string): string => {
  const hash = createHash('sha256');
  const seen = new Set<string>();
  const visit = (file: string) => {
    if (seen.has(file) || !existsSync(file)) return;
    seen.add(file);
    const source = readFileSync(file, 'utf8');
    hash.update(relative(project, file)).update(source);
    if (!/\.[mc]?[jt]s$/.test(file)) return;
    for (const [, target] of source.matchAll(importPattern)) {
      if (target.startsWith('.')) visit(resolve(dirname(file), target));
      else if (!target.startsWith('node:')) hash.update(target + packageVersion(target));
    }
  };
  visit(script);
  return hash.digest('hex');
};

const packageVersion = (specifier: string): string => {
  const name = specifier
    .split('/')
    .slice(0, specifier.startsWith('@') ? 2 : 1)
    .join('/');
  const file = join(project, 'node_modules', name, 'package.json');
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')).version : '';
};

const isCurrent = (made: Made | undefined, key: string) =>
  made?.key === key &&
  Object.entries(made.files).every(([file, size]) => {
    const path = join(publicFolder, file);
    return existsSync(path) && statSync(path).size === size;
  });

/** Runs one recipe in this process and tells the parent what it wrote. */
const makeOne = async (script: string) => {
  const recipe: Recipe = (await import(pathToFileURL(script).href)).default;
  const files: Record<string, number> = {};
  const write: Write = (file, content) => {
    const path = join(publicFolder, file);
    mkdirSync(dirname(path), { recursive: true });
    writeFileSync(path, content);
    files[file] = typeof content === 'string' ? Buffer.byteLength(content) : content.byteLength;
  };
  for (const thing of recipe) await thing.make(write);
  process.send?.(files);
};

const runRecipe = (script: string) =>
  new Promise<Record<string, number>>((done, failed) => {
    const child = fork(fileURLToPath(import.meta.url), ['--one', script], { cwd: project });
    let files: Record<string, number> | undefined;
    child.on('message', message => (files = message as Record<string, number>));
    child.on('exit', code => {
      if (code === 0 && files) done(files);
      else failed(new Error(`${relative(project, script)} failed; its own message stands above`));
    });
  });

export const makeArt = async (only: string[] = []) => {
  const memory = readMemory();
  const scripts = (await Array.fromAsync(glob('art/**/*.art.ts', { cwd: project }))).sort();
  const wanted = scripts.filter(script => !only.length || only.some(word => script.includes(word)));
  const waiting = wanted
    .map(script => ({ script, key: keyOf(join(project, script)) }))
    .filter(({ script, key }) => !isCurrent(memory[script], key));
  if (!waiting.length) return;

  const started = performance.now();
  const total = waiting.length;
  let finished = 0;
  const worker = async () => {
    for (let next = waiting.shift(); next; next = waiting.shift()) {
      const { script, key } = next;
      const begun = performance.now();
      const files = await runRecipe(join(project, script));
      for (const old of Object.keys(memory[script]?.files ?? {})) {
        if (!(old in files)) rmSync(join(publicFolder, old), { force: true });
      }
      memory[script] = { key, files };
      mkdirSync(dirname(memoryFile), { recursive: true });
      writeFileSync(memoryFile, JSON.stringify(memory, null, 1));
      const seconds = ((performance.now() - begun) / 1000).toFixed(1);
      const size = Object.values(files).reduce((sum, bytes) => sum + bytes, 0);
      const name = script.replace(/^art\/|\.art\.ts$/g, '');
      console.log(`art ${++finished}/${total}  ${name}  ${(size / 1024).toFixed(0)} KiB in ${seconds} s`);
    }
  };
  await Promise.all(Array.from({ length: Math.min(availableParallelism(), total) }, worker));
  console.log(`art: ${total} made in ${((performance.now() - started) / 1000).toFixed(1)} s`);
};

if (process.argv[2] === '--one') await makeOne(process.argv[3]);
else if (import.meta.main) await makeArt(process.argv.slice(2));
