import { api } from '../../net/api.ts';
import type { CelebrationState } from '../../rules/locker.ts';

export type StickerPack = { id: string; name: string; stickers: number[]; free: boolean };

const stickerCount = 40;
const faceFiles = ['smile', 'angry', 'cry', 'proud'];

export const stickerPicture = (sticker: number | null | undefined): string | null =>
  Number.isInteger(sticker) && sticker! >= 0 && sticker! < stickerCount
    ? `./icons/stickers/sticker-${Math.floor(sticker! / 10)}-${sticker! % 10}.webp`
    : null;

export const facePicture = (face: number | null | undefined): string | null =>
  faceFiles[face ?? -1] ? `./icons/emoji/face-${faceFiles[face!]}-1.webp` : null;

const ownedStickerPacks = (reply: CelebrationState): StickerPack[] =>
  reply.stickers
    .filter(({ owned }) => owned)
    .map(({ id, name, stickers, price }) => ({
      id,
      name,
      stickers: stickers.filter(sticker => stickerPicture(sticker) !== null),
      free: price.amount === 0,
    }))
    .filter(({ stickers }) => stickers.length > 0);

const createStickerStore = (load: () => Promise<CelebrationState>) => {
  let packs: StickerPack[] = [];
  let pending: Promise<StickerPack[]> | null = null;
  let generation = 0;
  return {
    get packs() {
      return packs;
    },
    /** Never fails: without an answer the packs stay as they are. */
    refresh(): Promise<StickerPack[]> {
      if (pending) return pending;
      const asked = generation;
      const run = load()
        .then(reply => {
          if (asked === generation) packs = ownedStickerPacks(reply);
        })
        .catch(() => {})
        .then(() => {
          if (pending === run) pending = null;
          return packs;
        });
      pending = run;
      return run;
    },
    forget() {
      generation++;
      packs = [];
      pending = null;
    },
  };
};

export const stickerPacks = createStickerStore(() => api.call('GET /celebrations'));

export const forgetChatPacks = (): void => stickerPacks.forget();
