import { createHash } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { resolve, sep } from 'node:path';
import { FileAnswer } from './calls.ts';
import { fileFacts, sendBytes, sendFile } from './files.ts';
import type { Door } from './http.ts';

const emptyServerMeta = /<meta\s+name="game-server"\s+content=""\s*\/?>/;

const emptyVersionsMeta = /<meta\s+name="art-versions"\s+content=""\s*\/?>/;

/** By folder: a word that changes with any file in it. */
export type ArtVersions = Record<string, string>;

const versionOf = (versions: ArtVersions, path: string) => versions[path.slice(1, path.lastIndexOf('/'))];

/**
 * Names in `assets/` hold a hash of what is inside, and art may be asked for by its version. Everything else is asked for
 * again and mostly unchanged.
 */
const cachingOf = (path: string, asked: string | null, versions: ArtVersions) =>
  path.startsWith('/assets/') || (asked !== null && asked === versionOf(versions, path))
    ? 'public, max-age=31536000, immutable'
    : 'no-cache';

/** What the page itself loads ahead must have the very address that its script will ask for. */
const withVersions = (page: string, versions: ArtVersions) =>
  page
    .replace(
      emptyVersionsMeta,
      `<meta name="art-versions" content="${Object.entries(versions)
        .map(entry => entry.join('='))
        .join(' ')}">`,
    )
    .replace(/href="\.(\/[\w./-]+)"/g, (link, path) => {
      const version = versionOf(versions, path);
      return version ? `href=".${path}?v=${version}"` : link;
    });

/**
 * Other players' texts are shown beside a stored secret: no script runs but the game's own files and those written
 * out in this very page. A build may name other servers, so calls can go anywhere.
 */
const policyOf = (page: string) => {
  const ownScripts = [...page.matchAll(/<script[^>]*>(.*?)<\/script>/gs)]
    .filter(([, code]) => code)
    .map(([, code]) => `'sha256-${createHash('sha256').update(code).digest('base64')}'`);
  return [
    "default-src 'self' blob: data:",
    ["script-src 'self' 'wasm-unsafe-eval'", ...ownScripts].join(' '),
    "worker-src 'self' blob:",
    "style-src 'self' 'unsafe-inline'",
    'connect-src * ws: wss: blob: data:',
    "object-src 'none'",
    "base-uri 'none'",
    "form-action 'none'",
    "frame-ancestors 'none'",
  ].join('; ');
};

/** Where a file such as `models/ball/ball.glb` lies on the disk, or null. It may take its time. */
export type FindFile = (path: string) => Promise<string | null>;

export const findIn =
  (folder: string): FindFile =>
  async path => {
    const file = resolve(folder, `./${path}`);
    return file.startsWith(resolve(folder) + sep) && (await fileFacts(file)) ? file : null;
  };

/** Serves the built page and its art. */
export const createPageDoor = (
  folder: string,
  findFile: FindFile,
  artVersions: () => Promise<ArtVersions>,
): Door => {
  const findInPage = findIn(folder);

  return async (request, response, url) => {
    if (request.method !== 'GET' && request.method !== 'HEAD') return false;
    let path: string;
    try {
      path = decodeURIComponent(url.pathname.endsWith('/') ? `${url.pathname}index.html` : url.pathname);
    } catch {
      return false;
    }
    if (path.includes('\0')) return false;
    const file = (await findInPage(path.slice(1))) ?? (await findFile(path.slice(1)));
    if (!file) return false;

    const versions = await artVersions();
    if (path.endsWith('.html')) {
      // Whatever name and port a proxy gives this server, it is where the page has come from.
      const page = withVersions(await readFile(file, 'utf8'), versions).replace(
        emptyServerMeta,
        '<meta name="game-server" content="/">',
      );
      response.setHeader('Content-Type', 'text/html; charset=utf-8');
      response.setHeader('Cache-Control', 'no-cache');
      response.setHeader('Content-Security-Policy', policyOf(page));
      sendBytes(request, response, Buffer.from(page));
      return true;
    }
    await sendFile(
      request,
      response,
      new FileAnswer(file, { 'Cache-Control': cachingOf(path, url.searchParams.get('v'), versions) }),
    );
    return true;
  };
};
