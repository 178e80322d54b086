// A set and its parts.
import './kits.css';
import type { OutfitHome } from '../../../../rules/items/outfits.ts';
import type { ShopItem, ShopKit, ShopList } from '../../../../rules/shop.ts';
import { spaced, textCatalogue, translateName } from '../../../../text/index.ts';
import { itemDescription, localItemName } from '../../../../text/item-names.ts';
import { itemBadge } from '../../../../ui/badges.ts';
import { type Child, h } from '../../../../ui/element.ts';
import { pill } from '../../../../ui/pills.ts';
import { stadiumName } from '../../../../world/stadium/rooms.ts';
import { toTenths } from '../../model/stats.ts';
import type { PageView, Room } from '../controller.ts';
import { shelfLoader } from '../lists/loader.ts';
import { createShelf } from '../lists/shelf.ts';
import { emptyBox, folderButton, pageHead, setLabel } from '../parts.ts';
import { loadKit } from '../shelves.ts';
import { kitAction } from './kit-action.ts';

const statGlyphs = [
  ['attack', '⚡'],
  ['curve', '🌀'],
  ['defence', '🛡'],
] as const;

/** Where a set's bonus counts. */
const homeText = (home: OutfitHome) => {
  const words = textCatalogue.items;
  if ('stadium' in home) return stadiumName(home.stadium);
  if ('mode' in home) return words.modeHome(home.mode);
  const look = home.model.replace(/[-_]/g, ' ').replace(/\b\w/g, letter => letter.toUpperCase());
  return words.modelHome(translateName(look));
};

const factsOf = ({ set, folder }: ShopKit, parts: readonly ShopItem[]) => {
  const { locker: words, shop } = textCatalogue;
  const fact = (kind: string, ...content: Child[]) => h('span', { class: `lk-fact ${kind}` }, content);
  const facts = statGlyphs.flatMap(([key, glyph]) => {
    const sum = toTenths(parts.reduce((total, { range }) => total + (range[key]?.max ?? 0), 0));
    return sum > 0 ? fact('stat', spaced(glyph, words.statChange(shop.stat[key], sum))) : [];
  });
  const bonus = Math.max(0, ...Object.values(set?.bonus ?? {}));
  if (set && bonus > 0) facts.push(fact('bonus', spaced('★', words.kitBonus(bonus, homeText(set.home)))));
  if (folder === 'og') facts.push(fact('og', itemBadge('og'), words.ogOnlyOwners));
  return facts;
};

export const kitPage = (room: Room, page: { kit: ShopKit }): PageView => {
  const words = textCatalogue.locker;
  const shelf = createShelf(room);
  const offer = h('div');
  const have = pill('');
  const card = h('div', { class: 'lk-kit-card lk-card' });
  const name = h('b', { class: 'live-ellipsis' });
  let loadedWith = room.locker;

  const paint = (parts: readonly ShopItem[]) => {
    const { kit } = page;
    const owned = kit.parts.filter(part => part.owned).length;
    const action = kitAction(room, kit, () => reload(), parts);
    action.classList.add('small');
    name.textContent = localItemName(kit);
    setLabel(have, words.kitHave(owned, kit.parts.length));
    offer.replaceChildren(action);
    const facts = factsOf(kit, parts);
    const about = itemDescription(kit);
    card.replaceChildren(...facts, ...(about ? [h('p', { class: 'small soft es-prose' }, about)] : []));
    card.hidden = !card.firstChild;
  };

  const show = ({ kits, items }: ShopList, keepScroll: boolean) => {
    page.kit = kits?.[0] ?? page.kit;
    if (page.kit.folder === 'og') for (const { id } of items) room.ogIds.add(id);
    paint(items);
    if (items.length === 0) return shelf.say(emptyBox(words.emptyFolder));
    shelf.show(
      items.map(item => ({ item })),
      { keepScroll },
    );
  };

  const loader = shelfLoader(shelf, {
    peek: () => undefined,
    load: force => loadKit(room.game.api, page.kit.id, force),
    show,
  });
  const reload = () => {
    loadedWith = room.locker;
    void loader.load({ quiet: true, force: true });
  };

  paint([]);
  void loader.load();
  const title = h('div', { class: 'lk-kit-title' }, name, have);
  const head = pageHead(folderButton(room, page.kit.folder), title, offer);
  return {
    el: h('div', { class: 'lk-fill', 'data-page': 'kit' }, head, card, shelf.el),
    repaint: () => (room.locker === loadedWith ? shelf.repaint() : reload()),
    destroy() {
      loader.stop();
      shelf.destroy();
    },
  };
};
