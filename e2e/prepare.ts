import { makeAllArt } from '../art/make.ts';
import { findBrowser, findChromium } from '../tools/browser/chromium.ts';
import { buildPage } from '../tools/build.ts';

/** Makes all the art first: eight flows that each have some of it made would keep the page waiting. */
export default async () => {
  findChromium();
  // Where Firefox isn't installed, its flow is skipped.
  if (process.env.EVERY_BROWSER) findBrowser('Firefox');
  await makeAllArt();
  await buildPage();
};
