/*
 * Turns sticker and face numbers into picture addresses and holds the sticker packs that the
 * player owns. A refresh asks for the celebrations, filters the reply and replaces the held list
 * in one step. Forgetting ends the current turn, so an answer still on its way for an earlier
 * player can't fill the list again.
 */
import { createLatest } from '../../base/latest.ts';
import { api } from '../../net/api.ts';
import { ownAddress } from '../../net/content/versions.ts';
import type { CelebrationState } from '../../rules/items/locker.ts';
import { stickerCount, stickerFile } from '../../rules/items/stickers.ts';

export type StickerPack = { id: string; name: string; stickers: number[]; free: boolean };

const faceFiles = ['smile', 'angry', 'cry', 'proud'];

export const stickerPicture = (sticker: number | null | undefined): string | null =>
  Number.isInteger(sticker) && sticker! >= 0 && sticker! < stickerCount
    ? ownAddress(`icons/stickers/${stickerFile(sticker!)}.webp`)
    : null;

/**
 * A missing face becomes index -1, which finds no entry and so gives null, as does 4, one past the
 * last.
 */
export const facePicture = (face: number | null | undefined): string | null =>
  faceFiles[face ?? -1] ? ownAddress(`icons/emoji/face-${faceFiles[face!]}-1.webp`) : null;

/**
 * Stickers without a picture go first, then packs left empty by that, so a pack in the result has
 * at least one sticker to show.
 */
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
  const players = createLatest();
  return {
    get packs() {
      return packs;
    },
    /** Loads the player's sticker packs. Never fails: without an answer the old ones are kept. */
    refresh(): Promise<StickerPack[]> {
      if (pending) return pending;
      const player = players.current();
      const run = load()
        .then(reply => {
          if (player.isLatest) packs = ownedStickerPacks(reply);
        })
        .catch(() => {})
        .then(() => {
          // After forget() a newer load may be pending, and an older one that ends late mustn't
          // clear it.
          if (pending === run) pending = null;
          return packs;
        });
      pending = run;
      return run;
    },
    forget() {
      // Makes isLatest false for a load under way. Clearing pending as well lets the next refresh
      // ask anew instead of joining that load.
      players.drop();
      packs = [];
      pending = null;
    },
  };
};

export const stickerPacks = createStickerStore(() => api.call('GET /celebrations'));

export const forgetChatPacks = (): void => stickerPacks.forget();
