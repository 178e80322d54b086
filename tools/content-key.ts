import {
  createHash,
  createPrivateKey,
  createPublicKey,
  generateKeyPairSync,
  type KeyObject,
} from 'node:crypto';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';

const folder = 'keys';
const file = `${folder}/content.pem`;

export type ContentKey = { keyId: string; privateKey: KeyObject; publicKey: string };

export const describeKey = (privateKey: KeyObject): ContentKey => {
  const publicBytes = createPublicKey(privateKey).export({ type: 'spki', format: 'der' }).subarray(-32);
  const keyId = `release-${createHash('sha256').update(publicBytes).digest('hex').slice(0, 8)}`;
  return { keyId, privateKey, publicKey: publicBytes.toString('base64') };
};

/** A key that can't be used is for whoever runs the command to put right: it ends with a sentence about that. */
const orEnd = <Result>(work: () => Result) => {
  try {
    return work();
  } catch (error) {
    const { message } = error as Error;
    console.error(
      `The key ${resolve(file)} can't be used: let this user read and write it, or put its copy back. (${message})`,
    );
    return process.exit(1);
  }
};

const storedKey = () => {
  try {
    return readFileSync(file);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return null;
    throw error;
  }
};

const newKey = () => {
  const pem = generateKeyPairSync('ed25519').privateKey.export({ type: 'pkcs8', format: 'pem' });
  mkdirSync(folder, { recursive: true });
  writeFileSync(file, pem, { mode: 0o600, flag: 'wx' });
  return pem;
};

/** The key that signs this game's content. It never leaves the machine, and git ignores it. */
export const signingKey = () => orEnd(() => describeKey(createPrivateKey(storedKey() ?? newKey())));

/** What a page must know to trust the content packs; without a key it loads every file from its own folder. */
export const trustedKeys = () =>
  orEnd(() => {
    const stored = storedKey();
    if (!stored) return '{}';
    const { keyId, publicKey } = describeKey(createPrivateKey(stored));
    return JSON.stringify({ [keyId]: publicKey });
  });
