// From what a player owns and tries on to the list that dresses his figure.
import { isFullBodyKit, isIconPowerup } from './items/ids.ts';
import { itemIdOf } from './items/models.ts';
import { slotOfItem } from './items/places.ts';
import type { LockerRecord } from './locker.ts';
import {
  encodeLook,
  type LookBearer,
  type LooseLook,
  lookOfLocker,
  lookOfPlayer,
  normaliseLook,
  type ShirtLook,
  splitLook,
} from './look.ts';

export type WornLocker = Pick<LockerRecord, 'body' | 'skin' | 'worn' | 'looks' | 'copies' | 'skins'>;

export type TryOnRequest = {
  ids?: readonly string[];
  /** Left out: `fullskin` when a full-body kit is tried, else `gear`. */
  kind?: 'gear' | 'skin' | 'fullskin';
  look?: LooseLook | null;
  bigHandId?: string | null;
};

export type OutfitArtOptions = {
  locker: WornLocker | null;
  /** Worn while there is no locker. */
  fallback?: readonly string[];
  showSkins?: boolean;
  showBigHand?: boolean;
  /** Only what is really worn, and gear tried on over it. */
  strictViewerBase?: boolean;
  tryOn?: TryOnRequest | null;
};

export type OutfitArt = {
  artIds: string[];
  /** What a dresser takes: the art ids and the look. */
  dressed: string[];
  look: ShirtLook | null;
  bigHandId: string | null;
  fullSkinActive: boolean;
  /** The locker's full-body skin would hide what is tried on, and is left off for now. */
  fullSkinTempHidden: boolean;
  shirtIsSkin: boolean;
};

type ItemRef = Parameters<typeof itemIdOf>[0];

const artIdsOf = (items: readonly ItemRef[]): string[] => items.flatMap(item => itemIdOf(item) ?? []);

/** Each added id takes the place of whatever held its slot. */
const mergeBySlot = (worn: readonly string[], added: readonly string[]): string[] =>
  added.reduce(
    (list, id) => {
      const slot = slotOfItem(id);
      const gives = (other: string) => (slot ? slotOfItem(other) === slot : other === id);
      const place = list.findIndex(gives);
      return list.filter(other => !gives(other)).toSpliced(place < 0 ? list.length : place, 0, id);
    },
    [...worn],
  );

export const wornArtIdsFromLocker = (
  locker: WornLocker | null,
  fallback: readonly string[] = [],
): string[] => {
  if (!locker) return artIdsOf(splitLook(fallback).ids);
  const live = locker.copies.filter(({ expired }) => !expired);
  const inSlots = [...Object.values(locker.worn), ...Object.values(locker.looks)].map(
    copy => live.find(({ id }) => id === copy)?.item,
  );
  const ids = artIdsOf(inSlots);
  return [
    ...new Set(ids.length > 0 ? ids : artIdsOf(live.filter(({ worn }) => worn).map(({ item }) => item))),
  ];
};

const setsMarks = ({ text, tier, number }: LooseLook) => Boolean(text || tier) || number !== undefined;
const setsBody = ({ girl, skin }: LooseLook) => girl !== undefined || skin !== undefined;

export const composeOutfitArt = ({
  locker,
  fallback = [],
  showSkins = true,
  showBigHand = false,
  strictViewerBase = false,
  tryOn,
}: OutfitArtOptions): OutfitArt => {
  const tried = artIdsOf(tryOn?.ids ?? []);
  const triedLook = tryOn?.look ?? {};
  const triedFullBody = tried.some(isFullBodyKit);
  const triedKit = tried.some(id => slotOfItem(id) === 'kit');
  const kind = triedFullBody ? 'fullskin' : (tryOn?.kind ?? 'gear');

  const skins = showSkins && !strictViewerBase && locker ? locker.skins : {};
  const fullSkin = artIdsOf([skins.fullskin?.art]);
  const ballSkin = artIdsOf([skins.ball?.art]);
  const base = wornArtIdsFromLocker(locker, fallback);
  let artIds: string[];
  let fullSkinActive = false;
  let fullSkinTempHidden = false;
  let shirtIsSkin: boolean;

  if (tried.length > 0 && kind === 'fullskin' && !strictViewerBase) {
    artIds = mergeBySlot(base, [...ballSkin, ...tried]);
    fullSkinActive = shirtIsSkin = true;
  } else {
    if (fullSkin.length > 0) {
      fullSkinTempHidden =
        tried.length > 0
          ? tried.some(id => slotOfItem(id) !== 'ball')
          : setsMarks(triedLook) || setsBody(triedLook);
      fullSkinActive = shirtIsSkin = !fullSkinTempHidden;
      artIds = mergeBySlot(base, fullSkinActive ? [...ballSkin, ...fullSkin] : ballSkin);
    } else {
      artIds = mergeBySlot(base, artIdsOf(Object.values(skins).map(skin => skin?.art)));
      shirtIsSkin = artIdsOf([skins.shirt?.art]).length > 0;
    }
    if (kind === 'gear' || !strictViewerBase) {
      artIds = mergeBySlot(artIds, tried);
      if (triedKit) shirtIsSkin = kind === 'skin' || triedLook.shirtSkin === true;
    }
  }

  const ownHands = showBigHand ? skins.bighand?.art : null;
  const bigHandId = (!strictViewerBase && [tryOn?.bigHandId, ownHands].find(isIconPowerup)) || null;

  const ownLook = locker ? lookOfLocker(locker, { showSkins: shirtIsSkin }) : splitLook(fallback).look;
  const body = { girl: triedLook.girl ?? ownLook?.girl, skin: triedLook.skin ?? ownLook?.skin };
  const shirt = (): LooseLook | null => {
    if (shirtIsSkin) return { shirtSkin: true };
    if (triedKit) return { ...triedLook, shirtSkin: false };
    return setsMarks(triedLook) ? { ...ownLook, ...triedLook, shirtSkin: false } : ownLook;
  };
  const look = normaliseLook({ ...shirt(), ...body });

  const dressed = [...artIds, ...encodeLook(look)];
  return { artIds, dressed, look, bigHandId, fullSkinActive, fullSkinTempHidden, shirtIsSkin };
};

/** What a locker's owner is seen in, skins included. */
export const wornArtIds = (locker: WornLocker | null): string[] => composeOutfitArt({ locker }).artIds;

/** The list that dresses a locker's owner. */
export const outfitOfLocker = (locker: WornLocker | null): string[] => [
  ...wornArtIds(locker),
  ...encodeLook(lookOfLocker(locker)),
];

export type OutfitBearer = LookBearer & { outfit?: readonly ItemRef[] | null };

/** The list that dresses somebody else: a person in the lobby, an opponent, a boss. */
export const outfitOf = (player: OutfitBearer | null | undefined): string[] =>
  player ? [...artIdsOf(player.outfit ?? []), ...encodeLook(lookOfPlayer(player))] : [];
