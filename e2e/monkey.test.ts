import { expect, onTestFinished, test } from 'vitest';
import { openArena } from '../tools/browser/driver.ts';
import { type Finding, runMonkey } from '../tools/monkey/outing.ts';

test('a monkey breaks nothing, finds his way back to the lobby and leaves memory where it was', async () => {
  const arena = await openArena();
  onTestFinished(arena.close);
  const findings: Finding[] = [];
  const outing = { screen: 'locker', player: 'rich', steps: 50, seed: 1 } as const;
  const summary = await runMonkey(arena, outing, finding => findings.push(finding));
  expect(findings).toEqual([]);
  expect(summary).toMatch(/memory after.*saw boot lobby \w/);
});
