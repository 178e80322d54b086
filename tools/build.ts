import { build } from 'vite';
import { madeFile } from '../art/make.ts';

type Building = {
  into?: string;
  /** Keeps the names, for an error's stack. */
  readable?: boolean;
  /** Public keys by their ids, as JSON. A page that trusts none asks for no packs. */
  contentKeys?: string;
};

/** Builds the pages. The art stays in `public/`. */
export const buildPage = async ({ into = 'dist', readable = false, contentKeys = '{}' }: Building = {}) => {
  // The style sheets name it, and Vite only mends the address of a file that it can see.
  await madeFile('fonts/persian.woff2');
  const started = performance.now();
  await build({
    logLevel: 'warn',
    define: { 'import.meta.env.VITE_CONTENT_KEYS': JSON.stringify(contentKeys) },
    build: {
      outDir: into,
      emptyOutDir: true,
      ...(readable && { minify: false, chunkSizeWarningLimit: Infinity }),
    },
  });
  console.log(`page built in ${((performance.now() - started) / 1000).toFixed(1)} s`);
};
