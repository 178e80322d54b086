/*
 * Builds the page of a match item: its picture, its stock, what it does and the buttons to buy it.
 * Role and rules come from the match rules where these know the item's id, and otherwise from the
 * shop item itself. They are worked out once, while stock and lock are read at each repaint, which
 * is also handed to the buy buttons.
 */
import { ownEntry } from '../../../base/own-entry.ts';
import { matchItemIds, matchItems } from '../../../rules/items/match-items.ts';
import type { ShopItem } from '../../../rules/money/shop.ts';
import { textCatalogue } from '../../../text/index.ts';
import { h } from '../../../ui/element.ts';
import { bar } from '../../../ui/widgets/bars.ts';
import { tag } from '../../../ui/widgets/pills.ts';
import { bunchButtons } from '../frame/buying/actions.ts';
import { lockWords } from '../frame/buying/locks.ts';
import type { PageView, RoomController } from '../frame/controller.ts';
import { actionNote, itemFrame } from './frame.ts';
import { packPage } from './pack-page.ts';

export const powerUpPage = (room: RoomController, item: ShopItem): PageView => {
  // A pack is sold as a power-up but has contents instead of rules, so it gets another page.
  if (item.pack) return packPage(room, item, item.pack);
  const words = textCatalogue.locker;
  const { id, max, minLevel = 1 } = item;
  // Looks the id up in the known list first, so an item that is new to the rules gives no rule,
  // not a failed lookup.
  const known = matchItemIds.find(one => one === id);
  const rule = known && matchItems[known];
  const role = rule?.role ?? item.role ?? 'both';
  const about = ownEntry(words.puDesc, id) ?? item.desc?.join(' ');
  // Facts that don't apply are filtered out. A level of 1 is no restriction, so only 2 and above
  // is named.
  const facts = [
    words.puRole[role],
    rule?.power && words.puPower,
    rule?.perMatch && words.puPerMatch(rule.perMatch),
    minLevel > 1 && words.puLevel(minLevel),
  ].filter(Boolean);
  const { el, draw } = itemFrame(room, item, h('div', { class: 'lk-item-pic' }, room.pic(id)));

  const repaint = () => {
    const stock = room.stock(id);
    // The limit and the bar are shown only for an item with a maximum, which also keeps the
    // division sound: 3 of 10 fills 0.3.
    draw({
      tags: [tag(words.puRoleTag[role], 'official'), rule?.power && tag(words.puPowerTag, 'gold')],
      beside: h(
        'div',
        { class: 'lk-card lk-stock' },
        h(
          'div',
          { class: 'es-run' },
          h('b', null, stock),
          max ? h('span', { class: 'soft' }, ` ${words.puOf(max)}`) : null,
        ),
        max ? bar(stock / max, { color: 'yellow' }).el : null,
      ),
      body: [
        about && h('p', { class: 'es-prose' }, about),
        h(
          'ul',
          { class: 'lk-card lk-rules es-prose' },
          facts.map(fact => h('li', null, fact)),
        ),
      ],
      actions: [actionNote(lockWords(room, item)), bunchButtons(room, item, repaint)],
    });
  };

  if (room.stage.trying) room.stage.tryOff();
  repaint();
  return { el, repaint };
};
