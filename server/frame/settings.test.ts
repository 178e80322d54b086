import { execFile } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';

const data = mkdtempSync(join(tmpdir(), 'penalty-settings-'));
afterAll(() => rmSync(data, { recursive: true }));
const spoilt = join(data, 'spoilt');
mkdirSync(spoilt);
writeFileSync(join(spoilt, 'game.sqlite'), 'no database');

test.each([
  ['PORT', 'https', 'it takes a whole number'],
  ['PORT', '70000', 'it takes a whole number'],
  ['HOST', '203.0.113.9', 'This machine has no address "203.0.113.9"'],
  ['DATA', '/dev/null/game', 'Nothing can be kept in /dev/null/game'],
  ['DATA', spoilt, 'game.sqlite is damaged, put a backup in its place'],
  ['TRUST_PROXY', 'nginx', 'it takes the addresses of proxies'],
  ['KNOCKOUT_SEARCH_MINUTES', '1', 'it takes a whole number from 2 up'],
])('a server with %s=%s gives up and says in one line what to do', async (setting, value, advice) => {
  const env = { ...process.env, PORT: '0', DATA: data, [setting]: value };
  const complaint = await new Promise<string>(resolve => {
    execFile(process.execPath, ['server/main.ts'], { env }, (error, _, said) => resolve(error ? said : ''));
  });
  expect(complaint).toContain(advice);
  expect(complaint.trim().split('\n')).toHaveLength(1);
});
