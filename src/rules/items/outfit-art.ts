// Works out the list of ids that dresses a figure, from what the player owns and what they try on.
import { isFullBodyKit, isIconPowerup } from './ids.ts';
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
import { itemIdOf } from './models.ts';
import { slotOfItem } from './places.ts';

export type WornLocker = Pick<LockerRecord, 'body' | 'skin' | 'worn' | 'looks' | 'copies' | 'skins'>;

export type TryOnRequest = {
  ids?: readonly string[];
  /** If it is missing: `fullskin` for a kit that covers the whole figure, else `gear`. */
  kind?: 'gear' | 'skin' | 'fullskin';
  look?: LooseLook | null;
  bigHandId?: string | null;
};

export type OutfitArtOptions = {
  locker: WornLocker | null;
  /** Worn as long as there is no locker. */
  fallback?: readonly string[];
  showSkins?: boolean;
  showBigHand?: boolean;
  /** Shows only what is really worn, with gear that is tried on over it. */
  strictViewerBase?: boolean;
  tryOn?: TryOnRequest | null;
};

export type OutfitArt = {
  artIds: string[];
  /** The art ids and the look, as a `FigureDresser` takes them. */
  dressed: string[];
  look: ShirtLook | null;
  bigHandId: string | null;
  fullSkinActive: boolean;
  /** The player's full skin is left off for now, as it would hide what is tried on. */
  fullSkinTempHidden: boolean;
  shirtIsSkin: boolean;
};

type ItemRef = Parameters<typeof itemIdOf>[0];

const artIdsOf = (items: readonly ItemRef[]): string[] => items.flatMap(item => itemIdOf(item) ?? []);

/** Adds ids to a list. Each one replaces the item that held its slot. */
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

type Covered = Pick<OutfitArt, 'artIds' | 'fullSkinActive' | 'fullSkinTempHidden' | 'shirtIsSkin'>;

const plain = { fullSkinActive: false, fullSkinTempHidden: false, shirtIsSkin: false };
const inFullSkin = { ...plain, fullSkinActive: true, shirtIsSkin: true };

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

  /** What the player's own things make of the figure. */
  const ownOutfit = (): Covered => {
    if (fullSkin.length === 0) {
      const shirtIsSkin = artIdsOf([skins.shirt?.art]).length > 0;
      return {
        ...plain,
        artIds: mergeBySlot(base, artIdsOf(Object.values(skins).map(skin => skin?.art))),
        shirtIsSkin,
      };
    }
    const isHidden =
      tried.length > 0
        ? tried.some(id => slotOfItem(id) !== 'ball')
        : setsMarks(triedLook) || setsBody(triedLook);
    if (isHidden) return { ...plain, artIds: mergeBySlot(base, ballSkin), fullSkinTempHidden: true };
    return { ...inFullSkin, artIds: mergeBySlot(base, [...ballSkin, ...fullSkin]) };
  };

  /** The same with what is tried on over it. */
  const withTried = (): Covered => {
    if (tried.length > 0 && kind === 'fullskin' && !strictViewerBase)
      return { ...inFullSkin, artIds: mergeBySlot(base, [...ballSkin, ...tried]) };
    const own = ownOutfit();
    if (kind !== 'gear' && strictViewerBase) return own;
    const shirtIsSkin = triedKit ? kind === 'skin' || triedLook.shirtSkin === true : own.shirtIsSkin;
    return { ...own, artIds: mergeBySlot(own.artIds, tried), shirtIsSkin };
  };
  const { artIds, fullSkinActive, fullSkinTempHidden, shirtIsSkin } = withTried();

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

/** The ids of what a locker's owner is seen in, including skins. */
export const wornArtIds = (locker: WornLocker | null): string[] => composeOutfitArt({ locker }).artIds;

/** The full list, with the look, that dresses a locker's owner. */
export const outfitOfLocker = (locker: WornLocker | null): string[] => [
  ...wornArtIds(locker),
  ...encodeLook(lookOfLocker(locker)),
];

export type OutfitBearer = LookBearer & { outfit?: readonly ItemRef[] | null };

/** The list that dresses anybody else: a person in the lobby, an opponent, a boss. */
export const outfitOf = (player: OutfitBearer | null | undefined): string[] =>
  player ? [...artIdsOf(player.outfit ?? []), ...encodeLook(lookOfPlayer(player))] : [];
