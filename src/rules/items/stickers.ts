/**
 * The sticker packs that are sold, with their price in cash. A new one is a row here; the type checker then asks for
 * its drawings (`art/pictures/stickers/characters.ts`) and its Persian name (`src/persian/sticker-packs.ts`).
 */
export const soldStickerPacks = [
  { id: 'stk_1', name: 'Classic Faces', cash: 0 },
  { id: 'stk_2', name: 'Animal Kingdom', cash: 60 },
  { id: 'stk_3', name: 'Robots', cash: 60 },
  { id: 'stk_4', name: 'Monsters', cash: 60 },
] as const;

export type StickerPackName = (typeof soldStickerPacks)[number]['name'];

export const stickersInPack = 10;

/** Stickers are numbered through all packs. */
export const stickerCount = soldStickerPacks.length * stickersInPack;

/** The file's name without its ending. */
export const stickerFile = (sticker: number) =>
  `sticker-${Math.floor(sticker / stickersInPack)}-${sticker % stickersInPack}`;
