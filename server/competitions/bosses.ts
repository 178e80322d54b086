// The ladder's bosses, from the first to the last.
import type { BossStep } from '../../src/rules/boss.ts';
import { itemForBody } from '../../src/rules/items/ids.ts';
import { itemStats } from '../../src/rules/items/stats.ts';
import { firstOutfit } from '../locker/basics.ts';
import { itemSets, piecesOf } from '../locker/sets.ts';
import { slotOf } from '../locker/things.ts';

type Row = [name: string, outfit: number, girl?: 'girl'];

const rows: Row[] = [
  ['Big Talk Tony', 49], ['Bug Squasher', 83], ['Maya Storm', 97, 'girl'], ['The Chosen Juan', 3], ['Blindfold Bob', 53],
  ['Sharpshooter Sara', 55, 'girl'], ['Cool Cat Carlos', 75], ['Pretty Boy Pepe', 68], ['Drummer Dani', 91],
  ['Drummer Daria', 76, 'girl'], ['Gentle Giant Gus', 77], ['Grudge Gary', 67], ['Hurry-Home Hank', 59],
  ['Lightning Luna', 6, 'girl'], ['Professor Penalty', 74], ['Old Lion Leo', 51], ['Lioness Layla', 79, 'girl'],
  ['Almost Andy', 52], ['Unbeatable Ugo', 82], ['Tiger Tim', 66], ['Tigress Tara', 80, 'girl'], ['Captain Snark', 48],
  ['Pass-Me Pablo', 54], ['Glass Legs Luca', 4], ['Velvet Vera', 60, 'girl'], ['Brick Lou', 89], ['Show-Off Sergio', 1],
  ['Mean Mike', 92], ['Fierce Freya', 5, 'girl'], ['Dirty Trick Dirk', 86], ['Door Slammer Diego', 94],
  ['Earth Keeper Erik', 96], ['Iron Wall Elena', 56, 'girl'], ['Iron Ivan', 73], ['Spear Sam', 71],
  ['Crimson Clara', 2, 'girl'], ['Shades Santi', 46], ['Ghost Gino', 61], ['Phantom Mina', 88, 'girl'],
  ['Golden Lion Li', 78], ['Queen Naya', 65, 'girl'], ['Bookie Boris', 58],
]; // biome-ignore format: a table

const levels = { first: 2, last: 60 };
export const slayerArmbands = 1;

export const bosses: BossStep[] = rows.map(([name, number, girl], index) => {
  const step = index + 1;
  const body = girl ?? 'boy';
  const level = Math.round(levels.first + ((levels.last - levels.first) * index) / (rows.length - 1));
  const set = itemSets.find(({ id }) => Number(id.slice('outfit-'.length)) === number)!;
  const bySlot = new Map(
    [...firstOutfit[body], ...piecesOf(set, body)].map(item => [slotOf(item), itemForBody(item, body)]),
  );
  const skill = Math.round(4 + level * 1.3);
  return {
    // The ids 7 and 8 were never given out.
    id: `boss${String(step < 7 ? step : step + 2).padStart(2, '0')}`,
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
});
