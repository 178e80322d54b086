// What the buy bar says about an item, and its buttons.

import { type buyBar, iconOnlyButton } from '../../../../panels/buy-bar.ts';
import type { ShopItem } from '../../../../rules/money/shop.ts';
import { textCatalogue } from '../../../../text/index.ts';
import { localItemName } from '../../../../text/item-names.ts';
import { button } from '../../../../ui/widgets/button.ts';
import { isForOtherBody, runningCopyOf } from '../../model/copies.ts';
import { isToken } from '../../model/folders.ts';
import { packText } from '../../model/packs.ts';
import { asOwned, changesText, statDeltas, statMins } from '../../model/stats.ts';
import type { LockerPage, RoomController } from '../controller.ts';
import { actionButton, bunchButtons } from './actions.ts';

export type BuyBar = ReturnType<typeof buyBar>;

/**
 * The first case that fits gives the line, so the order matters: the lucky bag and the armband are
 * told by id before any kind is looked at, and a pack comes before a match item.
 */
export const lineOf = (room: Pick<RoomController, 'locker' | 'stock'>, listed: ShopItem) => {
  const words = textCatalogue.locker;
  const item = asOwned(listed, room.locker);
  const { id, kind, pack } = item;
  if (id === 'luckybag') return words.luckyLine;
  if (id === 'armband') return words.armbandLine;
  if (kind === 'bag') return isToken(id) ? words.mastery.numbersSharedNote : '';
  if (pack) return packText(pack);
  if (kind === 'powerup') return words.puHaveShort(room.stock(id), item.max);
  const own = statMins(item);
  // Losses are cut to 0, so values of 3, -1 and 0 become 3, 0 and 0, and the line speaks of gains
  // alone.
  const gains = changesText(
    (['attack', 'curve', 'defence'] as const).map(key => ({ key, diff: Math.max(0, own[key]) })),
  );
  // Gear with a slot is compared with the locker first. If that yields no changes, its own gains
  // decide between the words for equal stats and those for looks only.
  if (kind === 'gear' && item.slot) {
    const changes = changesText(statDeltas(item, room.locker));
    if (changes) return words.forYou(changes);
    return gains ? words.sameStats : words.looksOnly;
  }
  return gains ? words.whenWorn(gains) : words.looksOnly;
};

/**
 * Hides the bar before opening the page, so that it doesn't stay up over it.
 */
export const detailsButton = (room: RoomController, bar: BuyBar, page: LockerPage) => {
  const open = () => {
    bar.hide();
    room.open(page);
  };
  const element = button(textCatalogue.locker.details, { icon: 'right', onTap: open });
  element.dataset.act = 'details';
  return element;
};

/**
 * The lucky bag and the armband have page kinds of their own, which carry no item.
 */
const pageOf = (item: ShopItem): LockerPage => {
  if (item.id === 'luckybag') return { kind: 'lucky' };
  return item.id === 'armband' ? { kind: 'armband' } : { kind: 'item', item };
};

export const showItemInBar = (room: RoomController, bar: BuyBar, item: ShopItem) => {
  // The line and the buttons are worked out once per call, so the whole bar is built again.
  // Bundles use this after a purchase to show the new stock.
  const showAgain = () => showItemInBar(room, bar, item);
  // After a purchase the bar stays open and offers to wear the item, unless it is worn already.
  const next = () => (runningCopyOf(room.locker, item.id)?.worn === false ? showAgain() : bar.hide());
  const details = detailsButton(room, bar, pageOf(item));
  const bunches = item.kind === 'powerup' ? bunchButtons(room, item, showAgain, true) : [];
  if (bunches.length > 0) iconOnlyButton(details);
  // A match item without bundles leaves the list empty and gets the single action button, like any
  // other item.
  const offers = bunches.length > 0 ? bunches : [actionButton(room, item, next)];
  // An item for the other body is shown without the details button.
  bar.show({
    art: room.pic(item.id),
    name: localItemName(item),
    line: lineOf(room, item),
    actions: isForOtherBody(item) ? offers : [details, ...offers],
  });
};
