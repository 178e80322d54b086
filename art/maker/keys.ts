// Works out the key of a made thing: a hash of everything that its look depends on.
import { hash } from 'node:crypto';
import { readFileSync, statSync } from 'node:fs';
import { dirname, join, relative, resolve } from 'node:path';

export const project = resolve(import.meta.dirname, '../..');

export const keyOf = (...parts: string[]) => hash('sha256', parts.join('\n')).slice(0, 32);

type Source = { stamp: string; key: string; files: string[]; packages: string[] };
const sources = new Map<string, Source>();

let edited = false;

/** Whether a source file has changed while this process runs. Its old content is already imported, so only a new process can
 * make what the new one says. */
export const sawAnEdit = () => edited;

const importPattern = /(?:\bfrom|\bimport|new URL\()\s*\(?\s*['"]([^'"\s]+)['"]/g;
const typeImportPattern = /^(?:import|export) type [^;=]*? from '[^']+';/gm;

const withVersion = (specifier: string) => {
  const name = specifier.split('/', specifier.startsWith('@') ? 2 : 1).join('/');
  const file = join(project, 'node_modules', name, 'package.json');
  return statSync(file, { throwIfNoEntry: false })
    ? `${name} ${JSON.parse(readFileSync(file, 'utf8')).version}`
    : name;
};

const readSource = (file: string): Source | null => {
  const facts = statSync(file, { throwIfNoEntry: false });
  if (!facts?.isFile()) return null;
  const stamp = `${facts.size} ${facts.mtimeMs}`;
  const known = sources.get(file);
  if (known?.stamp === stamp) return known;

  const bytes = readFileSync(file);
  const script = /\.[mc]?[jt]s$/.test(file) ? bytes.toString().replace(typeImportPattern, '') : '';
  const targets = [...script.matchAll(importPattern)].map(([, target]) => target);
  const source = {
    stamp,
    key: hash('sha256', bytes),
    files: targets.filter(target => target.startsWith('.')).map(target => resolve(dirname(file), target)),
    packages: targets.filter(target => !/^(\.|node:)/.test(target)).map(withVersion),
  };
  edited ||= known !== undefined && known.key !== source.key;
  sources.set(file, source);
  return source;
};

/** A script with all it imports, files by content and packages by version: once whole, once without its tables. */
export const keysOfScript = (script: string) => {
  const code = new Set<string>();
  const tables = new Set<string>();
  const seen = new Set<string>();
  const visit = (file: string) => {
    // The files of this folder only store things and don't change how they look.
    if (seen.has(file) || dirname(file) === import.meta.dirname) return;
    seen.add(file);
    const source = readSource(file);
    if (!source) return;
    (file.endsWith('.table.ts') ? tables : code).add(`${relative(project, file)} ${source.key}`);
    for (const name of source.packages) code.add(name);
    source.files.forEach(visit);
  };
  visit(script);
  const codeKey = keyOf(...[...code].sort());
  return { code: codeKey, whole: keyOf(codeKey, ...[...tables].sort()) };
};

/** null where the value holds more than its text would tell: a function, a map, an instance of a class. */
export const keyOfData = (data: unknown): string | null => {
  let isPlain = true;
  const text = JSON.stringify([data], (_, value) => {
    if (ArrayBuffer.isView(value))
      return hash('sha256', new Uint8Array(value.buffer, value.byteOffset, value.byteLength));
    const isRecord = typeof value === 'object' && value !== null && !Array.isArray(value);
    if (typeof value === 'function' || (isRecord && Object.getPrototypeOf(value) !== Object.prototype))
      isPlain = false;
    return value;
  });
  return isPlain ? keyOf(text) : null;
};
