// npm run look -- outfits: the 100 outfits and, as 101 to 138, the club sets, worn; 21 to a sheet
// npm run look -- outfits 46 60: only these; add `girl`, `back`, `low` for low detail or `clip=gk_ready`

import { encodeLook } from '../../../src/rules/items/look.ts';
import { officialClubSets, outfitCatalogue, outfitItems } from '../../../src/rules/items/outfits.ts';
import type { Cell } from '../../workshop/outfits.ts';
import { saveOutfitSheets } from '../outfit-sheets.ts';
import type { Place } from '../studio.ts';

const perSheet = 21;

const outfits: Place = async (studio, about) => {
  const all = [...outfitCatalogue, ...officialClubSets];
  const numbers = about.map(Number).filter(Boolean);
  const [from, to] = numbers.length > 0 ? [numbers[0], numbers.at(-1)!] : [1, all.length];
  const clip = about.find(word => word.startsWith('clip='))?.slice(5);
  const cells = all.slice(from - 1, to).map((set, place) => ({
    label: `${from + place} ${set.name}`,
    // Of several items for a slot the last is worn. Of a club's shirts that must be the first, so the list is
    // turned round.
    outfit: [...outfitItems(set).reverse(), ...encodeLook({ girl: about.includes('girl') })],
    turn: about.includes('back') ? 160 : 20,
    lod: about.includes('low'),
    ...(clip && { clip, share: 0.4 }),
  }));
  const sheets: Record<string, Cell[]> = {};
  for (let first = 0; first < cells.length; first += perSheet) {
    sheets[`outfits-${from + first}`] = cells.slice(first, first + perSheet);
  }
  await saveOutfitSheets(studio, sheets, 7);
};
export default outfits;
