/*
 * Checks the rules that decide a match's outcome outside the kick itself. Items are first refused
 * or allowed, then turned into effects on the shot and the goalkeeper. Fun modes and cup rewards
 * are checked through their own functions, and the cases share no state.
 */
import { expect, it } from 'vitest';
import { cupReward, cupRewardsAll, cupRewardTable } from './cup-rewards.ts';
import { keeperScaleForVariant, parseFunMode } from './fun-variants.ts';
import { type MatchItemId, matchItemEffects, matchItemRefusal } from './match-items.ts';

const firecrackers = (count: number) => Array<MatchItemId>(count).fill('firecracker');
/**
 * The limit for disrupting items is used up, while power items have no limit here, so a fireball
 * still passes.
 */
const capped = { limits: { disrupt: 2 }, used: { disrupt: 2 } };

// The order of the checks decides which refusal is given: a keeper's second fireball fails on its
// role before its count. At the cap, a snowball still passes after a tomato, because both belong
// to the `face` family and count once.
it.each<[Parameters<typeof matchItemRefusal>, string | null]>([
  [['fireball', 'keeper', ['fireball']], 'itemRole'],
  [['snowball', 'keeper', [], { snowball: 2 }], null],
  [['snowball', 'keeper', [], { snowball: 3 }], 'itemMatchLimit'],
  [['firecracker', 'shooter', firecrackers(9)], null],
  [['firecracker', 'shooter', firecrackers(10)], 'itemTwice'],
  [['fireball', 'shooter', ['dope']], 'itemGroup'],
  [['pumpkin', 'shooter', ['snowball']], 'itemClash'],
  [['tomato', 'shooter', [], {}, capped], 'matchCap'],
  [['snowball', 'shooter', ['tomato'], {}, capped], null],
  [['fireball', 'shooter', [], {}, capped], null],
])('answers %j with %s', (asked, refusal) => {
  expect(matchItemRefusal(...asked)).toBe(refusal);
});

// The pumpkin's share is 0.88 + 0.26 × 0.35 = 0.971, so its 1.08 becomes 1.0777. In the last row
// the first factor would multiply to about 1.61, but is held at 1.45.
it.each<[MatchItemId[], number[]]>([
  [[], [1, 1, 1]],
  [['pumpkin'], [1.0777, 1.1942, 1.1554]],
  [firecrackers(1), [1.0392, 1.0783, 1.0653]],
  [firecrackers(10), [1.12, 1.24, 1.2]],
  [
    ['bananaball', 'fakeball', ...firecrackers(10), 'tomato', 'snowball'],
    [1.45, 2, 1.9],
  ],
])('hinders a robot keeper with %j', (items, factors) => {
  expect(matchItemEffects(items, []).robotKeeper).toEqual(factors.map(factor => expect.closeTo(factor, 3)));
});

it("joins the keeper's items to the shot", () => {
  // Only the shooter's items set the shot's speed, so it stays 18 despite the keeper's mooncake.
  // The keeper's scale is the largest of the keeper's own items, not a product.
  expect(matchItemEffects(['dope'], ['mooncake', 'tomato', 'snowball'])).toMatchObject({
    shot: { speed: 18, hitScale: 0.5, tired: true },
    snow: true,
    pumpkin: false,
    keeperScale: 3,
  });
});

it("reads a fun room's mode", () => {
  // `toString` is a name that every plain object inherits, and it must not pass as a mode.
  expect([
    parseFunMode('turbo'),
    parseFunMode('curveOnly', true),
    parseFunMode('windy'),
    parseFunMode('toString'),
  ]).toEqual([
    { variant: 'classic', turbo: true },
    { variant: 'curve', turbo: true },
    { variant: 'windy', turbo: false },
    null,
  ]);
  expect([
    keeperScaleForVariant('giantKeeper'),
    keeperScaleForVariant('giantKeeper', 3),
    keeperScaleForVariant('classic'),
  ]).toEqual([2.2, 3, 1]);
});

it('rewards the last four of a cup', () => {
  const [first, , semi] = cupRewardsAll(8);
  expect(first).toMatchObject({
    holdCup: true,
    reward: { cash: 120, items: [{ item: 'shirt', tier: 'legend' }] },
  });
  expect(cupReward(4, 8)).toEqual(semi);
  expect(cupReward(3, 8, undefined, true)?.reward).toEqual({
    gold: 100,
    boxes: [{ colour: 'purple', count: 1 }],
  });
  expect([0, 2.5, 5].map(place => cupReward(place, 8))).toEqual([null, null, null]);
  // Two humans give 40 + 12.5, rounded to 53. At 16 the cash stays at 120, and the box has changed
  // from purple to red.
  const growing = {
    ...cupRewardTable,
    first: { ...cupRewardTable.first, baseCash: 40, perExtraHuman: 12.5, box: 'purple', bigBoxAtHumans: 4 },
  };
  expect([2, 16].map(humans => cupReward(1, humans, growing))).toMatchObject([
    { cash: 53, box: 'purple' },
    { cash: 120, box: 'red' },
  ]);
});
