import { itemCatalogue } from '../../src/rules/items/catalogue.ts';
import { type ItemCategory, isFullBodyKit, itemForBody } from '../../src/rules/items/ids.ts';
import { itemInfo } from '../../src/rules/items/item-info.ts';
import { itemStats, statTotal } from '../../src/rules/items/stats.ts';
import type { Price } from '../../src/rules/money/money.ts';
import type { Person } from '../../src/rules/people/people.ts';
import { trainingCapOf } from '../../src/rules/progress/training.ts';
import type { RandomSource } from '../../src/sim/random.ts';
import { draw } from '../frame/chance.ts';
import { fixedChance, type Resident } from '../players/residents.ts';
import { statsOfCopy } from './copies.ts';
import { countedStats, statsOf } from './stats.ts';
import { fullPriceOf } from './terms.ts';
import { fitsBody } from './things.ts';

/** How many in a hundred wear something of the kind. */
const worn: [ItemCategory, number][] = [
  ['kit', 100],
  ['boot', 100],
  ['glove', 100],
  ['ball', 100],
  ['hair', 100],
  ['eyes', 100],
  ['mouth', 100],
  ['beard', 25],
  ['glasses', 10],
];

const tones = [0, 1, 2, 3, 4, 5, 6, 7, 8];
/** The others are a creature's: one in the crowd is fun. */
const peoplesTones = new Set([0, 1, 2, 3, 8]);

const onSale = itemCatalogue
  .filter(({ id, inGame, shop }) => inGame && !shop?.hidden && !isFullBodyKit(id))
  .map(({ id }) => ({ ...itemInfo(id)!, price: fullPriceOf(id) }))
  .filter(({ unlockChannel }) => unlockChannel === 'shop' || unlockChannel === 'free');

/** The most that one thing adds to all stats together. Beginners can afford little yet. */
const strongestAt = (level: number) => (level < 10 ? 4 + 2 * level : Infinity);

/** All that the shirt of a country adds. */
const countryShirt = 18;

/**
 * The first thing that many beginners save up for is the shirt of their country. If nobody had one yet, they would all
 * look alike; if everybody had, a newcomer would meet only stronger rivals.
 */
const strongestShirtAt = (level: number, luck: RandomSource) =>
  luck.next() < 0.1 + 0.1 * level ? Math.max(countryShirt, strongestAt(level)) : strongestAt(level);

/** Some things cost more than anybody has saved up before they are a veteran, or ever. */
const couldPay = ({ currency, amount }: Price, level: number) =>
  amount <= (currency === 'cash' ? 50 + 20 * level : 300 + 100 * level);

/** A resident wears what a player of the same level could have bought, and has trained as much as one would have. */
export const dressResident = ({ number, id, name, nation, level, body }: Resident): Person => {
  const luck = fixedChance('look', number);
  const strongestShirt = strongestShirtAt(level, luck);
  const outfit = worn.flatMap(([category, percent]) => {
    const strongest = category === 'kit' ? strongestShirt : strongestAt(level);
    const choices = onSale.filter(
      one =>
        one.category === category &&
        one.minLevel <= level &&
        couldPay(one.price, level) &&
        fitsBody(one.id, body) &&
        statTotal(statsOfCopy({ item: one.id, tier: 'normal' })) <= strongest,
    );
    if (luck.next() * 100 >= percent || choices.length === 0) return [];
    // A costume stands out only while most wear none.
    return itemForBody(draw(choices, ({ group }) => (group === 'costume' ? 1 : 8), luck).id, body);
  });
  const skill = () => Math.round(Math.min(trainingCapOf(level), level) * luck.range(0.6, 1));
  const gear = outfit.map(item => ({ item, tier: 'normal' as const }));
  const stats = statsOf(level, gear, itemStats(skill(), skill(), skill()));
  const look = { body, skin: draw(tones, tone => (peoplesTones.has(tone) ? 12 : 1), luck) };
  return {
    id,
    name,
    nation,
    level,
    outfit,
    look,
    stats: countedStats(level, stats),
    totalStats: stats.total,
  };
};
