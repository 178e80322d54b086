import type { IncomingMessage, ServerResponse } from 'node:http';
import { createAnswering } from './answering.ts';
import { type Api, FileAnswer } from './calls.ts';
import { type Fields, isRecord, isShallow } from './fields.ts';
import { sendFile } from './files.ts';
import { addressOf, createLimit } from './limits.ts';
import { Refusal, refuse } from './refusals.ts';
import { createRoutes } from './routes.ts';
import { callerOfToken } from './state/devices.ts';

const maxBodyBytes = 64 * 1024;

/** Clients below this are asked to update. */
export const minClient = '2.0.0';

const answerPreflight = (response: ServerResponse) => {
  response.writeHead(204, {
    'Access-Control-Allow-Methods': 'GET, POST',
    'Access-Control-Allow-Headers':
      'Content-Type, Authorization, X-Request-Id, X-Client-Version, Range, Accept',
    'Access-Control-Max-Age': '7200',
  });
  response.end();
};

const readText = (request: IncomingMessage) =>
  new Promise<string>((resolve, reject) => {
    const parts: Buffer[] = [];
    let size = 0;
    request.on('data', (part: Buffer) => {
      size += part.length;
      if (size <= maxBodyBytes) parts.push(part);
      else reject(new Refusal(413, { error: 'badRequest' }));
    });
    request.on('end', () => resolve(Buffer.concat(parts).toString('utf8')));
    request.on('error', reject);
  });

export const readFields = async (request: IncomingMessage): Promise<Fields> => {
  const text = await readText(request);
  try {
    const body: unknown = JSON.parse(text);
    if (isRecord(body) && isShallow(body)) return body;
  } catch {
    // Not JSON: refused like any other body that is no record.
  }
  return refuse('badRequest');
};

export const bearerOf = (request: IncomingMessage) =>
  /^Bearer (\S+)$/i.exec(request.headers.authorization ?? '')?.[1];

export const checkVersion = (version: unknown) => {
  if (typeof version !== 'string' || !/^\d{1,6}\.\d{1,6}\.\d{1,6}$/.test(version)) return;
  const [parts, least] = [version, minClient].map(text => text.split('.').map(Number));
  const differs = least.findIndex((part, index) => part !== parts[index]);
  if (differs >= 0 && parts[differs] < least[differs]) refuse('tooOld', { minClient });
};

export const sendRecord = (response: ServerResponse, status: number, text: string) => {
  response.writeHead(status, {
    'Content-Type': 'application/json; charset=utf-8',
    'Cache-Control': 'no-store',
    'Content-Length': Buffer.byteLength(text),
  });
  response.end(text);
};

const sendFailure = (request: IncomingMessage, response: ServerResponse, error: unknown) => {
  if (response.headersSent || response.destroyed) {
    response.destroy();
    return;
  }
  const known = error instanceof Refusal ? error : null;
  // The path alone: queries and bodies can hold what belongs in no log.
  if (!known) console.error(`${request.method} ${request.url?.split('?')[0]} failed:`, error);
  // The rest of a refused body isn't waited for, so the connection can't go on.
  if (!request.complete) response.setHeader('Connection', 'close');
  const retryAfter = known?.body.retryAfter;
  if (retryAfter) response.setHeader('Retry-After', String(retryAfter));
  sendRecord(response, known?.code ?? 500, JSON.stringify(known?.body ?? { error: 'server' }));
};

/** Answers a request that is no call, or says false to leave it to the next one. */
export type Door = (request: IncomingMessage, response: ServerResponse, url: URL) => Promise<boolean>;

export const createHttp = (families: Api[], doors: Door[]) => {
  const routeOf = createRoutes(families);
  const answer = createAnswering();
  const limit = createLimit({ burst: 200, perSecond: 40 });

  const handle = async (request: IncomingMessage, response: ServerResponse) => {
    // The page stands on another port. Any page may ask: a player is known by his token, never by a cookie.
    response.setHeader('Access-Control-Allow-Origin', '*');
    if (request.method === 'OPTIONS') return answerPreflight(response);
    const url = request.url?.startsWith('/') ? URL.parse(`http://game${request.url}`) : null;
    if (!url) return refuse('badRequest');

    const route = routeOf(request.method ?? '', url.pathname);
    const address = addressOf(request);
    const isPost = request.method === 'POST';
    // A page is made of hundreds of files, which nobody counts.
    if (route || isPost) limit(address);
    if (!route) {
      for (const door of doors) if (await door(request, response, url)) return;
      return refuse('notFound');
    }

    const { call, params } = route;
    if (call.kept) checkVersion(request.headers['x-client-version']);
    const token = bearerOf(request);
    // Before anything of the body is read: strangers get no work done.
    if (!call.open && !callerOfToken(token)) refuse('login');

    const body = isPost ? await readFields(request) : {};
    const asked = { body, query: Object.fromEntries(url.searchParams), params, address, token };
    const answered = await answer(call, asked, isPost ? url.pathname : null);
    if (answered instanceof FileAnswer) return sendFile(request, response, answered);
    sendRecord(response, 200, answered);
  };

  return (request: IncomingMessage, response: ServerResponse) => {
    handle(request, response).catch(error => sendFailure(request, response, error));
  };
};
