// The styles by which the five longest folders are divided.
import { isPassItemId } from '../../../rules/items/ids.ts';
import { itemInfo } from '../../../rules/items/item-info.ts';
import { officialClubSets, outfitItems } from '../../../rules/items/outfits.ts';
import type { ShopItem } from '../../../rules/money/shop.ts';
import type { locker as lockerWords } from '../../../text/words/locker.ts';
import { isUpgraded, type Locker } from './copies.ts';

export type Style = Exclude<keyof typeof lockerWords.styles, 'all'>;

type StyleRules = {
  category: string;
  /** In the order of their sub-tabs. */
  styles: readonly Style[];
  /**
   * Numbers and ranges from the items' ids, with both ends included and white space between
   * entries.
   */
  numbers: Partial<Record<Style, string>>;
  /**
   * The rules for items that `numbers` doesn't list: the style of items from a pass, styles by a word in the
   * item's name, and the style of all others.
   */
  pass: Style;
  /**
   * Lower-case words, since the name is lowered before it is compared.
   */
  words: Partial<Record<Style, string>>;
  rest: Style;
};

/**
 * 'upgraded' has neither numbers nor words, because it depends on the player's copy and not on the
 * item. Where number ranges overlap, the style that stands first in `styles` wins.
 */
const rulesByFolder: Record<string, StyleRules> = {
  jersey: {
    category: 'kit',
    styles: ['upgraded', 'basic', 'costume', 'club', 'national', 'fashion', 'og'],
    numbers: {
      club: '20-21 144-145 182 361',
      national: '18 23-39 45-64 78-95 97 101-103 106-112 124-132 147 149-150 271-283 291-307',
      basic: '1-6 22 44 105 115 117 134 183-197 215-232 284-290 318-320 390-441',
      costume: '65-77 98-100 104 113-114 116 118-119 133 135-143 146 148 151-181 198-214 442',
    },
    pass: 'costume',
    words: { club: 'home away goalkeeper gk', costume: 'suit robe coat dress costume tunic' },
    rest: 'basic',
  },
  gloves: {
    category: 'glove',
    styles: ['simple', 'gk', 'fantasy'],
    numbers: {
      simple: '1-4 34 151-152',
      gk: '5-18 23 27-28 30 40 42-43 70-71 73-76 91-92 94 96-97 104-141',
      fantasy: '19-22 24-26 29 31-33 35-39 41 44-69 72 77-90 93 95 98-103 142-150 153-168',
    },
    pass: 'fantasy',
    words: { simple: 'bandage training sweat fingerless driving', gk: 'glove gloves grip' },
    rest: 'fantasy',
  },
  shoes: {
    category: 'boot',
    styles: ['sneaker', 'cleat', 'boot', 'fantasy'],
    numbers: {
      sneaker: '1-6 32-33 91 96 100 127 134 136',
      cleat: '7-20 24 27 31 37 45 76-84 110 116-117',
      boot: '39 43 50 53 85 87-89 92-95 97-99 101-104 111 113 123-124 126 131 133 146-147 149 152 154',
      fantasy: `21-23 25-26 28-30 34-36 38 40-42 44 46-49 51-52 54-75 86 90 105-109 112 114-115 118-122 125
        128-130 132 135 137-145 148 150-151 153 155`,
    },
    pass: 'fantasy',
    words: {
      sneaker: 'sneaker trainer kicks runner shoes',
      cleat: 'cleat shoot',
      boot: 'boot boots heel sandal clog',
    },
    rest: 'fantasy',
  },
  ball: {
    category: 'ball',
    styles: ['classic', 'pro', 'fantasy'],
    numbers: {
      classic: '1-3 25-29 62-63 66-67 69-70 88-91 94 99-101 115 130 137',
      pro: '4-24 30 33-34 40 51 64-65 68 71-74 77 79 86-87 110 120 139',
      fantasy:
        '31-32 35-39 41-50 52-61 75-76 78 80-85 92-93 95-98 102-109 111-114 116-119 121-129 131-136 138 140-141',
    },
    pass: 'fantasy',
    words: { classic: 'classic practice leather checker retro', pro: 'pro match star euro finals' },
    rest: 'fantasy',
  },
  hair: {
    category: 'hair',
    styles: ['short', 'long', 'headwear'],
    numbers: {
      headwear: '23-27 35 50-52 56 58 61 64-67 70-75 77-82 84-91 94-141 152-153 166-170',
      long: '12-14 17 36 44-49 59-60 62 68-69 92 142 146 148-151 155-156 159-160 163-165 171-174',
      short: '1-11 15-16 18-22 28-34 37-43 53-55 57 63 76 83 93 143-145 147 154 157-158 161-162',
    },
    pass: 'headwear',
    words: {
      headwear: `hat cap helmet crown mask headband sweatband tiara hood beanie scarf headphones bow clip antlers ears
        headwear headgear`,
      long: 'long bob pigtail bun braid dread mullet perm twist mane locks',
    },
    rest: 'short',
  },
};

/**
 * Looks only at the table's own keys, so a folder called 'constructor' gives null and not
 * something inherited.
 */
const rulesOf = (folder: string) => (Object.hasOwn(rulesByFolder, folder) ? rulesByFolder[folder] : null);

/** Empty for a folder that isn't divided into styles. */
export const stylesOf = (folder: string) => rulesOf(folder)?.styles ?? [];

const clubSetItems = new Set(officialClubSets.flatMap(outfitItems));

/**
 * Gives the first style with an entry that fits, in the order of `rules.styles`, and passes over
 * styles without a list. It splits at any white space because some lists run over two lines.
 */
const styleWhere = (rules: StyleRules, table: 'numbers' | 'words', fits: (entry: string) => boolean) =>
  rules.styles.find(style => rules[table][style]?.split(/\s+/).some(fits));

const styleByNumber = (rules: StyleRules, id: string) => {
  // 'kit-020' becomes 20. An id of another category becomes NaN, which lies in no range, so no
  // style is found.
  const number = id.startsWith(`${rules.category}-`)
    ? Number(id.slice(rules.category.length + 1))
    : Number.NaN;
  return styleWhere(rules, 'numbers', range => {
    // A single number is a range of one: '182' runs from 182 to 182.
    const [first, last = first] = range.split('-').map(Number);
    return number >= first && number <= last;
  });
};

const styleByName = (rules: StyleRules, name: string) => {
  // Whole words are compared, so "hat" isn't found in "Chatter".
  const nameWords = name.toLowerCase().split(/\W+/);
  // Here the order of `words` decides, not that of the sub-tabs. For hair that puts headwear
  // before long, so "Long Hat" is headwear.
  const listed = Object.keys(rules.words) as Style[];
  return styleWhere({ ...rules, styles: listed }, 'words', word => nameWords.includes(word));
};

type Styled = Pick<ShopItem, 'id' | 'name'> & Partial<Pick<ShopItem, 'group'>>;

/**
 * An item that brings no group of its own takes the one from the built-in item table.
 */
const jerseyStyle = ({ id, group = itemInfo(id)?.group }: Styled): Style | undefined => {
  if (group === 'pass' || group === 'collection') return 'costume';
  // Any other group is itself the name of a style. Only items without a group are looked up in the
  // club sets.
  return group ?? (clubSetItems.has(id) ? 'club' : undefined);
};

/**
 * From the surest sign to the weakest: a jersey's group, the listed number, the pass, a word in
 * the name, and then the folder's `rest`. So in a divided folder each item gets a style, and null
 * means that the folder has none.
 */
export const styleOfItem = (folder: string, item: Styled): Style | null => {
  const rules = rulesOf(folder);
  if (!rules) return null;
  const known = (folder === 'jersey' && jerseyStyle(item)) || styleByNumber(rules, item.id);
  return known ?? (isPassItemId(item.id) ? rules.pass : (styleByName(rules, item.name) ?? rules.rest));
};

export const matchesStyle = (folder: string, style: Style | 'all', item: ShopItem, locker: Locker) => {
  if (style === 'all') return true;
  // 'upgraded' is asked of the locker, since `styleOfItem` knows nothing of the player's copies.
  return style === 'upgraded' ? isUpgraded(item, locker) : styleOfItem(folder, item) === style;
};

export type StyleCounts = Partial<Record<Style | 'all', number>>;

/**
 * An upgraded jersey is counted under its own style and again under 'upgraded', so the styles can
 * add up to more than `all`. One upgraded basic shirt gives all 1, basic 1 and upgraded 1.
 */
export const styleCounts = (folder: string, items: readonly ShopItem[], locker: Locker) => {
  const counts: StyleCounts = { all: items.length };
  // Starting at 0 gives each style of the folder a count, even when no item has it.
  for (const style of stylesOf(folder)) counts[style] = 0;
  for (const item of items) {
    const upgraded = folder === 'jersey' && isUpgraded(item, locker) ? 'upgraded' : null;
    for (const style of [styleOfItem(folder, item), upgraded] as const) {
      if (style) counts[style] = (counts[style] ?? 0) + 1;
    }
  }
  return counts;
};
