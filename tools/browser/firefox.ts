// Starts an ordinary Firefox for the tests, over the protocol that all browsers share.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import type { Readable } from 'node:stream';
import { type Browser, firefox } from 'playwright-core';

/** Makes a screen without a monitor, because Firefox draws WebGL only where it has one. */
const openScreen = async () => {
  const screen = spawn('Xvfb', ['-displayfd', '3', '-screen', '0', '1280x800x24', '-nolisten', 'tcp'], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
  });
  const [number] = await once(screen.stdio[3] as Readable, 'data');
  return { display: `:${String(number).trim()}`, close: () => void screen.kill() };
};

type Session = { send(method: string, parameters: unknown): Promise<unknown> };
type Inside = { _connection: { toImpl(browser: Browser): { _browserSession: Session } } };

/**
 * Leaves out a question that Playwright asks each new page, about preferred colours and motion. Firefox doesn't
 * know it yet.
 */
const askNothingUnknown = (browser: Browser) => {
  const session = (browser as unknown as Inside)._connection.toImpl(browser)._browserSession;
  const send = session.send.bind(session);
  session.send = async (method, parameters) =>
    method === 'emulation.setMediaFeaturesOverride' ? {} : send(method, parameters);
};

export const openFirefox = async (executablePath: string) => {
  const screen = await openScreen();
  const browser = await firefox.launch({
    channel: 'moz-firefox',
    executablePath,
    headless: false,
    env: { ...process.env, DISPLAY: screen.display },
    firefoxUserPrefs: { 'webgl.force-enabled': true },
  });
  askNothingUnknown(browser);
  browser.once('disconnected', screen.close);
  return browser;
};
