// Descriptions and hand-written Persian names. What follows a pattern is put together here.
import { rarityNames } from '../../../src/persian/common-words.ts';
import { itemLikes } from '../../../src/rules/items/likes.ts';
import type { Words } from '../row.ts';
import { allItems, catalogueItems, type Item } from './all-items.ts';
import { officialSets, outfits } from './sets.ts';

/**
 * The order of the cases matters, as the first that fits wins. Keepers' shirts get their pattern
 * even if the row has words of its own; after that an item without words gets no description. A
 * tier comes before the endings of the name, so a tiered item named `(Fade)` gets the Collection
 * sentence.
 */
const describe = ({ id, category, name, terms: { tier }, about }: Item): Words | undefined => {
  if (itemLikes.get(id)?.group.endsWith('Keeper')) {
    const team = name.replace(/ Keeper$/, '');
    return [
      `A goalkeeper jersey inspired by ${team}'s keeper look.`,
      `پیراهن دروازه‌بانی با الهام از ظاهر دروازه‌بان ${team}.`,
    ];
  }
  if (!about) return undefined;
  const [english, persian] = about;
  if (tier) {
    // `epic` is the only tier that starts with a vowel, hence the single test for the article.
    return [
      `${english} ${tier === 'epic' ? 'An' : 'A'} ${tier} Collection find.`,
      `${persian} یافتهٔ ${rarityNames[tier]} کلکسیون.`,
    ];
  }
  if (name.endsWith(' 1/1')) {
    // Here the row's words land in the middle of a sentence, so they must be a phrase without a
    // full stop.
    return [
      `${name}: a one-of-a-kind ${english} — only one player in the game owns it.`,
      `${name}: ${persian} یکتا — فقط یک بازیکن در کل بازی آن را دارد.`,
    ];
  }
  if (!name.endsWith(' (Fade)')) return about;
  return category === 'ball'
    ? [`${english} with a soft fading blend of colours.`, `${persian} با رنگ‌های نرم و محوشونده.`]
    : [`${english} with a soft colour fade.`, `${persian} با محوشدگی ملایم رنگ.`];
};

const booster: Words = [
  'Switch it on and your wins give extra gold and experience for a while.',
  'روشنش کن تا مدتی بردهایت طلا و تجربهٔ بیشتری بدهند.',
];

const sets = [...outfits, ...officialSets];

/**
 * Sorted by id so that the written files don't depend on the order of rows or sets. Items without
 * words are still in this list, with undefined in place of the pair.
 */
const described = [
  ['booster', booster] as const,
  ...catalogueItems.map(item => [item.id, describe(item)] as const),
  ...sets.map(({ record, about }) => [record.id, about] as const),
].sort(([one], [other]) => (one < other ? -1 : 1));

/**
 * Picks one language by its position in the pair and leaves out ids that have no words.
 */
const descriptionsIn = (language: 0 | 1): Record<string, string> =>
  Object.fromEntries(described.flatMap(([id, words]) => (words ? [[id, words[language]]] : [])));

export const descriptions = { english: descriptionsIn(0), persian: descriptionsIn(1) };

/**
 * Starts from `allItems`, so numbers from 900 up have their Persian names here although they have
 * no description. Items without a Persian name are left out, while every set has one.
 */
export const persianNames: Record<string, string> = Object.fromEntries([
  ...allItems.flatMap(({ id, persianName }) => (persianName ? [[id, persianName]] : [])),
  ...sets.map(({ record, persianName }) => [record.id, persianName]),
]);
