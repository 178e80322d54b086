// Runs all checks that need no browser, the quickest first.
import { spawnSync } from 'node:child_process';
import { makeFirstArt } from '../art/make.ts';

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
// Made before the tests, so that none of them waits for a stadium. The rest is made when a test asks for it.
console.log('\n— art');
await makeFirstArt();
run('tests', 'vitest', 'run');
