// What a screen shows is what happens: each row reads the page's record, does the thing, and compares.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { dayMs, month, week } from '../src/rules/calendar.ts';
import type { CollectionCopy } from '../src/rules/items/collection.ts';
import { shirtLabelToTier, upgradeTiers } from '../src/rules/items/tiers.ts';
import { type Money, moneyKinds, moneyOf, type Price } from '../src/rules/money/money.ts';
import {
  boxColours,
  mergeRewards,
  type PrizePart,
  type Reward,
  type RewardItem,
} from '../src/rules/money/rewards.ts';
import { cash, gold, type ShopItem, type ShopQuery } from '../src/rules/money/shop.ts';
import { levelStartXp } from '../src/rules/progress/levels.ts';
import { isStarItem, type PassReward, passSides } from '../src/rules/progress/pass.ts';
import { taskBonusOf, taskPeriods } from '../src/rules/progress/tasks.ts';
import { eachStat } from '../src/sim/player-stats.ts';
import { groupOf, noteLeagueMatch } from './competitions/league-groups.ts';
import { now } from './frame/clock.ts';
import { copiesOf, isExpired } from './locker/copies.ts';
import { saveMastery } from './locker/shirts/mastery.ts';
import { boxesOf, stockOf } from './locker/stock.ts';
import { daysOf, isStockItem, usualDays } from './locker/things.ts';
import { count } from './players/counts.ts';
import { balanceOf } from './players/ledger.ts';
import { achievementList } from './progress/achievement-list.ts';
import { addPassPoints } from './progress/pass/points.ts';
import { grant } from './rewards/grant.ts';
import { startGame, type TestGame } from './testing/game.ts';
import { endAgainstRobot, playMatch } from './testing/matches.ts';
import type { TestPlayer } from './testing/player.ts';

let game: TestGame;
// One game serves all the rows, so days skipped in one row have also passed for the rows after it.
// A row should reckon from now() and not from this date.
beforeAll(async () => {
  game = await startGame({ at: Date.UTC(2027, 0, 4, 12) });
});
afterAll(() => game.close());

/** Money and things by the number, and what is worn in days: for good is without end. */
type Amounts = Map<string, number>;

const add = (amounts: Amounts, name: string, amount: number) =>
  amounts.set(name, (amounts.get(name) ?? 0) + amount);

/**
 * Takes a snapshot of what a player has, under names that promisedBy uses too. Each kind of money
 * is listed even at zero. A worn item is named together with its tier, so the same shirt in two
 * tiers counts as two things.
 */
const holdingsOf = (player: string) => {
  const held: Amounts = new Map(moneyKinds.map(kind => [kind, balanceOf(player, kind)]));
  for (const { item, count } of stockOf(player)) add(held, item, count);
  for (const { colour } of boxesOf(player)) add(held, `${colour} box`, 1);
  for (const copy of copiesOf(player).filter(one => !isExpired(one))) {
    const { item, tier, expiresAt } = copy;
    // Rounding hides the moments that pass between a purchase and the snapshot: a copy with a hair
    // under 10 days left still counts as 10.
    add(held, `${item} ${tier}`, expiresAt === null ? Infinity : Math.round((expiresAt - now()) / dayMs));
  }
  return held;
};

/**
 * Days that are named win. Without them a tier means the usual term, and otherwise the item's own
 * term holds, or no end at all if it has none.
 */
const daysPromised = ({ item, days, tier }: RewardItem) =>
  days ?? (tier ? usualDays : (daysOf(item) ?? Infinity));

/**
 * Turns a price and a reward into one set of expected changes. The price goes in as a minus, so 90
 * cash for 5 chips becomes cash -90 and chips 5, and a fee and a prize in the same money are
 * netted.
 */
const promisedBy = (price: Money, { items = [], boxes = [], ...money }: Reward) => {
  const promised: Amounts = new Map();
  for (const [kind, amount] of Object.entries(money)) add(promised, kind, amount);
  for (const [kind, amount] of Object.entries(price)) add(promised, kind, -amount);
  for (const { colour, count = 1 } of boxes) add(promised, `${colour} box`, count);
  for (const one of items) {
    // Things kept in stock are counted by the piece, and the rest by days, just as holdingsOf does
    // it.
    if (isStockItem(one.item)) add(promised, one.item, one.count ?? 1);
    else add(promised, `${one.item} ${shirtLabelToTier(one.tier)}`, daysPromised(one));
  }
  return promised;
};

/**
 * What the tiles of a prize or of the pass show. It is read here by hand, since the server's own way from them to what it
 * pays is under test. Which shirt was drawn stands in the letter.
 */
const shownIn = (tiles: (PrizePart | PassReward)[], letter: Reward = {}) =>
  mergeRewards(
    tiles.map((tile): Reward => {
      if (tile.kind === 'currency') return { [tile.currency]: tile.amount };
      if (tile.kind === 'box') return { boxes: [{ colour: tile.colour }] };
      if (tile.kind === 'item') return { items: [{ item: tile.item, count: tile.count }] };
      // A badge is not among the holdings that are compared, so it adds nothing to the promise.
      if (tile.kind === 'badge') return {};
      // What is left are tiles that show a tier and no item. The item is taken from the letter by
      // that tier, and a letter without one makes the test fail here.
      return { items: [letter.items!.find(({ tier }) => tier === tile.tier)!] };
    }),
  );

/**
 * Goes through the names from both sides, so things that are new and things that are gone both
 * show. From cash 100 to cash 10 and chips 5 it gives "cash -90" and "chips 5". Equal amounts are
 * dropped before the subtraction, which keeps two endless terms from giving NaN. Sorting makes the
 * order of the maps irrelevant.
 */
const changes = (before: Amounts, after: Amounts) =>
  [...new Set([...before.keys(), ...after.keys()])]
    .map(name => ({ name, had: before.get(name) ?? 0, has: after.get(name) ?? 0 }))
    .filter(({ had, has }) => had !== has)
    .map(({ name, had, has }) => `${name} ${has - had}`)
    .sort();

/**
 * One deal to be checked. Without a player it is the rich one of the row, and without a price or
 * pays that side of the deal is nothing.
 */
type Promised = {
  what: string;
  player?: TestPlayer;
  price?: Price | null;
  /** Does it. What it is worth may be known only then, as on a wheel. */
  take: () => Promise<unknown>;
  /**
   * A function is called after take has run, so it can use what the call brought to light.
   */
  pays?: Reward | (() => Reward);
};

/**
 * Leaves days out when there are none, so that daysPromised falls back on the item's own term.
 */
const thingOf = ({ id: item, days }: ShopItem) => ({ item, ...(days && { days }) });

/** The shop has hundreds of goods: one for each set of terms is bought. */
const termsOf = ({ category, group, price, days, range, sale }: ShopItem) =>
  [category, group, price?.currency, days, Object.keys(range), sale?.pct].join();

/**
 * Each row is a generator that yields one deal at a time. The loop at the end carries the deal out
 * and compares before it asks for the next, so code after a yield sees its effects. What a row
 * does between yields, such as a grant or a skip, falls outside the snapshots.
 */
const promises: Record<string, (player: TestPlayer) => AsyncGenerator<Promised>> = {
  async *'gear and looks'(player) {
    const list = async (tab: ShopQuery['tab']) => (await player.call('GET /shop', { query: { tab } })).items;
    const listed = async () => [...(await list('clothes')), ...(await list('looks'))];
    const open = (await listed()).filter(({ locked, owned }) => !locked && owned === 0);
    // A Map keeps one value per key, so of the goods with the same terms the last one listed is
    // bought.
    const bought = [...new Map(open.map(ware => [termsOf(ware), ware])).values()];
    for (const ware of bought) {
      const { id: item, price } = ware;
      const take = () => player.call('POST /shop/buy', { body: { item, shown: price!.amount } });
      yield { what: item, price, take, pays: { items: [thingOf(ware)] } };
    }
    // Runs once the purchases above are done. A copy just bought must have the lowest value of
    // each range that the shop showed.
    const { copies } = await player.call('GET /locker');
    for (const { id, name, range } of bought) {
      const copy = copies.find(({ item }) => item === id)!;
      const shown = Object.fromEntries(Object.entries(range).map(([stat, { min }]) => [stat, min]));
      expect(copy).toMatchObject({ name, stats: shown });
    }
    // The shop is read again, since only now do the bought goods carry a copy and a price for
    // renewing. The promise is the full term once more, so the new days have to be added to those
    // left and not replace them.
    for (const ware of (await listed()).filter(({ copy, renewPrice }) => copy && renewPrice)) {
      const { copy, days, renewPrice: price } = ware;
      const body = { copy: copy!, days: days!, shown: price!.amount };
      const take = () => player.call('POST /shop/renew', { body });
      yield { what: `${ware.id} again`, price, take, pays: { items: [thingOf(ware)] } };
    }
  },

  // Yields no deal and does its own comparing, because moving a copy to another tier is no plain
  // gain of days under one name.
  async *'a jersey in each of its tiers'(player) {
    const item = 'kit-117';
    await player.call('POST /shop/buy', { body: { item } });
    // Sets the mastery directly, so that the renewals below may ask for the higher tiers without
    // any matches played.
    saveMastery(player.id, { item, highest: 'captain', progress: 0, numbers: [7] });
    for (const tier of upgradeTiers.slice(1)) {
      const { mastery, copies } = await player.call('GET /locker');
      const { tierPrices, tierStats } = mastery[item];
      const copy = copies.find(one => one.item === item)!.id;
      // The balance is read in the currency of this tier's price, which need not be the same for
      // each tier.
      const wallet = balanceOf(player.id, tierPrices[tier]!.currency);
      await player.call('POST /shop/renew', { body: { copy, days: 10, tier } });
      expect(wallet - balanceOf(player.id, tierPrices[tier]!.currency)).toBe(tierPrices[tier]!.amount);
      // This name hides the clock's now() inside the loop, so the time cannot be read here.
      const now = (await player.call('GET /locker')).copies.find(({ id }) => id === copy);
      expect(now).toMatchObject({ activeTier: tier, stats: tierStats[tier] });
    }
  },

  async *sets(player) {
    for (const folder of ['custom', 'officials']) {
      const { kits: all } = await player.call('GET /shop', { query: { tab: 'items', folder } });
      // Takes every fifth set that still has a price for its rest: places 0, 5, 10 and so on.
      for (const { id: kit } of all!.filter(({ rest }) => rest).filter((_, place) => place % 5 === 0)) {
        const { kits, items } = await player.call('GET /shop', { query: { tab: 'items', kit } });
        if (items.some(({ locked }) => locked)) continue;
        const [{ rest: price, parts }] = kits!;
        // The price for the rest covers just the parts that are not owned yet, so the items of the
        // others must not be promised again.
        const lacked = parts.filter(({ owned }) => !owned).flatMap(part => part.items);
        const pays = { items: items.filter(({ id }) => lacked.includes(id)).map(thingOf) };
        const take = () => player.call('POST /shop/kits/buy', { body: { kit, shown: price!.amount } });
        yield { what: kit, price, take, pays };
      }
    }
  },

  async *'power-ups, packs and Lucky Boxes'(player) {
    const { items } = await player.call('GET /shop', { query: { tab: 'items', folder: 'items' } });
    for (const { id: item, price, bunches, pack } of items.filter(one => one.price && !one.locked))
      for (const { count: bunch, price: amount } of bunches ?? [{ count: 1, price }]) {
        // A pack is promised as its contents: with three kinds and two of each, that is two of
        // each of the three and no pack. Anything else is promised as itself, times the bunch.
        const holds = pack?.kinds.map(({ id }) => ({ item: id, count: pack.each }));
        const take = () => player.call('POST /shop/buy', { body: { item, bunch } });
        yield {
          what: `${bunch} ${item}`,
          price: amount,
          take,
          pays: { items: holds ?? [{ item, count: bunch }] },
        };
      }
  },

  async *'what is bought once'(player) {
    const { items, stickers, body: mine } = await player.call('GET /celebrations');
    // An item that names no body takes the player's own as its default, and so it fits.
    const fitting = items.filter(({ body = mine }) => body === mine);
    // No pays is given here, so the price must be the one change in the holdings.
    for (const { id: item, price } of [...fitting, ...stickers].filter(({ owned }) => !owned))
      yield { what: item, price, take: () => player.call('POST /celebrations/buy', { body: { item } }) };

    const folder = (name: string) => player.call('GET /shop', { query: { tab: 'items', folder: name } });
    for (const { id: skin, price } of (await folder('skin')).skins!.filter(({ owned }) => !owned))
      yield { what: `tone ${skin}`, price, take: () => player.call('POST /locker/skin', { body: { skin } }) };
    const { price } = (await folder('others')).booster!;
    yield { what: 'booster', price, take: () => player.call('POST /locker/booster') };

    // These costs are read from the config that the server gives out, so the amount shown there is
    // tested against the amount charged.
    const { nationChange, teams, knockout } = (await player.call('GET /status')).config;
    const move = (nation: string) => player.call('POST /me/profile', { body: { nation } });
    await move('pt'); // A newcomer's first one is free.
    yield { what: 'nation', price: gold(nationChange!.cost!), take: () => move('jp') };
    const crest = { shape: 'hex' as const, colours: [0, 1] };
    const body = { name: 'Promise FC', club: 'fox', door: 'open' as const, crest, minLevel: 1, minLeague: 1 };
    yield {
      what: 'team',
      price: gold(teams!.createCost!),
      take: () => player.call('POST /team/create', { body }),
    };
    yield {
      what: 'knockout',
      price: cash(knockout!.entryCash!),
      take: () => player.call('POST /knockout/join'),
    };
  },

  async *'wheels, Lucky Boxes and chips'(player) {
    const { wheels, chipPacks } = await player.call('GET /chance');
    for (const { id: pack, chips, price } of chipPacks)
      yield {
        what: pack,
        price,
        take: () => player.call('POST /chance/chips/buy', { body: { pack } }),
        pays: { chips },
      };
    for (const { wheel } of wheels)
      for (let spin = 1; spin <= 8; spin++) {
        // The golden wheel allows one spin a day, so each of its eight needs a new day.
        if (wheel === 'golden') await game.skip(dayMs);
        // Read afresh before each spin, as the spin before may have changed it: the first chip
        // spin is free and carries a label of its own, and the second costs a chip.
        const { places, period, price } = await player.call('GET /chance/:wheel', { params: { wheel } });
        let won = '';
        const take = async () => {
          const body = { wheel, pay: 'price', period } as const;
          won = (await player.call('POST /chance/spin', { body })).place;
        };
        // The reward is looked up in the places shown before the spin, so a prize that differs
        // from the page is caught.
        const pays = () => places.find(({ id }) => id === won)!.reward;
        yield { what: `${wheel} ${spin}`, price, take, pays };
      }
  },

  async *'collection boxes'(player) {
    grant(player.id, { keys: 3, boxes: boxColours.map(colour => ({ colour })) }, 'trial');
    const { boxes, breakUp, piecesPerKey } = await player.call('GET /collection');
    // The boxes are expected in the order in which they were granted, so the index gives the
    // colour.
    for (const [index, { id: box }] of boxes.entries()) {
      let found: CollectionCopy;
      const open = async () => {
        found = (await player.call('POST /collection/open', { body: { box } })).copy;
      };
      yield {
        what: 'a box',
        take: open,
        pays: { keys: -1, boxes: [{ colour: boxColours[index], count: -1 }] },
      };

      let keys = 0;
      const breakIt = async () => {
        keys = (await player.call('POST /collection/break', { body: { copy: found.id } })).keysMade;
      };
      // Pieces that were turned into keys are taken off again. Say 5 pieces make a key and 4 are
      // held: 3 more make one key, and the pieces change by 3 - 5 = -2, which leaves 2.
      const pays = () => ({ keys, key_pieces: breakUp.pieces[found.tier] - keys * piecesPerKey });
      yield { what: 'what was in it', take: breakIt, pays };
    }
  },

  async *'the pass, twice in a theme'(player) {
    const springAt = Date.UTC(2027, 2, 1);
    for (let months = 0; months < 2; months++) {
      const { price, season } = await player.call('GET /pass');
      yield { what: `pass ${season}`, price: cash(price), take: () => player.call('POST /pass/buy') };
      // Gives the points for the track at once, after the purchase has been compared, so its rows
      // can be claimed without playing.
      addPassPoints(player.id, 2700);
      for (const row of (await player.call('GET /pass')).track)
        for (const side of passSides.filter(one => row[one].length > 0)) {
          const { tier } = row;
          const take = () => player.call('POST /pass/claim', { body: { tier, side } });
          const [piece] = row[side].filter(isStarItem);
          // A star item with a term is promised until 1 March, with a begun day counted as whole.
          // From noon on 4 January that is 55.5 days, so 56, and from the start of February 28.
          // With no such item, or one without a term, this is falsy and the tiles decide.
          const days = piece && daysOf(piece.item) && Math.ceil((springAt - now()) / dayMs);
          const pays = days ? { items: [{ item: piece.item, days }] } : shownIn(row[side]);
          yield { what: `${side} ${tier}`, take, pays };
        }
      // Goes to the very end of the month, where the next season starts with a price and track of
      // its own.
      await game.skip(month.at(now()).endsAt - now());
    }
  },

  async *'the daily gift'(player) {
    for (let days = 0; days < 12; days++) {
      const { row, month } = await player.call('GET /daily');
      // Today's gift stands both in the row and in the month's cells, and the two must promise the
      // same.
      const shown = [row, month!.cells].map(tiles => tiles.find(({ state }) => state === 'today')!.reward);
      expect(shown[0]).toEqual(shown[1]);
      yield { what: `day ${days}`, take: () => player.call('POST /daily/claim'), pays: shown[0] };
      await game.skip(dayMs);
    }
  },

  async *tasks(player) {
    // The deeds are counted directly, so that the tasks of each period can be claimed without
    // matches.
    for (const deed of ['plays', 'wins', 'goals', 'saves', 'items', 'cleanSheets'] as const)
      count(player.id, deed, 80);
    for (const period of taskPeriods) {
      const view = await player.call('GET /tasks', { query: { period } });
      // The bonus comes after the tasks in the list, so its turn to be claimed is after theirs.
      for (const { id: task, reward: pays } of [...view.tasks, { id: 'bonus', ...taskBonusOf(view)! }])
        yield { what: task, take: () => player.call('POST /tasks/claim', { body: { period, task } }), pays };
    }
  },

  async *'achievements and letters'(player) {
    // Raises the counters far enough for the steps to be reached. The three left out are not set
    // through a count here, so their achievements may stay open and are passed over below.
    for (const { measure } of achievementList)
      if (measure !== 'coachBeaten' && measure !== 'level' && measure !== 'levelsGained')
        count(player.id, measure, 1e5);
    const letters = (await player.call('GET /inbox')).items;
    for (const { textKey, steps, reachedAt } of (await player.call('GET /achievements')).items) {
      const sent = letters.filter(({ params }) => params?.key === textKey).map(one => one.attachments);
      // Compares totals, so it does not matter how the steps are spread over the letters.
      if (reachedAt) expect(mergeRewards(sent), textKey).toEqual(mergeRewards(steps.map(one => one.reward)));
    }
    for (const { id: mail, title, attachments: pays } of letters)
      yield { what: title, take: () => player.call('POST /inbox/collect', { body: { mail } }), pays };
  },

  async *training(player) {
    for (let go = 1; go < 5; go++) {
      const { price, freeToday, stats } = await player.call('GET /training');
      const take = async () => {
        const { id: offer, deltas } = (await player.call('POST /training/roll')).training.offer!;
        const { training } = await player.call('POST /training/accept', { body: { offer, keep: true } });
        // The stats were read before the roll, so each skill must now be the old value plus the
        // delta that the offer showed.
        expect(training.stats.trained).toEqual(eachStat(skill => stats.trained[skill] + deltas[skill]));
      };
      // On a free go the price may still be shown, but null is promised, so that any charge would
      // fail the test.
      yield { what: `go ${go}`, price: freeToday ? null : price, take };
    }
  },

  async *'a match in each stadium, and the level that it brings'(rich) {
    const { stadiums } = await rich.call('GET /stadiums');
    for (const { id: stadium, minLevel: from, feeNow, prize } of stadiums.filter(({ cup }) => !cup)) {
      // The player stands 100 xp short of the next level, so a single match brings it, and has
      // just the gold for the fee. New players for each stadium keep these numbers exact.
      const facts = { xp: levelStartXp(from + 1) - 100, gold: feeNow! };
      const [player, rival] = [await game.player(facts), await game.player(facts)];
      let pays: Reward = {};
      const take = async () => {
        const [{ xp, levelUp }] = await playMatch(game, [player, rival], { stadium });
        expect(levelUp).toMatchObject({ from, to: from + 1 });
        // The prize and the gold of the new level are paid by the same match, so they are promised
        // as one sum.
        pays = { gold: prize + levelUp!.gold!, xp, legend_badges: 1 };
      };
      yield { what: stadium, player, price: gold(feeNow!), take, pays: () => pays };
    }
  },

  async *bosses(player) {
    for (let step = 1; step < 4; step++) {
      const view = await player.call('GET /boss');
      // Ends the row with an error if no boss is shown, where leaving quietly would look like a
      // pass.
      if (view.kind !== 'boss') throw new Error(`There is no boss ${step}.`);
      const { boss, match } = view;
      let pays: Reward = {};
      const take = async () => {
        await endAgainstRobot(game, player, await player.call('POST /boss/challenge'), true);
        // Gold and xp come from the newest match on record, and the boss's prize is added to them.
        const { gold, xp } = (await player.call('GET /matches')).items[0].rewards!;
        pays = mergeRewards([boss.prize, { gold, xp, legend_badges: 1 }]);
      };
      yield { what: `boss ${step}`, price: gold(match.fee), take, pays: () => pays };
    }
  },

  async *'a Legend Match and its revenge'(player) {
    const { final, price, match } = await player.call('GET /legend');
    const [{ id: team, kit }] = final.teams;
    // The kit and the badges for the entry are granted before the first deal, so they are not
    // taken for something it paid.
    grant(player.id, { items: [{ item: kit! }], legend_badges: price }, 'trial');
    const play = async (wins: boolean, rematch?: true) =>
      endAgainstRobot(
        game,
        player,
        await player.call('POST /legend/play', { body: { team, rematch } }),
        wins,
      );
    // A lost match gives nothing back: the badges and the fee are gone.
    const pays = { legend_badges: -price };
    yield { what: 'lost', price: gold(match.fee), take: () => play(false), pays };

    const { rematch } = await player.call('GET /legend');
    let won: Reward = {};
    const take = async () => {
      const { legend } = await play(true, true);
      const { gold, xp } = (await player.call('GET /matches')).items[0].rewards!;
      // The revenge costs cash and no badges. What the wheel gave after the win is added to the
      // pay of the match itself.
      won = mergeRewards([legend!.wheel!.reward, { gold, xp, legend_badges: 1 }]);
    };
    yield { what: 'revenge', price: cash(rematch!.cash), take, pays: () => won };
  },

  async *'the weekly cup'(player) {
    // Moves the clock to five days after the start of the week, where the cup can be joined and
    // played.
    await game.skip(week.at(now()).startsAt + 5 * dayMs - now());
    const rival = await game.player({ level: 60, gold: 500 });
    const { rules, prizes, treat, playedGold, stadium } = await player.call('GET /cup');
    // In some weeks it is one of teams.
    const body = { team: rules.teams.at(0)?.id };
    await rival.call('POST /cup/join', { body });
    // The rival has already joined by now, which leaves the player's own join as the one deal
    // compared.
    yield { what: 'joining', price: rules.joinPrice, take: () => player.call('POST /cup/join', { body }) };

    const { feeNow } = (await player.call('GET /stadiums')).stadiums.find(({ id }) => id === stadium.id)!;
    let xp = 0;
    const take = async () => {
      [{ xp = 0 }] = await playMatch(game, [player, rival], { stadium: stadium.id, mode: 'cup' });
    };
    const pays = () => ({ gold: stadium.prize, xp, legend_badges: 1 });
    yield { what: 'a match', price: gold(feeNow!), take, pays };

    // A day later the cup's letters must be there, one with the prize and one with the treat.
    await game.skip(dayMs);
    const letters = (await player.call('GET /inbox')).items.filter(({ title }) =>
      ['cup.prize', 'cup.treat'].includes(title),
    );
    expect(letters).toHaveLength(2);
    for (const { id: mail, title, params, attachments } of letters) {
      const place = Number(params?.place);
      // Both ends of a band count, so a band from 2 to 3 covers place 2 and place 3. A place
      // outside the bands gets the gold for having played. A letter without a place gives NaN,
      // which matches no band.
      const band = prizes.find(({ from, to }) => place >= from && place <= to);
      const won = band ? shownIn(band.parts, attachments) : { gold: playedGold };
      const take = () => player.call('POST /inbox/collect', { body: { mail } });
      yield { what: `${title} ${place}`, take, pays: title === 'cup.treat' ? shownIn(treat!) : won };
    }
  },

  async *'a week in the league and on the boards'(player) {
    const period = week.at(now());
    const { league } = await player.call('GET /league');
    for (let match = 0; match < 10; match++)
      noteLeagueMatch(player.id, period, groupOf(player.id, league.step, period), 15, 1);
    count(player.id, 'medals:top', 200);
    count(player.id, 'openGold', 8000);
    // Stops one second before the week ends, so that the prizes shown are read from the final
    // standings while they still stand.
    await game.skip(period.endsAt - now() - 1000);
    const { group } = await player.call('GET /league');
    const arena = await player.call('GET /boards', {
      query: { type: 'top', period: 'week', friends: false },
    });
    const coins = await player.call('GET /boards/:board', {
      params: { board: 'wincoin_week' },
      query: { scope: 'all' },
    });
    // The order matters, because the letters below are matched to it by position: league, arena,
    // coins.
    const shown = [
      group.rows.find(({ me }) => me)!.prizeParts,
      arena.me!.prizeParts,
      coins.rows[coins.me!].prize,
    ];
    // Two seconds on, the week has been over for one, and the prizes have gone out by letter.
    await game.skip(2000);
    const letters = (await player.call('GET /inbox')).items.filter(({ title }) => title.endsWith('.prize'));
    expect(letters).toHaveLength(shown.length);
    // The letters are gone through backwards to meet the order of what was shown.
    for (const [index, { id: mail, title, attachments }] of letters.toReversed().entries()) {
      const take = () => player.call('POST /inbox/collect', { body: { mail } });
      yield { what: title, take, pays: shownIn(shown[index]!, attachments) };
    }
  },

  async *bets(player) {
    for (const { id: book, odds } of (await player.call('GET /bet')).books) {
      // Bets on the option with the lowest odds, and on the first of them if several are equal.
      const body = { book, option: odds.indexOf(Math.min(...odds)), stake: 100 };
      yield { what: book, price: cash(100), take: () => player.call('POST /bet/place', { body }) };
    }
    // Read after the bets are placed and before the day passes, so each book says what the
    // player's own bet would win.
    const { matches, books } = await player.call('GET /bet');
    await game.skip(dayMs);
    for (const { id: mail, title, params } of (await player.call('GET /inbox')).items) {
      // A lost bet pays nothing and its stake has been compared above, so only the letters of won
      // bets are followed.
      if (title !== 'bet.win') continue;
      const match = matches.find(({ home, away }) => home === params!.home && away === params!.away)!;
      const pays = { cash: books.find(book => book.match === match.id)!.mine!.wins };
      yield { what: match.home, take: () => player.call('POST /inbox/collect', { body: { mail } }), pays };
    }
  },
};

// Each row gets a new rich player, so what one row buys is not already owned in the next.
test.each(Object.entries(promises))('%s', async (_, promisesTo) => {
  const rich = await game.player({ level: 60, gold: 1e6, cash: 1e6, chips: 1000, coupons: 1e5 });
  for await (const { what, player = rich, price, take, pays = {} } of promisesTo(rich)) {
    // Taken after the row has prepared the deal and just before it is done, so only the deal
    // itself can show in the difference.
    const before = holdingsOf(player.id);
    await take();
    const promised = promisedBy(price ? moneyOf(price) : {}, typeof pays === 'function' ? pays() : pays);
    // Setting the promise against an empty map puts it in the same form as the real changes and
    // drops sums that come to zero. Anything extra that was paid or taken fails as well as
    // anything missing.
    expect(changes(before, holdingsOf(player.id)), what).toEqual(changes(new Map(), promised));
  }
});

test('no celebration is sold for a moment that no match shows', async () => {
  const { items } = await (await game.player()).call('GET /celebrations');
  const sold = items.filter(({ price }) => price.amount > 0);
  // Sets ignore order and repeats: each of the three kinds must be on sale, and no other may be.
  expect(new Set(sold.map(({ kind }) => kind))).toEqual(new Set(['goal', 'save', 'win']));
});
