// Buys and puts on single items. Pages that sell something else hand their own call to `pay`, or to
// `act` if it takes nothing from the wallet.
import { invalidateCaches } from '../../../../net/cache.ts';
import { notEnough } from '../../../../panels/not-enough.ts';
import { unlockPop } from '../../../../panels/unlock-pop.ts';
import type { LockerCopy } from '../../../../rules/items/locker.ts';
import type { Price, Wallet } from '../../../../rules/money/money.ts';
import type { ShopItem } from '../../../../rules/money/shop.ts';
import type { AppContext } from '../../../../shell/context.ts';
import { playSound } from '../../../../sound/sounds.ts';
import { textCatalogue } from '../../../../text/index.ts';
import { localItemName } from '../../../../text/item-names.ts';
import { busy, errorBodyOf } from '../../../../ui/busy.ts';
import { toast } from '../../../../ui/notices/notices.ts';
import { callWithRequestId, isAnswerLost, RequestIds } from '../../../../ui/request-ids.ts';
import { copyOf, isWorn } from '../../model/copies.ts';
import { offerOf } from '../../model/prices.ts';
import type { RoomController } from '../controller.ts';

/** `key` is the same whenever the player asks for the same thing again. Without a price it is free. */
export type Purchase = { key: string; name: string; price?: Price | null };

export type Unlocked = { art: Element; name: string; title?: string; renewed?: boolean; line?: string };

/** A renewal names one of these, but the server doesn't read it: it goes by the copy's tier (`runOpenTier`). */
const renewalDays = [3, 10, 30];

export const createTill = (
  { api, session }: AppContext,
  page: HTMLElement,
  theRoom: () => RoomController,
) => {
  const requestIds = new RequestIds(api);
  const till = {
    /**
     * Makes a call that must be carried out only once: its request id is kept until the server has answered. Returns
     * null when it failed; the player has been told then.
     */
    async act<Answer>(
      button: Element,
      key: string,
      call: (requestId: string) => Promise<Answer>,
    ): Promise<Answer | null> {
      if (button.hasAttribute('aria-busy')) return null;
      const result = await callWithRequestId(button, requestIds, key, call);
      if (result.ok) return result.value;
      // The player has already been told that it failed.
      if (result.reason === 'timeout' || isAnswerLost(result.error)) {
        // The server may have done it. The next time the room opens, it must show what was paid for.
        invalidateCaches(api, 'shop:');
        session.refreshMe().catch(() => {}); // The next screen asks again.
      } else if (errorBodyOf(result.error)?.field === 'shown') theRoom().showNewPrices();
      return null;
    },

    /**
     * Call it after a successful purchase: shows the new wallet, plays the sound and forgets the shop's lists that
     * are out of date (all of them by default).
     */
    paid({ wallet }: { wallet?: Wallet }, sound: 'buy' | 'levelUp' = 'buy', outdated = ['shop:']): void {
      if (wallet) session.patchMe({ wallet });
      playSound(sound);
      invalidateCaches(api, ...outdated);
    },

    /**
     * Like `act`, for a purchase that the player may be too poor for: a dialog says what is missing then. If this very
     * purchase is without its answer, the wallet may have paid for it already, and the player taps again to get it: the
     * server decides then.
     */
    async pay<Answer>(
      button: Element,
      { key, name, price }: Purchase,
      call: (requestId: string) => Promise<Answer>,
    ): Promise<Answer | null> {
      const have = price ? (session.me?.wallet?.[price.currency] ?? 0) : 0;
      if (!price || have >= price.amount || requestIds.isUnanswered(key)) return till.act(button, key, call);
      await notEnough({ money: price.currency, need: price.amount, have, thing: name });
      return null;
    },

    /** Shows the card of something new. Settles when the card has gone. */
    unlocked({ renewed, title, ...card }: Unlocked): Promise<void> {
      const { popRenewed, popNew } = textCatalogue.locker;
      return unlockPop(page, { ...card, title: title ?? (renewed ? popRenewed : popNew) });
    },

    async buy(item: ShopItem, button: Element): Promise<boolean> {
      const room = theRoom();
      const { id } = item;
      const copy = copyOf(room.locker, id);
      const { price, days } = offerOf(item, room.locker);
      const name = localItemName(item);
      if (!price) return false;
      const shown = price.amount;
      const renewal = copy?.expired && { copy: copy.id, days: renewalDays.find(one => one === days) ?? 30 };
      const answer = renewal
        ? await till.pay(button, { key: `renew:${renewal.copy}`, name, price }, requestId =>
            api.call('POST /shop/renew', { body: { ...renewal, shown, requestId } }),
          )
        : await till.pay(button, { key: `buy:${id}`, name, price }, requestId =>
            api.call('POST /shop/buy', { body: { item: id, shown, requestId } }),
          );
      if (!answer) return false;
      till.paid(answer);
      room.stage.forgetTrial();
      const line = days ? textCatalogue.locker.popDays(days) : undefined;
      const popped = till.unlocked({ art: room.pic(id), name, renewed: Boolean(renewal), line });
      await room.refresh();
      if (isWorn(room.locker, id)) void popped.then(() => room.stage.cheer());
      return true;
    },

    async wear({ id, item, name, wear, slot: gearSlot }: LockerCopy, button: Element): Promise<boolean> {
      const room = theRoom();
      const slot = wear ?? gearSlot;
      if (!slot) return false;
      const { ok } = await busy(button, () => api.call('POST /locker/wear', { body: { slot, copy: id } }));
      if (!ok) return false;
      toast(textCatalogue.locker.worn(localItemName(item, name)), 'good');
      invalidateCaches(api, 'shop:');
      room.stage.forgetTrial();
      await room.refresh();
      room.stage.cheer();
      return true;
    },
  };
  return till;
};

export type Till = ReturnType<typeof createTill>;
