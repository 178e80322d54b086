import { itemForBody, itemPackId, kitCompanions } from '../items/ids.ts';
import { splitLook } from '../items/look.ts';
import { outfitOf } from '../items/outfit-art.ts';
import type { SeatPlayer } from './seats.ts';
import { isBuiltInStadium, stadiumPackId } from './stadium-looks.ts';

export const armbandPack = itemPackId('armband');
export const celebrationsPack = 'celebration.clips';

/** The packs that are needed to show an item on a boy's or a girl's figure. */
export const packsOfItem = (item: string, girl = false) => {
  const cut = itemForBody(item, girl ? 'girl' : 'boy');
  return [cut, ...kitCompanions(cut)].map(itemPackId);
};

const packsOfSeat = (seat: SeatPlayer) => {
  const { ids, look } = splitLook(outfitOf(seat));
  const items = ids.flatMap(id => packsOfItem(id, look?.girl));
  return look?.tier === 'captain' ? [...items, armbandPack] : items;
};

/** The packs of all that a match shows, most important first. Downloads stop when the first kick begins. */
export const packsOfMatch = (seats: SeatPlayer[], stadiumModel: string): string[] => [
  ...(isBuiltInStadium(stadiumModel) ? [] : [stadiumPackId(stadiumModel)]),
  ...new Set(seats.flatMap(packsOfSeat)),
  celebrationsPack,
];
