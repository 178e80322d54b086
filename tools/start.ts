import './whole-install.js'; // A container starts this file without npm.
import { accessSync, constants, existsSync } from 'node:fs';
import { dirname, resolve } from 'node:path';
import { artVersions, findArt, makeFirstArt, makeRestOfArt } from '../art/make.ts';
import { storeFolder } from '../art/maker/store.ts';
import { awaitFolder } from '../server/frame/folder-lock.ts';
import { giveUp, SetupError, settingsOfEnvironment } from '../server/frame/settings.ts';
import { runServer } from '../server/main.ts';
import { buildPage } from './build.ts';
import { trustedKeys } from './content-key.ts';

/** A folder that isn't there yet is made in the one above it. */
const mustBeWritable = (path: string) => {
  let folder = path;
  while (!existsSync(folder)) folder = dirname(folder);
  try {
    accessSync(folder, constants.W_OK);
  } catch (error) {
    const { message } = error as Error;
    throw new SetupError(
      `This user may not write into ${folder}, where the game is made: start it as that folder's owner. (${message})`,
    );
  }
};

// What keeps the server from running is said before the page is built, which takes a while.
try {
  for (const folder of ['dist', 'public', storeFolder]) mustBeWritable(resolve(folder));
  awaitFolder(settingsOfEnvironment().data);
} catch (error) {
  giveUp(error);
}

const contentKeys = process.env.VITE_CONTENT_KEYS ?? trustedKeys();
await Promise.all([buildPage({ contentKeys }), makeFirstArt()]);
console.log(`\nThe game is ready: ${await runServer({ findFile: findArt, artVersions })}\n`);
makeRestOfArt();
