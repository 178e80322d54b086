// Everything that must hold before a change lands, the quickest first.
import { spawnSync } from 'node:child_process';
import { makeFirstArt } from '../art/make.ts';
import { findChromium } from './browser/chromium.ts';

const run = (title: string, ...command: string[]) => {
  console.log(`\n— ${title}`);
  const started = performance.now();
  const { status } = spawnSync(command[0], command.slice(1), { stdio: 'inherit' });
  if (status !== 0) process.exit(status ?? 1);
  console.log(`${title}: ${((performance.now() - started) / 1000).toFixed(1)} s`);
};

run('types', 'tsc');
run('style', 'biome', 'check', '--error-on-warnings');
run('what nothing calls', 'knip', '--production');
// Made ahead, so that no flow in the browser spends its patience on a stadium; the rest comes when a test asks.
console.log('\n— art');
await makeFirstArt();
process.env.CHROMIUM = findChromium();
run('tests', 'vitest', 'run');
run('flows in the browser', 'vitest', 'run', '--config', 'e2e/vitest.config.ts');
