/*
 * These tests compare the hashing, signature, canonical text and base64 helpers with Node's own
 * crypto and Buffer, or with texts written out by hand. Keys, messages and hashed bytes are partly
 * random, so the expected values come from Node at run time. The exact texts matter because
 * signatures are made over them: a change in one character makes existing signatures fail.
 */
import { createHash, generateKeyPairSync, randomBytes, sign } from 'node:crypto';
import { expect, test, vi } from 'vitest';
import {
  base64Decode,
  canonicalJson,
  packSigningPayload,
  sha256Hex,
  utf8Encode,
  webBundleSigningPayload,
} from './integrity.ts';
import { verifyEd25519 } from './signed.ts';

test('a page without https hashes files as the platform does', async () => {
  // Without `subtle` the call throws inside sha256Hex, which then takes its fallback.
  vi.stubGlobal('crypto', {});
  // Padding decides these lengths: 55 bytes is the most that fits one block, 64 fills a block so
  // that the padding needs another, and 1000 spans many.
  for (const length of [0, 55, 64, 1000]) {
    const bytes = new Uint8Array(randomBytes(length));
    expect(await sha256Hex(bytes)).toBe(createHash('sha256').update(bytes).digest('hex'));
  }
  vi.unstubAllGlobals();
});

test('a signature holds for its own key and message, and for nothing that differs in one bit', () => {
  const { publicKey, privateKey } = generateKeyPairSync('ed25519');
  // The DER form puts a header before the raw key, which is its last 32 bytes.
  const key = publicKey.export({ type: 'spki', format: 'der' }).subarray(-32);
  const message = Buffer.from('a manifest');
  const signature = sign(null, message, privateKey);
  expect(verifyEd25519(key, message, signature)).toBe(true);

  const flipped = (bytes: Buffer, index: number) => {
    const copy = Buffer.from(bytes);
    copy[index] ^= 1;
    return copy;
  };
  // The order of the curve's group, lowest byte first. The second half of a signature has to be
  // smaller than this number.
  const order = Buffer.from('edd3f55c1a631258d69cf7a2def9de1400000000000000000000000000000010', 'hex');
  const forged: [string, Uint8Array, Uint8Array, Uint8Array][] = [
    ['the message', key, flipped(message, 0), signature],
    ['the key', flipped(key, 3), message, signature],
    ['the first half', key, message, flipped(signature, 5)],
    ['the second half', key, message, flipped(signature, 40)],
    ['a short key', key.subarray(1), message, signature],
    ['a short signature', key, message, signature.subarray(1)],
    ['a second half as large as the order', key, message, Buffer.concat([signature.subarray(0, 32), order])],
    ['a key beyond the field', Buffer.alloc(32, 0xff), message, signature],
  ];
  // Each forgery must give false, not an exception. The name of the case is shown when one fails.
  for (const [what, ...parts] of forged) expect(verifyEd25519(...parts), what).toBe(false);
});

test('one value has one canonical text', () => {
  // Keys sort by code unit, so "B" comes before "a". An undefined member is dropped, but in an
  // array it becomes null to keep the later places.
  expect(canonicalJson({ b: [1, undefined, { z: 1, y: undefined }], a: null, B: true })).toBe(
    '{"B":true,"a":null,"b":[1,null,{"z":1}]}',
  );
  expect(canonicalJson([1e21, -0, 12, 1e-7, {}, []])).toBe('[1e+21,0,12,1e-7,{},[]]');
  // Half a surrogate pair is escaped in lower-case hex, while U+007F and the whole pair stay as
  // they are.
  expect(canonicalJson('é/"\\\n\u0001\ud800\u007f🙂')).toBe('"é/\\"\\\\\\n\\u0001\\ud800\u007f🙂"');
  // JSON.stringify would write null for both of these, so different values would share one text.
  expect(() => canonicalJson({ a: Number.NaN })).toThrow('canonicalJson: a number that is not finite');
  expect(() => canonicalJson([() => 1])).toThrow('canonicalJson: cannot write a function');
});

test('a signature covers everything but itself', () => {
  const manifest = { version: 1, extra: 2, keyId: 'k', signature: 's', held: 3 };
  expect(packSigningPayload(manifest)).toEqual(utf8Encode('{"extra":2,"version":1}'));
  // Unlike in a pack manifest, `held` is covered by the signature here.
  expect(webBundleSigningPayload(manifest)).toEqual(
    utf8Encode('penalty-web-bundle/1\n{"extra":2,"held":3,"version":1}'),
  );
  expect(utf8Encode('\ud800')).toEqual(Uint8Array.of(0xef, 0xbf, 0xbd));
});

test('base64 comes in both alphabets and in no other form', () => {
  const bytes = randomBytes(32);
  // 32 bytes give 44 signs with one `=` in the first form and 43 without it in the second.
  for (const text of [bytes.toString('base64'), bytes.toString('base64url')]) {
    expect(Buffer.from(base64Decode(text))).toEqual(bytes);
  }
  // One sign left over after groups of four cannot hold a byte, and `=` counts as padding only at
  // the end.
  for (const bad of ['abcde', 'ab=c', 'ab c', 'ab\n']) expect(() => base64Decode(bad)).toThrow('bad base64');
});
