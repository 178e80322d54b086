// One picture with sixteen fans in a row, photographed from models. Guests' shirts are coloured by the game, those of
// the home crowd here.
import sharp from 'sharp';
import { hex, toByte, toLinear } from '../tools/colour.ts';
import { photograph } from '../tools/photo.ts';
import { finished, type Painting } from '../tools/relief.ts';
import { type Fan, fanModel } from './fan-model.ts';
import { type Hat, hats } from './hats.ts';

export const fanCount = 16;
const fanSize = { width: 128, height: 352 };
/** metres that a fan takes in the stands */
export const fanWidth = 0.55;
export const fanHeight = (fanWidth / fanSize.width) * fanSize.height;

const fans: Fan[] = [
  { skin: '#F2BE95', hair: '#6B4226', cut: 'swept', pose: 'up', turn: 4, trousers: '#2C3E66' },
  { skin: '#8E5A3A', hair: '#241A18', cut: 'curls', pose: 'cheer', turn: -10, trousers: '#4A4F5E' },
  { skin: '#F7CFA9', hair: '#E2A33C', cut: 'tied', pose: 'wave', turn: 8, trousers: '#26303F', girl: true },
  { skin: '#E0A477', hair: '#2A1D18', cut: 'cropped', pose: 'scarf', turn: 0, trousers: '#6A4D3C' },
  { skin: '#F5C7A0', hair: '#C24E24', cut: 'swept', pose: 'fists', turn: 12, trousers: '#2C3E66' },
  { skin: '#6E4430', hair: '#1B1412', cut: 'cropped', pose: 'up', turn: -6, trousers: '#4A4F5E' },
  { skin: '#EDB68C', hair: '#3A2A22', cut: 'long', pose: 'call', turn: 6, trousers: '#26303F', girl: true },
  { skin: '#F6CCA8', hair: '#F0C75A', cut: 'cropped', pose: 'clap', turn: -12, trousers: '#6A4D3C', quiet: true },
  { skin: '#C98B5E', hair: '#2A1D18', cut: 'swept', pose: 'cheer', turn: 8, trousers: '#2C3E66' },
  { skin: '#F3C39B', hair: '#D8D8E0', cut: 'cropped', pose: 'fists', turn: -4, trousers: '#4A4F5E' },
  { skin: '#A96D48', hair: '#1D1512', cut: 'tied', pose: 'up', turn: -8, trousers: '#26303F', girl: true },
  { skin: '#F4C49C', hair: '#7A4A2A', cut: 'long', pose: 'scarf', turn: 0, trousers: '#6A4D3C', girl: true },
  { skin: '#7C4E36', hair: '#1B1412', cut: 'curls', pose: 'clap', turn: 10, trousers: '#2C3E66', girl: true },
  { skin: '#EEB98F', hair: '#4A2E1E', cut: 'cropped', pose: 'wave', turn: -8, trousers: '#4A4F5E' },
  { skin: '#F8D2AE', hair: '#A8552A', cut: 'tied', pose: 'clap', turn: 6, trousers: '#26303F', girl: true, quiet: true },
  { skin: '#DDA071', hair: '#2B1C16', cut: 'cropped', pose: 'cheer', turn: -6, trousers: '#6A4D3C' },
]; // biome-ignore format: a table

/** Hats that some fans wear when the club has none of its own. */
const ownHats: Record<number, ['knitted' | 'cap', string, string]> = {
  3: ['knitted', '#2F7BE8', '#FFFFFF'],
  5: ['cap', '#35B6E6', '#F4F4F8'],
  9: ['knitted', '#28A866', '#FFE27A'],
  13: ['cap', '#E8452F', '#FFFFFF'],
  15: ['knitted', '#8A4FE0', '#FFFFFF'],
};

/** The home crowd wears its own few colours, and most of it the same hat: from afar they must read as one crowd. */
export type Club = { shirts: string[]; hat?: Hat };

const hatOf = (k: number, club?: Club) => {
  if (club?.hat) return k % 4 === 2 ? undefined : hats[club.hat]();
  const own = ownHats[k];
  if (!own) return undefined;
  return hats[own[0]](club ? club.shirts[k % club.shirts.length] : own[1], club ? '#E8E4DC' : own[2]);
};

/** White light, so that the shirts keep their colours. */
const light = {
  sun: [-0.5, 0.75, 0.7] as [number, number, number],
  sunColour: [0.62, 0.62, 0.62] as [number, number, number],
  sky: [0.62, 0.62, 0.62] as [number, number, number],
  ground: [0.3, 0.3, 0.3] as [number, number, number],
  rim: [0, 0, 0] as [number, number, number],
};

/**
 * Gives the magenta of the shirts another colour, or makes it even again: the game knows it only where shade and white
 * seams haven't changed it.
 */
const dyed = ({ width, height, data }: Painting, shirt: string | null): Painting => {
  const dye = shirt && hex(shirt).map(share => toLinear[Math.round(share * 255)]);
  const colours = data.slice();
  for (let at = 0; at < data.length; at += 4) {
    const [red, green, blue] = data.subarray(at, at + 3);
    if (data[at + 3] < 0.5 || green > 0.35 * Math.min(red, blue) || Math.abs(red - blue) > 0.4 * red)
      continue;
    const bright = toLinear[Math.round(Math.min(1, Math.max(0.36, red, blue)) * 255)];
    for (let k = 0; k < 3; k++)
      colours[at + k] = dye ? toByte(dye[k] * bright * 1.12) / 255 : k === 1 ? 0 : toByte(bright) / 255;
  }
  return { width, height, data: colours };
};

const finer = 2;

const drawFan = async (k: number, scale: number, club?: Club) => {
  const size = { width: fanSize.width * scale, height: fanSize.height * scale };
  const model = await fanModel(fans[k], hatOf(k, club));
  const photo = photograph(
    [model],
    { from: [0, 1.2, 24], to: [0, 1.2, 0], degrees: 5.82 },
    { width: size.width * finer, height: size.height * finer },
    light,
  );
  const shirt = club ? club.shirts[[0, 1, 0, 0, 2, 0, 1][k % 7] % club.shirts.length] : null;
  return finished(dyed(photo, shirt), finer);
};

/** With a club's colours it is smaller. */
export const fansPicture = async (club?: Club): Promise<Uint8Array> => {
  const scale = club ? 0.75 : 1;
  const [wide, width, height] = [
    fanSize.width * scale,
    fanSize.width * fanCount * scale,
    fanSize.height * scale,
  ];
  // A colour lies under the transparent part too, so that no black rim shows when the picture is drawn small.
  const under = hex(club ? club.shirts[0] : '#6B5548').map(share => share * (club ? 190 : 255));
  const pixels = new Uint8Array(width * height * 4);
  for (let k = 0; k < fanCount; k++) {
    const drawn = await drawFan(k, scale, club);
    for (let y = 0; y < height; y++) {
      for (let x = 0; x < wide; x++) {
        const [from, to] = [(y * wide + x) * 4, (y * width + k * wide + x) * 4];
        const cover = drawn[from + 3] / 255;
        for (let part = 0; part < 3; part++)
          pixels[to + part] = drawn[from + part] * cover + under[part] * (1 - cover);
        pixels[to + 3] = drawn[from + 3];
      }
    }
  }
  const picture = sharp(Buffer.from(pixels), { raw: { width, height, channels: 4 } });
  return picture.webp({ quality: 86, alphaQuality: 80, exact: true }).toBuffer();
};
