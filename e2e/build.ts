import { makeFirstArt } from '../art/make.ts';
import { buildPage } from '../tools/build.ts';

/** Makes the art first, so that no test waits for a stadium. */
export default async () => {
  await makeFirstArt();
  await buildPage();
};
