// Older iPhones can decode Opus only in Apple's own CAF files, and not in Ogg files. This puts the packets of an
// Ogg file into a CAF file.

const ascii = (bytes: Uint8Array, from: number, to: number) =>
  String.fromCharCode(...bytes.subarray(from, to));

const viewOf = ({ buffer, byteOffset, byteLength }: Uint8Array) =>
  new DataView(buffer, byteOffset, byteLength);

const joined = (parts: readonly Uint8Array[]) => {
  const whole = new Uint8Array(parts.reduce((sum, { length }) => sum + length, 0));
  let at = 0;
  for (const part of parts) {
    whole.set(part, at);
    at += part.length;
  }
  return whole;
};

/** The packets of an Ogg file, and the samples up to its end. */
const readOgg = (file: Uint8Array) => {
  const packets: Uint8Array[] = [];
  let samples = 0;
  let begun: Uint8Array[] = [];
  for (let page = 0; page < file.length; ) {
    if (ascii(file, page, page + 4) !== 'OggS') throw new Error(`No page of an Ogg file begins at ${page}.`);
    samples = Number(viewOf(file).getBigUint64(page + 6, true));
    const sizes = file.subarray(page + 27, page + 27 + file[page + 26]!);
    let at = page + 27 + sizes.length;
    for (const size of sizes) {
      begun.push(file.subarray(at, at + size));
      at += size;
      if (size === 255) continue; // The packet goes on, maybe on the next page.
      packets.push(joined(begun));
      begun = [];
    }
    page = at;
  }
  return { packets, samples };
};

const bytesOf = ({ buffer, byteOffset }: DataView) => new Uint8Array(buffer, byteOffset);

/** A size in bytes of 7 bits each, the highest first. All but the last have their eighth bit set. */
const sizeBytes = (size: number): number[] =>
  size < 128 ? [size] : [...sizeBytes(size >> 7).map(byte => byte | 128), size & 127];

const chunk = (name: string, size: number, fill: (view: DataView) => void) => {
  const bytes = new Uint8Array(12 + size);
  bytes.set([...name].map(letter => letter.charCodeAt(0)));
  viewOf(bytes).setBigInt64(4, BigInt(size));
  fill(new DataView(bytes.buffer, 12));
  return bytes;
};

const rate = 48_000;
const opusTag = 0x6f707573;

/** How many samples a packet holds, by its first byte. All packets of one file hold the same number. */
const samplesIn = ([kind = 0]: Uint8Array) => {
  const setting = kind >> 3;
  if (setting >= 16) return 120 << (setting & 3);
  if (setting >= 12) return 480 << (setting & 1);
  return [480, 960, 1920, 2880][setting & 3]!;
};

/**
 * Puts an Opus sound from an Ogg file into a CAF file. Each packet must hold one frame, as in the game's own
 * sounds.
 */
export const cafFromOgg = (ogg: ArrayBuffer): ArrayBuffer => {
  const { packets, samples } = readOgg(new Uint8Array(ogg));
  const [head, , ...sound] = packets;
  if (!head || !sound[0] || ascii(head, 0, 8) !== 'OpusHead') throw new Error('This Ogg file holds no Opus.');
  const channels = head[9]!;
  const skipped = viewOf(head).getUint16(10, true);
  const each = samplesIn(sound[0]);
  const table = sound.flatMap(({ length }) => sizeBytes(length));
  const bytes = joined(sound);

  return joined([
    Uint8Array.of(0x63, 0x61, 0x66, 0x66, 0, 1, 0, 0), // caff, version 1
    chunk('desc', 32, view => {
      view.setFloat64(0, rate);
      view.setUint32(8, opusTag);
      view.setUint32(20, each);
      view.setUint32(24, channels);
    }),
    chunk('pakt', 24 + table.length, view => {
      view.setBigInt64(0, BigInt(sound.length));
      view.setBigInt64(8, BigInt(samples - skipped));
      view.setInt32(16, skipped);
      view.setInt32(20, sound.length * each - samples);
      bytesOf(view).set(table, 24);
    }),
    // The chunk begins with the number of its edits.
    chunk('data', 4 + bytes.length, view => bytesOf(view).set(bytes, 4)),
  ]).buffer;
};
