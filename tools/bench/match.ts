import type { CDPSession, Page } from 'playwright-core';
import type { GraphicsTier } from '../../src/device/tier.ts';
import type { Figure } from '../bench.ts';
import type { Arena, Game } from '../browser/driver.ts';
import { besideBarePages, visit } from './pages/pages.ts';
import { countDraws, installClock, installGoodGpu, playOn } from './pages/play.ts';

const mostCalls = 120;
const mostTriangles = { high: 150_000, low: 75_000 } satisfies Record<GraphicsTier, number>;
const matchesInARow = 20;

const smoothFrameMs = 1000 / 60;
/** The longest step that the game takes at once: the quickest way through a match. */
const longFrameMs = 100;

const rounds = 12;
const framesPerRound = 400;
/** What runs often is compiled by then. */
const framesToWarmUp = 1500;

type Measured = { page: Page; devtools: CDPSession };

/** The bare page gets the same touches as the game: making them costs a little too. */
const measured = async ({ page }: Game): Promise<Measured> => {
  await page.evaluate(() => hurry(0));
  await page.evaluate(countDraws);
  await page.evaluate(playOn);
  const devtools = await page.context().newCDPSession(page);
  // Time on the processor: what else the machine does meanwhile counts little.
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
  return { page, devtools };
};

const openMatch = async (arena: Arena, graphics: GraphicsTier) => {
  const prefs = { pointersDone: true, graphics, graphicsChosen: true };
  const game = await visit(arena, '', [installClock, installGoodGpu], { prefs });
  await game.page.waitForSelector('.title.ready', { timeout: 60_000 });
  await game.tap('Practice');
  await game.page.locator('.tp-card button').first().tap();
  await game.page.waitForSelector('.fh-timer:not([hidden])', { timeout: 60_000 });
  return measured(game);
};

const openBarePage = async (arena: Arena) => {
  const bare = await visit(arena, 'bare/stadium.html', [installClock, installGoodGpu]);
  await bare.page.waitForFunction(() => globalThis.__drawn?.frames > 3);
  return measured(bare);
};

/** Lets time pass until `done` answers yes in the page. */
const hurryUntil = async <Wanted>(
  page: Page,
  frameMs: number,
  done: (wanted: Wanted) => boolean,
  wanted: Wanted,
) => {
  await page.evaluate(ms => hurry(ms), frameMs);
  await page.waitForFunction(done as (wanted: unknown) => boolean, wanted, { polling: 50, timeout: 180_000 });
  await page.evaluate(() => hurry(0));
};

const drawnFrames = (page: Page) => page.evaluate(() => __drawn.frames);

const passFrames = async (page: Page, count: number) => {
  const until = (await drawnFrames(page)) + count;
  await hurryUntil(page, smoothFrameMs, frames => __drawn.frames >= frames, until);
};

const scriptMs = async ({ devtools }: Measured) => {
  const { metrics } = await devtools.send('Performance.getMetrics');
  return 1000 * metrics.find(({ name }) => name === 'ScriptDuration')!.value;
};

const warmUp = async ({ page }: Measured) => {
  await passFrames(page, framesToWarmUp);
  await page.evaluate(() => Object.assign(mostDrawn, { calls: 0, triangles: 0 }));
};

/** Script time of a frame in ms, in each round. */
const scriptPerFrame = async (pages: Measured[]) => {
  const times = pages.map((): number[] => []);
  for (let round = 0; round < rounds; round++) {
    for (const [index, one] of pages.entries()) {
      const [frames, script] = [await drawnFrames(one.page), await scriptMs(one)];
      await passFrames(one.page, framesPerRound);
      times[index].push(((await scriptMs(one)) - script) / ((await drawnFrames(one.page)) - frames));
    }
  }
  return times;
};

/** The middle of the quicker half: a busy machine only ever adds time. */
const undisturbed = (times: number[]) => times.toSorted((a, b) => a - b)[times.length >> 2];

const playMatches = (page: Page, count: number) =>
  hurryUntil(page, longFrameMs, matches => matchesPlayed >= matches, count);

/** All that the page holds, whether script made it or the browser for it. */
const heldBytes = async ({ devtools }: Measured) => {
  await devtools.send('HeapProfiler.collectGarbage');
  const heap = await devtools.send('Runtime.getHeapUsage');
  return heap.usedSize + heap.embedderHeapUsedSize + heap.backingStorageSize;
};

/** Bytes that a frame allocates, in the matches up to this one. What is soon thrown away counts too. */
const allocatedPerFrame = async ({ page, devtools }: Measured, untilMatch: number) => {
  const frames = await drawnFrames(page);
  await devtools.send('HeapProfiler.startSampling', {
    samplingInterval: 4096,
    includeObjectsCollectedByMajorGC: true,
    includeObjectsCollectedByMinorGC: true,
  });
  await playMatches(page, untilMatch);
  const { profile } = await devtools.send('HeapProfiler.stopSampling');
  const bytes = profile.samples.reduce((sum, { size }) => sum + size, 0);
  return bytes / ((await drawnFrames(page)) - frames);
};

const mebibytes = (bytes: number) => `${(bytes / 2 ** 20).toFixed(1)} MiB`;

const ofMostDrawn = async ({ page }: Measured, graphics: GraphicsTier): Promise<Figure[]> => {
  const { calls, triangles } = await page.evaluate(() => mostDrawn);
  const most = mostTriangles[graphics];
  return [
    {
      name: `draw calls of a frame, ${graphics} graphics`,
      ratio: calls / mostCalls,
      limit: 1,
      note: `at most ${calls} of ${mostCalls}`,
    },
    {
      name: `triangles of a frame, ${graphics} graphics`,
      ratio: triangles / most,
      limit: 1,
      note: `at most ${Math.round(triangles)} of ${most}`,
    },
  ];
};

export const benchMatch = (): Promise<Figure[]> =>
  besideBarePages(async arena => {
    const bare = await openBarePage(arena);
    const match = await openMatch(arena, 'high');
    for (const one of [bare, match]) await warmUp(one);
    const [bareMs, matchMs] = (await scriptPerFrame([bare, match])).map(undisturbed);
    const highFigures = await ofMostDrawn(match, 'high');
    await bare.page.close();

    // The first few still load, compile and fill what is kept for good.
    const settled = (await match.page.evaluate(() => matchesPlayed)) + 4;
    await playMatches(match.page, settled - 2);
    const early = await allocatedPerFrame(match, settled);
    const before = await heldBytes(match);
    await playMatches(match.page, settled + matchesInARow - 2);
    const late = await allocatedPerFrame(match, settled + matchesInARow);
    const after = await heldBytes(match);
    await match.page.close();

    const low = await openMatch(arena, 'low');
    await warmUp(low);
    await passFrames(low.page, rounds * framesPerRound);
    return [
      {
        name: 'script time of a frame in a match',
        ratio: matchMs / bareMs,
        limit: 1.5,
        note: `${matchMs.toFixed(2)} ms, a bare page with the same stadium, ball and figures ${bareMs.toFixed(2)} ms`,
      },
      ...highFigures,
      ...(await ofMostDrawn(low, 'low')),
      {
        name: `memory after ${matchesInARow} matches in a row`,
        ratio: after / before,
        limit: 1.1,
        note: `${mebibytes(after)}, before them ${mebibytes(before)}`,
      },
      {
        name: `memory that a frame uses up, ${matchesInARow} matches later`,
        ratio: late / early,
        limit: 1.25,
        note: `${(late / 1024).toFixed(1)} KiB, before ${(early / 1024).toFixed(1)} KiB`,
      },
    ];
  });
