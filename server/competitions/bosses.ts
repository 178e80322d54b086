// The ladder's bosses, from the first to the last.
import { type BossStep, bossLevels } from '../../src/rules/competitions/boss.ts';
import { firstOutfit } from '../../src/rules/items/first-outfit.ts';
import { itemForBody } from '../../src/rules/items/ids.ts';
import { itemStats } from '../../src/rules/items/stats.ts';
import { itemSets, piecesOf } from '../locker/sets.ts';
import { slotOf } from '../locker/things.ts';

/**
 * The number is that of an outfit set. A row without a third entry is a boy.
 */
type Row = [name: string, outfit: number, girl?: 'girl'];

/** By id, which also names the line that each boss says. 7 and 8 were never given out. */
const rows: Record<string, Row> = {
  boss01: ['Big Talk Tony', 49], boss02: ['Bug Squasher', 83], boss03: ['Maya Storm', 97, 'girl'],
  boss04: ['The Chosen Juan', 3], boss05: ['Blindfold Bob', 53], boss06: ['Sharpshooter Sara', 55, 'girl'],
  boss09: ['Cool Cat Carlos', 75], boss10: ['Pretty Boy Pepe', 68], boss11: ['Drummer Dani', 91],
  boss12: ['Grudge Gary', 67], boss13: ['Hurry-Home Hank', 59], boss14: ['Lightning Luna', 6, 'girl'],
  boss15: ['Drummer Daria', 76, 'girl'], boss16: ['Professor Penalty', 74], boss17: ['Old Lion Leo', 51],
  boss18: ['Lioness Layla', 79, 'girl'], boss19: ['Almost Andy', 52], boss20: ['Unbeatable Ugo', 82],
  boss21: ['Tiger Tim', 66], boss22: ['Tigress Tara', 80, 'girl'], boss23: ['Captain Snark', 48],
  boss24: ['Pass-Me Pablo', 54], boss25: ['Velvet Vera', 60, 'girl'], boss26: ['Brick Lou', 89],
  boss27: ['Show-Off Sergio', 1], boss28: ['Mean Mike', 92], boss29: ['Fierce Freya', 5, 'girl'],
  boss30: ['Dirty Trick Dirk', 86], boss31: ['Door Slammer Diego', 94], boss32: ['Earth Keeper Erik', 96],
  boss33: ['Iron Wall Elena', 56, 'girl'], boss34: ['Iron Ivan', 73], boss35: ['Spear Sam', 71],
  boss36: ['Gentle Giant Gus', 77], boss37: ['Crimson Clara', 2, 'girl'], boss38: ['Shades Santi', 46],
  boss39: ['Glass Legs Luca', 4], boss40: ['Ghost Gino', 61], boss41: ['Phantom Mina', 88, 'girl'],
  boss42: ['Golden Lion Li', 78], boss43: ['Queen Naya', 65, 'girl'], boss44: ['Bookie Boris', 58],
}; // biome-ignore format: a table

export const slayerArmbands = 1;

/**
 * The order of the rows makes the ladder, since string keys like these keep the order in which
 * they are written. The number in an id is not the step: boss09 is the seventh row and so step 7.
 * Moving or inserting a row shifts the steps after it, and with them the boss that a stored count
 * points to.
 */
export const bosses: BossStep[] = Object.entries(rows).map(
  ([id, [name, number, girl]], index, { length }) => {
    const step = index + 1;
    const body = girl ?? 'boy';
    // Spreads the levels evenly, from `first` at index 0 to `last` at the final one, rounded to
    // whole levels.
    const level = Math.round(
      bossLevels.first + ((bossLevels.last - bossLevels.first) * index) / (length - 1),
    );
    // Compares the number behind 'outfit-' in the set's id. Each number in the table must have a
    // set, as the result is used unchecked.
    const set = itemSets.find(({ id }) => Number(id.slice('outfit-'.length)) === number)!;
    // Later entries replace earlier ones in the same slot, so the set's pieces win, and the first
    // outfit fills the slots that the set leaves open.
    const bySlot = new Map(
      [...firstOutfit[body], ...piecesOf(set, body)].map(item => [slotOf(item), itemForBody(item, body)]),
    );
    // One figure serves for all three stats: level 10 gives 4 + 13 = 17.
    const skill = Math.round(4 + level * 1.3);
    // The skin repeats every five bosses. Odd steps pay gold and even ones cash: step 7 brings 70
    // gold, step 8 brings 8 cash.
    return {
      id,
      step,
      figure: {
        name,
        level,
        stats: itemStats(skill, skill, skill),
        outfit: [...bySlot.values()],
        body: { girl: Boolean(girl), skin: [0, 1, 2, 0, 8][index % 5] },
      },
      prize: step % 2 === 1 ? { gold: 10 * step } : { cash: step },
    };
  },
);
