import { makeFirstArt } from '../art/make.ts';
import { buildPage } from '../tools/build.ts';

/** The art comes first, so that no flow spends its patience on a stadium. */
export default async () => {
  await makeFirstArt();
  await buildPage();
};
