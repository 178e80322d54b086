// A page's first script has only some of the words. Whatever may run before the features are loaded must use only
// those, or import `src/text/all-words.ts` itself.
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import * as laterSections from '../src/text/words/later-sections.ts';
import { importsOf } from './folder-order.ts';

const allWords = 'src/text/all-words.ts';

const readsLaterWords = (source: string) =>
  Object.keys(laterSections).some(name =>
    new RegExp(`textCatalogue\\.${name}\\b|{[^{}]*\\b${name}\\b[^{}]*} = textCatalogue;`).test(source),
  );

test('what runs before the features come reads only words that are there by then', () => {
  const early = new Set<string>();
  const wrong: string[] = [];
  const visit = (file: string) => {
    if (early.has(file) || !file.endsWith('.ts')) return;
    early.add(file);
    const source = readFileSync(file, 'utf8');
    const imports = importsOf(file, source);
    if (file !== 'src/text/index.ts' && imports.includes(allWords)) return;
    if (readsLaterWords(source)) wrong.push(file);
    imports.forEach(visit);
  };
  visit('src/main.ts');
  expect(early.size).toBeGreaterThan(300);
  expect(wrong).toEqual([]);
});
