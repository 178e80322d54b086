import { build } from 'vite';
import { madeFile } from '../art/make.ts';
import { trustedKeys } from './content-key.ts';

/** Builds the pages into `dist/`. The art stays in `public/`. `readable` keeps the names, for an error's stack. */
export const buildPage = async ({ readable = false } = {}) => {
  // The style sheets name it, and Vite only mends the address of a file that it can see.
  await madeFile('fonts/persian.woff2');
  process.env.VITE_CONTENT_KEYS ??= trustedKeys();
  const started = performance.now();
  await build({
    logLevel: 'warn',
    ...(readable && { build: { minify: false, chunkSizeWarningLimit: Infinity } }),
  });
  console.log(`page built in ${((performance.now() - started) / 1000).toFixed(1)} s`);
};
