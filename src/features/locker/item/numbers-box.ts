// The eleven back numbers of a jersey.
import { directPickNumberPrice } from '../../../rules/items/upgrades.ts';
import type { Price } from '../../../rules/money/money.ts';
import { spaced, textCatalogue } from '../../../text/index.ts';
import { h } from '../../../ui/element.ts';
import { toast } from '../../../ui/notices/notices.ts';
import { on } from '../../../ui/taps.ts';
import { button } from '../../../ui/widgets/button.ts';
import { tag } from '../../../ui/widgets/pills.ts';
import { priceTag } from '../../../ui/widgets/prices.ts';
import { oneAtATime } from '../frame/buying/actions.ts';
import { setPressed } from '../frame/parts.ts';
import { priceToWallet } from '../model/prices.ts';
import { SHIRT_NUMBERS } from '../model/shirts.ts';
import { confirmed, copyAtTier, type JerseyPage } from './jersey.ts';

/** Opens a back number: the given one for money, or a random one for a ticket. */
const unlock = async (
  { room, item, name, settle }: JerseyPage,
  tapped: Element,
  { number, price }: { number?: number; price?: Price } = {},
) => {
  // Whether a number was given decides everything here: the mode, the name on the purchase and,
  // through the caller, whether there is a price.
  const words = textCatalogue.locker.mastery;
  const mode = number ? 'direct' : 'ticket';
  // Empty parts are dropped from the key. For number 7 it ends in `direct:7`, while a ticket's key
  // ends in `ticket`, as the number isn't known before the answer.
  const purchase = {
    key: ['unlock-num', item.id, mode, number].filter(Boolean).join(':'),
    name: number ? spaced(name, `#${number}`) : name,
    price,
  };
  const answer = await room.till.pay(tapped, purchase, requestId =>
    room.game.api.call('POST /locker/shirt-number/unlock', {
      body: { item: item.id, mode, number, requestId },
    }),
  );
  if (!answer) return;
  // If the answer brings the holo style, that is the bigger news: it takes the place of the
  // message about the number and gets the level-up sound.
  const holo = answer.numberStyle === 'holo';
  toast(holo ? words.holoUnlocked : words.numberUnlocked(answer.number), 'good');
  await settle(answer, holo ? 'levelUp' : 'buy');
};

/**
 * Reads the price once, so the amount in the question is also the one passed on to the till. The
 * locker's own price goes before the general rule.
 */
const buyNumber = async (page: JerseyPage, tapped: Element, number: number) => {
  const words = textCatalogue.locker.mastery;
  const { room } = page;
  const price = room.locker?.directNumberPrice ?? directPickNumberPrice();
  const question = [
    words.directPickConfirm(number),
    h('div', null, priceTag(priceToWallet(price), { box: true })),
  ];
  if (!(await confirmed(words.directPick(number), question, words.directPick(number)))) return;
  await unlock(page, tapped, { number, price });
};

/**
 * Puts an opened number on the copy shown at the selected tier, which may be a prize shirt and not
 * the page's main copy. Tapping the number that is already on sends nothing.
 */
const wearNumber = async (page: JerseyPage, tapped: Element, number: number) => {
  const { room, selected, select, settle } = page;
  const copy = copyAtTier(page, selected);
  if (!copy || copy.mark?.number === number) return;
  // Without the kept request id: after a lost answer another number may have been put on.
  const done = await room.till.act(tapped, `shirt-num:${copy.id}:${number}`, async () => {
    await room.game.api.call('POST /locker/shirt-number', { body: { copy: copy.id, number } });
    return true;
  });
  // The callback returns true once the call has gone through, so a missing value here means that
  // the number wasn't put on.
  if (!done) return;
  await settle({}, 'buy');
  // Selects the same tier again, after the reload, so that the figure is dressed once more with
  // the new number.
  select(selected);
};

/** Returns null for a jersey that can't have a number yet. */
export const numbersBox = (page: JerseyPage) => {
  const { room, owned, selected, highest, numbers, numberStyle } = page;
  // A jersey still at `normal` gets the box as soon as any number is open. The number on a prize
  // copy counts too, as `jerseyState` puts it into the list.
  if (!owned || (highest === 'normal' && numbers.length === 0)) return null;
  const { mastery: words, numbersShort } = textCatalogue.locker;
  const complete = numbers.length >= SHIRT_NUMBERS.length;
  // A full set counts as holo even if the record names no such style.
  const holo = complete || numberStyle === 'holo';
  const tickets = room.tokenCount('number_ticket');
  // Belongs to the selected tier's copy, so another cell may be pressed after a change of tier
  // when the player has two copies.
  const now = copyAtTier(page, selected)?.mark?.number;

  const cell = (number: number) => {
    const open = numbers.includes(number);
    const openKind = holo ? 'open holo' : 'open';
    const kind = open ? openKind : 'shut';
    const element = h(
      'button',
      { class: `lk-number ${kind}`, type: 'button', 'data-number': number },
      number,
    );
    // One tap handler serves both kinds of cell: an open number is put on, a shut one is offered
    // for money. The cell's element is passed along as the tapped one.
    const tap = oneAtATime(tapped => (open ? wearNumber : buyNumber)(page, tapped, number));
    setPressed(element, now === number);
    on(element, 'tap', () => tap(element));
    return element;
  };

  // A ticket opens a random number, so no number or price is passed. The button disappears once
  // all numbers are open.
  const ticket = button(words.ticketUnlock(tickets), {
    size: 'small',
    ...(tickets > 0 ? { kind: 'main' } : { locked: words.noTokens }),
    onTap: oneAtATime(tapped => unlock(page, tapped)),
  });
  return h(
    'div',
    { class: 'lk-card' },
    h(
      'div',
      { class: 'lk-card-head' },
      h('b', null, words.numbersTitle),
      h('span', { class: 'small soft' }, numbersShort(numbers.length, SHIRT_NUMBERS.length)),
      holo && tag(words.holoBadge, 'gold'),
      !complete && ticket,
    ),
    h('span', { class: 'small soft es-prose' }, words.numbersSharedNote),
    h('div', { class: 'lk-numbers' }, SHIRT_NUMBERS.map(cell)),
  );
};
