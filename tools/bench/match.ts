import type { Page } from 'playwright-core';
import type { GraphicsTier } from '../../src/device/tier.ts';
import type { Figure } from '../bench.ts';
import { installClock, installGoodGpu } from '../browser/clock-and-gpu.ts';
import type { Arena } from '../browser/driver.ts';
import {
  drawnFrames,
  framesPerRound,
  hurryUntil,
  layoutBesideScript,
  type Measured,
  measured,
  ofMostDrawn,
  passFrames,
  rounds,
  scriptPerFrame,
  warmUp,
} from './pages/frames.ts';
import { besideBarePages, visit } from './pages/pages.ts';
import { countPrograms, playOn } from './pages/play.ts';

const matchesInARow = 20;

/** The longest step that the game takes at once, which is the quickest way through a match. */
const longFrameMs = 100;

const openMatch = async (arena: Arena, graphics: GraphicsTier) => {
  const prefs = { pointersDone: true, graphics, graphicsChosen: true };
  const game = await visit(arena, '', [installClock, installGoodGpu, countPrograms], { prefs });
  await game.page.waitForSelector('.title.ready');
  await game.tap('Practice');
  await game.page.locator('.tp-card button').first().tap();
  await game.page.waitForSelector('.fh-timer:not([hidden])');
  return measured(game, playOn);
};

const openBarePage = async (arena: Arena) => {
  const bare = await visit(arena, 'bare/stadium.html', [installClock, installGoodGpu]);
  await bare.page.waitForFunction(() => globalThis.__drawn?.frames > 3);
  return measured(bare, playOn);
};

const playMatches = (page: Page, count: number) =>
  hurryUntil(page, longFrameMs, matches => matchesPlayed >= matches, count);

/** All memory that the page holds, for its scripts and for the browser's own part. */
const heldBytes = async ({ devtools }: Measured) => {
  await devtools.send('HeapProfiler.collectGarbage');
  const heap = await devtools.send('Runtime.getHeapUsage');
  return heap.usedSize + heap.embedderHeapUsedSize + heap.backingStorageSize;
};

/** How many bytes a frame allocates, in the matches up to this one. Memory that is soon freed counts too. */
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

export const benchMatch = (): Promise<Figure[]> =>
  besideBarePages(async arena => {
    const bare = await openBarePage(arena);
    const match = await openMatch(arena, 'high');
    for (const one of [bare, match]) await warmUp(one); // This takes two kicks.
    const programsMadeBy = () => match.page.evaluate(() => programsMade);
    const firstPrograms = await programsMadeBy();
    const [bareMs, matchMs] = await scriptPerFrame([bare, match]);
    const highFigures = await ofMostDrawn(match, 'in a match, high graphics', {
      calls: 120,
      triangles: 150_000,
    });
    await bare.page.close();

    // During the first few matches the page still loads, compiles and stores things that it keeps for good.
    const settled = (await match.page.evaluate(() => matchesPlayed)) + 4;
    await playMatches(match.page, settled - 2);
    const early = await allocatedPerFrame(match, settled);
    const before = await heldBytes(match);
    await playMatches(match.page, settled + matchesInARow - 2);
    const late = await allocatedPerFrame(match, settled + matchesInARow);
    const after = await heldBytes(match);
    const latePrograms = (await programsMadeBy()) - firstPrograms;
    const layout = await layoutBesideScript(match, 'in a match', matchMs);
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
      layout,
      ...highFigures,
      ...(await ofMostDrawn(low, 'in a match, low graphics', { calls: 120, triangles: 75_000 })),
      {
        name: 'shader programs made after the second kick',
        ratio: latePrograms,
        limit: 0,
        note: `${latePrograms} in ${settled + matchesInARow} matches, before them ${firstPrograms}`,
      },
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
