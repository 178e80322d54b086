// Items that belong to a group although neither their record nor an outfit says so.
import { itemIdRange } from './ids.ts';

export const fashionKits = new Set([...itemIdRange('kit', 67, 72), ...itemIdRange('kit', 74, 76)]);

/** The two OG kits whose stats and prices are those of club kits. */
export const ogClubKits = new Set(['kit-144', 'kit-145']);
export const ogLegacyNumbers = new Set([515, 517, 518, 531]);

export const furtherClubKits = new Set(['kit-020', 'kit-021', 'kit-361']);
/** The outfit of the only club that has no official set. */
export const unofficialClubOutfit = 'outfit-020';

export const fixedStatBalls = new Set(['ball-114', 'ball-121', 'ball-122']);

export const costumeGear = new Set([
  ...itemIdRange('boot', 104, 111),
  ...itemIdRange('glove', 85, 92),
  ...itemIdRange('glove', 155, 156),
  ...itemIdRange('ball', 38, 43),
  'ball-035',
  'ball-061',
  ...fixedStatBalls,
]);

/** The parts of the two costumes that aren't listed as outfits, by the costume's kit. */
export const costumeSetParts: Readonly<Record<string, readonly string[]>> = {
  'kit-176': ['hair-124', 'glove-068', 'boot-074'],
  'kit-177': ['hair-125', 'glove-069', 'boot-075'],
};
