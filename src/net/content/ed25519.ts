/*
 * Checks Ed25519 signatures with bigint arithmetic modulo `p`. `verifyEd25519` decodes the key to
 * a curve point, hashes the first half of the signature, the key and the message to a number, and
 * computes from these what that first half should be. Points keep four coordinates while they are
 * added, so the inversion waits until `encode`.
 */
import { sha512 } from './hashes.ts';

/** The field and the group of the curve, as RFC 8032 names them. */
const p = 2n ** 255n - 19n;
const L = 2n ** 252n + 27742317777372353535851937790883648493n;
const d = 37095705934669439343138083508754565189542113879843219016388785533085940283555n;
const rootOfMinusOne = 19681161376707505956807079304988542015446066515923890162744021073123829784752n;

/**
 * The remainder of a negative bigint is negative: -3n % 5n gives -3n, which becomes 2n here.
 * Comparisons and parity tests rely on results from 0 to `by` - 1.
 */
const mod = (value: bigint, by = p) => {
  const rest = value % by;
  return rest < 0n ? rest + by : rest;
};

/**
 * Squares and multiplies along the bits of the exponent, lowest first. For 3 to the 5th, binary
 * 101, it multiplies 3 by 81 and skips 9.
 */
const power = (base: bigint, exponent: bigint) => {
  let result = 1n;
  let square = mod(base);
  for (let rest = exponent; rest > 0n; rest >>= 1n) {
    if (rest & 1n) result = mod(result * square);
    square = mod(square * square);
  }
  return result;
};

/** x = X/Z, y = Y/Z and T = XY/Z: points are added without dividing. */
type Point = [X: bigint, Y: bigint, Z: bigint, T: bigint];

const add = ([X1, Y1, Z1, T1]: Point, [X2, Y2, Z2, T2]: Point): Point => {
  const a = mod((Y1 - X1) * (Y2 - X2));
  const b = mod((Y1 + X1) * (Y2 + X2));
  const c = mod(2n * d * mod(T1 * T2));
  const e = mod(2n * Z1 * Z2);
  const [h, g, f, i] = [b - a, e + c, e - c, b + a];
  return [mod(h * f), mod(g * i), mod(f * g), mod(h * i)];
};

const times = (scalar: bigint, point: Point): Point => {
  // This is the neutral point, so a scalar of 0 returns it unchanged. `add` also works for equal
  // points, which is why it can double.
  let sum: Point = [0n, 1n, 1n, 0n];
  let double = point;
  for (let rest = scalar; rest > 0n; rest >>= 1n) {
    if (rest & 1n) sum = add(sum, double);
    double = add(double, double);
  }
  return sum;
};

/**
 * The lowest byte comes first: [1, 2] is 1 + 2 * 256 = 513.
 */
const readNumber = (bytes: Uint8Array) =>
  bytes.reduceRight((value, byte) => (value << 8n) | BigInt(byte), 0n);

/** The x that belongs to y, or null where the curve has no such point. */
const xOf = (y: bigint, odd: bigint): bigint | null => {
  const u = mod(y * y - 1n);
  const v = mod(d * y * y + 1n);
  const v3 = mod(v * v * v);
  // This gives a root of u/v or of -u/v, if either exists. `check` tells which: -u is mended with
  // the root of -1, and anything else means there is no such point.
  let x = mod(u * v3 * power(mod(u * v3 * v3 * v), (p - 5n) / 8n));
  const check = mod(v * x * x);
  if (check === mod(-u)) x = mod(x * rootOfMinusOne);
  else if (check !== u) return null;
  if (x === 0n && odd === 1n) return null;
  // `p` is odd, so x and p - x differ in parity and exactly one of them fits the wanted bit.
  return (x & 1n) === odd ? x : p - x;
};

const decode = (bytes: Uint8Array): Point | null => {
  const value = readNumber(bytes);
  const y = value & (2n ** 255n - 1n);
  // The top bit holds the parity of x and the other 255 bits hold y. A y of `p` or more would be a
  // second spelling of a smaller one.
  if (y >= p) return null;
  const x = xOf(y, value >> 255n);
  return x === null ? null : [x, y, 1n, mod(x * y)];
};

const encode = ([X, Y, Z]: Point): Uint8Array => {
  // Raising to p - 2 gives the inverse modulo `p`, which turns X and Y back into plain x and y.
  const scale = power(Z, p - 2n);
  let value = mod(Y * scale) | ((mod(X * scale) & 1n) << 255n);
  return Uint8Array.from({ length: 32 }, () => {
    const byte = Number(value & 255n);
    value >>= 8n;
    return byte;
  });
};

const baseX = 15112221349535400772501151409588531511454012693041857206046113283949847762202n;
const baseY = 46316835694926478169428394003475163141307993866256225615783033603165251855960n;
const basePoint: Point = [baseX, baseY, 1n, mod(baseX * baseY)];

/** True when the owner of the key has signed the message. Whatever is malformed is simply not signed. */
export const verifyEd25519 = (publicKey: Uint8Array, message: Uint8Array, signature: Uint8Array): boolean => {
  if (publicKey.length !== 32 || signature.length !== 64) return false;
  const key = decode(publicKey);
  const r = signature.subarray(0, 32);
  const s = readNumber(signature.subarray(32));
  if (!key || !decode(r) || s >= L) return false;
  const signed = new Uint8Array(64 + message.length);
  signed.set(r);
  signed.set(publicKey, 32);
  signed.set(message, 64);
  const k = mod(readNumber(sha512(signed)), L);
  const [X, Y, Z, T] = key;
  // Negating X and T negates the key's point, so this sum is s times the base point minus k times
  // the key. For a valid signature it encodes to the same 32 bytes as `r`.
  const expected = encode(add(times(s, basePoint), times(k, [mod(-X), Y, Z, mod(-T)])));
  return expected.reduce((difference, byte, index) => difference | (byte ^ r[index]), 0) === 0;
};
