// Starts an ordinary Firefox for the tests, over the protocol that all browsers share.
import { type Browser, firefox } from 'playwright-core';
import { openScreen } from './screen.ts';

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
