// Plays the game in WebKit, the engine of Safari, over the driver that Linux systems have for it.
import { spawn } from 'node:child_process';
import { createServer } from 'node:net';
import { wait } from '../../src/base/wait.ts';
import { patienceMs } from './chromium.ts';
import { type Touch, takeGiftAsGiven } from './driver.ts';
import { openScreen } from './screen.ts';
import { spareInPage } from './spared-drawing.ts';

const freePort = () =>
  new Promise<number>(resolve => {
    const server = createServer().listen(0, '127.0.0.1', () => {
      const { port } = server.address() as { port: number };
      server.close(() => resolve(port));
    });
  });

/** Runs in the page. Returns the middle of the first element that can be seen, or null while that is out of the window. */
const middleOfSeen = (selector: string) => {
  const seen = [...document.querySelectorAll(selector)].find(element => element.checkVisibility());
  if (!seen) return null;
  const box = seen.getBoundingClientRect();
  const [x, y] = [Math.round(box.x + box.width / 2), Math.round(box.y + box.height / 2)];
  return x >= 0 && y >= 0 && x < innerWidth && y < innerHeight ? { x, y } : null;
};

/** Runs in the page. The driver doesn't tell what was thrown there. */
const collectErrors = () => {
  const errors: string[] = [];
  Object.assign(globalThis, { thrown: errors });
  addEventListener('error', ({ error }) => {
    if (error) errors.push(String(error.stack ?? error)); // Without one it is only a warning of the browser.
  });
  addEventListener('unhandledrejection', ({ reason }) => errors.push(String(reason?.stack ?? reason)));
};

/** Runs in the page. */
const isAt = (path: string) => location.pathname === path && document.readyState !== 'loading';

/** On a busy machine, the driver now and then gives a command up and doesn't say why. */
const passOverGivenUp = (error: Error) => {
  if (!error.message.includes('unknown error')) throw error;
  return null;
};

/** `secret` is that of a player whom the device knows. Without one it is a first visit. */
export const openWebKit = async (
  driverPath: string,
  address: string,
  size: { width: number; height: number },
  secret?: string,
) => {
  const [screen, port] = [await openScreen(), await freePort()];
  const driver = spawn(driverPath, [`--port=${port}`], {
    stdio: 'ignore',
    env: { ...process.env, DISPLAY: screen.display, GDK_BACKEND: 'x11' },
  });
  const call = async (method: string, path: string, body?: unknown) => {
    const answer = await fetch(`http://127.0.0.1:${port}/session${path}`, {
      method,
      body: JSON.stringify(body),
    });
    const { value } = await answer.json();
    if (!answer.ok) throw new Error(`WebKit: ${value.error}: ${value.message}`);
    return value;
  };
  const isUp = () =>
    fetch(`http://127.0.0.1:${port}/status`).then(
      () => true,
      () => false,
    );
  while (!(await isUp())) await wait(50);
  const { sessionId } = await call('POST', '', {
    capabilities: { alwaysMatch: { pageLoadStrategy: 'none' } },
  });
  const tell = (command: string, body: unknown) => call('POST', `/${sessionId}/${command}`, body);
  const run = <Given extends unknown[], Result>(script: (...given: Given) => Result, ...args: Given) =>
    tell('execute/sync', { script: `return (${script})(...arguments)`, args }) as Promise<Result>;

  /** On a busy machine, the driver's own waiting for a page sometimes never ends. */
  const go = async (path: string) => {
    await tell('url', { url: address + path });
    for (const giveUpAt = Date.now() + patienceMs; Date.now() < giveUpAt; await wait(50)) {
      // The page before may still answer, or go in the middle of its answer.
      if (await run(isAt, path).catch(() => false)) return;
    }
    throw new Error(`WebKit never came to ${path}.`);
  };

  // The window's own frame takes some of its height.
  await tell('window/rect', size);
  const shown = await run(() => ({ width: innerWidth, height: innerHeight }));
  await tell('window/rect', { width: 2 * size.width - shown.width, height: 2 * size.height - shown.height });
  if (secret) {
    await go('/status'); // The game itself would sign in a new guest.
    await run(text => localStorage.setItem('penalty.session', text), JSON.stringify({ secret }));
  }
  await go('/');
  for (const install of [collectErrors, spareInPage, takeGiftAsGiven]) await run(install);

  /** Asks again and again, until the answer isn't null. */
  const until = async <Given extends unknown[], Found>(
    look: (...given: Given) => Found | null,
    ...given: Given
  ): Promise<Found> => {
    for (const giveUpAt = Date.now() + patienceMs; Date.now() < giveUpAt; await wait(50)) {
      const found = await run(look, ...given).catch(passOverGivenUp);
      if (found !== null) return found;
    }
    throw new Error(`WebKit waited in vain: ${look} ${given}`);
  };
  const swipe = async (path: Touch[]) => {
    const [from, ...rest] = path.map(({ x, y }) => ({
      type: 'pointerMove',
      x: Math.round(x),
      y: Math.round(y),
    }));
    const moves = rest.map((move, index) => ({ ...move, duration: path[index + 1].atMs - path[index].atMs }));
    const press = { type: 'pointerDown', button: 0 };
    const actions = [{ ...from, duration: 0 }, press, ...moves, { type: 'pointerUp', button: 0 }];
    const hand = { type: 'pointer', id: 'hand', parameters: { pointerType: 'mouse' }, actions };
    await tell('actions', { actions: [hand] }).catch(async () => {
      // The driver may have given the gesture up without a reason. The hand lets go and tries again.
      await call('DELETE', `/${sessionId}/actions`);
      await tell('actions', { actions: [hand] });
    });
  };
  /** Waits until the element has slid in. What never stops, as in the lobby's row, moves slowly enough to be hit. */
  const restingPlace = async (selector: string) => {
    let place = await until(middleOfSeen, selector);
    for (let looks = 0, before = { x: 0, y: 0 }; looks < 20; looks++) {
      if (Math.hypot(place.x - before.x, place.y - before.y) < 2) break;
      await wait(100);
      before = place;
      place = await until(middleOfSeen, selector);
    }
    return place;
  };
  return {
    until,
    swipe,
    async tap(selector: string) {
      await until(middleOfSeen, selector);
      await until(() => {
        document.querySelector('.live-splash')?.remove();
        return true;
      });
      await wait(300); // The game ignores taps right after a new screen.
      await swipe([{ ...(await restingPlace(selector)), atMs: 0 }]);
    },
    async write(selector: string, text: string) {
      await until(middleOfSeen, selector);
      const found = await tell('element', { using: 'css selector', value: selector });
      await tell(`element/${Object.values(found)[0]}/value`, { text });
    },
    /** What the page has thrown. */
    errors: () => until(() => (globalThis as unknown as { thrown: string[] }).thrown),
    picture: async () => Buffer.from(await call('GET', `/${sessionId}/screenshot`), 'base64'),
    async close() {
      await call('DELETE', `/${sessionId}`).catch(() => {}); // The browser may have ended already.
      driver.kill();
      screen.close();
    },
  };
};
