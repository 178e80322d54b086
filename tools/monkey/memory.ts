import { mkdirSync, writeFileSync } from 'node:fs';
import type { CDPSession, Page } from 'playwright-core';
import { wait } from '../../src/base/wait.ts';

/**
 * By how much each may grow. What stays for good: the script and words of every screen that has come, the figures of a
 * match, the power-ups' pictures, and all that the lobby's people wear, who are still bare at the first weighing.
 */
const allowed = { heapMb: 26, nodes: 1500, listeners: 600, textures: 100, geometries: 100 };
const measures = Object.keys(allowed) as (keyof Memory)[];

export type Memory = typeof allowed;

/** After the game has let go of its caches, as it does when a phone runs short. */
export const weighPage = async (page: Page, devtools: CDPSession): Promise<Memory> => {
  await page.evaluate(() => dispatchEvent(new Event('trimMemory')));
  await devtools.send('Runtime.discardConsoleEntries');
  for (const _ of ['script', 'the nodes that it held']) {
    await wait(200);
    await devtools.send('HeapProfiler.collectGarbage');
  }
  const { usedSize } = await devtools.send('Runtime.getHeapUsage');
  const { nodes, jsEventListeners } = await devtools.send('Memory.getDOMCounters');
  const onCard = await page.evaluate(() => gameRenderer.info.memory);
  return { heapMb: Math.round(usedSize / 2 ** 20), nodes, listeners: jsEventListeners, ...onCard };
};

export const hasGrown = (before: Memory, after: Memory) =>
  measures.some(name => after[name] - before[name] > allowed[name]);

export const compared = (before: Memory, after: Memory) =>
  measures.map(name => `${name} ${before[name]} → ${after[name]}`).join(', ');

/** For the browser's developer tools, which show what holds each thing. Answers the file. */
export const saveHeap = async (devtools: CDPSession, name: string) => {
  const file = `looks/${name}.heapsnapshot`;
  const chunks: string[] = [];
  devtools.on('HeapProfiler.addHeapSnapshotChunk', ({ chunk }) => chunks.push(chunk));
  await devtools.send('HeapProfiler.takeHeapSnapshot');
  mkdirSync('looks', { recursive: true });
  writeFileSync(file, chunks.join(''));
  return file;
};
