// Measures what a frame costs, in a page whose clock runs as fast as it can.
import type { CDPSession, Page } from 'playwright-core';
import type { Figure } from '../../bench.ts';
import type { Game } from '../../browser/driver.ts';
import { countDraws } from './play.ts';

const smoothFrameMs = 1000 / 60;
export const rounds = 12;
export const framesPerRound = 400;
/** After so many frames, the browser has compiled all script that runs often. */
const framesToWarmUp = 1500;

export type Measured = { page: Page; devtools: CDPSession };

/**
 * Prepares a page for measuring; `act` runs in it. A bare page gets the same touches as the game, since making
 * them takes time too.
 */
export const measured = async ({ page }: Game, act: () => void): Promise<Measured> => {
  await page.evaluate(() => hurry(0));
  await page.evaluate(countDraws);
  await page.evaluate(act);
  const devtools = await page.context().newCDPSession(page);
  // Counts time on the processor, so that other work on the machine matters little.
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
  return { page, devtools };
};

/** Lets time pass until `done` returns true in the page. */
export const hurryUntil = async <Wanted>(
  page: Page,
  frameMs: number,
  done: (wanted: Wanted) => boolean,
  wanted: Wanted,
) => {
  await page.evaluate(ms => hurry(ms), frameMs);
  await page.waitForFunction(done as (wanted: unknown) => boolean, wanted, { polling: 50, timeout: 180_000 });
  await page.evaluate(() => hurry(0));
};

export const drawnFrames = (page: Page) => page.evaluate(() => __drawn.frames);

export const passFrames = async (page: Page, count: number) => {
  const until = (await drawnFrames(page)) + count;
  await hurryUntil(page, smoothFrameMs, frames => __drawn.frames >= frames, until);
};

export const warmUp = async ({ page }: Measured) => {
  await passFrames(page, framesToWarmUp);
  await page.evaluate(() => Object.assign(mostDrawn, { calls: 0, triangles: 0 }));
};

type Work = 'Script' | 'RecalcStyle' | 'Layout';

/** The time that the page's thread has spent so far on these kinds of work. */
const spentMs = async ({ devtools }: Measured, ...kinds: Work[]) => {
  const { metrics } = await devtools.send('Performance.getMetrics');
  const wanted = kinds.map(kind => `${kind}Duration`);
  return metrics.reduce((sum, { name, value }) => (wanted.includes(name) ? sum + 1000 * value : sum), 0);
};

const perFrame = async (one: Measured, ...kinds: Work[]) => {
  const [frames, spent] = [await drawnFrames(one.page), await spentMs(one, ...kinds)];
  await passFrames(one.page, framesPerRound);
  return ((await spentMs(one, ...kinds)) - spent) / ((await drawnFrames(one.page)) - frames);
};

/** The middle of the quicker half. A busy machine only ever makes a time longer. */
const undisturbed = (times: number[]) => times.toSorted((a, b) => a - b)[times.length >> 2];

/** The script time of a frame in ms, on each page. They take turns, so that all meet the same machine. */
export const scriptPerFrame = async (pages: Measured[]) => {
  const times = pages.map((): number[] => []);
  for (let round = 0; round < rounds; round++) {
    for (const [index, one] of pages.entries()) times[index].push(await perFrame(one, 'Script'));
  }
  return times.map(undisturbed);
};

/**
 * What a frame costs in style and layout, beside its script. Comes after all else that is measured, because from here
 * on the page is laid out after each frame, as players have it. At this speed the browser would do so only now and then.
 */
export const layoutBesideScript = async (one: Measured, where: string, scriptMs: number): Promise<Figure> => {
  await one.page.evaluate(() => {
    const frame = () => {
      document.body.getBoundingClientRect();
      requestAnimationFrame(frame);
    };
    frame();
  });
  const times: number[] = [];
  for (let round = 0; round < rounds / 2; round++) times.push(await perFrame(one, 'RecalcStyle', 'Layout'));
  const layoutMs = undisturbed(times);
  return {
    name: `style and layout of a frame ${where}, to its script`,
    ratio: layoutMs / scriptMs,
    limit: 0.3,
    note: `${layoutMs.toFixed(2)} to ${scriptMs.toFixed(2)} ms`,
  };
};

export const ofMostDrawn = async (
  { page }: Measured,
  what: string,
  most: typeof mostDrawn,
): Promise<Figure[]> => {
  const { calls, triangles } = await page.evaluate(() => mostDrawn);
  return [
    {
      name: `draw calls of a frame ${what}`,
      ratio: calls / most.calls,
      limit: 1,
      note: `at most ${calls} of ${most.calls}`,
    },
    {
      name: `triangles of a frame ${what}`,
      ratio: triangles / most.triangles,
      limit: 1,
      note: `at most ${Math.round(triangles)} of ${most.triangles}`,
    },
  ];
};
