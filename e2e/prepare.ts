import { makeAllArt } from '../art/make.ts';
import { findBrowser, findChromium } from '../tools/browser/chromium.ts';
import { buildPage } from '../tools/build.ts';

/** Makes all the art before the first flow: the making needs every core, and flows would wait for minutes beside it. */
export default async () => {
  findChromium();
  // Where Firefox isn't installed, its flow is skipped.
  if (process.env.EVERY_BROWSER) findBrowser('Firefox');
  await makeAllArt();
  await buildPage();
};
