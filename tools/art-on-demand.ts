import { readFile } from 'node:fs/promises';
import { extname } from 'node:path';
import type { Connect, Plugin } from 'vite';
import { findArt, rereadRecipes } from '../art/make.ts';

/** Finds requests for the game's own files, which Vite doesn't serve itself. */
const artAddress = /^\/(?!src\/|tools\/|node_modules\/|@)([\w./-]+\.(?!ts|css|html)\w+)(?:\?|$)/;

/** Types of files that browsers don't recognise by their bytes. */
const types: Record<string, string> = { '.svg': 'image/svg+xml', '.json': 'application/json' };

let readAt = 0;

/** Looks for changed scripts at most every 300 ms, because a page asks for hundreds of pictures at once. */
const followEdits = () => {
  if (Date.now() - readAt < 300) return;
  readAt = Date.now();
  rereadRecipes();
};

const serveArt = ({ middlewares }: { middlewares: Connect.Server }) => {
  middlewares.use(async (request, response, next) => {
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
};

/**
 * Serves files of `public/` to pages that Vite serves. Each is made when it is asked for, from the
 * scripts as they are then.
 */
export const artOnDemand = (): Plugin => ({
  name: 'art-on-demand',
  // Vite itself would serve whatever lies in `public/`, however old, and its index page for a file that isn't
  // there.
  config: () => ({ publicDir: false, appType: 'mpa' }),
  configureServer: serveArt,
  configurePreviewServer: serveArt,
});
