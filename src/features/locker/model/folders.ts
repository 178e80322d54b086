// The locker's tabs, folders and sub-tabs, and where each item belongs.

import { ownEntry } from '../../../base/own-entry.ts';
import { itemCategoryOf } from '../../../rules/items/ids.ts';
import type { bagIds } from '../../../rules/items/locker.ts';
import { textCatalogue } from '../../../text/index.ts';

/**
 * `railTabOf` leads to each of these tabs except 'hot'.
 */
export const RAIL_TABS = ['hot', 'gear', 'skins', 'items', 'looks'] as const;
export type RailTab = (typeof RAIL_TABS)[number];

export const GEAR_FOLDERS = ['jersey', 'sets', 'shoes', 'gloves', 'ball'] as const;
export const LOOKS_FOLDERS = ['body', 'hair', 'face', 'gear-looks', 'social'] as const;
export const itemSubTabs = ['powerups', 'boosters', 'tokens'] as const;

// biome-ignore format: a list
export const TOKEN_IDS = [
  'shard_silver', 'token_silver', 'shard_legend', 'token_legend', 'armband', 'number_ticket',
] as const satisfies (typeof bagIds)[number][];
export type TokenId = (typeof TOKEN_IDS)[number];

/**
 * Splits at single spaces, so a double space in a list would add an empty name.
 */
const words = (list: string) => list.split(' ');

/** The server's folders, in the order in which a mixed list shows them. */
const gearFolderKeys = words('jersey gloves shoes ball custom officials collection og legend');
/**
 * These follow the gear folders when `groupByFolder` lays out a mixed list.
 */
const lookFolderKeys = words(
  'skin gender hair mouth eyes mustache makeup accessories jewellery pins celebrations stickers tattoo',
);

/** The sub-tabs of each folder. A folder opens on its first one. */
const folderSubTabs = new Map<string, readonly string[]>([
  ['sets', words('custom officials')],
  ['body', words('gender skin')],
  ['face', words('eyes mouth mustache makeup tattoo')],
  ['gear-looks', words('accessories glasses jewellery pins')],
  ['social', words('celebrations stickers')],
  ['items', itemSubTabs],
]);

/**
 * A folder that isn't divided, such as 'hair', gives an empty list.
 */
export const subTabsOf = (folder: string) => folderSubTabs.get(folder) ?? [];

// biome-ignore format: a table
const categoryFolders = {
  kit: 'jersey', glove: 'gloves', boot: 'shoes', ball: 'ball', hair: 'hair', mouth: 'mouth', eyes: 'eyes', eye: 'eyes',
  beard: 'mustache', makeup: 'makeup', accessory: 'accessories', glasses: 'accessories', jewelry: 'jewellery',
  pin: 'pins', face: 'tattoo',
};

// biome-ignore format: a table
const folderArtKeys = {
  jersey: 'kit', sets: 'package', custom: 'package', officials: 'official', shoes: 'boots', gloves: 'gloves',
  ball: 'ball', skins: 'collection', collection: 'collection', og: 'og', legend: 'legend', body: 'gender',
  gender: 'gender', skin: 'skin', hair: 'hair', face: 'eyes', eyes: 'eyes', mouth: 'mouth', mustache: 'beard',
  makeup: 'makeup', tattoo: 'face', 'gear-looks': 'accessory', accessories: 'accessory', jewellery: 'jewelry',
  pins: 'pin', social: 'celebration', celebrations: 'celebration', stickers: 'sticker',
};

export const folderArtKey = (folder: string) => ownEntry(folderArtKeys, folder) ?? 'others';

export const folderName = (folder: string) => ownEntry(textCatalogue.locker.folders, folder) ?? folder;

/**
 * The sub-tab's own wording comes first, then the folder's name, and in the end the bare key, so
 * there is always something to show.
 */
export const subTabName = (subTab: string) =>
  ownEntry(textCatalogue.locker.subTabs, subTab) ?? folderName(subTab);

export const isToken = (id: string): id is TokenId => TOKEN_IDS.some(token => token === id);

/**
 * The category is optional, because `folderForCategory` knows only an id and then relies on the
 * prefix.
 */
export const isGlasses = ({ id, category }: { id: string; category?: string }) =>
  id.startsWith('glasses-') || category === 'glasses';

export type FolderPlace = { folder: string; subTab?: string };

/** Other names that links may use for a place in the room. */
const otherNames = new Map<string, FolderPlace>([
  ['skins', { folder: 'skins' }],
  ['collection', { folder: 'skins' }],
  ['special', { folder: 'skins' }],
  ['legend', { folder: 'jersey', subTab: 'upgraded' }],
  ['og', { folder: 'jersey', subTab: 'og' }],
  ['others', { folder: 'items', subTab: 'boosters' }],
]);

/** Where the room opens for a folder's name or an item's id. */
export const folderForCategory = (name?: string | null, itemId = ''): FolderPlace | null => {
  // The item's id is looked at before the name, so 'glasses-3' opens the glasses even if the link
  // names another folder.
  if (isGlasses({ id: itemId })) return { folder: 'gear-looks', subTab: 'glasses' };
  if (isToken(itemId)) return { folder: 'items', subTab: 'tokens' };
  if (itemId === 'luckybag') return { folder: 'items', subTab: 'boosters' };
  if (!name) return null;
  // These folders are returned without a sub-tab.
  if (words('jersey gloves shoes ball hair').includes(name)) return { folder: name };
  // A folder's name opens its first sub-tab, and a sub-tab's name opens the folder around it:
  // 'body' leads to gender, 'skin' to body with skin chosen.
  for (const [folder, subTabs] of folderSubTabs) {
    if (name === folder) return { folder, subTab: subTabs[0] };
    if (subTabs.includes(name)) return { folder, subTab: name };
  }
  // Only names that are neither a folder nor a sub-tab above get here. An unknown one gives null.
  return otherNames.get(name) ?? null;
};

export const railTabOf = (folder: string): RailTab => {
  // 'collection' is also one of `gearFolderKeys`, so this test has to come before the one for
  // gear, or it would open the wrong tab.
  if (folder === 'skins' || folder === 'collection') return 'skins';
  if (folder === 'items' || folder === 'others') return 'items';
  // 'sets' is named because the server's list has only its two halves, 'custom' and 'officials'.
  // Whatever is left counts as looks, even an unknown folder.
  return folder === 'sets' || gearFolderKeys.includes(folder) ? 'gear' : 'looks';
};

export const folderOfItemId = (id: string): string | null => {
  // The armband is a token too, so it must be caught before `isToken` sends it to 'items'.
  if (id === 'armband') return 'others';
  if (id === 'luckybag' || isToken(id)) return 'items';
  // An id without a hyphen has no category to look up. Null means that no folder is known.
  return id.includes('-') ? (ownEntry(categoryFolders, itemCategoryOf(id)) ?? null) : null;
};

/**
 * Items keep their order within a group, and empty groups are dropped.
 */
export const groupByFolder = <Item extends { id: string }>(items: readonly Item[]) => {
  const order = [...gearFolderKeys, ...lookFolderKeys, 'others'];
  // 'items' isn't in `order`, so tokens and the lucky bag end up in 'others', together with items
  // whose folder is unknown. Without this fallback they would vanish from the list.
  const groupOf = ({ id }: Item) => order.find(folder => folder === folderOfItemId(id)) ?? 'others';
  return order
    .map(folder => ({ folder, items: items.filter(item => groupOf(item) === folder) }))
    .filter(group => group.items.length > 0);
};
