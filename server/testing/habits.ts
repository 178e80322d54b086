// What an ordinary player does between matches. All of it goes through the calls that the page makes.

import { gearSlots, type LockerRecord } from '../../src/rules/items/locker.ts';
import type { MatchItemId } from '../../src/rules/items/match-items.ts';
import type { ShopItem } from '../../src/rules/money/shop.ts';
import { chanceMinLevel } from '../../src/rules/money/wheels.ts';
import type { Stats } from '../../src/rules/people/people.ts';
import { passReadyCells } from '../../src/rules/progress/pass.ts';
import { doneTaskCount, taskPeriods } from '../../src/rules/progress/tasks.ts';
import { canTrain } from '../../src/rules/progress/training.ts';
import { countInStock } from '../locker/stock.ts';
import { walletOf } from '../players/ledger.ts';
import { playerOf } from '../players/players.ts';
import type { TestPlayer } from './player.ts';

/** In every match. */
export const matchItemsUsed: MatchItemId[] = ['tomato', 'fakeball'];

/** For a cup and a knockout. */
const keptBack = { gold: 50, cash: 50 };

/**
 * Each claim is sent only after a read has shown something to take, and the inbox comes last, once
 * the other claims are made.
 */
export const collectAll = async ({ call }: TestPlayer) => {
  if (!(await call('GET /daily')).claimedToday) await call('POST /daily/claim');
  for (const period of taskPeriods)
    if (doneTaskCount(await call('GET /tasks', { query: { period } })) > 0)
      await call('POST /tasks/claim', { body: { period, task: 'all' } });
  for (const { row, side } of passReadyCells(await call('GET /pass')))
    await call('POST /pass/claim', { body: { tier: row.tier, side } });
  if ((await call('GET /inbox')).uncollected > 0) await call('POST /inbox/collect-all');
};

/**
 * Acts through the page's calls but reads level, stock and wallet straight from the server's
 * modules, so the server must run in this process.
 */
const tryHisLuck = async ({ id, call }: TestPlayer) => {
  if (playerOf(id).level < chanceMinLevel(await call('GET /status'))) return;
  for (const wheel of ['coupon', 'chip', 'lucky'] as const) {
    // Each spin's answer replaces both values: the next spin sends the new period, and `canSpin`
    // checks the new price.
    let { period, price } = await call('GET /chance/:wheel', { params: { wheel } });
    // Nothing from `keptBack` is spared here. At a steady price of 10, a player with 25 and no
    // winnings in that currency spins twice and stops at 5.
    const canSpin = () =>
      wheel === 'lucky' ? countInStock(id, 'luckybag') > 0 : walletOf(id)[price.currency] >= price.amount;
    while (canSpin()) {
      const pay = wheel === 'lucky' ? 'bag' : 'price';
      ({ period, price } = (await call('POST /chance/spin', { body: { wheel, period, pay } })).view);
    }
  }
  const { boxes, keys } = await call('GET /collection');
  // Opens no more boxes than there are keys: with three boxes and two keys the first two, with no
  // keys none.
  for (const box of boxes.slice(0, keys)) await call('POST /collection/open', { body: { box: box.id } });
};

/** The free go, and one more. */
const train = async ({ id, call }: TestPlayer) => {
  let view = await call('GET /training');
  for (const _ of [1, 2]) {
    // A paid go must leave the reserve whole: at a price of 20 it takes 70 cash. The second round
    // judges by the view that the first accept returned.
    if (!canTrain(view) || (!view.freeToday && walletOf(id).cash < keptBack.cash + view.price.amount)) return;
    const { offer } = (await call('POST /training/roll')).training;
    view = (await call('POST /training/accept', { body: { offer: offer!.id, keep: true } })).training;
  }
};

const stockUp = async ({ id, call }: TestPlayer) => {
  const { items } = await call('GET /shop', { query: { tab: 'items', folder: 'items' } });
  for (const item of matchItemsUsed) {
    const { owned, bunches } = items.find(one => one.id === item)!;
    // The second bunch sets both the threshold and the amount: with a count of 10, a player who
    // owns 9 buys 10 more, and one who owns 10 buys none.
    const { count, price } = bunches![1];
    if (owned < count && walletOf(id).gold >= keptBack.gold + price.amount)
      await call('POST /shop/buy', { body: { item, bunch: count } });
  }
};

const strengthOf = ({ attack, curve, defence }: Stats) => attack + curve + defence;
/**
 * Adds up the top of each range, so a shop item is judged by the best it could turn out to be.
 */
const offeredBy = ({ range }: ShopItem) => Object.values(range).reduce((sum, { max }) => sum + max, 0);

/**
 * The strongest unexpired copy. Callers read its fields unchecked, so every gear slot must hold at
 * least one.
 */
const bestIn = ({ copies }: LockerRecord, slot: string) =>
  copies
    .filter(copy => copy.slot === slot && !copy.expired)
    .sort((a, b) => strengthOf(b.stats) - strengthOf(a.stats))[0];

/** When a piece has run out the player buys the best that is within their means, which grow with the level. */
const keepGearRunning = async ({ id, call }: TestPlayer) => {
  // At level 10 this allows 100 gold or 30 cash a piece. With 120 gold in the wallet the reserve
  // lowers the gold limit to 70.
  const means = { gold: 10 * playerOf(id).level, cash: 10 + 2 * playerOf(id).level };
  const isWithinMeans = ({ price }: ShopItem) =>
    (['gold', 'cash'] as const).some(
      kind =>
        price?.currency === kind &&
        price.amount <= Math.min(means[kind], walletOf(id)[kind] - keptBack[kind]),
    );
  let locker = await call('GET /locker');
  for (const slot of gearSlots) {
    // While the strongest copy is one that can run out, nothing is bought for its slot.
    if (bestIn(locker, slot).permanent) {
      const [wanted] = (await call('GET /shop', { query: { tab: 'clothes' } })).items
        .filter(item => item.slot === slot && !item.locked && isWithinMeans(item))
        .sort((a, b) => offeredBy(b) - offeredBy(a));
      if (wanted && offeredBy(wanted) > strengthOf(bestIn(locker, slot).stats)) {
        await call('POST /shop/buy', { body: { item: wanted.id } });
        // Read again so that the choice below sees the new copy. If its real stats are lower than
        // the old one's, the old one is worn.
        locker = await call('GET /locker');
      }
    }
    const best = bestIn(locker, slot);
    if (!best.worn) locker = await call('POST /locker/wear', { body: { slot, copy: best.id } });
  }
};

const buyPass = async ({ id, call }: TestPlayer) => {
  const { canBuy, paid, price } = await call('GET /pass');
  if (canBuy && !paid && walletOf(id).cash >= keptBack.cash + price) await call('POST /pass/buy');
};

/**
 * One after another, because each habit decides by what the one before left in the wallet.
 */
export const spend = async (player: TestPlayer) => {
  for (const habit of [tryHisLuck, train, stockUp, keepGearRunning, buyPass]) await habit(player);
};
