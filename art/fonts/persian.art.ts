// The game's Persian letters. The font joins two "ی" at the end of a word into one sign with four dots, as Arabic
// wants it; Persian has no dots under the last one (نهایی, طلایی). Without that sign the two letters join as they
// should. It also keeps Persian's own ۴, ۶ and ۷ for pages in Persian, but people who play in English read them, too.
import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { brotliCompressSync, brotliDecompressSync } from 'node:zlib';
import { oneFile, type Recipe } from '../tools/recipe.ts';

const font = '@fontsource-variable/baloo-bhaijaan-2/files/baloo-bhaijaan-2-arabic-wght-normal.woff2';

/** How the font lists the two signs, by glyph number: the sign, its two letters, the second of them. */
const signs = [
  [321, 2, 185],
  [322, 2, 185],
];
const noGlyph = 0;

/** Names the rules for Persian: their place stands behind it, and that of all other languages' four bytes before it. */
const persianRules = 'FAR ';

const inBytes = (numbers: number[]) => Buffer.from(numbers.flatMap(n => [n >> 8, n & 255]));

/** Where the packed tables begin: behind the header and one entry of varying length for each table. */
const startOfTables = (file: Buffer): number => {
  let at = 48;
  const skipNumber = () => {
    while (file[at++]! & 128);
  };
  for (let table = 0; table < file.readUInt16BE(12); table++) {
    const kind = file[at++]!;
    if ((kind & 63) === 63) at += 4;
    skipNumber();
    const reshaped = [10, 11].includes(kind & 63) ? kind >> 6 !== 3 : kind >> 6 !== 0;
    if (reshaped) skipNumber();
  }
  return at;
};

const mendedFont = () => {
  const file = readFileSync(fileURLToPath(import.meta.resolve(font)));
  const start = startOfTables(file);
  const tables = brotliDecompressSync(file.subarray(start, start + file.readUInt32BE(20)));
  for (const sign of signs) {
    const place = tables.indexOf(inBytes(sign));
    if (place < 0 || tables.indexOf(inBytes(sign), place + 1) >= 0)
      throw new Error('The Persian font has changed: look up the signs for two "ی" in its GSUB table again.');
    tables.writeUInt16BE(noGlyph, place + 4);
  }
  const rules = tables.indexOf(persianRules);
  if (rules < 0 || tables.indexOf(persianRules, rules + 1) >= 0)
    throw new Error('The Persian font has changed: look up the rules for Persian in its GSUB table again.');
  tables.copy(tables, rules - 4, rules + 4, rules + 6);
  const packed = brotliCompressSync(tables);
  const header = Buffer.from(file.subarray(0, start));
  const padding = Buffer.alloc(-(start + packed.length) & 3);
  header.writeUInt32BE(start + packed.length + padding.length, 8);
  header.writeUInt32BE(packed.length, 20);
  return Buffer.concat([header, packed, padding]);
};

export default [oneFile('fonts/persian.woff2', mendedFont)] satisfies Recipe;
