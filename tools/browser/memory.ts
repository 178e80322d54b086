// Measures how much memory a page holds.
import type { CDPSession, Page } from 'playwright-core';
import type { WebGLRenderer } from 'three';
import { wait } from '../../src/base/wait.ts';
import { type Holder, readHeap } from './heap.ts';

declare global {
  var gameRenderer: WebGLRenderer;
}

/** Runs in the page, before the game. */
export const prepareToWeigh = () => {
  // Takes the place of three.js's developer tools, to which three.js reports what it makes.
  const tools = new EventTarget();
  tools.addEventListener('observe', event => {
    const { detail } = event as CustomEvent;
    if (detail.isWebGLRenderer) globalThis.gameRenderer ??= detail;
  });
  Reflect.set(window, '__THREE_DEVTOOLS__', tools);
  // Two taps on a word open the browser's menu for texts. The browser keeps all that lay there until it opens
  // another menu, however long the page has been gone.
  addEventListener('contextmenu', event => event.preventDefault());
};

export type Counts = Record<'nodes' | 'listeners' | 'textures' | 'geometries', number>;
export type Weight = Counts & { heapKb: number; held: Holder };

/**
 * Counts what the page holds after the game has freed its caches, as it does when a phone runs short of memory.
 */
export const countPage = async (page: Page, devtools: CDPSession): Promise<Counts> => {
  await page.evaluate(() => dispatchEvent(new Event('trimMemory')));
  await devtools.send('Runtime.discardConsoleEntries');
  for (const _ of ['script', 'the nodes that it held']) {
    await wait(200);
    await devtools.send('HeapProfiler.collectGarbage');
  }
  const { nodes, jsEventListeners } = await devtools.send('Memory.getDOMCounters');
  const { textures, geometries } = await page.evaluate(() => gameRenderer.info.memory);
  return { nodes, listeners: jsEventListeners, textures, geometries };
};

/** Weighs the page's heap, which takes seconds. The browser's own figure is quicker, but counts garbage too. */
export const weighPage = async (page: Page, devtools: CDPSession): Promise<Weight> => {
  const counts = await countPage(page, devtools);
  const held = await readHeap(devtools);
  return { heapKb: Math.round(held.bytes / 1024), ...counts, held };
};
