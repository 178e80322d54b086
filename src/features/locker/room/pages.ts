import type { LockerPage, PageView, RoomController } from '../frame/controller.ts';
import { GEAR_FOLDERS, LOOKS_FOLDERS, type RailTab } from '../model/folders.ts';
import { hotTab } from './kits/hot-tab.ts';
import { kitPage } from './kits/kit-page.ts';
import { folderGrid } from './lists/folder-grid.ts';
import { folderPage, mergedFolderPage } from './lists/folder-page.ts';
import { itemsTab } from './lists/items-tab.ts';
import { otherPages } from './other-pages.ts';

type Built = PageView | Promise<PageView>;

const tabPages: Record<RailTab, (room: RoomController, page: { subTab?: string }) => Built> = {
  hot: hotTab,
  gear: room => folderGrid(room, 'gear', GEAR_FOLDERS),
  skins: room => otherPages.collection(room),
  items: itemsTab,
  looks: room => folderGrid(room, 'looks', LOOKS_FOLDERS),
};

export const buildPage = (room: RoomController, page: LockerPage): Built => {
  switch (page.kind) {
    case 'tab':
      return tabPages[page.tab](room, page);
    case 'folder':
      return page.folder === 'body' || page.folder === 'social'
        ? mergedFolderPage(room, page)
        : folderPage(room, page);
    case 'kit':
      return kitPage(room, page);
    case 'item':
      return otherPages.item(room, page);
    case 'text':
      return otherPages.text(room, page);
    case 'redeem':
      return otherPages.redeem(room, page);
    case 'armband':
    case 'lucky':
      return otherPages[page.kind](room);
  }
};
