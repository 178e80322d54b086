const encoder = new TextEncoder();

/** Text as UTF-8. Half of a surrogate pair becomes U+FFFD. */
export const utf8Encode = (text: string): Uint8Array<ArrayBuffer> => encoder.encode(text);

const base64Signs = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/';

/** Reads base64 in both of its alphabets, with or without `=` at the end. */
export const base64Decode = (text: string): Uint8Array => {
  const plain = text.replace(/-/g, '+').replace(/_/g, '/').replace(/=+$/, '');
  if (/[^A-Za-z0-9+/]/.test(plain) || plain.length % 4 === 1) throw new Error('bad base64');
  const bytes = new Uint8Array(Math.floor((plain.length * 3) / 4));
  let bits = 0;
  let held = 0;
  let length = 0;
  for (const sign of plain) {
    held = ((held << 6) | base64Signs.indexOf(sign)) & 0xffff;
    bits += 6;
    if (bits < 8) continue;
    bits -= 8;
    bytes[length++] = held >> bits;
  }
  return bytes;
};

export const hexOf = (bytes: Uint8Array) =>
  Array.from(bytes, byte => byte.toString(16).padStart(2, '0')).join('');

/** The SHA-256 of some bytes. The browser's own function is far quicker, but missing on pages without https. */
export const sha256Hex = async (bytes: Uint8Array<ArrayBuffer>): Promise<string> => {
  try {
    return hexOf(new Uint8Array(await crypto.subtle.digest('SHA-256', bytes)));
  } catch {
    const { sha256 } = await import('@noble/hashes/sha2.js');
    return hexOf(sha256(bytes));
  }
};

const shortEscapes: Record<string, string> = {
  '"': '\\"',
  '\\': '\\\\',
  '\b': '\\b',
  '\t': '\\t',
  '\n': '\\n',
  '\f': '\\f',
  '\r': '\\r',
};

const quoted = (text: string) => {
  const escaped = text.replace(
    /["\\\u0000-\u001f]|\p{Surrogate}/gu,
    sign => shortEscapes[sign] ?? `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`,
  );
  return `"${escaped}"`;
};

/** JSON that is the same for equal values, whoever writes it. Signatures are made of this text. */
export const canonicalJson = (value: unknown): string => {
  if (value === null || value === true || value === false) return String(value);
  if (typeof value === 'string') return quoted(value);
  if (typeof value === 'number') {
    if (!Number.isFinite(value)) throw new Error('canonicalJson: a number that is not finite');
    return String(value === 0 ? 0 : value);
  }
  if (Array.isArray(value)) return `[${value.map(item => canonicalJson(item ?? null)).join(',')}]`;
  if (typeof value !== 'object') throw new Error(`canonicalJson: cannot write a ${typeof value}`);
  const members = Object.entries(value)
    .filter(([, member]) => member !== undefined)
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([key, member]) => `${quoted(key)}:${canonicalJson(member)}`);
  return `{${members.join(',')}}`;
};

const without = (manifest: object, ...names: string[]) =>
  Object.fromEntries(Object.entries(manifest).filter(([name]) => !names.includes(name)));

/** The bytes that a pack manifest's signature is made of: all but the signature and what is held back. */
export const packSigningPayload = (manifest: object) =>
  utf8Encode(canonicalJson(without(manifest, 'signature', 'keyId', 'held')));

/** The bytes that a web bundle's signature is made of. The first line sets it apart from a pack manifest. */
export const webBundleSigningPayload = (manifest: object) =>
  utf8Encode(`penalty-web-bundle/1\n${canonicalJson(without(manifest, 'signature', 'keyId'))}`);
