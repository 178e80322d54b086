/*
 * Tests the decision, the validation and the whole check for web bundles without a server or a
 * phone. `publish` makes a correctly signed manifest that is newer than `running`, and each case
 * changes the one thing it is about. The checks run through a made-up plugin and `fetch`, so that
 * they show both the result and whether an install was asked for.
 */
import { generateKeyPairSync, sign } from 'node:crypto';
import { describe, expect, test, vi } from 'vitest';
import { webBundleSigningPayload } from '../../net/content/lists/integrity.ts';
import {
  createWebUpdateCheck,
  decideUpdate,
  isSafeBundlePath,
  validateWebManifest,
  type WebBundleManifest,
  webFilesHash,
} from './web-bundle.ts';
import type { WebUpdateInfo } from './web-update-plugin.ts';

const { publicKey, privateKey } = generateKeyPairSync('ed25519');
/**
 * The DER form of an Ed25519 public key ends with the 32 bytes of the raw key, so the header
 * before them is cut off.
 */
const keys = {
  'release-1': publicKey.export({ type: 'spki', format: 'der' }).subarray(-32).toString('base64'),
};
const server = 'http://play.game:2567';

/**
 * The changes go in before signing, so a changed manifest still has a valid signature. `hash` and
 * `size` aren't worked out again when `files` is changed.
 */
const publish = (changes: Partial<WebBundleManifest> = {}): WebBundleManifest => {
  const files = [{ path: 'index.html', hash: 'a'.repeat(64), size: 7 }];
  const plain = {
    kind: 'web' as const,
    version: 5,
    build: 'new-5',
    commit: 'abc',
    builtAt: 500,
    createdAt: 501,
    server,
    minNative: 3,
    files,
    size: 7,
    hash: webFilesHash(files),
    keyId: 'release-1',
    ...changes,
  };
  return { ...plain, signature: sign(null, webBundleSigningPayload(plain), privateKey).toString('base64') };
};

const native: WebUpdateInfo = { nativeVersion: 3 };
const running = { build: 'old-4', builtAt: 400, version: 4 };

test.each([
  ['the running build, however high its version', publish({ build: 'old-4' }), native, { do: 'current' }],
  ['one for another server', publish({ server: 'http://else.game' }), native, { do: 'otherServer' }],
  ['an older version', publish({ version: 3 }), native, { do: 'older' }],
  ['one that failed before', publish(), { ...native, failed: ['new-5'] }, { do: 'failedBefore' }],
  ['one for a newer app', publish({ minNative: 4 }), native, { do: 'needsApp', minNative: 4 }],
  ['one that waits already', publish(), { ...native, pending: { build: 'new-5' } }, { do: 'waiting' }],
  ['a new one', publish(), native, { do: 'install' }],
])('a phone is offered %s', (_, manifest, info, decision) => {
  expect(decideUpdate({ manifest, running, server, native: info })).toEqual(decision);
  // A page without a version number is compared by its build time.
  const fresh = { ...running, version: null, builtAt: 600 };
  // Version 5 is above 4, but without a version the times count: 500 is not above 600, so the same
  // manifest is now older.
  if (decision.do === 'install')
    expect(decideUpdate({ manifest, running: fresh, server, native })).toEqual({ do: 'older' });
});

test('a bundle that could write outside of its folder is refused', () => {
  // The empty text and the doubled, leading or trailing slash give an empty part, `%` and `:`
  // aren't allowed characters, and 201 is one more than the longest length.
  const paths = ['a/b (1).js', 'a//b', '/a', 'a/', '.', 'a/../b', 'a%2e', 'C:x', '', 'x'.repeat(201)];
  expect(paths.filter(isSafeBundlePath)).toEqual(['a/b (1).js']);
  // Neither entry adds to the sum, which stays 0 and so differs from the size of 7. The entry that
  // isn't an object is named as a whole.
  const files = [{ path: '../x', hash: 'A', size: 0.5 }, 7];
  expect(
    validateWebManifest({ ...publish(), files: files as never, hash: 'x', urgent: false as never }),
  ).toEqual([
    'urgent',
    'files[0].path',
    'files[0].hash',
    'files[0].size',
    'files[1]',
    'files: no index.html',
    'size is not the sum of the files',
    'hash',
  ]);
});

describe('a check', () => {
  // `native` names no active bundle, so these checks compare build times: 500 is newer than 400.
  const createPhone = (published: unknown, { isBusy = false, status = 200 } = {}) => {
    const install = vi.fn(async () => ({ downloaded: 1, bytes: 7 }));
    const updates = createWebUpdateCheck({
      plugin: { info: async () => native, install, applyNow: vi.fn(), ready: vi.fn() },
      server: () => server,
      keys,
      running,
      isBusy: () => isBusy,
      fetch: async () => Response.json(published, { status }),
    });
    return { install, updates };
  };

  test('installs a new bundle once, from its own server', async () => {
    const { install, updates } = createPhone(publish());
    // Both calls come before the first has ended, so they share one promise and even the same
    // result object.
    const [first, second] = await Promise.all([updates.check(), updates.check()]);
    expect(first).toBe(second);
    expect(first).toMatchObject({ kind: 'installed', bytes: 7 });
    expect(install).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({ build: 'new-5', baseUrl: server }),
    );
  });

  test.each([
    ['nothing published', null, { status: 404 }, { kind: 'none', why: 'nothing published' }],
    ['a server in trouble', null, { status: 500 }, { kind: 'none', why: 'no answer: HTTP 500' }],
    ['a match in play', publish(), { isBusy: true }, { kind: 'none', why: 'deferred during match' }],
    ['a changed manifest', { ...publish(), builtAt: 999 }, {}, { kind: 'bad', reason: 'bad signature' }],
  ])('leaves the phone alone with %s', async (_, published, phone, result) => {
    // The published manifests here would otherwise be installed: one is held back only by the
    // match, and the other had `builtAt` changed after signing.
    const { install, updates } = createPhone(published, phone);
    expect(await updates.check()).toEqual(result);
    expect(install).not.toHaveBeenCalled();
  });
});
