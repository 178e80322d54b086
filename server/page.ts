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

/** Serves the built page. */
export const createPageDoor = (folder: string, portOf: () => number): Door => {
  const root = resolve(folder);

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
    const file = resolve(root, `.${path}`);
    if (path.includes('\0') || !file.startsWith(root + sep) || !(await fileFacts(file))) return false;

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
