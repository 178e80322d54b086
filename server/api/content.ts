import { type Api, FileAnswer, open } from '../calls.ts';
import { refuse } from '../refusals.ts';
import { inDataFolder } from '../state/database.ts';

/** `npm run packs` writes both. Without a manifest every file comes with the page. */
export const content: Api = {
  'GET /content/manifest': open(
    () => new FileAnswer(inDataFolder('content', 'manifest.json'), { 'Cache-Control': 'no-cache' }),
  ),

  'GET /content/files/:hash': open(({ params: { hash } }) => {
    if (!/^[0-9a-f]{64}$/.test(hash)) refuse('notFound');
    const caching = { 'Cache-Control': 'public, max-age=31536000, immutable' };
    return new FileAnswer(inDataFolder('content', 'files', hash), caching);
  }),
};
