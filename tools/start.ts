import { findArt, makeFirstArt, makeRestOfArt } from '../art/make.ts';
import { runServer } from '../server/main.ts';
import { buildPage } from './build.ts';

await Promise.all([buildPage(), makeFirstArt()]);
console.log(`\nThe game is ready: ${await runServer({ findFile: findArt })}\n`);
makeRestOfArt();
