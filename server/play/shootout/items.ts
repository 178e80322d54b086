import { lerp } from '../../../src/base/numbers.ts';
import {
  countsTowardCap,
  isMatchItem,
  type MatchItemId,
  matchItemClass,
  matchItemEffects,
  matchItemIds,
  matchItemRefusal,
  matchItems,
} from '../../../src/rules/items/match-items.ts';
import type { DockItem, ItemCaps, MatchRefusal } from '../../../src/rules/match/messages.ts';
import { type Slot, sideOfSlot } from '../../../src/rules/match/seats.ts';
import { type RandomSource, randomBelow } from '../../../src/sim/random.ts';
import type { ShotOptions } from '../../../src/sim/shot-types.ts';
import { physicsTuning } from '../../../src/sim/tuning.ts';
import { chanceFor, isRobot, type Kick, type Match, placeOf, type Step, tellAll } from './state.ts';

const tuning = physicsTuning.items;
/** How far beside the eyes the holes of a pumpkin lie, from 0 to 1. */
const pumpkinEyeOffset = 0.35;
/** In how many of its kicks a robot reaches for an item, while it has one. */
const robotItemChance = 0.15;

export const itemsIn = (kick: Kick, slot: Slot): MatchItemId[] =>
  kick.items.filter(({ side }) => side === sideOfSlot(slot)).map(({ item }) => item);

export const effectsIn = (kick: Kick) =>
  matchItemEffects(itemsIn(kick, kick.shooter), itemsIn(kick, kick.keeper), { pumpkinEyeOffset });

export const stockOf = (match: Match, slot: Slot): DockItem[] => {
  const { stock } = placeOf(match, slot);
  if (!match.setup.rules.itemCaps) return [];
  return matchItemIds.flatMap(item => {
    const count = stock[item];
    return count === undefined ? [] : [{ item, name: item, role: matchItems[item].role, count }];
  });
};

/** Team-mates have their own. */
export const capsLeftOf = (match: Match, slot: Slot): ItemCaps => {
  const caps = Object.entries(match.setup.rules.itemCaps ?? {}) as [keyof ItemCaps, number][];
  const { byClass } = placeOf(match, slot).itemsUsed;
  return Object.fromEntries(caps.map(([kind, most]) => [kind, most - (byClass[kind] ?? 0)]));
};

const actsOnShooter = (item: MatchItemId) =>
  item === 'pumpkin' || matchItems[item].tiredOnShooter || matchItems[item].snowOnShooter;

const refusalOf = (match: Match, slot: Slot, item: MatchItemId): MatchRefusal | null => {
  const { kick, phase, setup } = match;
  if (!setup.rules.itemCaps) return 'itemsOff';
  if (!kick || match.pausedAt !== null) return 'wrongPhase';
  if (slot !== kick.shooter && slot !== kick.keeper) return 'notYourTurn';
  const role = slot === kick.shooter ? 'shooter' : 'keeper';
  // The shot is worked out at the swipe; only the keeper's own size is still open during the run-up.
  const inTime = phase === 'aim' || (phase === 'runUp' && role === 'keeper' && !actsOnShooter(item));
  if (!inTime) return 'wrongPhase';
  const { stock, itemsUsed } = placeOf(match, slot);
  if (!stock[item]) return 'noItem';
  const caps = { limits: setup.rules.itemCaps, used: itemsUsed.byClass };
  return matchItemRefusal(item, role, itemsIn(kick, slot), itemsUsed.byItem, caps) ?? null;
};

export const useItem = (step: Step, slot: Slot, item: unknown): MatchRefusal | null => {
  if (!isMatchItem(item)) return 'noItem';
  const { match } = step;
  const refusal = refusalOf(match, slot, item);
  if (refusal) return refusal;

  const kick = match.kick!;
  const side = sideOfSlot(slot);
  const { stock, itemsUsed } = placeOf(match, slot);
  const { byItem, byClass } = itemsUsed;
  const kind = matchItemClass[item];
  const robot = isRobot(match, slot) ? { robot: true as const } : null;
  byClass[kind] = (byClass[kind] ?? 0) + countsTowardCap(item, itemsIn(kick, slot));
  byItem[item] = (byItem[item] ?? 0) + 1;
  stock[item]!--;
  kick.items.push({ side, item, ...robot });
  if (!robot) step.facts.push({ is: 'itemSpent', slot, item });
  tellAll(step, 'itemUsed', {
    kick: kick.number,
    side,
    item,
    used: itemsIn(kick, slot),
    capsLeft: capsLeftOf(match, slot),
    ...robot,
  });
  return null;
};

/** For a match that ends in a kick: what was used in it comes back, unless the kick has a result. */
export const giveItemsBack = ({ match, facts }: Step) => {
  const { kick } = match;
  if (!kick || kick.result) return;
  for (const { side, item, robot } of kick.items) {
    const slot = side === sideOfSlot(kick.shooter) ? kick.shooter : kick.keeper;
    if (!robot) facts.push({ is: 'itemBack', slot, item });
  }
};

export const letRobotsUseItems = (step: Step) => {
  const { match } = step;
  const { number, shooter, keeper } = match.kick!;
  const random = chanceFor(match, number, 'items');
  for (const slot of [shooter, keeper]) {
    if (!isRobot(match, slot) || random.next() >= robotItemChance) continue;
    const usable = matchItemIds.filter(item => !refusalOf(match, slot, item));
    if (usable.length > 0) useItem(step, slot, usable[randomBelow(random, usable.length)]);
  }
};

/** What the items of a kick do to its shot. */
export const itemOptions = (kick: Kick, attack: number, random: RandomSource): ShotOptions => {
  const { shot, snow, pumpkin } = effectsIn(kick);
  const { speed, tired, gravityMult, sideBoost, bouncePush, noCurve, curveFactor, fireball } = shot;
  return {
    speed,
    tired,
    gravityMult,
    sideBoost,
    snow,
    curve: noCurve ? 'none' : curveFactor,
    ...(bouncePush && { bouncePush: random.next() < 0.5 ? -bouncePush : bouncePush }),
    ...(fireball && {
      tremble: lerp(tuning.fireballTrembleAt0, tuning.fireballTrembleAt100, Math.min(1, attack / 100)),
      upwardTrembleScale: tuning.fireballUpwardScale,
    }),
    ...(pumpkin && {
      extraTremble: tuning.pumpkin.baseTremble + tuning.pumpkin.outerTremble * pumpkinEyeOffset,
    }),
  };
};

/** How much worse a robot aims from inside a pumpkin. */
export const robotAimErrorCm = (kick: Kick) =>
  effectsIn(kick).pumpkin
    ? tuning.pumpkin.robotBaseAimCm + tuning.pumpkin.robotOuterAimCm * pumpkinEyeOffset
    : 0;
