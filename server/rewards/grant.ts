import { itemCategoryOf } from '../../src/rules/items/ids.ts';
import { highestShirtNumber } from '../../src/rules/items/locker.ts';
import { boxColours, type Reward, type RewardItem } from '../../src/rules/money/rewards.ts';
import { isResident } from '../../src/rules/people/people.ts';
import { transaction } from '../frame/database.ts';
import { giveCopy } from '../locker/copies.ts';
import { addBox, addStock } from '../locker/stock.ts';
import { isStockItem, isWearable } from '../locker/things.ts';
import { amountsOf, pay, walletOf } from '../players/ledger.ts';
import { rewardFor } from './instead.ts';

const mostAtOnce = 9999;

const checkNumber = (what: string, value: number | undefined, most = mostAtOnce) => {
  if (value === undefined || (Number.isInteger(value) && value >= 1 && value <= most)) return;
  throw new Error(`${what} must be a whole number from 1 to ${most}, not ${value}.`);
};

const checkItem = ({ item, count, days, tier, number }: RewardItem) => {
  if (!isStockItem(item) && !isWearable(item)) throw new Error(`"${item}" is no item that a player can own.`);
  checkNumber(`The count of ${item}`, count);
  checkNumber(`The days of ${item}`, days);
  checkNumber(`The number of ${item}`, number, highestShirtNumber);
  if (tier === undefined || (itemCategoryOf(item) === 'kit' && ['plain', 'legend', 'captain'].includes(tier)))
    return;
  throw new Error(`${item} has no tier "${tier}".`);
};

/** Throws when a reward couldn't be paid: that must show when it is promised, not when somebody collects it. */
export const checkReward = ({ items = [], boxes = [], ...money }: Reward) => {
  amountsOf(money);
  for (const item of items) checkItem(item);
  for (const { colour, count } of boxes) {
    if (!boxColours.includes(colour)) throw new Error(`There is no ${colour} box.`);
    checkNumber(`The count of ${colour} boxes`, count);
  }
};

/**
 * Pays a reward, all of it or none. `reward` is what the player really got, `copies` the ids of the wearable things in
 * it. A resident's goes nowhere.
 */
export const grant = (player: string, promised: Reward, why: string) =>
  transaction(() => {
    checkReward(promised);
    const reward = isResident(player) ? {} : rewardFor(player, promised);
    const { items = [], boxes = [], ...money } = reward;
    const levelUp = pay(player, money, why);
    const copies: string[] = [];
    for (const { count = 1, ...one } of items) {
      if (isStockItem(one.item)) addStock(player, one.item, count);
      else for (let given = 0; given < count; given++) copies.push(String(giveCopy(player, one)));
    }
    for (const { colour, count = 1 } of boxes)
      for (let given = 0; given < count; given++) addBox(player, colour, why);
    return { wallet: walletOf(player), reward, levelUp, copies };
  });
