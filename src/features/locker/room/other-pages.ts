// The pages that other folders build. Each one's script is loaded when the page is first opened.
import type { LockerPage, PageView, RoomController } from '../frame/controller.ts';

type Page<Kind> = Extract<LockerPage, { kind: Kind }>;

export const otherPages = {
  item: async (room: RoomController, { item }: Page<'item'>): Promise<PageView> =>
    (await import('../item/page.ts')).itemPage(room, item),
  collection: async (room: RoomController) => (await import('../collection/page.ts')).collectionFolder(room),
  async lucky(room: RoomController): Promise<PageView> {
    const { el, destroy } = (await import('../offers/lucky-box.ts')).luckyBoxPanel(room.game);
    return {
      el,
      destroy() {
        destroy();
        void room.refresh();
      },
    };
  },
  redeem: async (room: RoomController, page: Page<'redeem'>) =>
    (await import('../shirts/combine-page.ts')).combinePage(room, page),
  armband: async (room: RoomController) => (await import('../shirts/armband-page.ts')).armbandPage(room),
  text: async (room: RoomController, { copy }: Page<'text'>) =>
    (await import('../shirts/text-editor.ts')).textEditor(room, copy),
  /** `folder` is `others`, `gender`, `skin`, `celebrations` or `stickers`. */
  smallFolder: async (room: RoomController, folder: string) =>
    (await import('../small-folders/folders.ts')).smallFolder(room, folder),
};
