/*
 * Decides whether a published web bundle should replace the running one, and has the phone install
 * it. A check asks the plugin for its state, fetches the manifest, verifies it and only then
 * compares it with the running build. Problems along the way become a `CheckResult` instead of an
 * exception, so the caller has one value to sort by `kind`. Validation gathers problems as a list
 * of texts, where an empty list means that the manifest is well formed.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import {
  canonicalJson,
  hexOf,
  utf8Encode,
  webBundleSigningPayload,
} from '../../net/content/lists/integrity.ts';
import {
  broken,
  type Checked,
  isFileHash,
  isFilled,
  isObject,
  isWholeAtLeast,
  type KeyMap,
} from '../../net/content/lists/pack-manifest.ts';
import { verifySigned } from '../../net/content/lists/signed.ts';
import { isKnownServerOrigin } from '../../net/origin.ts';
import type { WebUpdateCalls, WebUpdateInfo } from './web-update-plugin.ts';

export type WebBundleFile = { path: string; hash: string; size: number };

/** The newest version of the page, for phones that keep a copy of it. */
export type WebBundleManifest = {
  kind: 'web';
  version: number;
  build: string;
  commit: string;
  builtAt: number;
  createdAt: number;
  /** The server for which the bundle was built. */
  server: string;
  /** The oldest app that can run the bundle. */
  minNative: number;
  /** The bundle may replace the page even while the player is in the lobby. */
  urgent?: true;
  keyId: string;
  signature: string;
  files: WebBundleFile[];
  /**
   * The sum of the sizes in `files`.
   */
  size: number;
  /**
   * The hash of the `files` list, not of the files' contents, which have a hash each.
   */
  hash: string;
};

/**
 * From 1 to 80 characters, beginning with a letter or digit.
 */
const isBuild = (value: unknown) =>
  typeof value === 'string' && /^[A-Za-z0-9][A-Za-z0-9._+-]{0,79}$/.test(value);
const isServer = (value: unknown) => typeof value === 'string' && /^https?:\/\/[^/\s?#]+$/.test(value);

/** Whether every part of the path is a plain name, so that it can't lead out of the bundle's folder. */
export const isSafeBundlePath = (value: unknown): boolean =>
  typeof value === 'string' &&
  value.length <= 200 &&
  value.split('/').every(part => /^[A-Za-z0-9 ._@+~()-]+$/.test(part) && part !== '.' && part !== '..');

/**
 * Goes through the whole list instead of stopping at the first problem, and adds up the sizes on
 * the way.
 */
const fileProblems = (files: unknown[]) => {
  const paths = new Set<unknown>();
  let sum = 0;
  const problems = files.flatMap((file, index) => {
    const at = `files[${index}]`;
    if (!isObject(file)) return [at];
    const { path, hash, size } = file;
    const found: string[] = [];
    if (!isSafeBundlePath(path)) found.push(`${at}.path`);
    else if (paths.has(path)) found.push(`${at}.path twice: ${path}`);
    // Added even when the path is bad. Only a good path can be reported as a duplicate, though,
    // since the check above comes first.
    paths.add(path);
    if (!isFileHash(hash)) found.push(`${at}.hash`);
    // A bad size is left out of the sum, so it usually leads to a second problem about the total.
    if (isWholeAtLeast(size, 0)) sum += size;
    else found.push(`${at}.size`);
    return found;
  });
  if (!paths.has('index.html')) problems.push('files: no index.html');
  return { problems, sum };
};

export const webFilesHash = (files: object[]) => hexOf(sha256(utf8Encode(canonicalJson(files))));

export const validateWebManifest = (value: unknown): string[] => {
  if (!isObject(value)) return ['not an object'];
  const { commit, files } = value;
  const rules = {
    kind: value.kind === 'web',
    version: isWholeAtLeast(value.version, 1),
    build: isBuild(value.build),
    commit: isFilled(commit) && commit.length <= 48,
    builtAt: isWholeAtLeast(value.builtAt, 0),
    createdAt: isWholeAtLeast(value.createdAt, 0),
    server: isServer(value.server),
    minNative: isWholeAtLeast(value.minNative, 1),
    urgent: value.urgent === undefined || value.urgent === true,
    keyId: isFilled(value.keyId),
    signature: isFilled(value.signature),
    files: Array.isArray(files) && files.length > 0,
  };
  const problems = broken(rules);
  // Without a filled list there is nothing to add up or hash, and the rule for `files` has already
  // failed.
  if (!Array.isArray(files) || files.length === 0) return problems;
  const { problems: ofFiles, sum } = fileProblems(files);
  problems.push(...ofFiles);
  if (value.size !== sum) problems.push('size is not the sum of the files');
  // The list is hashed only when nothing else is wrong, so a broken list is reported by its own
  // problems and not also by a hash that doesn't match.
  if (!isFileHash(value.hash)) problems.push('hash');
  else if (problems.length === 0 && value.hash !== webFilesHash(files))
    problems.push('hash is not the files list');
  return problems;
};

export const verifyWebManifest = (value: unknown, keys: KeyMap): Checked<WebBundleManifest> =>
  verifySigned<WebBundleManifest>(value, keys, {
    name: 'web manifest',
    validate: validateWebManifest,
    payload: webBundleSigningPayload,
  });

export type Decision =
  | { do: 'current' | 'otherServer' | 'older' | 'failedBefore' | 'waiting' | 'install' }
  | { do: 'needsApp'; minNative: number };

/**
 * `version` is null when the running page's version number isn't known.
 */
type Running = { build: string; builtAt: number; version: number | null };
type Deciding = { manifest: WebBundleManifest; running: Running; server: string; native: WebUpdateInfo };

/**
 * Two known origins count as the same server even if they differ. Others must match in scheme,
 * host and port, and an address that can't be parsed matches nothing.
 */
const isSameServer = (a: string, b: string) => {
  if (isKnownServerOrigin(a) && isKnownServerOrigin(b)) return true;
  try {
    return new URL(a).origin === new URL(b).origin;
  } catch {
    return false;
  }
};

/**
 * An equal version isn't newer, so a different build with the same number is not installed.
 */
const isNewer = ({ version, builtAt }: WebBundleManifest, running: Running) =>
  running.version === null ? builtAt > running.builtAt : version > running.version;

/** Whether this phone should install the published bundle. */
export const decideUpdate = ({ manifest, running, server, native }: Deciding): Decision => {
  // The first answer that fits wins. The running build is therefore `current` whatever its
  // version, and a build that failed before doesn't lead to a request for a newer app.
  const { build, minNative } = manifest;
  if (build === running.build) return { do: 'current' };
  if (!isSameServer(manifest.server, server)) return { do: 'otherServer' };
  if (!isNewer(manifest, running)) return { do: 'older' };
  if (native.failed?.includes(build)) return { do: 'failedBefore' };
  if (minNative > native.nativeVersion) return { do: 'needsApp', minNative };
  // A bundle that is already installed and waits for its turn isn't downloaded again.
  return { do: native.pending?.build === build ? 'waiting' : 'install' };
};

export type CheckResult =
  | { kind: 'none'; why: string }
  | { kind: 'bad'; reason: string }
  | { kind: 'decided'; decision: Decision; manifest: WebBundleManifest; info: WebUpdateInfo }
  | { kind: 'installed'; manifest: WebBundleManifest; info: WebUpdateInfo; downloaded: number; bytes: number }
  | { kind: 'failed'; manifest: WebBundleManifest; error: string };

type CheckParts = {
  plugin: WebUpdateCalls;
  server: () => string;
  keys: KeyMap;
  /**
   * Has no version, because `run` finds it out from the phone.
   */
  running: { build: string; builtAt: number };
  /** Whether the player is in a match. Nothing is installed then. */
  isBusy: () => boolean;
  fetch?: typeof fetch;
  timeoutMs?: number;
};

/**
 * Callers compare `why` with this text to know that the check should be made up after the match.
 */
export const deferred = 'deferred during match';

const wordsOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

export type WebUpdateCheck = ReturnType<typeof createWebUpdateCheck>;

/** Looks for a newer bundle and lets the phone install it. Only one check runs at a time. */
export const createWebUpdateCheck = (parts: CheckParts) => {
  const { plugin, server, keys, running, isBusy, timeoutMs = 10_000 } = parts;
  let pending: Promise<CheckResult> | null = null;

  /** Returns undefined when no bundle is published. */
  const fetchManifest = async (): Promise<unknown> => {
    const abort = new AbortController();
    // The timer runs until the body has been read, so a server that stalls halfway is cut off too.
    const timer = setTimeout(() => abort.abort(), timeoutMs);
    try {
      const ask = parts.fetch ?? fetch;
      const answer = await ask(`${server()}/web/manifest`, { cache: 'no-store', signal: abort.signal });
      if (answer.status === 404) return undefined;
      if (!answer.ok) throw new Error(`HTTP ${answer.status}`);
      // The `await` matters: without it `finally` would stop the timer before the body has
      // arrived.
      return await answer.json();
    } finally {
      clearTimeout(timer);
    }
  };

  const run = async (): Promise<CheckResult> => {
    let info: WebUpdateInfo;
    try {
      // Asked before the network, so that nothing is fetched when the plugin can't answer.
      info = await plugin.info();
    } catch (error) {
      return { kind: 'none', why: `no shell: ${wordsOf(error)}` };
    }
    let published: unknown;
    try {
      published = await fetchManifest();
    } catch (error) {
      return { kind: 'none', why: `no answer: ${wordsOf(error)}` };
    }
    if (published === undefined) return { kind: 'none', why: 'nothing published' };
    const checked = verifyWebManifest(published, keys);
    if (!checked.ok) return { kind: 'bad', reason: checked.reason };

    const { manifest } = checked;
    // The phone's version number is used only if it belongs to the build that is running.
    // Otherwise `isNewer` falls back to the build times.
    const version = info.active?.build === running.build ? info.active.version : null;
    const decision = decideUpdate({
      manifest,
      running: { ...running, version },
      server: server(),
      native: info,
    });
    if (decision.do !== 'install') return { kind: 'decided', decision, manifest, info };
    if (info.installing) return { kind: 'none', why: 'an install runs already' };
    // Asked only now, because a match may have begun while the manifest was being fetched.
    if (isBusy()) return { kind: 'none', why: deferred };
    try {
      const { build, version, builtAt, files } = manifest;
      // The files come from the server that this page uses, not from the address in the manifest,
      // which may be another known origin.
      const counts = await plugin.install({ build, version, builtAt, baseUrl: server(), files });
      // The state is asked for again, as the one from before the install is out of date.
      return { kind: 'installed', manifest, info: await plugin.info(), ...counts };
    } catch (error) {
      return { kind: 'failed', manifest, error: wordsOf(error) };
    }
  };

  return {
    check(): Promise<CheckResult> {
      // Calls during a check get its promise. It is cleared when the check ends, however it ends,
      // so that the next call starts a new one.
      pending ??= run().finally(() => {
        pending = null;
      });
      return pending;
    },
  };
};
