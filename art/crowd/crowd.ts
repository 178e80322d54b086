// The fans of one stadium. Those far from the match goal wear painted shirts: when the game colours shirts itself, it
// can't tell them from faces that are drawn very small.
import sharp from 'sharp';
import type { Part, Picture } from '../tools/gltf.ts';
import type { Mesh } from '../tools/mesh.ts';
import { type CardRow, crowdCards, shadeFeet } from './cards.ts';
import { fanCount, fanSize, fansPixels } from './fans.ts';

const farFrom = 44;

const ownPicture = async (): Promise<Picture> => {
  const raw = { width: fanSize.width * fanCount, height: fanSize.height, channels: 4 as const };
  const small = sharp(Buffer.from(await fansPixels(true)), { raw }).resize(1024, 176);
  return { name: 'fans', bytes: await small.webp({ quality: 84, alphaQuality: 90, exact: true }).toBuffer() };
};

export const crowdParts = async (
  rows: CardRow[],
  light: Picture,
  lit: (cards: Mesh) => Mesh,
): Promise<Part[]> => {
  const picture = await ownPicture();
  const isFar = ({ line }: CardRow) => line.reduce((sum, [, , z]) => sum + z / line.length, 0) > farFrom;
  const part = (name: string, material: string, cards: CardRow[]): Part => ({
    name,
    mesh: shadeFeet(lit(crowdCards(cards))),
    surface: {
      name: material,
      picture,
      light,
      unlit: true,
      alpha: 'MASK',
      alphaCutoff: 0.5,
      doubleSided: true,
    },
  });
  return [
    part(
      'stadium_crowd',
      'mat_crowd',
      rows.filter(row => !isFar(row)),
    ),
    part('stadium_crowd_far', 'mat_crowd_far', rows.filter(isFar)),
  ];
};
