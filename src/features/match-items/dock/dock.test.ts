/*
 * Tests what the dock shows and which taps its tally turns down, without building any elements.
 * The columns are compared as short texts. The tally's fields are set directly to put it into a
 * given moment of the match, and then it is asked for refusals and for what is left.
 */
import { expect, it } from 'vitest';
import { matchItemIds, matchItems } from '../../../rules/items/match-items.ts';
import { dockColumns } from './columns.ts';
import { ItemTally } from './tally.ts';

const stock = matchItemIds.map(item => ({ item, name: item, role: matchItems[item].role, count: 5 }));
/**
 * Spells a column as its heading and then item@slot for each place, with '-' for a gap.
 */
const spelled = (columns: ReturnType<typeof dockColumns>) =>
  columns.map(
    ({ heading, places }) =>
      `${heading}: ${places.map(place => (place ? `${place.entry.item}@${place.slot}` : '-')).join(' ')}`,
  );

it('shows each role its usual columns, or the chosen ones even without a stock', () => {
  expect(spelled(dockColumns(stock, 'shooter', null))).toEqual([
    'At him: firecracker@0 dope@1 tomato@2 pumpkin@3',
    'Your shot: fireball@4 bananaball@5 fakeball@6 rugbyball@7',
  ]);
  // The same stock moves with the role: dope is at slot 1 for the shooter and at slot 5 for the
  // keeper.
  expect(spelled(dockColumns(stock, 'keeper', null))).toEqual([
    'At him: snowball@0 mooncake@1',
    'Your save: bighand@4 dope@5 tomato@6 pumpkin@7',
  ]);
  // The gap before mooncake is kept, while those after the last item of a column don't appear.
  // Snowball and fireball have no side in common, so their heading is empty.
  expect(
    spelled(dockColumns([], 'shooter', [null, 'mooncake', null, null, 'snowball', 'fireball', null, null])),
  ).toEqual(['Your shot: - mooncake@1', ': snowball@4 fireball@5']);
});

// Each row has the use still waiting, the item tapped next, and the expected refusal, where null
// lets the tap through.
it.each([
  ['fireball', 'fireball', 'itemTwice'],
  ['fireball', 'dope', 'itemGroup'],
  ['tomato', 'pumpkin', 'itemClash'],
  ['firecracker', 'firecracker', null],
  ['tomato', 'snowball', null],
  ['tomato', 'firecracker', 'matchCap'],
  ['newer', 'tomato', 'onePerKick'],
  ['newer', 'newer', 'on'],
])('before the server has answered %s, %s is refused as %s', (first, second, refusal) => {
  // Only the pending use is set, so each refusal has to come from a request that is still
  // unanswered.
  const tally = Object.assign(new ItemTally(), {
    caps: { power: 2, disrupt: 1 },
    pending: [{ item: first }],
  });
  expect(tally.refusal(second, 'shooter')).toBe(refusal);
});

it("counts a use once, however often a reconnection tells of it, and takes the server's count before its own", () => {
  const tally = Object.assign(new ItemTally(), { caps: { power: 2, disrupt: 9 } });
  tally.take(1, ['fireball']);
  // Within kick 1 the list empties and comes back, as after a reconnection. Each class still loses
  // one use only: 2 - 1 = 1 for power and 9 - 1 = 8 for disrupt.
  for (const armed of [[], ['fireball', 'tomato', 'snowball'], [], ['fireball', 'tomato', 'snowball']])
    tally.take(1, armed);
  expect([tally.capLeft('power'), tally.capLeft('disrupt')]).toEqual([1, 8]);
  tally.take(2, ['snowball']);
  // From here on the server's numbers hold. Kick 4 brings none, and disrupt still stands at 4.
  // Snowball was used in three kicks by then and has reached its own limit, while dope fails on
  // the power that is at 0.
  tally.take(3, ['snowball'], { power: 0, disrupt: 4 });
  tally.take(4, []);
  expect([
    tally.refusal('snowball', 'keeper'),
    tally.refusal('dope', 'keeper'),
    tally.capLeft('disrupt'),
  ]).toEqual(['itemMatchLimit', 'matchCap', 4]);
});
