import { describe, expect, it } from 'vitest';
import { type MatchItemId, matchItemIds } from '../../../src/rules/items/match-items.ts';
import type { Role } from '../../../src/rules/match/messages.ts';
import type { Slot } from '../../../src/rules/match/seats.ts';
import { replayShot } from '../../../src/sim/index.ts';
import { contestant, goalSwipe, type Rehearsal, rehearse, setupOf } from './rehearsal.ts';
import { step } from './step.ts';

const [home, away] = ['home:0', 'away:0'] as const;
const slotOf = { shooter: home, keeper: away };
const stock = Object.fromEntries(matchItemIds.map(item => [item, 20]));

const twoPlayers = () =>
  rehearse(setupOf([contestant(home, { stock }), contestant(away, { stock })])).begin();
const spent = ({ said }: Rehearsal) => said.facts.filter(({ is }) => is === 'itemSpent');
const reasons = (table: Rehearsal, slot: Slot) => table.heard(slot, 'refused').map(({ reason }) => reason);

type Use = { role: Role; item: MatchItemId };

const forBoth = ['dope', 'mooncake', 'tomato', 'pumpkin', 'snowball'] as const;
const uses: Use[] = [
  ...(['fireball', 'bananaball', 'rugbyball', 'fakeball', 'firecracker', ...forBoth] as const).map(item => ({
    role: 'shooter' as const,
    item,
  })),
  ...(['bighand', ...forBoth] as const).map(item => ({ role: 'keeper' as const, item })),
];
const powerItems = ['fireball', 'bananaball', 'rugbyball', 'bighand', 'dope', 'mooncake'];

const refusalOfPair = (first: Use, second: Use) => {
  const items = [first.item, second.item];
  if (first.role !== second.role) return null;
  if (first.item === second.item) return first.item === 'firecracker' ? null : 'itemTwice';
  if (items.every(item => powerItems.includes(item))) return 'itemGroup';
  return items.includes('pumpkin') && items.some(item => item === 'tomato' || item === 'snowball')
    ? 'itemClash'
    : null;
};

const using = (...list: Use[]) => {
  const table = twoPlayers();
  for (const { role, item } of list) table.send(slotOf[role], 'useItem', { item });
  return table;
};

/** Plays the kick against a dive, and answers its replay once both screens would show what was judged. */
const kickWith = (...list: Use[]) => {
  const table = using(...list);
  table.send(home, 'shotInput', goalSwipe);
  table.waitFor('shotSent');
  table.send(away, 'diveInput', { target: { s: 2, h: 1 }, release: 0.1 });
  table.waitFor('show');
  const name = list.map(({ role, item }) => `${role}'s ${item}`).join(' and ');
  expect(spent(table), name).toMatchObject(list.map(({ role, item }) => ({ slot: slotOf[role], item })));
  for (const slot of [home, away]) {
    const [{ replay, outcome }] = table.heard(slot, 'roundResult');
    expect(table.heard(slot, 'itemUsed'), name).toMatchObject(list.map(({ item }) => ({ item })));
    expect(table.heard(slot, 'shot')[0].shot, name).toEqual(replay.shot);
    expect(replayShot(structuredClone(replay)).outcome, name).toBe(outcome);
  }
  return table.match.kick!.result!.replay;
};

const expectRefusal = ({ match, now }: Rehearsal, { role, item }: Use, reason: string) => {
  const slot = slotOf[role];
  const next = step(match, { is: 'message', slot, kind: 'useItem', message: { item } }, now);
  expect(next.messages).toEqual([{ to: [slot], kind: 'refused', message: { type: 'useItem', reason } }]);
  expect(next.facts).toEqual([]);
  expect(next.match).toEqual(match);
};

describe.each(uses)("the $role's $item", first => {
  it('changes the shot or the keeper only if it is meant to', () => {
    const speeds: Partial<Record<MatchItemId, number>> = { fireball: 21, bananaball: 12, rugbyball: 10.5, dope: 18, mooncake: 21 }; // biome-ignore format: a table
    const scales: Partial<Record<MatchItemId, number>> = { bighand: 4, dope: 2, mooncake: 3 };
    const { shot, keeperScale } = kickWith(first);
    const { shot: plain } = kickWith();
    const shoots = first.role === 'shooter';
    const power = powerItems.includes(first.item);
    expect(keeperScale).toBe((!shoots && scales[first.item]) || 1);
    if (shoots && power) expect(shot.speed).toBeCloseTo(speeds[first.item]!);
    else if (shoots || power) expect(shot).toEqual(plain);
    else expect(shot).not.toEqual(plain);
  });

  it('is judged as it is replayed with every item that goes with it, and the others cost nothing', () => {
    for (const second of uses) {
      const reason = refusalOfPair(first, second);
      if (reason) expectRefusal(using(first), second, reason);
      else kickWith(first, second);
    }
  });
});

it('an item of the other role is refused', () => {
  const table = twoPlayers();
  expectRefusal(table, { role: 'shooter', item: 'bighand' }, 'itemRole');
  expectRefusal(table, { role: 'keeper', item: 'fireball' }, 'itemRole');
});

it('what would act on the shooter comes too late after the swipe; big hands are still in time', () => {
  const table = twoPlayers();
  table.send(home, 'shotInput', goalSwipe);
  table.waitFor('runUp');
  for (const item of ['tomato', 'bighand']) table.send(away, 'useItem', { item });
  table.waitFor('show');
  expect(reasons(table, away)).toEqual(['wrongPhase']);
  expect(table.match.kick!.result!.replay.keeperScale).toBe(4);
  expect(spent(table)).toHaveLength(1);
});

it('a kick that has no result, because the keeper left before they could see it, gives its items back', () => {
  const table = using({ role: 'shooter', item: 'fireball' });
  table.send(home, 'shotInput', goalSwipe);
  table.waitFor('shotSent');
  table.put({ is: 'left', slot: away, reason: 'quit' });
  expect(table.match.ending).toMatchObject({ void: true });
  const moved = table.said.facts.filter(fact => 'item' in fact);
  expect(moved).toEqual(['itemSpent', 'itemBack'].map(is => ({ is, slot: home, item: 'fireball' })));
});

it('items are capped for the match', () => {
  const table = twoPlayers();
  for (let round = 0; round < 3; round++) {
    table.send(home, 'useItem', { item: 'fireball' });
    table.kicks('mm');
  }
  expect(reasons(table, home)).toEqual(['matchCap']);
  expect(table.heard(away, 'itemUsed').at(-1)!.capsLeft).toEqual({ power: 0, disrupt: 3 });
});

it('team-mates have uses of their own', () => {
  const four = [home, 'home:1', away, 'away:1'] as const;
  const table = rehearse(
    setupOf(
      four.map(slot => contestant(slot, { stock })),
      { itemCaps: { power: 1, disrupt: 3 } },
    ),
  ).begin();
  for (let kick = 1; kick <= 5; kick += 2) {
    table.send(table.match.kick!.shooter, 'useItem', { item: 'fireball' });
    table.kicks('mm');
  }
  expect(spent(table)).toMatchObject([{ slot: home }, { slot: 'home:1' }]);
  expect(reasons(table, home)).toEqual(['matchCap']);
});

it("one who comes back in mid-kick is told the kick's items, and what they have left", () => {
  const table = using({ role: 'shooter', item: 'fireball' }, { role: 'keeper', item: 'snowball' });
  for (const is of ['dropped', 'back'] as const) table.put({ is, slot: away });
  const [{ kickItems, items, capsLeft }] = table.heard(away, 'resume');
  expect(kickItems).toEqual([
    { side: 'home', item: 'fireball' },
    { side: 'away', item: 'snowball' },
  ]);
  expect(items!.filter(({ count }) => count < 20)).toMatchObject([{ item: 'snowball', count: 19 }]);
  expect(capsLeft).toEqual({ power: 2, disrupt: 2 });
});
