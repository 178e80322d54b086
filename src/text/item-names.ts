// What an item is called and what is said about it, in the player's language. These tables are long, so they
// aren't in the text catalogue: they are loaded with the first screen that shows an item.

import { ownEntry } from '../base/own-entry.ts';
import itemDescriptions from '../data/item-descriptions.json' with { type: 'json' };
import itemDescriptionsFa from '../data/item-descriptions-fa.json' with { type: 'json' };
import { translateItemNameFa } from '../persian/item-names/translate.ts';
import { textCatalogue } from './catalogue.ts';
import { currentLanguage } from './language.ts';
import { spaced } from './lines.ts';
import { isolateRtlLines } from './marks.ts';
import { translateName } from './names.ts';

export type NamedItem = { id?: string; item?: string; name: string };

const goodsName = (id?: string) => {
  const { chance101, locker, itemFx } = textCatalogue;
  const goods = {
    ...locker.mastery.tokens,
    luckybag: chance101.lucky.title,
    armband: locker.armband,
    booster: locker.booster,
  };
  return ownEntry(goods, id) ?? ownEntry(itemFx.items, id);
};

/**
 * An item's name in the player's language. Takes a record, or an id with its English name: `localItemName(item)`,
 * `localItemName('kit-021', 'Red Jersey')`.
 */
export const localItemName = (item: string | NamedItem, name?: string): string => {
  const [id, english] = typeof item === 'string' ? [item, name ?? item] : [item.id ?? item.item, item.name];
  const goods = goodsName(id);
  if (goods) return goods;
  if (currentLanguage() !== 'fa') return english;
  const known = translateName(english);
  if (known !== english) return known;
  const persian = translateItemNameFa(id, english);
  return persian === english ? english : isolateRtlLines(persian);
};

/** An item in one of its looks: "Galaxy Ball (Emerald)". */
export const nameWithLook = (item: string, name: string, look?: string | null): string =>
  spaced(localItemName(item, name), look && `(${localItemName({ name: look })})`);

export const itemDescFromTable = (id: string): string | null => {
  const text = ownEntry(currentLanguage() === 'fa' ? itemDescriptionsFa : itemDescriptions, id);
  return text ? isolateRtlLines(text) : null;
};

export type DescribedItem = {
  id: string;
  desc?: readonly string[] | null;
  descFa?: readonly string[] | null;
};

/**
 * What is said about an item. The server's own lines come first if they are in the player's language, and last if
 * not.
 */
export const itemDescription = ({ id, desc, descFa }: DescribedItem): string | null => {
  const english = desc?.length ? desc.join(' ') : null;
  const persian = descFa?.length ? isolateRtlLines(descFa.join(' ')) : null;
  return (currentLanguage() === 'fa' ? persian : english) ?? itemDescFromTable(id) ?? english;
};
