// The pages that are built outside the room. Each loads when it is first opened.
import { textCatalogue } from '../../../text/index.ts';
import type { LockerPage, PageView, RoomController } from './controller.ts';
import { emptyBox } from './parts.ts';

type Page<Kind> = Extract<LockerPage, { kind: Kind }>;

const notBuilt = async (): Promise<PageView> => ({ el: emptyBox(textCatalogue.locker.emptyFolder) });

export const otherPages = {
  item: async (room: RoomController, { item }: Page<'item'>): Promise<PageView> =>
    (await import('../item/page.ts')).itemPage(room, item),
  collection: (_room: RoomController) => notBuilt(),
  lucky: (_room: RoomController) => notBuilt(),
  redeem: (_room: RoomController, _page: Page<'redeem'>) => notBuilt(),
  armband: (_room: RoomController) => notBuilt(),
  text: (_room: RoomController, _page: Page<'text'>) => notBuilt(),
  /** `others`, `gender`, `skin`, `celebrations` or `stickers`. */
  looks: (_room: RoomController, _folder: string) => notBuilt(),
};
