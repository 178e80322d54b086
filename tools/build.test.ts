import { existsSync, mkdtempSync, rmSync, utimesSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { dayMs, minuteMs } from '../src/rules/calendar.ts';
import { dropOldScripts } from './build.ts';

test('who is in the game keeps its scripts for a day, however often the server is started anew', () => {
  const folder = mkdtempSync(join(tmpdir(), 'penalty-scripts-'));
  const scripts: string[] = [];
  let lastBuiltAt = 0;
  const build = (startedAt: number) => {
    const builtAt = startedAt + minuteMs;
    const script = join(folder, `${scripts.length}.js`);
    writeFileSync(script, '');
    utimesSync(script, builtAt / 1000, builtAt / 1000);
    scripts.push(script);
    dropOldScripts(scripts.filter(existsSync), lastBuiltAt, startedAt);
    lastBuiltAt = builtAt;
    return scripts.map(existsSync);
  };
  const monday = Date.UTC(2027, 0, 4);
  build(monday - 90 * dayMs);
  build(monday);
  expect(build(monday + 10 * minuteMs)).toEqual([true, true, true]);
  expect(build(monday + 2 * dayMs)).toEqual([false, false, true, true]);
  rmSync(folder, { recursive: true });
});
