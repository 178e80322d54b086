import { chownSync, mkdtempSync, rmSync, statSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { describe, expect, onTestFinished, test } from 'vitest';
import { lockFolder } from './folder-lock.ts';

const owner = 1234;

const ownersFolder = () => {
  const folder = mkdtempSync(join(tmpdir(), 'penalty-lock-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  chownSync(folder, owner, -1);
  return folder;
};

describe.runIf(process.getuid?.() === 0)('after root has worked in a folder before its first server', () => {
  test('whoever owns the folder can lock it', () => {
    const folder = ownersFolder();
    lockFolder(folder)();
    expect(statSync(join(folder, 'server.lock')).uid).toBe(owner);
  });

  test("a file of root's to which they have laid a link is still root's", () => {
    const [folder, elsewhere] = [ownersFolder(), join(ownersFolder(), 'file')];
    writeFileSync(elsewhere, '');
    symlinkSync(elsewhere, join(folder, 'server.lock'));
    lockFolder(folder)();
    expect(statSync(elsewhere).uid).toBe(0);
  });
});
