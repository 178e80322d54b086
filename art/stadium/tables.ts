// Writes what the game must know about the stands as committed tables: node art/stadium/tables.ts
import { readdirSync, writeFileSync } from 'node:fs';
import { crowdCardNames, crowdCardPeaks, crowdLayouts } from './plan.ts';
import type { Theme } from './theme.ts';
import { overhangBoxes, walkLimits } from './walk.ts';

const write = (file: string, table: unknown) =>
  writeFileSync(new URL(`../../src/data/${file}`, import.meta.url), `${JSON.stringify(table)}\n`);

/**
 * Sorted by file name, so that the order of the themes, and with it the written tables, doesn't
 * hang on how a disk lists its files.
 */
export const themes: Theme[] = await Promise.all(
  readdirSync(`${import.meta.dirname}/themes`)
    .sort()
    .map(async file => (await import(`./themes/${file.replace('.art.ts', '')}.art.ts`)).theme),
);

export const tables = {
  'crowd-layouts.json': { layouts: crowdLayouts(), peaks: crowdCardPeaks(), names: crowdCardNames() },
  'walk-limits.json': walkLimits(themes),
  'walk-overhangs.json': overhangBoxes(themes),
};

// Writes only when run directly. The tests import the tables to compare them, and must not
// overwrite the committed files by doing so.
if (import.meta.main) for (const [file, table] of Object.entries(tables)) write(file, table);
