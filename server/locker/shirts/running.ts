// The tier at which a jersey runs, and for how long.
import { dayMs } from '../../../src/rules/calendar.ts';
import { isUpgradable } from '../../../src/rules/items/item-info.ts';
import { tierDays } from '../../../src/rules/items/shirts.ts';
import { nextTier, tierIndex, tierToShirtLabel, type UpgradeTier } from '../../../src/rules/items/tiers.ts';
import { now } from '../../frame/clock.ts';
import type { Player } from '../../players/players.ts';
import { type Copy, changeCopy, giveCopy, runLonger, wornBy } from '../copies.ts';
import { customerOf } from '../customer.ts';
import { daysOf } from '../things.ts';
import { masteryOf, saveMastery } from './mastery.ts';

const bpsOfWinToward = { normal: 0, silver: 400, legend: 150, captain: 60 };

/** Starts a copy's time anew at a tier. Above `normal` it carries a number. */
export const runAtTier = (player: string, copy: Copy, tier: UpgradeTier, days = tierDays) => {
  const number = copy.number ?? masteryOf(player, copy.item).numbers[0] ?? null;
  changeCopy(player, { ...copy, tier, number, expiresAt: now() + days * dayMs });
};

/**
 * Runs this copy at a tier that the player has opened. At the same tier the days that are left are kept; another one
 * starts the time anew. A prize shirt of a higher tier than the player has opened would be lost by it: it stays as it
 * is, and another of their copies runs, or a new one beside it.
 */
export const runOpenTier = (player: Player, copy: Copy, tier: UpgradeTier) => {
  const { item } = copy;
  const { highest, numbers } = masteryOf(player.id, item);
  const days = (tier === 'normal' && daysOf(item)) || tierDays;
  const runs = [copy, ...customerOf(player).copiesOf(item)].find(
    one => tierIndex(one.tier) <= tierIndex(highest),
  );
  if (!runs)
    giveCopy(player.id, { item, days, tier: tierToShirtLabel(tier) ?? undefined, number: numbers[0] });
  else if (runs.tier === tier) runLonger(player.id, runs, days);
  else runAtTier(player.id, runs, tier, days);
};

/** A win brings the jersey that the player wore nearer to its next tier. */
export const masterWornJersey = (player: string) => {
  for (const { item } of wornBy(player).filter(({ item }) => isUpgradable(item))) {
    const mastery = masteryOf(player, item);
    const next = nextTier(mastery.highest);
    if (next) saveMastery(player, { ...mastery, progress: mastery.progress + bpsOfWinToward[next] });
  }
};
