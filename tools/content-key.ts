import {
  createHash,
  createPrivateKey,
  createPublicKey,
  generateKeyPairSync,
  type KeyObject,
} from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';

const folder = 'keys';
const file = `${folder}/content.pem`;

export type ContentKey = { keyId: string; privateKey: KeyObject; publicKey: string };

export const describeKey = (privateKey: KeyObject): ContentKey => {
  const publicBytes = createPublicKey(privateKey).export({ type: 'spki', format: 'der' }).subarray(-32);
  const keyId = `release-${createHash('sha256').update(publicBytes).digest('hex').slice(0, 8)}`;
  return { keyId, privateKey, publicKey: publicBytes.toString('base64') };
};

/** The key that signs this game's content. It never leaves the machine, and git ignores it. */
export const signingKey = (): ContentKey => {
  if (!existsSync(file)) {
    mkdirSync(folder, { recursive: true });
    const { privateKey } = generateKeyPairSync('ed25519');
    writeFileSync(file, privateKey.export({ type: 'pkcs8', format: 'pem' }), { mode: 0o600, flag: 'wx' });
  }
  return describeKey(createPrivateKey(readFileSync(file)));
};

/** What a page must know to trust the content packs; without a key it loads every file from its own folder. */
export const trustedKeys = (): string => {
  if (!existsSync(file)) return '{}';
  const { keyId, publicKey } = signingKey();
  return JSON.stringify({ [keyId]: publicKey });
};
