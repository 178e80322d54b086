// Where the room opens, by what it is opened with.
import type { Locker } from '../model/copies.ts';
import {
  folderForCategory,
  folderOfItemId,
  isGlasses,
  RAIL_TABS,
  type RailTab,
  railTabOf,
} from '../model/folders.ts';
import type { LockerPage } from './controller.ts';

export type RoomArgs = { tab?: string; folder?: string; item?: string; shirt?: boolean; lesson?: 'firstKit' };

/** The tabs of the shop as it once was, which mails and links still name. */
const formerTabs = new Map<string | undefined, RailTab>([
  ['featured', 'hot'],
  ['clothes', 'gear'],
  ['collection', 'skins'],
]);

const pagesOfGoods = new Map<string | undefined, 'armband' | 'lucky'>([
  ['armband', 'armband'],
  ['luckybag', 'lucky'],
]);

/** The lowest page first. */
export const openingPages = ({ tab: named, folder, item }: RoomArgs): LockerPage[] => {
  const target = folderForCategory(folder ?? (item && folderOfItemId(item)), item);
  const asked = RAIL_TABS.find(tab => tab === named) ?? formerTabs.get(named);
  const fallback = folder ? railTabOf(folder) : item ? 'gear' : 'hot';
  const tab = target ? railTabOf(target.folder) : (asked ?? fallback);
  const pages: LockerPage[] = [
    { kind: 'tab', tab, ...(target?.folder === 'items' && { subTab: target.subTab }) },
  ];
  if (target && target.folder !== 'items' && target.folder !== 'skins')
    pages.push({ kind: 'folder', ...target });
  const kind = pagesOfGoods.get(item);
  return kind ? [...pages, { kind }] : pages;
};

/** The server's folder that lists the item whose page is to open; null when none is to. */
export const folderToSearch = ({ folder, item }: RoomArgs) => {
  if (!item || pagesOfGoods.has(item)) return null;
  return isGlasses({ id: item }) ? 'eyes' : (folder ?? folderOfItemId(item));
};

/** The shirt whose text is edited when none is named; empty when he has none. */
export const shirtToEdit = (locker: Locker) => {
  const running = locker?.copies.filter(({ slot, expired }) => slot === 'shirt' && !expired) ?? [];
  return locker?.worn.shirt ?? (running.find(({ mark }) => mark) ?? running[0])?.id ?? '';
};
