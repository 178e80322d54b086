// Raising a jersey: mastery, back numbers, tokens, the armband and trading ten for one.
import { itemForBody, itemTwins } from '../../../src/rules/items/ids.ts';
import { isUpgradable } from '../../../src/rules/items/item-info.ts';
import { highestShirtNumber } from '../../../src/rules/items/locker.ts';
import {
  type ArmbandShirt,
  fullMastery,
  masteryFood,
  redeemCount,
  TOKEN_RECIPES,
} from '../../../src/rules/items/shirts.ts';
import { nextTier } from '../../../src/rules/items/tiers.ts';
import { directPickNumberPrice } from '../../../src/rules/items/upgrades.ts';
import { moneyOf } from '../../../src/rules/money/money.ts';
import { draw } from '../../frame/chance.ts';
import { sql } from '../../frame/database.ts';
import type { Family } from '../../frame/family.ts';
import { keyOf, listOf, oneOf, optional, read, text, whole } from '../../frame/fields.ts';
import { happened } from '../../frame/happenings.ts';
import { refuse } from '../../frame/refusals.ts';
import { charge, noteGivenUp } from '../../players/ledger.ts';
import type { Player } from '../../players/players.ts';
import { type Copy, changeCopy, copiesOf, copyOf, dropCopy, markOf, statsOfCopy } from '../copies.ts';
import { customerOf } from '../customer.ts';
import { shownCopy } from '../locker-record.ts';
import { addStock, countInStock, mustSpendStock } from '../stock.ts';
import { fullPriceOf } from '../terms.ts';
import { nameOf } from '../things.ts';
import { masteryOf, masteryTable, numberStyleOf, openNumber, saveMastery, shutNumbers } from './mastery.ts';
import { runAtTier, runOpenTier } from './running.ts';

/**
 * The first of the player's copies of this jersey. An item that cannot be upgraded is refused just
 * like one that is not owned.
 */
const jerseyOf = (player: Player, item: string) =>
  (isUpgradable(item) && customerOf(player).copiesOf(item)[0]) || refuse('notFound');

const takesArmband = ({ item, tier }: Copy) => isUpgradable(item) && tier !== 'captain';

/**
 * `captain` is a preview: the stats of the same copy if its tier were Captain. Nothing is stored.
 */
const armbandShirt = (copy: Copy, { body }: Player): ArmbandShirt => ({
  copy: String(copy.id),
  item: itemForBody(copy.item, body),
  name: nameOf(itemForBody(copy.item, body)),
  stats: statsOfCopy(copy),
  captain: statsOfCopy({ ...copy, tier: 'captain' }),
  activeTier: copy.tier,
  mark: markOf(copy),
  worn: copy.wornAs !== null,
  expiresAt: copy.expiresAt,
});

/** Its own number, unless the player has that one as Captain already. */
const captainNumber = (player: string, { item, number: own }: Copy) => {
  // Looks at both cuts, as they are one jersey to the player. Call it while the copy is still
  // below Captain, or its own number would count as taken.
  const captains = copiesOf(player).filter(
    copy => copy.tier === 'captain' && itemTwins(item).includes(copy.item),
  );
  // `shutNumbers` serves here to find the numbers that no Captain copy carries. Copies without a
  // number drop out.
  const free = shutNumbers({ numbers: captains.flatMap(({ number }) => number ?? []) });
  if (own !== null && (free.includes(own) || free.length === 0)) return own;
  // With 7 on the shirt and another Captain that carries 7, one of the other numbers is drawn.
  // Once every number is taken, a shirt keeps its own, and one without a number draws from all of
  // them.
  return draw(free.length > 0 ? free : shutNumbers({ numbers: [] }));
};

/** The numbers of prize shirts from before they were opened with the prize. */
const openPrizeNumbers = () => {
  const numbered = sql.all<{ player: string; item: string; number: number }>(
    'SELECT player, item, number FROM copies WHERE number IS NOT NULL ORDER BY id',
  );
  // Several copies may carry the same number. `openNumber` does nothing for one that is open
  // already, so repeats do no harm.
  for (const { player, item, number } of numbered) openNumber(player, item, number);
};

/**
 * The order in `tables` matters: `openPrizeNumbers` writes to the table that the entry before it
 * creates.
 */
export const shirts: Family = {
  name: 'shirts',
  tables: [masteryTable, openPrizeNumbers],
  calls: {
    'POST /locker/mastery/promote': ({ player, body }) => {
      const copy = jerseyOf(player, read(body, { item: text() }).item);
      const { item } = copy;
      const mastery = masteryOf(player.id, item);
      // There is no tier after the highest, so a finished jersey is refused before anything is
      // paid.
      const tier = nextTier(mastery.highest) ?? refuse('already');
      if (mastery.progress < fullMastery) refuse('notDone');
      const wallet = charge(player.id, moneyOf(fullPriceOf(item, tier)), 'promotion');
      // Must come before the next two steps. `openNumber` reads the record anew and adds to it, so
      // saving this older one afterwards would lose the new number. `runOpenTier` reads `highest`
      // to see which copies may run.
      saveMastery(player.id, { ...mastery, highest: tier, progress: 0 });
      const unlockedNumber = openNumber(player.id, item);
      runOpenTier(player, copy, tier);
      return { wallet, unlockedNumber };
    },

    'POST /locker/mastery/feed': ({ player, body }) => {
      const { item, token } = read(body, { item: text(), token: keyOf(masteryFood) });
      const mastery = masteryOf(player.id, jerseyOf(player, item).item);
      const { toward, bps } = masteryFood[token];
      // A token works only on the way to its own tier, not on an earlier or later one.
      if (nextTier(mastery.highest) !== toward) refuse('badRequest', { field: 'token' });
      // Adds no more than is missing: with 150 left to fill, a token worth 400 adds 150 and is
      // used up whole. With nothing left the minimum is 0, which refuses before the token is
      // spent.
      const addedBps = Math.min(bps, fullMastery - mastery.progress) || refuse('already');
      mustSpendStock(player.id, token);
      saveMastery(player.id, { ...mastery, progress: mastery.progress + addedBps });
      return { addedBps };
    },

    'POST /locker/shirt-number': ({ player, body }) => {
      const { copy: id, number } = read(body, { copy: whole(), number: whole(1, highestShirtNumber) });
      const copy = copyOf(player.id, id);
      // The number that is on the shirt already passes even if the jersey has not opened it.
      if (copy.number !== number && !masteryOf(player.id, copy.item).numbers.includes(number))
        refuse('forbidden');
      changeCopy(player.id, { ...copy, number });
    },

    'POST /locker/shirt-number/unlock': ({ player, body }) => {
      const asked = read(body, {
        item: text(),
        mode: oneOf('ticket', 'direct'),
        number: optional(whole(1, highestShirtNumber)),
      });
      const { item } = jerseyOf(player, asked.item);
      const direct = asked.mode === 'direct';
      // A direct pick must name its number. With a ticket chance decides, and a number that was
      // sent along is ignored.
      const wanted = direct ? (asked.number ?? refuse('badRequest', { field: 'number' })) : null;
      // undefined means that the wanted number is open already or that none is left. The call ends
      // before a ticket or money is taken.
      const number = openNumber(player.id, item, wanted) ?? refuse('already');
      if (!direct) mustSpendStock(player.id, 'number_ticket');
      // With a ticket the charge is empty, and the call serves to get the wallet for the answer.
      const wallet = charge(player.id, direct ? moneyOf(directPickNumberPrice()) : {}, 'shirtNumber');
      // No copy changes here, but opening the last number turns the style to `holo`, which others
      // can see on the shirt.
      happened('personChanged', { player: player.id });
      return { wallet, number, numberStyle: numberStyleOf(masteryOf(player.id, item)) };
    },

    'POST /locker/combine-tokens': ({ player, body }) => {
      const { takes, count, gives } = TOKEN_RECIPES[read(body, { recipe: keyOf(TOKEN_RECIPES) }).recipe];
      // Comes first, so that the new token is added only once the old ones are paid.
      mustSpendStock(player.id, takes, count);
      noteGivenUp(player.id, takes, 'combine', count);
      addStock(player.id, gives, 1);
      return { produced: 1 };
    },

    'GET /locker/armband': ({ player }) => ({
      count: countInStock(player.id, 'armband'),
      shirts: copiesOf(player.id)
        .filter(takesArmband)
        .map(copy => armbandShirt(copy, player)),
    }),

    'POST /locker/armband': ({ player, body }) => {
      const copy = copyOf(player.id, read(body, { copy: whole() }).copy);
      // Any tier below Captain will do: an armband skips the tiers between.
      if (!takesArmband(copy)) refuse('badRequest', { field: 'copy' });
      mustSpendStock(player.id, 'armband');
      // Keeps the numbers opened so far. It has to be saved before `openNumber`, which builds on
      // the stored record.
      saveMastery(player.id, { ...masteryOf(player.id, copy.item), highest: 'captain', progress: 0 });
      // Chosen before the copy runs as Captain, so the shirt does not find its own number taken by
      // itself.
      const number = captainNumber(player.id, copy);
      // An armband always brings a number: another one when the shirt's own is open already.
      const unlockedNumber = openNumber(player.id, copy.item, number) ?? openNumber(player.id, copy.item);
      // The chosen number is put on the copy first, as `runAtTier` takes the copy's own number
      // before any that the jersey has opened.
      runAtTier(player.id, { ...copy, number }, 'captain');
      const count = countInStock(player.id, 'armband');
      // Read anew, as `copy` still holds the old tier, number and end.
      return { count, copy: shownCopy(copyOf(player.id, copy.id), player), unlockedNumber };
    },

    'POST /locker/redeem': ({ player, body }) => {
      const asked = read(body, { to: oneOf('legend', 'captain'), copies: listOf(whole(), redeemCount) });
      // An id that is sent twice counts once, so repeating one copy cannot make up the number.
      const copies = [...new Set(asked.copies)].map(id => copyOf(player.id, id));
      // Each copy must be exactly one tier below the wanted one. They need not be the same jersey.
      if (copies.length < redeemCount || copies.some(({ tier }) => nextTier(tier) !== asked.to))
        refuse('badRequest', { field: 'copies' });
      if (copies.some(({ wornAs }) => wornAs !== null)) refuse('copyWorn');
      // Chance picks the copy that survives and rises; the loop gives up the others.
      const kept = draw(copies);
      for (const copy of copies) {
        if (copy === kept) continue;
        dropCopy(copy);
        noteGivenUp(player.id, copy.item, 'combine');
      }
      // Starts the time anew and keeps the copy's number if it has one. The jersey's mastery is
      // not raised: only this copy runs at the higher tier.
      runAtTier(player.id, kept, asked.to);
      return { copy: shownCopy(copyOf(player.id, kept.id), player) };
    },
  },
};
