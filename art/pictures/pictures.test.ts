/*
 * Makes finished pictures through madeFile and checks in their pixels what the game's code relies
 * on: sizes, places in a grid and see-through edges. Each test goes through read, which unpacks a
 * picture and offers at for single pixels. The expected sizes, codes and file names come partly
 * from the game's own modules, so a change there can fail a test here.
 */
import sharp from 'sharp';
import { expect, it } from 'vitest';
import { stickerCount } from '../../src/rules/items/stickers.ts';
import { facePicture, stickerPicture } from '../../src/stores/chat/stickers.ts';
import { COUNTRY_CODES } from '../../src/ui/values/countries.ts';
import { brandArt } from '../../src/ui/widgets/brand.ts';
import { madeFile } from '../make.ts';

/**
 * ensureAlpha guarantees four channels, on which the steps of 4 in at depend; the fourth value is
 * the opacity.
 */
const read = async (file: string) => {
  const picture = sharp(await madeFile(file)).ensureAlpha();
  const { data, info } = await picture.raw().toBuffer({ resolveWithObject: true });
  const at = (x: number, y: number) => [
    ...data.subarray((y * info.width + x) * 4, (y * info.width + x) * 4 + 4),
  ];
  return { ...info, at };
};

it.each(Object.values(brandArt))('$file has the size that the page reserves for it', async art => {
  const { width, height } = await read(art.file);
  expect([width, height]).toEqual([art.width, art.height]);
});

it('has every flag where the game looks for it', async () => {
  const { width, height, at } = await read('flags/flags.webp');
  // Sixteen columns of 49 and fourteen rows of 32.
  expect([width, height]).toEqual([784, 448]);
  /** the flag's middle, each part in steps of 16 */
  const middle = (code: string) => {
    const cell = COUNTRY_CODES.indexOf(code);
    // Code number 20 is in column 4 of row 1, so its middle is at 4 * 49 + 24 = 220 and 32 + 16 =
    // 48. The coarse steps below absorb small colour errors from compression.
    return at((cell % 16) * 49 + 24, Math.floor(cell / 16) * 32 + 16)
      .slice(0, 3)
      .map(value => Math.round(value / 16));
  };
  const [white, green, gold] = [
    [16, 16, 16],
    [0, 8, 4],
    [16, 13, 0],
  ];
  const colours = { ie: white, jp: [12, 0, 3], it: white, sn: green, ua: gold, ws: [13, 1, 2] };
  for (const [code, colour] of Object.entries(colours)) expect(middle(code), code).toEqual(colour);
  for (const cell of [...COUNTRY_CODES, '?'].keys()) {
    expect(at((cell % 16) * 49, Math.floor(cell / 16) * 32)[3], COUNTRY_CODES[cell]).toBe(255);
  }
  expect(at(783, 447)[3]).toBe(0);
});

it('has an emblem for each club, with room around it', async () => {
  const { width, height, at } = await read('flags/emblems.webp');
  expect([width, height]).toEqual([528, 330]);
  for (let cell = 0; cell < 40; cell++) {
    const [left, top] = [(cell % 8) * 66, Math.floor(cell / 8) * 66];
    // There are 40 cells for 39 emblems, so the last one must be empty.
    expect(at(left + 33, top + 33)[3], `emblem ${cell}`).toBe(cell < 39 ? 255 : 0);
    for (let k = 0; k < 66; k++)
      expect(at(left + k, top)[3] + at(left, top + k)[3], `edge of ${cell}`).toBe(0);
  }
});

it('holds the pointing finger where the lesson lays it on the path', async () => {
  const { width, height, at } = await read('tutorial/hand.webp');
  const [x, y] = [Math.round(width * 0.37), Math.round(height * 0.1)];
  expect(at(x, y)[3]).toBe(255);
  // Slightly higher the picture must be almost clear, which pins the fingertip itself and not
  // merely some part of the hand.
  expect(at(x, y - Math.round(height * 0.05))[3]).toBeLessThan(40);
});

it('has a picture for every sticker and face that the chat can send', async () => {
  const asked = [...Array(stickerCount).keys()]
    .map(stickerPicture)
    .concat([...Array(4).keys()].map(facePicture));
  for (const file of asked) expect((await read(file!)).width, file!).toBe(256);
});
