/*
 * Tests the path from an asset's name to its pack, and a manifest's path from form check to
 * signature check. Small builders make correct packs and manifests, and each test spoils chosen
 * fields by spreading others over them. The key pair is made anew in the test that signs, so no
 * key is stored here.
 */
import { generateKeyPairSync, sign } from 'node:crypto';
import { describe, expect, test } from 'vitest';
import { packSigningPayload } from './integrity.ts';
import { compareSemver, packAllowedForClient, validatePackManifest } from './pack-manifest.ts';
import { assetPackRules, packOfPath } from './pack-rules.ts';
import { verifyPackManifest } from './signed.ts';

const hash = 'a'.repeat(64);
const file = (path: string, size = 5) => ({ path, hash, size });
/**
 * Each file has size 5, so the pack's size is right for any number of paths.
 */
const pack = (id: string, ...paths: string[]) => ({
  id,
  kind: 'item',
  version: 1,
  files: paths.map(path => file(path)),
  size: paths.length * 5,
});
const manifest = (...packs: unknown[]) => ({
  version: 1,
  createdAt: 0,
  keyId: 'release-1',
  signature: 'x',
  packs,
});

// Many of these paths fit more than one rule, so the table fails when rules change places. The
// undefined ones are either excluded, like the README files, or fit no rule, like
// `models/unknown/x.glb`.
test.each([
  ['models/items/kit/kit-001-girl.glb', 'item.kit-001'],
  ['models/items/kit/kit-001.glb', 'item.kit-001'],
  ['models/items/kit/kit-901.webp', 'item.kit-901'],
  ['models/items/kit/kit-001.webp', 'itemicons.kit'],
  ['models/items/armband/a/b.glb', 'item.armband'],
  ['models/stadium/classic/stadium.glb', 'stadium.classic'],
  ['models/stadium/points.json', 'stadium.classic'],
  ['models/stadium/night/seats.json', 'stadium.night'],
  ['sounds/kick.opus', 'sounds.match'],
  ['sounds/more/birds.opus', 'sounds.extra'],
  ['pass/badge-christmas-2027.webp', 'passbadge.christmas-2027'],
  ['models/player/original/player.glb', undefined],
  ['README.md', undefined],
  ['icons/cups/README.md', undefined],
  ['models/unknown/x.glb', undefined],
])('%s belongs to %s', (path, id) => {
  expect(packOfPath(path)?.pack).toBe(id);
  // Four rules for each of 16 item categories, and 11 that stand alone. A new category adds four
  // to the first number.
  expect(assetPackRules.rules).toHaveLength(64 + 11);
});

describe('a manifest', () => {
  test('is well formed or says what is wrong, by place', () => {
    expect(validatePackManifest(manifest(pack('item.a', 'a'), pack('item.b', 'b')))).toEqual([]);
    expect(validatePackManifest([])).toEqual(['not an object']);
    // Missing fields are reported like wrong ones, in the order of the rules.
    expect(validatePackManifest({ version: 0, createdAt: 0.5, keyId: '' })).toEqual([
      'version',
      'createdAt',
      'keyId',
      'signature',
      'packs',
    ]);
    // The third pack has no list of files, so its size goes unjudged. In the last one the bad size
    // counts as 0 and matches the pack's own 0, so no complaint about the sum follows.
    const wrong = manifest(
      pack('item.a', 'a', '/b', 'c/../d'),
      { ...pack('item.a', 'a'), inApp: false, minClient: '2.0', size: 6 },
      { ...pack('Item'), kind: 'hat', files: null },
      7,
      { ...pack('cup.x'), files: [{ path: 'x', hash: 'A'.repeat(64), size: -1 }] },
    );
    // The order is fixed too: the id, the other fields, the files in turn, and the sum last.
    expect(validatePackManifest(wrong)).toEqual([
      'packs[0].files[1].path',
      'packs[0].files[2].path',
      'packs[1].id twice: item.a',
      'packs[1].inApp',
      'packs[1].minClient',
      'packs[1].files[0].path in two packs: a',
      'packs[1].size is not the sum of its files',
      'packs[2].id',
      'packs[2].kind',
      'packs[2].files',
      'packs[3]',
      'packs[4].files[0].hash',
      'packs[4].files[0].size',
    ]);
  });

  test('is taken only with a signature of one of our keys', () => {
    const { publicKey, privateKey } = generateKeyPairSync('ed25519');
    const key = publicKey.export({ type: 'spki', format: 'der' }).subarray(-32).toString('base64');
    const plain = manifest(pack('item.a', 'a'));
    // Signing `plain` works although its signature is a mere "x", because the payload leaves that
    // field out. It yields the same bytes for `plain` and `signed`.
    const signed = {
      ...plain,
      signature: sign(null, packSigningPayload(plain), privateKey).toString('base64url'),
    };
    const keys = { 'release-1': key };
    expect(verifyPackManifest(signed, keys)).toEqual({ ok: true, manifest: signed });
    const reason = (value: unknown, map = keys) => verifyPackManifest(value, map);
    expect(reason({ ...signed, createdAt: 1 })).toEqual({ ok: false, reason: 'bad signature' });
    // Plain objects inherit a `toString`, so a key has to be looked up among the map's own names.
    expect(reason({ ...signed, keyId: 'toString' })).toEqual({ ok: false, reason: 'unknown key toString' });
    // A filled text passes the form check and fails at decoding, which must come back as a reason
    // and not as an exception.
    expect(reason({ ...signed, signature: '!' })).toEqual({ ok: false, reason: 'bad base64' });
    // The changed version would break the signature as well. The reason shows that the form is
    // checked first.
    expect(reason({ ...signed, version: 0 })).toEqual({ ok: false, reason: 'bad manifest: version' });
  });

  test('hides packs that need a newer client', () => {
    expect(compareSemver('2.0', '2.0.0')).toBe(0);
    expect(compareSemver('2.0.10', '2.0.9')).toBeGreaterThan(0);
    expect(packAllowedForClient({ minClient: '2.0.1' }, '2.0.0')).toBe(false);
    // A client of exactly the minimum version may use the pack.
    expect(packAllowedForClient({ minClient: '2.0.0' }, '2.0.0')).toBe(true);
  });
});
