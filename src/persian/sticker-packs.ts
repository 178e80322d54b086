/*
 * Maps each English sticker pack name, used as the key, to Persian.
 */
import type { StickerPackName } from '../rules/items/stickers.ts';

export const stickerPackNames: Record<StickerPackName, string> = {
  'Classic Faces': 'چهره‌های کلاسیک',
  'Animal Kingdom': 'قلمرو حیوانات',
  Robots: 'ربات‌ها',
  Monsters: 'هیولاها',
};
