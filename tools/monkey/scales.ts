// Compares what a page holds near an outing's end with what it held before.
import type { CDPSession, Page } from 'playwright-core';
import { wait } from '../../src/base/wait.ts';
import { growthLines } from '../browser/heap.ts';
import { type Weight, weighPage } from '../browser/memory.ts';

/**
 * What a page loads on first visits stays for good. So in a longer outing memory is first weighed when the page has
 * been open for this share of its steps.
 */
const newShare = 0.3;

/**
 * How much each may grow between the two weighings. What a screen loads on its first visit stays for good (its
 * script and words, the figures of a match, the pictures of match items), and some screens are first visited in
 * between.
 */
const allowed = { heapKb: 12_000, nodes: 500, listeners: 300, textures: 50, geometries: 50 };
const measures = Object.keys(allowed) as (keyof typeof allowed)[];

const hasGrown = (before: Weight, after: Weight) =>
  measures.some(name => after[name] - before[name] > allowed[name]);

const compared = (before: Weight, after: Weight) =>
  measures.map(name => `${name} ${before[name]} → ${after[name]}`).join(', ');

type Parts = {
  page: Page;
  devtools: CDPSession;
  outingSteps: number;
  stepsDone: () => number;
  goHome: () => Promise<unknown>;
  found: (what: string, grown: string[]) => void;
};

export const createScales = ({ page, devtools, outingSteps, stepsDone, goHome, found }: Parts) => {
  let loadedAt = 0;
  let before: { weight: Weight; isSettled: boolean } | null = null;
  let result: string | null = null;
  const isSettled = () => stepsDone() - loadedAt > outingSteps * newShare;

  return {
    /** A reload frees all memory, so the page is weighed again. */
    pageLoaded() {
      before = null;
      loadedAt = stepsDone();
    },

    /** Weighs the page once while it is new, and again when it has settled. */
    async weighBefore() {
      if (result || (before && (before.isSettled || !isSettled()))) return;
      before = { isSettled: isSettled(), weight: await weighPage(page, devtools) };
    },

    async weighAfter() {
      if (!before) return;
      const { weight } = before;
      before = null;
      let after = await weighPage(page, devtools);
      // A toast or a show may not have been freed yet.
      for (let tries = 0; tries < 3 && hasGrown(weight, after); tries++) {
        await wait(4000);
        await goHome();
        after = await weighPage(page, devtools);
      }
      result = compared(weight, after);
      if (hasGrown(weight, after)) found(result, growthLines(weight.held, after.held, 200 * 1024));
      result = `after ${stepsDone()} steps ${result}`;
    },

    result: () => result ?? 'not compared: the page was loaded anew',
  };
};
