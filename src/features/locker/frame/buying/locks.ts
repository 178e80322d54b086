// The words for why an item can't be bought or worn.
import { levelRequired } from '../../../../panels/level-required.ts';
import { isPassItemId } from '../../../../rules/items/ids.ts';
import { itemInfo } from '../../../../rules/items/item-info.ts';
import type { ShopItem } from '../../../../rules/money/shop.ts';
import { dotted, textCatalogue } from '../../../../text/index.ts';
import { localItemName } from '../../../../text/item-names.ts';
import { lockReasonOf } from '../../model/copies.ts';
import { unlockChannelOf } from '../../model/filters.ts';
import type { RoomController } from '../controller.ts';

export const isRetired = ({ ogIds }: Pick<RoomController, 'ogIds'>, item: ShopItem) =>
  ogIds.has(item.id) && lockReasonOf(item) === 'notForSale';

/** Where the item can be won; null when it can't be won anywhere. */
export const unlockSourceText = (item: ShopItem): string | null => {
  const words = textCatalogue.locker.unlockSource;
  const { unlockSource: source } = item;
  const info = itemInfo(item.id);
  const channel = unlockChannelOf(item);
  if (channel === 'luckyBox' || channel === 'wheel') return words[channel];
  if (channel === 'league') {
    const league = source?.league ?? item.minLeague ?? info?.minLeague;
    return league ? textCatalogue.kit.league(league) : words.league;
  }
  if (channel === 'level') {
    const level = source?.level ?? item.minLevel ?? info?.minLevel;
    return level ? words.level(level) : null;
  }
  if (channel !== 'achievement') return null;
  const achievement = source?.achievement ?? info?.achievement;
  return (achievement && words.achievements[achievement]) ?? words.achievement;
};

/** Why the item is locked; empty when it isn't. */
export const lockWords = (
  room: Pick<RoomController, 'ogIds' | 'locker' | 'game'>,
  item: ShopItem,
): string => {
  const { locker: words, pass, errors } = textCatalogue;
  const { locked } = item;
  // The player may have reached the level after the item was loaded.
  const level = room.game.session.lastMe?.level ?? 0;
  if (!locked || (locked.error === 'level' && locked.level <= level)) return '';
  if (isPassItemId(item.id)) return pass.kit.only;
  if (isRetired(room, item)) return words.ogOnlyOwners;
  if (locked.error === 'level') return words.needLevel(locked.level);
  if (locked.error === 'league') return errors.league(locked);
  if (locked.reason === 'body') {
    if (!room.locker) return words.otherBody;
    return room.locker.body === 'girl' ? words.boysOnly : words.girlsOnly;
  }
  const source = unlockSourceText(item);
  if (locked.reason !== 'winOnly') return source ?? words.notForSale;
  if (!source) return words.winOnly;
  const wholeSet = item.unlockSource?.wholeSet || itemInfo(item.id)?.wholeSetUnlock;
  return dotted(source, wholeSet ? words.unlockSource.wholeSetNote : words.winOnly);
};

/**
 * What happens when the player taps a button that needs a higher level. Other locks have no
 * dialog and only name their reason.
 */
export const levelDialogFor = (
  { game }: Pick<RoomController, 'game'>,
  item: ShopItem,
  feature = localItemName(item),
) => {
  const need = item.locked?.error === 'level' ? item.locked.level : 0;
  if (need <= 1) return undefined;
  return () => {
    const about = textCatalogue.kit.levelRequired.item.about(feature, need);
    void levelRequired({ feature, need, have: Math.max(1, game.session.me?.level ?? 1), about });
  };
};
