import { createHash, randomBytes, randomInt } from 'node:crypto';

/** No 0, O, 1 or I: players read these signs aloud and type them by hand. */
const readable = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';

export const readableCode = (length: number) =>
  Array.from({ length }, () => readable[randomInt(readable.length)]).join('');

export const newSecret = () => randomBytes(32).toString('base64url');

/** Enough for texts that are random themselves. Passwords need the slow hash. */
export const hashOf = (text: string) => createHash('sha256').update(text).digest('base64url');
