import { artVersions, findArt, makeFirstArt, makeRestOfArt } from '../art/make.ts';
import { runServer } from '../server/main.ts';
import { buildPage } from './build.ts';
import { trustedKeys } from './content-key.ts';

const contentKeys = process.env.VITE_CONTENT_KEYS ?? trustedKeys();
await Promise.all([buildPage({ contentKeys }), makeFirstArt()]);
console.log(`\nThe game is ready: ${await runServer({ findFile: findArt, artVersions })}\n`);
makeRestOfArt();
