// Works out what a folder's page shows from the folder's list and the page's filters.
import type { Archetype } from '../../../../rules/items/costume-lines.ts';
import { isPassItemId } from '../../../../rules/items/ids.ts';
import type { ShopItem, ShopKit, ShopList } from '../../../../rules/money/shop.ts';
import { textCatalogue } from '../../../../text/index.ts';
import { itemDescription, localItemName } from '../../../../text/item-names.ts';
import { type Locker, ownedCount } from '../../model/copies.ts';
import {
  archetypeOf,
  hasOwnedPart,
  type ItemSort,
  kitMatchesOwnership,
  matchesOwnership,
  type Ownership,
  searchMatches,
  sortItems,
  sortKits,
} from '../../model/filters.ts';
import { folderName, groupByFolder, isGlasses, isToken, subTabName, subTabsOf } from '../../model/folders.ts';
import { matchesStyle, type Style, stylesOf } from '../../model/styles.ts';
import type { ShelfEntry } from './shelf.ts';

/**
 * One mutable object per page record, shared by the page's controls. They write their choice into
 * it and then ask for a new render.
 */
export type PageFilters = {
  folder: string;
  subTab?: string;
  style: Style | 'all';
  archetype: Archetype | 'all';
  ownership: Ownership;
  sort: ItemSort;
  query: string;
};

/**
 * Leaves out the folder and the sub-tab, so spreading it over a page's filters clears the choices
 * but keeps the place.
 */
export const noFilters = {
  style: 'all',
  archetype: 'all',
  ownership: 'all',
  sort: 'default',
  query: '',
} as const;

/**
 * Held weakly by the page's record, so the filters can be collected along with it and need no
 * cleanup.
 */
const filtersByPage = new WeakMap<object, PageFilters>();

/** The filters of a page. They belong to its record: opening an item keeps them, leaving the folder doesn't. */
export const filtersOf = (page: { subTab?: string }, folder: string): PageFilters => {
  // The record's `subTab` may name a sub-tab or a style, so it is looked up in both lists. An
  // unknown name gives the folder's first sub-tab and the style 'all'. It is read only when the
  // filters are first made.
  const filters = filtersByPage.get(page) ?? {
    ...noFilters,
    folder,
    subTab: subTabsOf(folder).find(one => one === page.subTab) ?? subTabsOf(folder)[0],
    style: stylesOf(folder).find(style => style === page.subTab) ?? 'all',
  };
  filtersByPage.set(page, filters);
  return filters;
};

/**
 * Maps the filters to the list to request. OG goes first, as it replaces the folder's own list.
 * The sub-tab 'glasses' is part of 'eyes', and 'items' is one list for all its sub-tabs. Otherwise
 * the sub-tab is itself the server's folder.
 */
export const serverFolderOf = ({ folder, subTab, style }: PageFilters) => {
  if (style === 'og') return 'og';
  if (subTab === 'glasses') return 'eyes';
  return folder === 'items' ? folder : (subTab ?? folder);
};

/** The items of a folder that belong to the open sub-tab, as some of the server's folders cover several. */
export const itemsOfSubTab = ({ items }: ShopList, { subTab }: PageFilters) => {
  // The lucky bag and the tokens come in the same list but don't belong under this sub-tab.
  if (subTab === 'powerups') return items.filter(({ id }) => id !== 'luckybag' && !isToken(id));
  if (subTab === 'eyes' || subTab === 'glasses')
    return items.filter(item => isGlasses(item) === (subTab === 'glasses'));
  return items;
};

/** Without those of the season pass, which no shop ever sells. */
export const ownedOfTotal = (items: readonly ShopItem[], locker: Locker) => {
  const sold = items.filter(({ id }) => !isPassItemId(id));
  return [ownedCount(sold, locker), sold.length] as const;
};

/**
 * For sets, being wearable takes the place of being owned in the counts.
 */
const wearableOfTotal = (kits: readonly ShopKit[]) =>
  [kits.filter(kit => kit.wearable).length, kits.length] as const;

/**
 * Counts the whole sub-tab before style, ownership and search are applied, so filtering doesn't
 * change these numbers. Mind the order: the OG line takes the total first, the jersey line the
 * owned number first.
 */
export const countLine = (list: ShopList, filters: PageFilters, locker: Locker) => {
  const words = textCatalogue.locker;
  const { folder, subTab, style } = filters;
  const [owned, total] =
    folder === 'sets' ? wearableOfTotal(list.kits ?? []) : ownedOfTotal(itemsOfSubTab(list, filters), locker);
  if (style === 'og') return words.ogCount(total, owned);
  if (folder === 'jersey') return words.ofCount(owned, total);
  return words.countLine(total, subTab ? subTabName(subTab) : folderName(folder), owned);
};

const isFound = (query: string, thing: ShopItem | ShopKit) =>
  !query.trim() || searchMatches(query, thing, `${localItemName(thing)} ${itemDescription(thing) ?? ''}`);

/**
 * Filters, then sorts, then turns the result into shelf entries. The OG list also gets headings,
 * with the sets in front and the items grouped by folder.
 */
export const chosenEntries = (list: ShopList, filters: PageFilters, locker: Locker): ShelfEntry[] => {
  const { folder, style, archetype, ownership, sort, query } = filters;
  const isOg = style === 'og';
  // The OG list was already chosen by style on the server, so its items skip the style test.
  const passes = (item: ShopItem) =>
    (isOg || matchesStyle(folder, style, item, locker)) &&
    (archetype === 'all' || archetypeOf(item) === archetype) &&
    matchesOwnership(ownership, item, locker) &&
    isFound(query, item);
  // In the OG list only 'mine' restricts the sets, and one owned part is enough to pass. Elsewhere
  // the set's own ownership test decides.
  const kitPasses = (kit: ShopKit) =>
    (isOg ? ownership !== 'mine' || hasOwnedPart(kit) : kitMatchesOwnership(ownership, kit)) &&
    isFound(query, kit);
  const items = sortItems(itemsOfSubTab(list, filters).filter(passes), sort, locker);
  // Sets that come along with the list of any other folder are ignored.
  const kits = isOg || folder === 'sets' ? sortKits(list.kits?.filter(kitPasses) ?? [], sort) : [];
  const kitEntries = kits.map(kit => ({ kit }));
  if (!isOg) return [...items.map(item => ({ item })), ...kitEntries];

  const { ogKits, ofCount } = textCatalogue.locker;
  // Headings count what is left after filtering: a group with 4 items shown, 1 of them owned, gets
  // "1 of 4" in the words of the catalogue.
  const groups = groupByFolder(items).flatMap(group => [
    { head: folderName(group.folder), count: ofCount(ownedCount(group.items, locker), group.items.length) },
    ...group.items.map(item => ({ item, og: true })),
  ]);
  return kits.length > 0
    ? [{ head: ogKits, count: ofCount(...wearableOfTotal(kits)) }, ...kitEntries, ...groups]
    : groups;
};

/** Which note an empty list shows. */
export const emptyReason = ({ ownership, style, archetype, query }: PageFilters) => {
  // Style, archetype and search go first: if one of them is set, the note speaks of filters even
  // when 'mine' is chosen too. The 'mine' note needs ownership to be the only filter.
  if (style !== 'all' || archetype !== 'all' || query.trim()) return 'filtered';
  if (ownership === 'all') return 'empty';
  return ownership === 'mine' ? 'mine' : 'filtered';
};
