// Everything that can be told from an item's id alone. It doesn't need the catalogue, so any screen may import it.

export const itemCategories = [
  'ball',
  'glove',
  'boot',
  'kit',
  'hair',
  'beard',
  'face',
  'accessory',
  'jewelry',
  'pin',
  'eyes',
  'glasses',
  'mouth',
  'makeup',
  'powerup',
  'sticker',
] as const;
export type ItemCategory = (typeof itemCategories)[number];

export type BodyKind = 'boy' | 'girl';

export const itemIdPattern = new RegExp(`^(?:${itemCategories.join('|')})-\\d{3}$`);

export const itemId = (category: ItemCategory | 'outfit', number: number): string =>
  `${category}-${String(number).padStart(3, '0')}`;

/** All ids of a category from one number to another, including both. */
export const itemIdRange = (category: ItemCategory, first: number, last: number): string[] =>
  Array.from({ length: last - first + 1 }, (_, k) => itemId(category, first + k));

export const itemCategoryOf = (id: string): string => {
  const hyphen = id.lastIndexOf('-');
  return hyphen > 0 ? id.slice(0, hyphen) : 'kit';
};

const girlTwins = new Map(
  [199, 201, 203, 205, 207, 211, 213].map(boy => [itemId('kit', boy), itemId('kit', boy + 1)]),
);
/** Pairs of kits that count as one when owned. kit-210 belongs to kit-209, but no figure ever wears it. */
const twins = new Map([...girlTwins, ['kit-209', 'kit-210']]);
const boyKits = new Map([...twins].map(([boy, twin]) => [twin, boy]));

export const boyVariantOf = (id: string): string => boyKits.get(id) ?? id;

export const itemForBody = (id: string, body?: string | null): string => {
  const boy = boyVariantOf(id);
  return body === 'girl' ? (girlTwins.get(boy) ?? boy) : boy;
};

export const itemTwins = (id: string): string[] => {
  const boy = boyVariantOf(id);
  const twin = twins.get(boy);
  return twin ? [boy, twin] : [boy];
};

/** The kits that cover the whole figure, each with the items that are worn with it. */
const fullBodyKits = new Map([
  ['kit-104', []],
  ['kit-442', ['glove-157', 'boot-139']],
]);

const withoutModelVariant = (id?: string | null) => (id ?? '').replace(/-(?:orig|preopt)$/, '');

export const isFullBodyKit = (id?: string | null): boolean => fullBodyKits.has(withoutModelVariant(id));

export const kitCompanions = (id?: string | null): string[] => [
  ...(fullBodyKits.get(withoutModelVariant(id)) ?? []),
];

const bigHandLooks = new Set(itemIdRange('powerup', 8, 27));

/** True for a look of the big hands. It has a picture, but is never worn as an item. */
export const isIconPowerup = (id?: string | null): boolean => bigHandLooks.has(id ?? '');

/** Season-pass items are numbered from 900. */
export const isPassItemId = (id?: string | null): boolean =>
  /^(kit|boot|glove|ball|hair|accessory|beard)-9\d\d$/.test(id ?? '');

export const isPassOutfitId = (id?: string | null): boolean => /^outfit-9\d\d$/.test(id ?? '');

export const itemPackId = (id: string): string => `item.${id}`;

export const itemIconPackId = (id: string): string =>
  isPassItemId(id) ? itemPackId(id) : `itemicons.${itemCategoryOf(id)}`;
