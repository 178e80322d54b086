/*
 * Checks the plate texts, the fading and the margins as pure calculations, without a page.
 * Entrance cases share one fixed `now`, so each countdown has an exact text. The fade and margin
 * cases use round pixel numbers that can be worked out by hand.
 */
import { expect, test } from 'vitest';
import type { MeRecord } from '../../../rules/people/me.ts';
import { figurePlateModel } from './content.ts';
import { countdownText, type EntranceContext, entrancePlate } from './entrances.ts';
import { edgeFade, overlapFade, plateMargins } from './fades.ts';

test.each([
  [-5, '00:00'],
  [999, '00:01'],
  [3_600_000, '01:00:00'],
  [86_399_000, '23:59:59'],
  [90_061_000, '1d 1h'],
])('%i ms read %s', (ms, text) => expect(countdownText(ms)).toBe(text));

const now = 1_000_000;
/**
 * 75 seconds ahead, which the plates write as 01:15.
 */
const soon = now + 75_000;
const bracket = { id: 'k', round: 2, totalRounds: 3 };
/**
 * The end equals `now`, and a countdown needs a later moment, so the running cup reads just
 * `Open`.
 */
const cup = { name: 'Goal Rush', cupModel: 7, startsAt: soon, endsAt: now, joined: false, ticketsLeft: 0 };

test.each<[string, Partial<MeRecord> | null, EntranceContext['config'], object]>([
  ['cup', null, {}, { line: 'Offline' }],
  ['legend', null, {}, { line: 'Famous finals' }],
  ['cup', {}, {}, { line: 'Closed' }],
  ['cup', { cup: { ...cup, state: 'announced' } }, {}, { line: 'Starts 01:15', tone: 'timer' }],
  ['cup', { cup: { ...cup, state: 'running' } }, {}, { line: 'Open' }],
  ['knockout', { level: 19 }, {}, { opensAt: 20 }],
  ['knockout', { level: 1 }, { knockout: { minLevel: 1 } }, { line: '8-Player Cup' }],
  ['betting', { level: 6 }, { bet: { level: 7.9 } }, { opensAt: 7 }],
  [
    'knockout',
    { knockout: { active: { ...bracket, state: 'checkin', nextAt: soon } } },
    {},
    { line: 'Check-In · 01:15', tone: 'live' },
  ],
  ['knockout', { knockout: { active: { ...bracket, state: 'break' } } }, {}, { line: 'Live · Semi-Final' }],
  [
    'knockout',
    { knockout: { tierSummary: { state: 'idle', humans: 2, size: 8 } } },
    {},
    { line: '50 Cash · 8 Players' },
  ],
  [
    'wheel',
    { wheel: { freeReady: false, nextAt: soon, periodEndsAt: soon } },
    {},
    { line: 'Resets 01:15', tone: 'timer' },
  ],
  ['betting', { bet: { openCount: 0, endsAt: soon } }, {}, { line: 'Bet on a match' }],
  [
    'legend',
    { legend: { rematchUntil: soon, nextAt: soon + 1 } },
    {},
    { line: 'Rematch 01:15', tone: 'ready' },
  ],
])('the plate of %s for %j with %j', (id, facts, config, says) => {
  // Level 30 opens the entrances in the table unless a row sets a lower one. Null facts stay null,
  // which means offline.
  const me = facts && { id: 'A', name: 'Anna', nation: null, level: 30, ...facts };
  // The name and kind are left out of the comparison. `toEqual` also ignores a tone that is
  // undefined.
  const { kind, name, ...said } = entrancePlate(id, { me, config, now })!;
  expect(said).toEqual(says);
});

test('while the server is away the player’s own plate names no level', () => {
  const away = { ownState: 'offline', stadium: null, boss: null, firstRun: false, leagueOn: true } as const;
  const plate = figurePlateModel({ kind: 'you', id: 'you' }, { me: null, config: {}, now, ...away });
  expect(plate).toMatchObject({ you: true, level: null });
});

const box = (left: number, right: number, top = 100) => ({ left, right, top, bottom: top + 40 });

test('a plate fades before an edge, into a panel, and behind one that is nearer the middle', () => {
  const span = { left: 0, right: 800 };
  // The plate starts 8 pixels from the left edge, half of the 16 over which it fades.
  expect(edgeFade(box(8, 108), span, [])).toBe(0.5);
  // The panels end at 100, 105 and 110 while the plate starts at 100, so they reach 0, 5 and 10
  // pixels into it.
  expect([60, 65, 70].map(top => edgeFade(box(300, 400), span, [box(0, 800, top)]))).toEqual([1, 0.5, 0]);

  const plates = [box(438, 538), box(350, 450), box(280, 380), box(200, 300)].map(box => ({
    box,
    opacity: 1,
  }));
  // `overlapFade` sorts its list, so it gets a copy, whose entries are still the same objects. The
  // third plate overlaps the middle one by 30 pixels and vanishes; the first overlaps it by 12 of
  // 24 and keeps half. The last overlaps just the vanished plate, so it stays whole.
  overlapFade([...plates], 400);
  expect(plates.map(({ opacity }) => opacity)).toEqual([0.5, 1, 0, 1]);
});

test('on a tablet the plates hang lower', () => {
  // 12% of 768 is 92.16 and 4.5% is 34.56, each rounded. The second window is too wide for its
  // height to count as a tablet.
  expect(plateMargins(1024, 768, 768)).toEqual({ drop: 92, gap: 35 });
  expect(plateMargins(1280, 720, 660)).toEqual({ drop: 0, gap: 10 });
});
