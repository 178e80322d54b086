import type { IncomingMessage } from 'node:http';
import { sessionCopyCall } from '../../src/rules/people/players.ts';
import type { Fields } from './fields.ts';
import { type Door, readFields, sendRecord } from './http.ts';
import { refuse } from './refusals.ts';

const { path, header } = sessionCopyCall;

/** The longest that browsers allow. Each start of the game begins it anew. */
const keptForSeconds = 400 * 24 * 3600;
/** Browsers keep no cookie of more than 4096 signs. This makes one, and six guests with the longest names need half of it. */
const mostBytes = 2900;

const nameFor = ({ headers }: IncomingMessage) => {
  const port = String(headers[header.toLowerCase()]);
  return /^\d{1,5}$/.test(port) ? `penalty-session-${port}` : refuse('forbidden');
};

const cookieOf = (name: string, record: Fields, isSecure: boolean) => {
  const text = JSON.stringify(record);
  if (Buffer.byteLength(text) > mostBytes) refuse('badRequest'); // Written out, a number may take more room.
  const limits = `Path=${path}; Max-Age=${keptForSeconds}; HttpOnly; SameSite=Strict${isSecure ? '; Secure' : ''}`;
  return `${name}=${Buffer.from(text).toString('base64url')}; ${limits}`;
};

const recordIn = (name: string, { headers }: IncomingMessage) => {
  const value = new RegExp(`(?:^|; )${name}=([\\w-]+)`).exec(headers.cookie ?? '')?.[1] ?? '';
  return Buffer.from(value, 'base64url').toString() || '{}';
};

/**
 * Safari empties all storage that a page's scripts can write when its player has been away for a week, but no cookie of
 * the server's. So the page leaves a copy of what it stores about its players here, and asks for it when its own is gone.
 * The server itself keeps and reads nothing of it: nobody is signed in by a cookie.
 */
export const sessionCopyDoor: Door = async (request, response, url) => {
  const { method, headers } = request;
  if (url.pathname !== path || (method !== 'GET' && method !== 'POST')) return false;
  response.removeHeader('Access-Control-Allow-Origin');
  const name = nameFor(request);
  if (method === 'POST') {
    // A browser names the page's origin with each POST, however many proxies there are.
    const isSecure = headers.origin?.startsWith('https:') ?? false;
    response.setHeader('Set-Cookie', cookieOf(name, await readFields(request, mostBytes), isSecure));
  }
  sendRecord(response, 200, method === 'GET' ? recordIn(name, request) : '{}');
  return true;
};
