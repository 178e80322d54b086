// Reads the terms of a row: phrases with commas between them.
import type { Rarity, ShopTerms } from '../../src/rules/items/catalogue.ts';
import type { BodyKind } from '../../src/rules/items/ids.ts';
import type { ItemMotion } from '../../src/rules/items/models.ts';
import type { ItemStats } from '../../src/rules/items/stats.ts';

/**
 * Every term is optional, and a missing flag means no. `hidden` is taken out of the shop terms and
 * put back as a flag that can only be true; `catalogueRecords` fills in the false.
 */
export type Terms = Partial<Omit<ShopTerms, 'hidden'>> & {
  tier?: Rarity;
  gender?: BodyKind;
  stats?: ItemStats;
  /** The number or word of its art key in the game before this one, where rules hang on it. */
  key?: string;
  motion?: ItemMotion;
} & Partial<Record<'hidden' | 'wheel' | 'brand' | 'retired' | 'animated' | 'girlCut', true>>;

/**
 * Each pattern spans the whole phrase, so `boy` sets the gender while `boys only` sets the body
 * the shop sells to. The captured groups become the arguments of the function beside it, always as
 * text, hence the `+` before numbers.
 */
const phrases: [RegExp, (...found: string[]) => Terms][] = [
  [/^(common|rare|epic|legendary|mythic)$/, tier => ({ tier: tier as Rarity })],
  [/^(boy|girl)$/, gender => ({ gender: gender as BodyKind })],
  [/^free$/, () => ({ currency: null, price: 0 })],
  [/^(\d+) (cash|gold)$/, (price, currency) => ({ currency: currency as 'cash' | 'gold', price: +price })],
  [/^(\d+) days$/, days => ({ days: +days })],
  [/^level (\d+)$/, level => ({ level: +level })],
  [/^(boy|girl)s only$/, body => ({ body: body as BodyKind })],
  [
    /^(\d+)\/(\d+)\/(\d+)$/,
    (attack, curve, defence) => ({ stats: { attack: +attack, curve: +curve, defence: +defence } }),
  ],
  [/^(hidden|wheel|brand|retired|animated)$/, flag => ({ [flag]: true })],
  [/^girl cut$/, () => ({ girlCut: true })],
  [/^key (\w+)$/, key => ({ key })],
  [/^spin (\d+)$/, seconds => ({ motion: { spin: +seconds } })],
  [/^hue (\d+)$/, seconds => ({ motion: { hue: +seconds } })],
];

/**
 * An unknown phrase stops the build, so a misspelt term can't vanish unnoticed.
 */
const readPhrase = (phrase: string): Terms => {
  for (const [pattern, meaning] of phrases) {
    const found = pattern.exec(phrase);
    if (found) return meaning(...found.slice(1));
  }
  throw new Error(`"${phrase}" is no term of an item; art/items/terms.ts lists them`);
};

/**
 * `500 gold, 30 days` gives currency gold, price 500 and days 30; an empty text gives no terms.
 * The separator is a comma with a space. Later phrases overwrite earlier ones field by field, so
 * of `spin 4, hue 6` only the hue motion remains.
 */
export const readTerms = (text: string): Terms =>
  Object.assign({}, ...text.split(', ').filter(Boolean).map(readPhrase));
