// The page of a set: its parts, its stats, and the button that buys or wears all of it.
import './kits.css';
import type { OutfitHome } from '../../../../rules/items/outfits.ts';
import type { ShopItem, ShopKit, ShopList } from '../../../../rules/money/shop.ts';
import { spaced, textCatalogue, translateName } from '../../../../text/index.ts';
import { itemDescription, localItemName } from '../../../../text/item-names.ts';
import { type Child, h } from '../../../../ui/element.ts';
import { snapshotFocus } from '../../../../ui/layers/focus-memory.ts';
import { itemBadge } from '../../../../ui/widgets/badges.ts';
import { pill } from '../../../../ui/widgets/pills.ts';
import { cachedStadiums } from '../../../../world/stadium/choice/list.ts';
import { stadiumName } from '../../../../world/stadium/choice/rooms.ts';
import type { PageView, RoomController } from '../../frame/controller.ts';
import { emptyBox, folderButton, pageHead, setLabel } from '../../frame/parts.ts';
import { loadKit } from '../../frame/shelves.ts';
import { withSigns } from '../../frame/signs.ts';
import { runningCopyOf } from '../../model/copies.ts';
import { wornTogether } from '../../model/kits.ts';
import { toTenths } from '../../model/stats.ts';
import { kitAction } from '../lists/kit-action.ts';
import { shelfLoader } from '../lists/loader.ts';
import { createShelf } from '../lists/shelf.ts';

const statGlyphs = [
  ['attack', '⚡'],
  ['curve', '🌀'],
  ['defence', '🛡'],
] as const;

/** The name of the place where the set's bonus counts. A stadium's look moves through the rooms from week to week. */
const homeText = (home: OutfitHome) => {
  const words = textCatalogue.items;
  // The home is told apart by which key it has: a stadium, a mode, or else a model.
  if ('stadium' in home) return stadiumName(home.stadium);
  if ('mode' in home) return words.modeHome(home.mode);
  // Makes a readable name from the model's id: 'old-town' first becomes 'old town', then 'Old
  // Town', and that text is what gets translated.
  const look = home.model.replace(/[-_]/g, ' ').replace(/\b\w/g, letter => letter.toUpperCase());
  // The stadium list may not be at hand yet. Then `room` is undefined and the line is built from
  // the look's name without a place.
  const room = cachedStadiums()?.find(({ model }) => model === home.model);
  return words.modelHome(translateName(look), room && stadiumName(room.id));
};

/**
 * Builds the chips of the card: the stat sums, the set's bonus and the OG mark. With no parts
 * loaded the sums are 0, so the stat chips are left out.
 */
const factsOf = (kit: ShopKit, parts: readonly ShopItem[]) => {
  const { locker: words, shop } = textCatalogue;
  const { set, folder } = kit;
  // Only one of a club's three shirts can be worn, so only one counts here.
  const worn = parts.filter(({ id }) => wornTogether(kit).includes(id));
  const fact = (kind: string, ...content: Child[]) => h('span', { class: `lk-fact ${kind}` }, content);
  const facts = statGlyphs.flatMap(([key, glyph]) => {
    // Adds up the top of each part's range, with 0 for a part that lacks this stat. Tops of 1.5
    // and 2 give 3.5. A sum of 0 or less yields an empty array, which flatMap drops.
    const sum = toTenths(worn.reduce((total, { range }) => total + (range[key]?.max ?? 0), 0));
    return sum > 0 ? fact('stat', withSigns(spaced(glyph, words.statChange(shop.stat[key], sum)))) : [];
  });
  // Shows the highest of the bonuses, so 2 and 3 give 3. The leading 0 matters: without it a set
  // with no bonus would give -Infinity.
  const bonus = Math.max(0, ...Object.values(set?.bonus ?? {}));
  if (set && bonus > 0) facts.push(fact('bonus', spaced('★', words.kitBonus(bonus, homeText(set.home)))));
  if (folder === 'og') facts.push(fact('og', itemBadge('og'), words.ogOnlyOwners));
  return facts;
};

export const kitPage = (room: RoomController, page: { kit: ShopKit }): PageView => {
  const words = textCatalogue.locker;
  const shelf = createShelf(room);
  const offer = h('div');
  const have = pill('');
  const card = h('div', { class: 'lk-kit-card lk-card' });
  const name = h('b', { class: 'live-ellipsis' });
  let loadedWith = room.locker;

  // Redraws all that depends on the set or the locker, except the shelf. It runs once before the
  // load, with no parts, and again with each list that is shown.
  const paint = (parts: readonly ShopItem[]) => {
    const { kit } = page;
    // Counts parts, not items. A part that comes as three shirts adds 1 as soon as a running copy
    // of one of them is there, and owning two of them still adds 1.
    const owned = kit.parts.filter(({ items }) => items.some(id => runningCopyOf(room.locker, id))).length;
    const action = kitAction(room, kit, () => reload(), parts);
    action.classList.add('small');
    name.textContent = localItemName(kit);
    setLabel(have, words.kitHave(owned, kit.parts.length));
    // Taken before the button is replaced, since removing a focused element loses the keyboard
    // focus. The call below puts it back.
    const restoreFocus = snapshotFocus(offer);
    offer.replaceChildren(action);
    restoreFocus();
    const facts = factsOf(kit, parts);
    const about = itemDescription(kit);
    card.replaceChildren(...facts, ...(about ? [h('p', { class: 'small soft es-prose' }, about)] : []));
    card.hidden = !card.firstChild;
  };

  const show = ({ kits, items }: ShopList, keepScroll: boolean) => {
    // The fresh set is stored in the page's own record, so later paints and reloads work from it.
    // If the answer holds no set, the known one stays.
    page.kit = kits?.[0] ?? page.kit;
    // The ids are noted before the shelf below gets the items to draw.
    if (page.kit.folder === 'og') for (const { id } of items) room.ogIds.add(id);
    // Comes before the check for an empty list, so the name, the button and the card are up to
    // date even when there are no parts to show.
    paint(items);
    if (items.length === 0) return shelf.say(emptyBox(words.emptyFolder));
    shelf.show(
      items.map(item => ({ item })),
      { keepScroll },
    );
  };

  const loader = shelfLoader(shelf, {
    // No stored list is offered here. Until the load ends, the page shows what the first paint
    // drew from the set in the page's record.
    peek: () => undefined,
    load: force => loadKit(room.game.api, page.kit.id, force),
    show,
  });
  // Also runs as the callback of the set's button. It notes the current locker first, so a repaint
  // during the load redraws the shelf instead of starting a second load.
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
    // Compares the locker by identity, not by content. A change made inside the same object would
    // only repaint the shelf, without loading the set again.
    repaint: () => (room.locker === loadedWith ? shelf.repaint() : reload()),
    destroy() {
      loader.stop();
      shelf.destroy();
    },
  };
};
