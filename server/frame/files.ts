import { createReadStream } from 'node:fs';
import { readFile, stat } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import type { FileAnswer } from './calls.ts';
import { refuse } from './refusals.ts';

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.map': 'application/json; charset=utf-8',
  '.txt': 'text/plain; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.webp': 'image/webp',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.ico': 'image/x-icon',
  '.woff2': 'font/woff2',
  '.wasm': 'application/wasm',
  '.glb': 'model/gltf-binary',
  '.gltf': 'model/gltf+json',
  '.ktx2': 'image/ktx2',
  '.opus': 'audio/ogg',
  '.webmanifest': 'application/manifest+json',
  '.br': 'application/x-brotli',
};

/** A pack's files have no type, so all of them are tried. Whatever is missing here is compressed already. */
const mayShrink = (type: string) => /^text\/|^model\/|json|svg|wasm|javascript|octet-stream/.test(type);

const smallestPacked = 1024;
const largestPacked = 16 * 1024 * 1024;

/** A client that takes no byte for so long has stopped reading, and would keep its answer, or its file open, for ever. */
export const patience = { stalledAfterMs: 30_000 };

export const endWhenStalled = (response: ServerResponse) =>
  response.setTimeout(patience.stalledAfterMs, () => response.destroy());

const packers = {
  br: (bytes: Buffer) =>
    promisify(brotliCompress)(bytes, { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } }),
  gzip: (bytes: Buffer) => promisify(gzip)(bytes),
};

/** Files that are made once have their smallest form beside them, with the same time. */
const packedAhead = async (path: string): Promise<Buffer | null> => {
  const twin = `${path}.br`;
  const [whole, small] = await Promise.all([stat(path), stat(twin).catch(() => null)]);
  return small && Math.abs(small.mtimeMs - whole.mtimeMs) < 1 ? readFile(twin) : null;
};

const pack = async (path: string, encoding: keyof typeof packers) =>
  (encoding === 'br' && (await packedAhead(path))) || packers[encoding](await readFile(path));

/** All that the game has, in both forms. With less room, whoever asks for everything over and over keeps each core busy. */
const maxPackedBytes = 128 * 1024 * 1024;
const packed = new Map<string, Promise<Buffer>>();
let packedBytes = 0;

/** Each version of a file is compressed once. */
const compressed = (path: string, tag: string, encoding: keyof typeof packers) => {
  const key = `${encoding} ${tag} ${path}`;
  const known = packed.get(key);
  if (known) return known;
  if (packedBytes > maxPackedBytes) {
    packed.clear();
    packedBytes = 0;
  }
  const made = pack(path, encoding);
  packed.set(key, made);
  made.then(
    bytes => (packedBytes += bytes.length),
    () => packed.delete(key),
  );
  return made;
};

type Range = { from: number; to: number };

/** The one range that is asked for; null = the whole file. Several at once are answered with the whole file. */
const rangeOf = (header: string | undefined, size: number): Range | null => {
  const match = /^bytes=(\d*)-(\d*)$/.exec(header ?? '');
  if (!match || match[0] === 'bytes=-') return null;
  const [first, last] = [match[1], match[2]];
  const range =
    first === ''
      ? { from: Math.max(0, size - Number(last)), to: size - 1 }
      : { from: Number(first), to: last === '' ? size - 1 : Math.min(Number(last), size - 1) };
  return range;
};

export const fileFacts = async (path: string) => {
  const facts = await stat(path).catch(() => null);
  return facts?.isFile()
    ? { size: facts.size, tag: `"${facts.size.toString(36)}-${facts.mtimeMs.toString(36)}"` }
    : null;
};

export const sendBytes = (request: IncomingMessage, response: ServerResponse, bytes: Buffer) => {
  response.setHeader('Content-Length', bytes.length);
  response.end(request.method === 'HEAD' ? undefined : bytes);
};

export const sendFile = async (
  request: IncomingMessage,
  response: ServerResponse,
  { file, headers }: FileAnswer,
) => {
  endWhenStalled(response);
  const facts = await fileFacts(file);
  if (!facts) return refuse('notFound');
  const { size, tag } = facts;
  const type = types[extname(file).toLowerCase()] ?? 'application/octet-stream';
  response.setHeaders(
    new Map(Object.entries({ 'Content-Type': type, 'Accept-Ranges': 'bytes', ETag: tag, ...headers })),
  );
  if (request.headers['if-none-match'] === tag) {
    response.writeHead(304).end();
    return;
  }

  const range = rangeOf(request.headers.range, size);
  if (range && (range.from >= size || range.to < range.from)) {
    response.writeHead(416, { 'Content-Range': `bytes */${size}` }).end();
    return;
  }
  if (!range && mayShrink(type) && size > smallestPacked && size < largestPacked) {
    response.appendHeader('Vary', 'Accept-Encoding');
    const accepted = String(request.headers['accept-encoding'] ?? '');
    const encoding = (['br', 'gzip'] as const).find(one => accepted.includes(one));
    const bytes = encoding && (await compressed(file, tag, encoding));
    if (encoding && bytes && bytes.length < size) {
      response.setHeader('Content-Encoding', encoding);
      return sendBytes(request, response, bytes);
    }
  }

  const { from, to } = range ?? { from: 0, to: size - 1 };
  response.statusCode = range ? 206 : 200;
  if (range) response.setHeader('Content-Range', `bytes ${from}-${to}/${size}`);
  response.setHeader('Content-Length', to - from + 1);
  if (request.method === 'HEAD' || size === 0) {
    response.end();
    return;
  }
  // For somebody who has left meanwhile, the file would be opened and never closed.
  if (response.destroyed) return;
  // Whoever leaves half-way is no fault of ours.
  await pipeline(createReadStream(file, { start: from, end: to }), response).catch(() => response.destroy());
};
