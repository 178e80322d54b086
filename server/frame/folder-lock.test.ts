import { chownSync, mkdtempSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { lockFolder } from './folder-lock.ts';

test.runIf(process.getuid?.() === 0)(
  'whoever owns the folder can lock it, also after root has worked there before the first server',
  () => {
    const folder = mkdtempSync(join(tmpdir(), 'penalty-lock-'));
    const owner = 1234;
    chownSync(folder, owner, -1);
    lockFolder(folder)();
    expect(statSync(join(folder, 'server.lock')).uid).toBe(owner);
    rmSync(folder, { recursive: true });
  },
);
