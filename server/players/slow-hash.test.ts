import { readFile } from 'node:fs/promises';
import { expect, test } from 'vitest';
import { slowHash } from './slow-hash.ts';

test('while many passwords wait, files are read at once, and addresses take turns', async () => {
  let done = 0;
  const scripts = [...'aaabbbcccdddeeefff'];
  const hashes = scripts.map(address => slowHash('password', address).then(() => done++));
  await readFile(import.meta.filename);
  expect(done).toBeLessThan(6);
  await slowHash('password', 'player');
  expect(done).toBeLessThan(13);
  await Promise.all(hashes);
});
