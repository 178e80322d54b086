/*
 * Serves a manifest that browsers check again before each use, and files they may keep for a year,
 * both from the data folder.
 */
import { always, FileAnswer } from './calls.ts';
import { inDataFolder } from './database.ts';
import type { Family } from './family.ts';
import { refuse } from './refusals.ts';

/** `npm run packs` writes both. Without a manifest every file comes with the page. */
export const content: Family = {
  name: 'content',
  calls: {
    'GET /content/manifest': always(
      () => new FileAnswer(inDataFolder('content', 'manifest.json'), { 'Cache-Control': 'no-cache' }),
    ),

    'GET /content/files/:hash': always(({ params: { hash } }) => {
      // The hash becomes the last part of a path, so a slash or dots that could lead out of the
      // folder must not match.
      if (!/^[0-9a-f]{64}$/.test(hash)) refuse('notFound');
      const caching = { 'Cache-Control': 'public, max-age=31536000, immutable' };
      return new FileAnswer(inDataFolder('content', 'files', hash), caching);
    }),
  },
};
