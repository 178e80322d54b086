// Checks signatures. Loaded only when it is needed, as it brings a cryptography library with it.
import { hashes, verify } from '@noble/ed25519';
import { sha512 } from '@noble/hashes/sha2.js';
import { base64Decode, packSigningPayload } from './integrity.ts';
import { type Checked, type KeyMap, type PackManifest, validatePackManifest } from './pack-manifest.ts';

// Set by hand, because the browser's own cryptography is missing on pages without https.
hashes.sha512 = sha512;

/** Whether the owner of the key has signed the message. A malformed key or signature counts as not signed. */
export const verifyEd25519 = (publicKey: Uint8Array, message: Uint8Array, signature: Uint8Array): boolean => {
  try {
    return verify(signature, message, publicKey, { zip215: false });
  } catch {
    return false;
  }
};

type Signed = { keyId: string; signature: string };

/** Checks a manifest's form, and then that one of the game's keys has signed it. */
export const verifySigned = <Manifest extends Signed>(
  value: unknown,
  keys: KeyMap,
  kind: { name: string; validate: (value: unknown) => string[]; payload: (manifest: Manifest) => Uint8Array },
): Checked<Manifest> => {
  const problems = kind.validate(value);
  if (problems.length) return { ok: false, reason: `bad ${kind.name}: ${problems.slice(0, 5).join(', ')}` };
  const manifest = value as Manifest;
  if (!Object.hasOwn(keys, manifest.keyId)) return { ok: false, reason: `unknown key ${manifest.keyId}` };
  let key: Uint8Array;
  let signature: Uint8Array;
  try {
    key = base64Decode(keys[manifest.keyId]);
    signature = base64Decode(manifest.signature);
  } catch {
    return { ok: false, reason: 'bad base64' };
  }
  const signed = verifyEd25519(key, kind.payload(manifest), signature);
  return signed ? { ok: true, manifest } : { ok: false, reason: 'bad signature' };
};

export const verifyPackManifest = (value: unknown, keys: KeyMap): Checked<PackManifest> =>
  verifySigned<PackManifest>(value, keys, {
    name: 'manifest',
    validate: validatePackManifest,
    payload: packSigningPayload,
  });
