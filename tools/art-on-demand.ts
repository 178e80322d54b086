import { readFile } from 'node:fs/promises';
import { extname } from 'node:path';
import type { Plugin } from 'vite';
import { findArt, rereadRecipes } from '../art/make.ts';

/** Any file that isn't Vite's own business. */
const artAddress = /^\/(?!src\/|tools\/|node_modules\/|@)([\w./-]+\.(?!ts|css|html)\w+)(?:\?|$)/;

/** Browsers tell all other kinds by their bytes. */
const types: Record<string, string> = { '.svg': 'image/svg+xml', '.json': 'application/json' };

let readAt = 0;

/** A page asks for its pictures by the hundred; one look at the scripts serves them all. */
const followEdits = () => {
  if (Date.now() - readAt < 300) return;
  readAt = Date.now();
  rereadRecipes();
};

/** For pages that Vite serves as they stand: a file of `public/` is made when it is asked for, from the scripts of that moment. */
export const artOnDemand = (): Plugin => ({
  name: 'art-on-demand',
  // Vite would hand out whatever lies in `public/`, however old, and its index page for a file that isn't there.
  config: () => ({ publicDir: false, appType: 'mpa' }),
  configureServer: server => {
    server.middlewares.use(async (request, response, next) => {
      const file = artAddress.exec(request.url ?? '')?.[1];
      if (!file) return next();
      try {
        followEdits();
        const path = await findArt(file);
        if (!path) return next();
        response.setHeader('Content-Type', types[extname(file)] ?? 'application/octet-stream');
        response.setHeader('Cache-Control', 'no-cache');
        response.end(await readFile(path));
      } catch (error) {
        next(error);
      }
    });
  },
});
