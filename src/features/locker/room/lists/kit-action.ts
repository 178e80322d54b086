// Buying and wearing a whole set.

import { invalidateCaches } from '../../../../net/cache.ts';
import type { Price } from '../../../../rules/money/money.ts';
import type { ShopItem, ShopKit } from '../../../../rules/money/shop.ts';
import { dotted, textCatalogue } from '../../../../text/index.ts';
import { localItemName } from '../../../../text/item-names.ts';
import { busy } from '../../../../ui/busy.ts';
import { toast } from '../../../../ui/notices/notices.ts';
import { button } from '../../../../ui/widgets/button.ts';
import { leadingButton, oneAtATime } from '../../frame/buying/actions.ts';
import { levelDialogFor, lockWords } from '../../frame/buying/locks.ts';
import type { RoomController } from '../../frame/controller.ts';
import { runningCopyOf } from '../../model/copies.ts';
import { hasOwnedPart, isPassKit } from '../../model/filters.ts';
import { kitPictureId } from '../../model/pictures.ts';
import { priceToWallet } from '../../model/prices.ts';

const wearKit = async (room: RoomController, kit: ShopKit, tapped: Element, after: () => void) => {
  const { api } = room.game;
  const { ok } = await busy(tapped, () => api.call('POST /locker/wear-kit', { body: { kit: kit.id } }));
  if (!ok) return;
  toast(textCatalogue.locker.wornKit(localItemName(kit)), 'good');
  invalidateCaches(api, 'shop:');
  room.stage.forgetTrial();
  after();
  await room.refresh();
  room.stage.cheer();
};

const buyKit = async (
  room: RoomController,
  kit: ShopKit,
  price: Price,
  tapped: Element,
  after: () => void,
) => {
  const name = localItemName(kit);
  const answer = await room.till.pay(tapped, { key: `kit:${kit.id}`, name, price }, requestId =>
    room.game.api.call('POST /shop/kits/buy', { body: { kit: kit.id, shown: price.amount, requestId } }),
  );
  if (!answer) return;
  room.till.paid(answer);
  room.stage.forgetTrial();
  after();
  const popped = room.till.unlocked({
    art: room.pic(kitPictureId(kit)),
    name,
    line: textCatalogue.locker.kitBought(name),
  });
  await room.refresh();
  void popped.then(() => room.stage.cheer());
};

/**
 * The main button for a set. When `parts` are given, it can say in advance which part is locked;
 * otherwise the server refuses.
 */
export const kitAction = (
  room: RoomController,
  kit: ShopKit,
  after: () => void,
  parts: readonly ShopItem[] = [],
) => {
  const { locker: words, pass } = textCatalogue;
  if (kit.worn) return button(words.wearingAll, { kind: 'good', icon: 'check' });
  if (kit.wearable) {
    return leadingButton(words.wearAll, {
      icon: 'shirt',
      onTap: oneAtATime(tapped => wearKit(room, kit, tapped, after)),
    });
  }
  if (isPassKit(kit))
    return leadingButton(pass.kit.toPass, { icon: 'star', onTap: () => room.game.nav.open('pass') });
  if (kit.folder === 'og') return leadingButton(words.wearAll, { icon: 'shirt', locked: words.ogKitShut });
  const shut = parts.find(part => lockWords(room, part) && !runningCopyOf(room.locker, part.id));
  if (shut) {
    const locked = dotted(words.kitUnlockFirst, lockWords(room, shut));
    return leadingButton(words.wearAll, { locked, onLocked: levelDialogFor(room, shut, localItemName(kit)) });
  }
  const price = kit.rest ?? kit.price;
  if (!price || kit.winOnly)
    return leadingButton(words.buy, { locked: kit.winOnly ? words.winOnly : words.notForSale });
  return leadingButton(hasOwnedPart(kit) ? words.buyRestWear : words.buyAllWear, {
    price: priceToWallet(price),
    onTap: oneAtATime(tapped => buyKit(room, kit, price, tapped, after)),
  });
};
