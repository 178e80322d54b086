// Which pages the room opens with.

import type { LockerPage } from '../frame/controller.ts';
import type { Locker } from '../model/copies.ts';
import {
  folderForCategory,
  folderOfItemId,
  isGlasses,
  RAIL_TABS,
  type RailTab,
  railTabOf,
} from '../model/folders.ts';

export type RoomArgs = { tab?: string; folder?: string; item?: string; shirt?: boolean; lesson?: 'firstKit' };

/** Older names of the tabs, which mails and links still use. */
const formerTabs = new Map<string | undefined, RailTab>([
  ['featured', 'hot'],
  ['clothes', 'gear'],
  ['collection', 'skins'],
]);

/** Items with a page of their own in the room. */
const ownPages = new Map<string | undefined, 'armband' | 'lucky'>([
  ['armband', 'armband'],
  ['luckybag', 'lucky'],
]);

/** The pages to open, from the lowest to the one on top. */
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
  const kind = ownPages.get(item);
  return kind ? [...pages, { kind }] : pages;
};

/** The server's folder that lists the item whose page is to open; null when no such page is asked for. */
export const folderToSearch = ({ folder, item }: RoomArgs) => {
  if (!item || ownPages.has(item)) return null;
  return isGlasses({ id: item }) ? 'eyes' : (folder ?? folderOfItemId(item));
};

/** The id of the shirt whose text is edited when none is named; empty when the player has no shirt. */
export const shirtToEdit = (locker: Locker) => {
  const running = locker?.copies.filter(({ slot, expired }) => slot === 'shirt' && !expired) ?? [];
  return locker?.worn.shirt ?? (running.find(({ mark }) => mark) ?? running[0])?.id ?? '';
};
