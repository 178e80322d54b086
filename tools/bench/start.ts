import type { Figure } from '../bench.ts';
import type { Arena, Game } from '../browser/driver.ts';
import { startAsNewcomer } from '../browser/lobby.ts';
import { besideBarePages, median, visit } from './pages/pages.ts';

declare global {
  /** In ms from the start of the visit. */
  var firstFrameMs: number | undefined;
  /** Bytes that files of this kind took over the line so far, headers included. */
  var transferred: (ending: '' | '.js') => number;
  /** What of them was script when the title could be tapped. */
  var titleScriptBytes: number;
}

const rounds = 5;
const mostMebibytes = 12;
const mostMebibytesToLobby = 6;
const mostMebibytesToOnlineKick = 8;

/** Runs in the page before its scripts. */
const watchStart = () => {
  performance.setResourceTimingBufferSize(2000);
  globalThis.transferred = ending =>
    (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
      .filter(({ name }) => name.endsWith(ending))
      .reduce((sum, { transferSize }) => sum + transferSize, 0);
  const lookForFrame = () => {
    // The game's first frames may still lack something: they are drawn unseen.
    const isSeen = globalThis.__drawn?.frames > 0 && !document.querySelector('canvas.loading');
    if (isSeen) globalThis.firstFrameMs = performance.now();
    else requestAnimationFrame(lookForFrame);
  };
  lookForFrame();
  new MutationObserver((_, observer) => {
    if (!document.querySelector('.title.ready')) return;
    observer.disconnect();
    globalThis.titleScriptBytes = transferred('.js');
  }).observe(document, { subtree: true, attributeFilter: ['class'] });
};

const firstFrame = async (game: Game) => {
  const ms = await game.page.waitForFunction(() => globalThis.firstFrameMs);
  return (await ms.jsonValue())!;
};

const timeFirstFrame = async (arena: Arena, path: string) => {
  const game = await visit(arena, path, [watchStart]);
  const ms = await firstFrame(game);
  await game.close();
  return ms;
};

const weighEngine = async (arena: Arena) => {
  const bare = await visit(arena, 'bare/engine.html', [watchStart]);
  const bytes = await bare.page.evaluate(() => transferred('.js'));
  await bare.close();
  return bytes;
};

const weighFirstVisit = async (arena: Arena) => {
  // The bubbles that explain the first swipe hold back its clock, by which one sees that the ball is free.
  const game = await visit(arena, '', [watchStart], { prefs: { pointersDone: true } });
  await game.page.waitForSelector('.title.ready');
  await game.tap('Practice');
  await game.page.locator('.tp-card button').first().tap();
  await game.page.waitForSelector('.fh-timer:not([hidden])');
  const weights = await game.page.evaluate(() => ({ titleScript: titleScriptBytes, bytes: transferred('') }));
  await game.close();
  return weights;
};

/** A newcomer's first kick on the server is his first against the Coach. */
const weighWayOnline = async (arena: Arena) => {
  const game = await visit(arena, '', [watchStart]);
  await startAsNewcomer(game, 'Nova Vale');
  const mebibytes = () => game.page.evaluate(() => transferred('') / 2 ** 20);
  const toLobby = await mebibytes();
  await game.tap('Tap him to start');
  await game.tap(game.page.locator('[data-screen="coach"] .ui-btn.main'));
  await game.page.locator('.tut-lesson-layer.kick').waitFor();
  const toKick = await mebibytes();
  await game.close();
  return { toLobby, toKick };
};

const kilobytes = (bytes: number) => `${Math.round(bytes / 1000)} kB`;

export const benchStart = (): Promise<Figure[]> =>
  besideBarePages(async arena => {
    const [gameTimes, bareTimes]: number[][] = [[], []];
    for (let round = 0; round < rounds; round++) {
      gameTimes.push(await timeFirstFrame(arena, ''));
      bareTimes.push(await timeFirstFrame(arena, 'bare/lobby.html'));
    }
    const [gameMs, bareMs] = [median(gameTimes), median(bareTimes)];
    const engineScript = await weighEngine(arena);
    const { titleScript, bytes } = await weighFirstVisit(arena);
    const { toLobby, toKick } = await weighWayOnline(arena);
    return [
      {
        name: 'time until the first drawn frame',
        ratio: gameMs / bareMs,
        limit: 2,
        note: `${Math.round(gameMs)} ms, a bare page that loads and draws the same files ${Math.round(bareMs)} ms`,
      },
      {
        name: 'script before the title answers a tap',
        ratio: titleScript / engineScript,
        limit: 2.5,
        note: `${kilobytes(titleScript)}, the whole 3D engine alone ${kilobytes(engineScript)}`,
      },
      {
        name: 'transferred from the first visit until the lobby answers',
        ratio: toLobby / mostMebibytesToLobby,
        limit: 1,
        note: `${toLobby.toFixed(1)} of ${mostMebibytesToLobby} MiB`,
      },
      {
        name: 'transferred from the first visit until the first online kick',
        ratio: toKick / mostMebibytesToOnlineKick,
        limit: 1,
        note: `${toKick.toFixed(1)} of ${mostMebibytesToOnlineKick} MiB`,
      },
      {
        name: 'transferred from the first visit until the first kick can be swiped',
        ratio: bytes / 2 ** 20 / mostMebibytes,
        limit: 1,
        note: `${(bytes / 2 ** 20).toFixed(1)} of ${mostMebibytes} MiB`,
      },
    ];
  });
