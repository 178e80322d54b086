// Shows the text catalogue on one page, English beside Persian in the game's font, to read it through.
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { madeFile } from '../../art/make.ts';
import {
  type Language,
  setLanguage,
  textCatalogue,
  timeUntilWords,
  translateName,
} from '../../src/text/index.ts';

const require = createRequire(import.meta.url);

const persianFont = await madeFile('fonts/persian.woff2');

/** The font's own style sheet with the font's files written into it, so that the page needs nothing else. */
const fontStyle = () => {
  const sheet = require.resolve('@fontsource-variable/baloo-bhaijaan-2/index.css');
  return readFileSync(sheet, 'utf8').replace(/url\((.+?)\)/g, (_, file: string) => {
    const font = readFileSync(file.includes('-arabic-') ? persianFont : join(dirname(sheet), file)).toString(
      'base64',
    );
    return `url(data:font/woff2;base64,${font})`;
  });
};

/** What text functions are called with, by the name of the argument. Any other argument is the number 3. */
const samples = (): Record<string, unknown> => {
  const time = timeUntilWords(3 * 3_600_000, 0);
  const stadium = translateName('Park');
  const team = translateName('Red Foxes');
  const { gold, cash } = textCatalogue.kit.amount;
  const numbers = { place: 4, to: 4, them: 2, theirs: 2, have: 20, total: 20, missing: 120, retryAfter: 30 };
  const moments = { moment: Date.now(), at: Date.now(), now: Date.now(), until: Date.now() + 3 * 3_600_000 };
  const people = {
    name: 'Ada_7',
    player: 'Ada_7',
    winner: 'Ada_7',
    by: 'Nico',
    host: 'Nico',
    opponent: 'Nico',
  };
  const codes = {
    mode: 'cup',
    what: 'stadium',
    kind: 'gold',
    colour: 'gold',
    currency: 'gold',
    money: 'gold',
  };
  const things = {
    item: 'Cap',
    thing: 'Cap',
    size: '12 MB',
    used: '12 MB',
    query: 'Ada',
    series: 'S-1',
    language: 'English',
    text: '…',
    date: new Date(),
    parts: [gold(50), cash(20)],
    slot: textCatalogue.shop.slot.boots,
    stat: textCatalogue.shop.stat.curve,
  };
  const places = { stadium, team, club: team, cup: translateName('Night Cup') };
  const prizes = { reward: gold(50), prize: gold(50), paid: gold(50), price: cash(20) };
  return { time, when: time, ...numbers, ...moments, ...people, ...codes, ...things, ...places, ...prizes };
};

/**
 * Takes the place of any record. For whatever field a text reads, it gives the sample of that name. The catalogue would
 * copy a plain record, with only the fields that it lists.
 */
const anyRecord = (known: Record<string, unknown>) =>
  new Proxy(known, {
    get: (_, field) => (typeof field === 'string' ? (known[field] ?? 3) : undefined),
    getPrototypeOf: () => ({}),
  });

/** Of `(a, b) => …`, `a => …` or the method `name(a, b) {…}`. */
const argumentNames = (text: (...args: unknown[]) => unknown) => {
  const source = String(text).replace(/\{[^}]*\}/g, '{}');
  const [, several, single] = /^\w*\((.*?)\)\s*(?:=>|\{)|^(\w+)\s*=>/s.exec(source)!;
  return (several ?? single)
    .split(',')
    .map(name => name.trim())
    .filter(Boolean);
};

type Line = { path: string; texts: Partial<Record<Language, string>> };

const inWords = (value: unknown): string => {
  if (Array.isArray(value)) return value.map(inWords).join('  |  ');
  if (typeof value === 'object' && value) return Object.values(value).map(inWords).join('\n');
  return String(value);
};

const asHtml = (text: string) => text.replace(/&/g, '&amp;').replace(/</g, '&lt;');

/** A complete page of the named sections, or of all. */
export const wordsPage = (sections: string[] = Object.keys(textCatalogue)): string => {
  const lines = new Map<string, Line>();
  const names = new Map<string, string[]>();

  const read = (language: Language, value: unknown, path: string, known: Record<string, unknown>): void => {
    if (typeof value === 'object' && value && !Array.isArray(value)) {
      for (const [key, inner] of Object.entries(value)) read(language, inner, `${path}.${key}`, known);
      return;
    }
    let text = value;
    if (typeof value === 'function') {
      // A Persian text may leave out arguments that its English twin has.
      if (language === 'en') names.set(path, argumentNames(value as () => unknown));
      const args = names
        .get(path)!
        .map(name =>
          /^(\{\}|mail|news|view|details|reply)$/.test(name) ? anyRecord(known) : (known[name] ?? 3),
        );
      text = value(...args);
    }
    const line = lines.get(path) ?? { path, texts: {} };
    line.texts[language] = inWords(text);
    lines.set(path, line);
  };

  for (const language of ['en', 'fa'] as const) {
    setLanguage(language);
    const known = samples();
    for (const section of sections)
      read(language, textCatalogue[section as keyof typeof textCatalogue], section, known);
  }
  setLanguage('en');

  const rows = [...lines.values()].map(({ path, texts }) => {
    const head = path.includes('.') ? '' : ' class="alone"';
    return `<tr${head}><th>${path}</th><td>${asHtml(texts.en!)}</td><td>${asHtml(texts.fa!)}</td></tr>`;
  });
  return `<!doctype html>
<html lang="en" dir="ltr">
<meta charset="utf-8">
<title>The words of the game</title>
<style>
${fontStyle()}
body { margin: 16px; background: #12233f; color: #fff; font: 500 17px/1.35 'Baloo Bhaijaan 2 Variable', sans-serif; }
table { width: 100%; border-collapse: collapse; table-layout: fixed; }
th { width: 22%; color: #9db4d8; font-size: 12px; font-weight: 400; text-align: left; overflow-wrap: anywhere; }
td { white-space: pre-line; }
th, td { padding: 4px 10px; border-bottom: 1px solid #ffffff22; vertical-align: top; }
td:last-child { text-align: right; }
</style>
<table>${rows.join('\n')}</table>
</html>`;
};
