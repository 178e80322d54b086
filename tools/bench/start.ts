import type { Figure } from '../bench.ts';
import type { Arena, Game } from '../browser/driver.ts';
import { startAsNewcomer } from '../browser/lobby.ts';
import { besideBarePages, median, visit } from './pages/pages.ts';

declare global {
  /** When the first frame was seen, in ms from the start of the visit. */
  var firstFrameMs: number | undefined;
  /** How many bytes of files with this ending have been loaded so far, headers included. */
  var transferred: (ending: '' | '.js') => number;
  /** How many bytes the title had waited for when it could be tapped. */
  var titleBytes: { script: number; all: number };
}

const rounds = 5;
const mostMegabytesToTitle = 2;
/** The page, its first script and style, the name and the splash. No model may come before them. */
const mostBytesToSplash = 400_000;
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
  /** Scripts that are loaded early while the processor works. The title doesn't wait for them. */
  const ahead = (ending: '' | '.js') => {
    const later = document.querySelector<HTMLMetaElement>('meta[name="later-scripts"]')?.content ?? '';
    return (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
      .filter(({ name }) => name.endsWith(ending) && later.includes(name.slice(name.lastIndexOf('/') + 1)))
      .reduce((sum, { transferSize }) => sum + transferSize, 0);
  };
  const lookForFrame = () => {
    // The game's first frames may lack something, so the canvas is hidden during them.
    const isSeen = globalThis.__drawn?.frames > 0 && !document.querySelector('canvas.loading');
    if (isSeen) globalThis.firstFrameMs = performance.now();
    else requestAnimationFrame(lookForFrame);
  };
  lookForFrame();
  new MutationObserver((_, observer) => {
    if (!document.querySelector('.title.ready')) return;
    observer.disconnect();
    const waitedFor = (ending: '' | '.js') => transferred(ending) - ahead(ending);
    globalThis.titleBytes = { script: waitedFor('.js'), all: waitedFor('') };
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
  // The bubbles that explain the first swipe would delay its clock, which shows here that the ball can be kicked.
  const game = await visit(arena, '', [watchStart], { prefs: { pointersDone: true } });
  await game.page.waitForSelector('.title.ready');
  await game.tap('Practice');
  await game.page.locator('.tp-card button').first().tap();
  await game.page.waitForSelector('.fh-timer:not([hidden])');
  const weights = await game.page.evaluate(() => ({ title: titleBytes, bytes: transferred('') }));
  await game.close();
  return weights;
};

/** A newcomer's first kick on the server is the one against the Coach. */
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

/**
 * How much is loaded before the splash shows over a slow line, where files come in the order in which they were
 * asked for. Counted in bytes, because times depend on how busy the machine is.
 */
const weighWayToSplash = async (arena: Arena) => {
  const game = await arena.open({ path: 'status' });
  const devtools = await game.page.context().newCDPSession(game.page);
  await devtools.send('Network.enable');
  await devtools.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 150,
    downloadThroughput: 200_000,
    uploadThroughput: 100_000,
  });
  const splash = Promise.withResolvers<number>();
  let [bytes, splashId] = [0, ''];
  devtools.on('Network.requestWillBeSent', ({ request, requestId }) => {
    if (request.url.includes('/brand/splash.webp')) splashId ||= requestId;
  });
  devtools.on('Network.dataReceived', ({ encodedDataLength }) => {
    bytes += encodedDataLength;
  });
  devtools.on('Network.loadingFinished', ({ requestId }) => requestId === splashId && splash.resolve(bytes));
  await game.page.goto(arena.origin, { waitUntil: 'commit' });
  const toSplash = await splash.promise;
  await game.close();
  return toSplash;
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
    const { title, bytes } = await weighFirstVisit(arena);
    const toSplash = await weighWayToSplash(arena);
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
        ratio: title.script / engineScript,
        limit: 2.1,
        note: `${kilobytes(title.script)}, the whole 3D engine alone ${kilobytes(engineScript)}`,
      },
      {
        name: 'transferred before the splash picture is there, over a slow line',
        ratio: toSplash / mostBytesToSplash,
        limit: 1,
        note: `${kilobytes(toSplash)} of ${kilobytes(mostBytesToSplash)}, the picture included`,
      },
      {
        name: 'transferred before the title answers a tap',
        ratio: title.all / 1e6 / mostMegabytesToTitle,
        limit: 1,
        note: `${(title.all / 1e6).toFixed(2)} of ${mostMegabytesToTitle} MB`,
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
