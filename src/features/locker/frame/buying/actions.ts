// The buttons that buy, wear or use an item.

import { isPassItemId } from '../../../../rules/items/ids.ts';
import type { UpgradeTier } from '../../../../rules/items/tiers.ts';
import type { ShopItem } from '../../../../rules/money/shop.ts';
import { spaced, textCatalogue } from '../../../../text/index.ts';
import { localItemName } from '../../../../text/item-names.ts';
import { type ButtonSpec, button } from '../../../../ui/widgets/button.ts';
import { priceTag } from '../../../../ui/widgets/prices.ts';
import { copyOf, isForOtherBody, isWorn, runningCopyOf } from '../../model/copies.ts';
import { isWearable } from '../../model/pictures.ts';
import { offerOf, priceToWallet } from '../../model/prices.ts';
import type { RoomController } from '../controller.ts';
import { isRetired, levelDialogFor, lockWords } from './locks.ts';

/** The main button of a bar or a page. */
export const leadingButton = (label: string, spec: ButtonSpec) => button(label, { kind: 'buy', ...spec });

const lockOf = (room: RoomController, item: ShopItem): ButtonSpec => ({
  locked: lockWords(room, item),
  onLocked: levelDialogFor(room, item),
});

/**
 * Ignores taps while the last one is still being handled. A purchase ends only when the new locker has loaded;
 * until then the button still offers it, and a second tap would buy again.
 */
export const oneAtATime = (run: (tapped: HTMLButtonElement) => Promise<unknown>) => {
  let running = false;
  return async (tapped: HTMLButtonElement) => {
    if (running) return;
    running = true;
    try {
      await run(tapped);
    } finally {
      running = false;
    }
  };
};

/** `shownTier` is the tier at which a page shows a jersey. A new one is always sold at `normal`, and then says so. */
export const actionButton = (
  room: RoomController,
  item: ShopItem,
  after: () => void,
  shownTier: UpgradeTier = 'normal',
) => {
  const { locker: words, pass } = textCatalogue;
  const { id } = item;
  const copy = copyOf(room.locker, id);
  const { price, days, plainBeside } = offerOf(item, room.locker);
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
    return leadingButton(lockWords(room, item), { icon: 'lock', locked: lockWords(room, item) });
  if (isWearable(item) && (copy ? !copy.expired : item.copy)) {
    const wear = async (tapped: HTMLElement) => {
      // The list already names a copy that the locker hasn't loaded yet.
      if (!copy) await room.refresh();
      const running = runningCopyOf(room.locker, id);
      if (!running || (await room.till.wear(running, tapped))) after();
    };
    return leadingButton(words.wear, { icon: 'shirt', onTap: oneAtATime(wear) });
  }
  if (!copy && item.owned <= 0 && isRetired(room, item)) {
    return leadingButton(words.ogRetired, { icon: 'lock', locked: words.ogOnlyOwners });
  }
  if (!copy && isPassItemId(id)) {
    return leadingButton(pass.kit.toPass, {
      icon: 'star',
      onTap: thenOpen(() => room.game.nav.open('pass')),
    });
  }
  const { renewTier, tiers } = words.mastery;
  const renewDays = (left: number) => (plainBeside ? renewTier(tiers.normal, left) : words.renewDays(left));
  const soldAs = shownTier === 'normal' ? null : tiers.normal;
  const forDays = days && (copy ? renewDays(days) : spaced(soldAs, words.buyDays(days)));
  return leadingButton(forDays || (copy ? words.renew : words.buy), {
    price: priceToWallet(price),
    ...lockOf(room, item),
    onTap: oneAtATime(async tapped => (await room.till.buy(item, tapped)) && after()),
  });
};

/** A button for each bundle of a match item. With `twoLines` they fit side by side in the buy bar. */
export const bunchButtons = (room: RoomController, item: ShopItem, after: () => void, twoLines = false) => {
  const words = textCatalogue.locker;
  const { id, max = Infinity, bunches = [] } = item;
  const name = localItemName(item);
  const stock = room.stock(id);
  const noRoom = stock >= max ? words.puFull(max) : words.puRoom(max - stock);

  return bunches.map(({ count, price }) => {
    const buy = async (tapped: HTMLElement) => {
      const answer = await room.till.pay(tapped, { key: `buy:${id}:${count}`, name, price }, requestId =>
        room.game.api.call('POST /shop/buy', { body: { item: id, bunch: count, requestId } }),
      );
      if (!answer) return;
      room.till.paid(answer);
      const line = words.puNowHave(answer.stock?.count ?? stock + count);
      void room.till.unlocked({ art: room.pic(id), name, title: words.popPlus(count), line });
      await room.refresh();
      after();
    };
    const element = leadingButton(words.bunch(count), {
      ...(lockWords(room, item) ? lockOf(room, item) : { locked: stock + count > max ? noRoom : null }),
      price: twoLines ? null : priceToWallet(price),
      onTap: oneAtATime(buy),
    });
    element.dataset.bunch = String(count);
    element.classList.toggle('lk-bunch', twoLines);
    if (twoLines) element.append(priceTag(priceToWallet(price)));
    return element;
  });
};
