import { api } from '../../net/api.ts';
import { currentLanguage, isolateRtlLines, translateName } from '../../text/index.ts';

export type StickerPack = { id: string; name: string; stickers: number[]; free: boolean };

type CelebrationsReply = {
  stickers?: {
    id: string;
    name: string;
    owned?: boolean;
    stickers?: number[];
    price?: { amount?: number };
  }[];
};

const stickerCount = 40;
const faceFiles = ['smile', 'angry', 'cry', 'proud'];

export const stickerPicture = (sticker: number | null | undefined): string | null =>
  Number.isInteger(sticker) && sticker! >= 0 && sticker! < stickerCount
    ? `./icons/stickers/sticker-${Math.floor(sticker! / 10)}-${sticker! % 10}.webp`
    : null;

export const facePicture = (face: number | null | undefined): string | null =>
  faceFiles[face ?? -1] ? `./icons/emoji/face-${faceFiles[face!]}-1.webp` : null;

export const ownedStickerPacks = (reply: CelebrationsReply): StickerPack[] =>
  (reply.stickers ?? [])
    .filter(({ owned }) => owned)
    .map(({ id, name, stickers = [], price }) => ({
      id,
      name,
      stickers: stickers.filter(sticker => stickerPicture(sticker) !== null),
      free: price?.amount === 0,
    }))
    .filter(({ stickers }) => stickers.length > 0);

const createStickerStore = (load: () => Promise<CelebrationsReply>) => {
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

const persianPackNames: { id: string; name: string; persian: string }[] = [
  { id: 'stk_1', name: 'Classic Faces', persian: 'چهره‌های کلاسیک' },
  { id: 'stk_2', name: 'Animal Kingdom', persian: 'قلمرو حیوانات' },
  { id: 'stk_3', name: 'Robots', persian: 'ربات‌ها' },
  { id: 'stk_4', name: 'Monsters', persian: 'هیولاها' },
];

export const stickerPackName = (packId: string, packName: string): string => {
  if (currentLanguage() !== 'fa') return packName;
  const translated = translateName(packName);
  if (translated !== packName) return isolateRtlLines(translated);
  const known =
    persianPackNames.find(({ name }) => name === packName) ??
    persianPackNames.find(({ id }) => id === packId);
  return isolateRtlLines(known?.persian ?? packName);
};
