import { itemForBody, itemPackId, kitCompanions } from '../items/ids.ts';
import { splitLook } from '../look.ts';
import { outfitOf } from '../outfit-art.ts';
import { isBuiltInStadium, stadiumPackId } from '../stadium-looks.ts';
import type { SeatPlayer } from './seats.ts';

export const armbandPack = itemPackId('armband');
export const celebrationsPack = 'celebration.clips';

/** What it takes to show an item on a girl or a boy. */
export const packsOfItem = (item: string, girl = false) => {
  const cut = itemForBody(item, girl ? 'girl' : 'boy');
  return [cut, ...kitCompanions(cut)].map(itemPackId);
};

const packsOfSeat = (seat: SeatPlayer) => {
  const { ids, look } = splitLook(outfitOf(seat));
  const items = ids.flatMap(id => packsOfItem(id, look?.girl));
  return look?.tier === 'captain' ? [...items, armbandPack] : items;
};

/** All that a match shows, the most missed first. From its first kick on nothing is downloaded any more. */
export const packsOfMatch = (seats: SeatPlayer[], stadiumModel: string): string[] => [
  ...(isBuiltInStadium(stadiumModel) ? [] : [stadiumPackId(stadiumModel)]),
  ...new Set(seats.flatMap(packsOfSeat)),
  celebrationsPack,
];
