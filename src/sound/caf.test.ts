import { expect, test } from 'vitest';
import { encodeOpus } from '../../art/tools/sound/opus.ts';
import { cafFromOgg } from './caf.ts';

/** The chunks of a CAF file, by name. */
const chunksOf = (file: Buffer) => {
  const chunks: Record<string, Buffer> = {};
  for (let at = 8; at < file.length; ) {
    const size = Number(file.readBigInt64BE(at + 4));
    chunks[file.toString('latin1', at, at + 4)] = file.subarray(at + 12, at + 12 + size);
    at += 12 + size;
  }
  return chunks;
};

test('a sound keeps its packets and its exact length in the other kind of file', async () => {
  // Loud noise takes many bits. So packet sizes need two bytes, and packets go on in a second piece of their page.
  const length = 50_000;
  const noise = Float32Array.from({ length }, (_, index) => ((index * 7919) % 1009) / 1009 - 0.5);
  const ogg = Buffer.from(await encodeOpus(noise, { kilobits: 192 }));
  const file = Buffer.from(cafFromOgg(Uint8Array.from(ogg).buffer));
  expect(file.toString('latin1', 0, 4)).toBe('caff');

  const { desc, pakt, data } = chunksOf(file);
  expect([desc.readDoubleBE(0), desc.toString('latin1', 8, 12)]).toEqual([48_000, 'opus']);
  expect([desc.readUInt32BE(16), desc.readUInt32BE(20), desc.readUInt32BE(24)]).toEqual([0, 960, 1]);

  const [packets, valid] = [Number(pakt.readBigInt64BE(0)), Number(pakt.readBigInt64BE(8))];
  expect(valid).toBe(length);
  expect(pakt.readInt32BE(16) + valid + pakt.readInt32BE(20)).toBe(packets * 960);

  const sizes: number[] = [];
  let size = 0;
  for (const byte of pakt.subarray(24)) {
    size = size * 128 + (byte & 127);
    if (byte < 128) [size] = [0, sizes.push(size)];
  }
  expect(sizes).toHaveLength(packets);
  expect(Math.max(...sizes)).toBeGreaterThan(255);
  let at = 4;
  for (const size of sizes) {
    expect(ogg.includes(data.subarray(at, at + size))).toBe(true);
    at += size;
  }
  expect(at).toBe(data.length);
});
