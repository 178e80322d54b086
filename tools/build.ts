import { build } from 'vite';
import { makeArt } from '../art/make.ts';
import { trustedKeys } from './content-key.ts';

/** Everything a server needs to hand out the game: `public/` made, the pages built into `dist/`. */
export const buildGame = async () => {
  await makeArt();
  process.env.VITE_CONTENT_KEYS ??= trustedKeys();
  const started = performance.now();
  await build({ logLevel: 'warn' });
  console.log(`page built in ${((performance.now() - started) / 1000).toFixed(1)} s`);
};

if (import.meta.main) await buildGame();
