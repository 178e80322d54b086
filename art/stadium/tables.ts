// Writes what the game must know about the stands as committed tables: node art/stadium/tables.ts
import { writeFileSync } from 'node:fs';
import { crowdCardNames, crowdCardPeaks, crowdLayouts } from './plan.ts';
import { walkLimits } from './walk.ts';

const write = (file: string, table: unknown) =>
  writeFileSync(new URL(`../../src/data/${file}`, import.meta.url), `${JSON.stringify(table)}\n`);

export const tables = {
  'crowd-layouts.json': { layouts: crowdLayouts(), peaks: crowdCardPeaks(), names: crowdCardNames() },
  'walk-limits.json': walkLimits(),
};

if (import.meta.main) for (const [file, table] of Object.entries(tables)) write(file, table);
