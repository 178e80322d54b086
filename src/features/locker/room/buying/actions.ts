// The buttons with which an item is bought, worn or used.
import type { ShopItem } from '../../../../rules/shop.ts';
import { isPassItemId } from '../../../../sim/player-stats.ts';
import { textCatalogue } from '../../../../text/index.ts';
import { localItemName } from '../../../../text/item-names.ts';
import { type ButtonSpec, button } from '../../../../ui/button.ts';
import { priceTag } from '../../../../ui/prices.ts';
import { copyOf, isForOtherBody, isWorn, runningCopyOf } from '../../model/copies.ts';
import { isWearable } from '../../model/pictures.ts';
import { priceFor, priceToWallet } from '../../model/prices.ts';
import type { Room } from '../controller.ts';
import { isRetired, levelDialogFor } from './locks.ts';

/** The button that a bar or a page is there for. */
export const leadingButton = (label: string, spec: ButtonSpec) => button(label, { kind: 'buy', ...spec });

/**
 * Spread into a button's spec, so that the reason for the lock and the dialog that explains it
 * come from the same item.
 */
const lockOf = (room: Room, item: ShopItem): ButtonSpec => ({
  locked: room.lockWords(item),
  onLocked: levelDialogFor(room, item),
});

/**
 * A purchase isn't over until the locker has come back, and until then its button still offers it: a second tap in
 * that time must not buy again.
 */
export const oneAtATime = (run: (tapped: HTMLButtonElement) => Promise<unknown>) => {
  // The flag belongs to the wrapped handler, not to the button, so it still holds when the button
  // is rebuilt with the same handler during a run.
  let running = false;
  return async (tapped: HTMLButtonElement) => {
    if (running) return;
    running = true;
    try {
      await run(tapped);
    } finally {
      // Frees the handler after a failure too; the error still reaches the caller.
      running = false;
    }
  };
};

/**
 * The first case that fits decides, so the order matters: opening or using comes before wearing,
 * and wearing before buying. What fits no case ends as a purchase or a renewal. A button that
 * leads to another page runs after() before it opens that page; one that wears or buys runs it
 * once that has succeeded.
 */
export const actionButton = (room: Room, item: ShopItem, after: () => void) => {
  const { locker: words, pass } = textCatalogue;
  const { id, days } = item;
  const copy = copyOf(room.locker, id);
  const thenOpen = (open: () => void) => () => {
    after();
    open();
  };

  if (id === 'luckybag' && room.tokenCount(id) > 0) {
    return leadingButton(words.open, { icon: 'gift', onTap: thenOpen(() => room.open({ kind: 'lucky' })) });
  }
  if (id === 'armband') {
    const kind = room.tokenCount(id) > 0 ? 'buy' : 'main';
    return button(words.use, { kind, icon: 'check', onTap: thenOpen(() => room.open({ kind: 'armband' })) });
  }
  if (isWorn(room.locker, id)) return button(words.wearing, { kind: 'good', icon: 'check' });
  if (isForOtherBody(item))
    return leadingButton(room.lockWords(item), { icon: 'lock', locked: room.lockWords(item) });
  // A copy in the locker decides by its expiry, and the list's own copy counts when the locker has
  // none. An expired copy thus falls through to the renewal at the end.
  if (isWearable(item) && (copy ? !copy.expired : item.copy)) {
    const wear = async (tapped: HTMLElement) => {
      // The list knows of a copy that the locker doesn't yet.
      if (!copy) await room.refresh();
      // Looked up anew, since the refresh may have just brought the copy in. If none is running,
      // there is nothing to put on and after() runs at once.
      const running = runningCopyOf(room.locker, id);
      if (!running || (await room.wear(running, tapped))) after();
    };
    return leadingButton(words.wear, { icon: 'shirt', onTap: oneAtATime(wear) });
  }
  if (!copy && item.owned <= 0 && isRetired(room, item)) {
    return leadingButton(words.ogRetired, { icon: 'lock', locked: words.ogOnlyOwners });
  }
  if (isPassItemId(id)) {
    return leadingButton(pass.kit.toPass, {
      icon: 'star',
      onTap: thenOpen(() => room.game.nav.open('pass')),
    });
  }
  // With 7 days the label is renewDays(7) for a player who has a copy and buyDays(7) for one who
  // hasn't. Without days the plain words below take over.
  const forDays = days && (copy ? words.renewDays(days) : words.buyDays(days));
  return leadingButton(forDays || (copy ? words.renew : words.buy), {
    price: priceToWallet(priceFor(item, copy)),
    ...lockOf(room, item),
    onTap: oneAtATime(async tapped => (await room.buy(item, tapped)) && after()),
  });
};

/** A button for each bundle of a match item; in two lines they fit side by side in the buy bar. */
export const bunchButtons = (room: Room, item: ShopItem, after: () => void, twoLines = false) => {
  const words = textCatalogue.locker;
  const { id, max = Infinity, bunches = [] } = item;
  const name = localItemName(item);
  const stock = room.stock(id);
  // With a maximum of 10 and a stock of 8 this says that there is room for 2: a bunch of 3 gets
  // locked with it, a bunch of 2 stays open. An item without a maximum counts as unlimited.
  const noRoom = stock >= max ? words.puFull(max) : words.puRoom(max - stock);

  return bunches.map(({ count, price }) => {
    const buy = async (tapped: HTMLElement) => {
      if (!(await room.canPay(price, name))) return;
      // The count is part of the key, so a repeated request for one bunch isn't mixed up with a
      // bunch of another size.
      const answer = await room.act(tapped, `buy:${id}:${count}`, requestId =>
        room.game.api.call('POST /shop/buy', { body: { item: id, bunch: count, requestId } }),
      );
      if (!answer) return;
      room.paid(answer);
      const line = words.puNowHave(answer.stock?.count ?? stock + count);
      // Not awaited, so the locker is refreshed while the card is still showing.
      void room.unlocked({ art: room.pic(id), name, title: words.popPlus(count), line });
      await room.refresh();
      after();
    };
    // The item's own lock goes before the lack of room, as it brings the dialog that explains it.
    const element = leadingButton(words.bunch(count), {
      ...(item.locked ? lockOf(room, item) : { locked: stock + count > max ? noRoom : null }),
      price: twoLines ? null : priceToWallet(price),
      onTap: oneAtATime(buy),
    });
    element.dataset.bunch = String(count);
    element.classList.toggle('lk-bunch', twoLines);
    if (twoLines) element.append(priceTag(priceToWallet(price)));
    return element;
  });
};
