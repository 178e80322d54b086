import { readFile } from 'node:fs/promises';
import { resolve, sep } from 'node:path';
import { FileAnswer } from './calls.ts';
import { fileFacts, sendBytes, sendFile } from './files.ts';
import type { Door } from './http.ts';

/** The page looks for its server here when it isn't told otherwise. */
export const usualPort = 2567;

const emptyServerMeta = /<meta\s+name="game-server"\s+content=""\s*\/?>/;

/** Names in `assets/` hold a hash of what is inside; everything else is asked for again and mostly unchanged. */
const cachingOf = (path: string) =>
  path.startsWith('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache';

/** Where a file such as `models/ball/ball.glb` lies on the disk, or null. It may take its time. */
export type FindFile = (path: string) => Promise<string | null>;

export const findIn =
  (folder: string): FindFile =>
  async path => {
    const file = resolve(folder, `./${path}`);
    return file.startsWith(resolve(folder) + sep) && (await fileFacts(file)) ? file : null;
  };

/** Serves the built page and its art. */
export const createPageDoor = (folder: string, findFile: FindFile, portOf: () => number): Door => {
  const findInPage = findIn(folder);

  const originOf = (host: string | undefined, forwardedProtocol: unknown) =>
    host && /^[\w.:[\]-]+$/.test(host) ? `${forwardedProtocol === 'https' ? 'https' : 'http'}://${host}` : '';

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

    if (path === '/index.html' && portOf() !== usualPort) {
      const origin = originOf(request.headers.host, request.headers['x-forwarded-proto']);
      const page = await readFile(file, 'utf8');
      response.setHeader('Content-Type', 'text/html; charset=utf-8');
      response.setHeader('Cache-Control', 'no-cache');
      sendBytes(
        request,
        response,
        Buffer.from(page.replace(emptyServerMeta, `<meta name="game-server" content="${origin}">`)),
      );
      return true;
    }
    await sendFile(request, response, new FileAnswer(file, { 'Cache-Control': cachingOf(path) }));
    return true;
  };
};
