import { itemId, itemIdRange } from './ids.ts';

export type LikeGroup =
  | 'clubKeeper'
  | 'nationKeeper'
  | 'kitPart'
  | 'setHead'
  | 'setShirt'
  | 'setGloves'
  | 'setBoots'
  | 'specialBall'
  | 'plainBall'
  | 'costumeShirt'
  | 'headwear'
  | 'hairstyle'
  | 'makeup';

export type ItemLike = { like: string; group: LikeGroup };

const allLike = (group: LikeGroup, ids: string[], like: string) =>
  ids.map((id): [string, ItemLike] => [id, { like, group }]);

/** Goalkeepers' shirts. Their numbers follow each other, and each has the terms of its team's home shirt. */
const keepers = (group: LikeGroup, first: number, homeShirts: number[]) =>
  homeShirts.flatMap((home, k) => allLike(group, [itemId('kit', first + k)], itemId('kit', home)));

/** Items without a price and level of their own, each with the item whose terms it takes. */
export const itemLikes: ReadonlyMap<string, Readonly<ItemLike>> = new Map([
  ...keepers('clubKeeper', 308, [233, 238, 246, 248, 253, 255, 261, 257, 259, 263]),
  ...keepers('nationKeeper', 291, [55, 51, 26, 36, 18, 37, 25, 29, 27, 23, 30, 110, 24, 35, 32, 38, 31]),
  ...allLike('kitPart', ['kit-361'], 'kit-360'),
  ...allLike('setHead', ['hair-124', 'hair-125'], 'hair-084'),
  ...allLike('setShirt', ['kit-176', 'kit-177'], 'kit-136'),
  ...allLike('setGloves', ['glove-068', 'glove-069'], 'glove-031'),
  ...allLike('setBoots', ['boot-074', 'boot-075'], 'boot-034'),
  ...allLike('specialBall', ['ball-041'], 'ball-035'),
  ...allLike('plainBall', itemIdRange('ball', 25, 29), 'ball-013'),
  ...allLike('costumeShirt', ['kit-105', 'kit-116', 'kit-183'], 'kit-098'),
  ...allLike('headwear', ['hair-082'], 'hair-081'),
  ...allLike('hairstyle', itemIdRange('hair', 147, 151), 'hair-022'),
  ...allLike('makeup', itemIdRange('makeup', 1, 5), 'makeup-009'),
]);
