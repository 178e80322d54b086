/** The first 64 bits behind the point of a prime's root, which is where both hashes take their constants from. */
const rootFraction = (prime: number, degree: bigint) => {
  // The prime is scaled by 64 bits per degree, so its whole-number root is the real root times
  // 2^64. For prime 2 and degree 2 the target is 2^129, and the search ends at 1.414… times 2^64,
  // rounded down.
  const target = BigInt(prime) << (64n * degree);
  let low = 0n;
  // The root must lie below this bound at the start. The largest ones asked for are the square
  // root of 19 and the cube root of 409, both under 8, so the scaled root stays under 2^67.
  let high = 1n << 70n;
  while (high - low > 1n) {
    const middle = (low + high) >> 1n;
    if (middle ** degree <= target) low = middle;
    else high = middle;
  }
  // The whole part of the root sits above bit 63 and is cut off here.
  return BigInt.asUintN(64, low);
};

/**
 * SHA-256 needs just these halves, since its constants are the first 32 bits of the same
 * fractions. That lets both hashes share one table.
 */
const highHalves = (words: bigint[]) =>
  Int32Array.from(words, word => Number(BigInt.asIntN(32, word >> 32n)));
const lowHalves = (words: bigint[]) => Int32Array.from(words, word => Number(BigInt.asIntN(32, word)));

const findConstants = () => {
  const primes: number[] = [];
  // Dividing by the smaller primes is enough to recognise the next one. The 80th is 409.
  for (let n = 2; primes.length < 80; n++) if (primes.every(prime => n % prime !== 0)) primes.push(n);
  const squareRoots = primes.slice(0, 8).map(prime => rootFraction(prime, 2n));
  const cubeRoots = primes.map(prime => rootFraction(prime, 3n));
  return {
    startHigh: highHalves(squareRoots),
    startLow: lowHalves(squareRoots),
    stepHigh: highHalves(cubeRoots),
    stepLow: lowHalves(cubeRoots),
  };
};

/**
 * Both hashes read these arrays, so they copy the start values with slice before adding to them.
 */
let found: ReturnType<typeof findConstants> | undefined;
/** Finding them takes a phone a tenth of a second, and most starts have nothing to hash. */
const constants = () => {
  found ??= findConstants();
  return found;
};

/** The message with a one bit, zeros and its length in bits at the end of the last block. */
const padded = (bytes: Uint8Array, blockBytes: number) => {
  // The length field takes 8 bytes in a block of 64 and 16 in a block of 128.
  const lengthBytes = blockBytes / 8;
  // The extra 1 is the byte 0x80. With blocks of 64, 55 bytes still fit in one block (55 + 1 + 8 =
  // 64), while 56 bytes need two.
  const blocks = Math.ceil((bytes.length + 1 + lengthBytes) / blockBytes);
  const message = new Uint8Array(blocks * blockBytes);
  message.set(bytes);
  message[bytes.length] = 0x80;
  const view = new DataView(message.buffer);
  // DataView writes the high byte first, as both hashes require. In a 16-byte length field the
  // upper 8 bytes stay zero.
  view.setBigUint64(message.length - 8, BigInt(bytes.length) * 8n);
  return view;
};

const turn = (word: number, by: number) => (word >>> by) | (word << (32 - by));

export const sha256 = (bytes: Uint8Array): Uint8Array => {
  const { startHigh, stepHigh } = constants();
  const message = padded(bytes, 64);
  const state = startHigh.slice();
  const words = new Int32Array(64);
  for (let block = 0; block < message.byteLength; block += 64) {
    for (let i = 0; i < 16; i++) words[i] = message.getInt32(block + i * 4);
    for (let i = 16; i < 64; i++) {
      const [early, late] = [words[i - 15], words[i - 2]];
      const s0 = turn(early, 7) ^ turn(early, 18) ^ (early >>> 3);
      const s1 = turn(late, 17) ^ turn(late, 19) ^ (late >>> 10);
      // The sum of four words is exact as a number, and storing it in an Int32Array keeps its low
      // 32 bits.
      words[i] = words[i - 16] + s0 + words[i - 7] + s1;
    }
    let [a, b, c, d, e, f, g, h] = state;
    for (let i = 0; i < 64; i++) {
      const s1 = turn(e, 6) ^ turn(e, 11) ^ turn(e, 25);
      const t1 = (h + s1 + ((e & f) ^ (~e & g)) + stepHigh[i] + words[i]) | 0;
      const s0 = turn(a, 2) ^ turn(a, 13) ^ turn(a, 22);
      const t2 = (s0 + ((a & b) ^ (a & c) ^ (b & c))) | 0;
      // Each variable takes its neighbour's old value, so the moves must run from h down to a.
      h = g;
      g = f;
      f = e;
      e = (d + t1) | 0;
      d = c;
      c = b;
      b = a;
      a = (t1 + t2) | 0;
    }
    for (const [i, value] of [a, b, c, d, e, f, g, h].entries()) state[i] += value;
  }
  const hash = new DataView(new ArrayBuffer(32));
  for (const [i, word] of state.entries()) hash.setInt32(i * 4, word);
  return new Uint8Array(hash.buffer);
};

/**
 * Expects a sum of unsigned halves. 0x1_8000_0000 divided by 2^32 is 1.5, so the carry is 1.
 */
const carry = (low: number) => (low / 0x1_0000_0000) | 0;

/**
 * Words of 64 bits as two halves: whole manifests go through here, and big integers would take a weak phone seconds.
 * The low halves are added as plain numbers, whose overflow is the carry of the high ones.
 */
export const sha512 = (bytes: Uint8Array): Uint8Array => {
  const { startHigh, startLow, stepHigh, stepLow } = constants();
  const message = padded(bytes, 128);
  const high = startHigh.slice();
  const low = startLow.slice();
  const wordHigh = new Int32Array(80);
  const wordLow = new Int32Array(80);
  for (let block = 0; block < message.byteLength; block += 128) {
    for (let i = 0; i < 16; i++) {
      wordHigh[i] = message.getInt32(block + i * 8);
      wordLow[i] = message.getInt32(block + i * 8 + 4);
    }
    for (let i = 16; i < 80; i++) {
      const [eh, el, lh, ll] = [wordHigh[i - 15], wordLow[i - 15], wordHigh[i - 2], wordLow[i - 2]];
      const s0h = ((eh >>> 1) | (el << 31)) ^ ((eh >>> 8) | (el << 24)) ^ (eh >>> 7);
      const s0l = ((el >>> 1) | (eh << 31)) ^ ((el >>> 8) | (eh << 24)) ^ ((el >>> 7) | (eh << 25));
      // The rotations are by 19 and 61, the shift by 6. A turn of 61 is a swap of the halves and a
      // turn of 29, which is why the second term starts from the other half.
      const s1h = ((lh >>> 19) | (ll << 13)) ^ ((ll >>> 29) | (lh << 3)) ^ (lh >>> 6);
      const s1l = ((ll >>> 19) | (lh << 13)) ^ ((lh >>> 29) | (ll << 3)) ^ ((ll >>> 6) | (lh << 26));
      // `>>> 0` reads each half as unsigned. A negative half would make the sum too small and lose
      // a carry.
      const sum = (wordLow[i - 16] >>> 0) + (s0l >>> 0) + (wordLow[i - 7] >>> 0) + (s1l >>> 0);
      wordLow[i] = sum;
      wordHigh[i] = wordHigh[i - 16] + s0h + wordHigh[i - 7] + s1h + carry(sum);
    }
    let [ah, bh, ch, dh, eh, fh, gh, hh] = high;
    let [al, bl, cl, dl, el, fl, gl, hl] = low;
    for (let i = 0; i < 80; i++) {
      const s1h = ((eh >>> 14) | (el << 18)) ^ ((eh >>> 18) | (el << 14)) ^ ((el >>> 9) | (eh << 23));
      const s1l = ((el >>> 14) | (eh << 18)) ^ ((el >>> 18) | (eh << 14)) ^ ((eh >>> 9) | (el << 23));
      const choice = (el & fl) ^ (~el & gl);
      // Kept unreduced until the carry has gone into t1h. Five halves can carry up to 4.
      const t1 = (hl >>> 0) + (s1l >>> 0) + (choice >>> 0) + (stepLow[i] >>> 0) + (wordLow[i] >>> 0);
      const t1h = (hh + s1h + ((eh & fh) ^ (~eh & gh)) + stepHigh[i] + wordHigh[i] + carry(t1)) | 0;
      const t1l = t1 | 0;
      const s0h = ((ah >>> 28) | (al << 4)) ^ ((al >>> 2) | (ah << 30)) ^ ((al >>> 7) | (ah << 25));
      const s0l = ((al >>> 28) | (ah << 4)) ^ ((ah >>> 2) | (al << 30)) ^ ((ah >>> 7) | (al << 25));
      const majority = (al & bl) ^ (al & cl) ^ (bl & cl);
      const t2 = (s0l >>> 0) + (majority >>> 0);
      const t2h = (s0h + ((ah & bh) ^ (ah & ch) ^ (bh & ch)) + carry(t2)) | 0;
      // The right side is read in full before anything is assigned. The d pair has to wait until
      // the new e has been computed from it.
      [hh, hl, gh, gl, fh, fl] = [gh, gl, fh, fl, eh, el];
      const next = (dl >>> 0) + (t1l >>> 0);
      eh = (dh + t1h + carry(next)) | 0;
      el = next | 0;
      [dh, dl, ch, cl, bh, bl] = [ch, cl, bh, bl, ah, al];
      // The overflow of t2 is already counted in t2h, so the remainder is taken here to keep it
      // from being carried twice.
      const first = (t1l >>> 0) + (t2 % 0x1_0000_0000);
      ah = (t1h + t2h + carry(first)) | 0;
      al = first | 0;
    }
    for (const [i, [h, l]] of [
      [ah, al],
      [bh, bl],
      [ch, cl],
      [dh, dl],
      [eh, el],
      [fh, fl],
      [gh, gl],
      [hh, hl],
    ].entries()) {
      const sum = (low[i] >>> 0) + (l >>> 0);
      low[i] = sum;
      high[i] += h + carry(sum);
    }
  }
  const hash = new DataView(new ArrayBuffer(64));
  for (let i = 0; i < 8; i++) {
    hash.setInt32(i * 8, high[i]);
    hash.setInt32(i * 8 + 4, low[i]);
  }
  return new Uint8Array(hash.buffer);
};
