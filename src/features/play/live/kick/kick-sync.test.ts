/*
 * Runs one `KickSync` at a time through the calls that a room and a player would make, in varying
 * order, and checks what reaches the sink. The sink is a set of mocks and flight times are passed
 * in as plain numbers, so no picture, server or clock is needed. Most cases start from `open` or
 * `inFlight` and share one shot, notice and verdict, which agree with each other unless a case
 * overrides a field. The order of calls within a case matters, since each one moves the kick's
 * phase or adds to what the server has said.
 */
import { describe, expect, it, vi } from 'vitest';
import type { RoundResult, ShotNotice } from '../../../../rules/match/messages.ts';
import {
  defaultStats,
  planKeeperDive,
  type ShotReplay,
  seededRandom,
  shotFromSwipe,
} from '../../../../sim/index.ts';
import { readRoomSettings } from '../room-settings.ts';
import { KickSync } from './kick-sync.ts';
import type { KickSyncSink } from './sink.ts';

const swipe = [
  { x: 0, y: -0.27, t: 0 },
  { x: 0.2, y: 0.1, t: 120 },
];
/**
 * The fixed seed gives the same shot in each run, so launches can be compared with it by value.
 */
const shot = shotFromSwipe(swipe, defaultStats, { aspect: 2 }, seededRandom(1))!;
const notice: ShotNotice = {
  kick: 3,
  shooter: 'home',
  contactClip: 1,
  contactTime: 1.5,
  shot,
  keeperKick: 0.37,
  keeperDefence: 60,
  woodwork3d: true,
};
const corner = { s: 2.5, h: 1 };

const verdict = (replay: Partial<ShotReplay> = {}): RoundResult => ({
  kick: 3,
  shooter: 'home',
  outcome: 'goal',
  goal: true,
  over: false,
  winner: null,
  replay: {
    shot,
    contactClip: 1,
    dive: null,
    keeperPresent: true,
    keeperDefence: 60,
    woodwork3d: true,
    ...replay,
  },
  score: { home: 1, away: 0 },
  marks: { home: [true], away: [] },
});

/**
 * Home is the shooter in either role; only `you` changes. The defence of 60 equals that of the
 * notice and the verdict, so a keeper's replay comes only from what a case alters.
 */
const open = (role: 'shooter' | 'keeper', keeperScale = 1) => {
  const sink = {
    startRunUp: vi.fn(),
    hold: vi.fn(),
    ready: vi.fn(),
    launch: vi.fn<KickSyncSink['launch']>(),
    sendDive: vi.fn(),
    windowOpens: vi.fn(),
  };
  const you = role === 'shooter' ? 'home' : 'away';
  const parts = { kick: 3, introEndsAt: 1000, contactClip: 1, defence: 60, keeperScale, sink };
  return { sink, sync: new KickSync({ ...parts, shooter: 'home', you, settings: readRoomSettings() }) };
};

/**
 * The shot comes before the foot is at the ball, so the kick launches at once and never holds.
 */
const inFlight = (role: 'shooter' | 'keeper') => {
  const kick = open(role);
  kick.sync.onShot(notice);
  kick.sync.onFootAtBall();
  return kick;
};

describe('the shooter', () => {
  it('shoots once, after the whistle, and again when the server has refused it', () => {
    const { sync, sink } = open('shooter');
    expect([sync.mayShoot(999), sync.mayShoot(1000)]).toEqual([false, true]);
    sync.onShotSent();
    expect(sync.mayShoot(2000)).toBe(false);
    expect(sync.onShotRefused()).toBe(true);
    expect(sink.ready).toHaveBeenCalledOnce();
    expect(sync.mayShoot(2000)).toBe(true);
  });

  it('runs on when the swipe is refused because the server has just taken the kick itself', () => {
    const { sync, sink } = open('shooter');
    sync.onShotSent();
    // The run-up began in `onShotSent`, because the clip was known, so this call starts no second
    // one and the sink keeps `slip` false. It does record that the server has the kick, which is
    // why the refusal no longer counts.
    sync.onRunUp({ ...notice, timeUpSlip: true });
    expect(sync.onShotRefused()).toBe(false);
    expect([sink.startRunUp.mock.calls, sink.ready.mock.calls]).toEqual([[[1, null, false]], []]);
  });

  it('waits at the ball for a late shot, which then flies once under another camera', () => {
    const { sync, sink } = open('shooter');
    sync.onShotSent();
    sync.onFootAtBall();
    expect([sink.hold.mock.calls.length, sink.launch.mock.calls.length]).toEqual([1, 0]);
    sync.onShot(notice);
    sync.onShot(notice);
    expect(sink.launch.mock.calls).toEqual([[shot, expect.objectContaining({ cut: true, dive: null }), 0]]);
    expect(sync.onShotRefused()).toBe(false);
  });

  // A dive may have begun up to 0.05 s ago. At 0.32 s the bound is 0.27, and a start of 0.3 isn't
  // before it: live. At 0.4 s the bound is 0.35, so the same dive is overdue.
  it.each([
    ['a dive that has only just begun', 0.3, 0.32, 'live'],
    ['a dive that should have been seen by now', 0.3, 0.4, 'replayNow'],
    ['no dive, however late', null, 2, 'live'],
  ])('takes a verdict with %s', (_, start, flightTime, fix) => {
    const { sync } = inFlight('shooter');
    const dive = start === null ? null : planKeeperDive(corner, 60, start);
    expect(sync.onResult(verdict({ dive }), flightTime)).toBe(fix);
  });
});

describe('the keeper', () => {
  it('sees nothing before the shot, and then only the end of the run-up', () => {
    const { sync, sink } = open('keeper');
    sync.onRunUp(notice);
    expect(sync.onKeeperSwipe(corner, null)).toBe(false);
    expect(sink.startRunUp).not.toHaveBeenCalled();
    sync.onShot({ ...notice, lazy: true });
    expect(sink.startRunUp.mock.calls).toEqual([[1, 0.37, true]]);
  });

  it('sends an early dive with the kick, within the keeper’s reach, and no second one', () => {
    const { sync, sink } = open('keeper');
    sync.onShot(notice);
    // Still in the run-up, so the target is only stored, already clamped from 6 to 4.52 and from
    // -1 to 0. `launch` sends it before the ball flies, with release 0, so the flight's options
    // contain the dive.
    sync.onKeeperSwipe({ s: 6, h: -1 }, null);
    expect(sink.sendDive).not.toHaveBeenCalled();
    sync.onFootAtBall();
    expect(sync.onKeeperSwipe(corner, 0.2)).toBe(false);
    expect(sink.sendDive.mock.calls).toEqual([[{ target: { s: 4.52, h: 0 }, release: 0, early: true }]]);
    expect(sink.launch.mock.calls[0][1].dive).toEqual(planKeeperDive({ s: 4.52, h: 0 }, 60, 0));
  });

  it('dives only for show once the ball has passed', () => {
    const { sync, sink } = inFlight('keeper');
    // 1.6 s is beyond the release limit, so the swipe is refused and the one dive stays open for
    // `lateDive`, which uses it up on its first call.
    expect(sync.onKeeperSwipe(corner, 1.6)).toBe(false);
    sync.onDecided();
    expect([sync.lateDive(corner, 1)?.start, sync.lateDive(corner, 1.1)]).toEqual([1, null]);
    expect(sink.sendDive).not.toHaveBeenCalled();
  });

  const own = planKeeperDive(corner, 60, 0.25);
  it.each([
    ['the player’s own dive', { dive: own }, 'none'],
    ['it to a thousandth', { dive: { ...own, start: 0.2509 } }, 'none'],
    ['a later one', { dive: planKeeperDive(corner, 60, 0.3) }, 'replayAfter'],
    ['none', {}, 'replayAfter'],
    ['another size', { dive: own, keeperScale: 2 }, 'replayAfter'],
    ['another defence', { dive: own, keeperDefence: 61 }, 'replayAfter'],
  ])('takes a verdict that has %s', (_, replay, fix) => {
    const { sync } = inFlight('keeper');
    sync.onKeeperSwipe(corner, 0.25);
    expect(sync.onResult(verdict(replay), 0.4)).toBe(fix);
  });

  it('is never smaller with an item than the variant makes the keeper', () => {
    const { sync } = open('keeper', 2.2);
    const scaleWith = (side: 'home' | 'away', item: string) => {
      sync.onItemUsed({ kick: 3, side, used: [item] });
      return sync.keeper.scale;
    };
    // The calls run in order on one kick. The second item is the shooter's and is ignored; the
    // third gives 4, which beats the variant's 2.2.
    expect([scaleWith('away', 'dope'), scaleWith('home', 'mooncake'), scaleWith('away', 'bighand')]).toEqual([
      2.2, 2.2, 4,
    ]);
  });
});

it('flies a verdict that overtakes its shot', () => {
  const { sync, sink } = open('keeper');
  const dive = planKeeperDive(corner, 60, 0.2);
  // No shot was kept, so the one in the verdict's replay is flown, with the verdict's keeper.
  sync.onResult(verdict({ dive }), null);
  sync.onFootAtBall();
  expect(sink.launch.mock.calls).toEqual([[shot, expect.objectContaining({ dive }), 0]]);
  expect(sync.fix).toBe('live');
});

it('joins a kick under way before the foot is at the ball, or in the air', () => {
  const [before, after] = [open('keeper'), open('shooter')];
  before.sync.resumeShot(notice, -0.17);
  after.sync.resumeShot(notice, 0.23);
  expect([before.sink.startRunUp.mock.calls[0][1], before.sink.launch.mock.calls]).toEqual([0.17, []]);
  expect(after.sink.launch.mock.calls[0][2]).toBe(0.23);
});

it('hands the outcome out once, and not before a due replay has ended', () => {
  const { sync } = inFlight('keeper');
  sync.onDecided();
  expect(sync.takeOutcome()).toBeNull();
  // The size of 2 against 1 asks for a replay, and as the ball has landed it is due at once, which
  // holds the outcome back.
  sync.onResult(verdict({ keeperScale: 2 }), 1);
  expect(sync.takeOutcome()).toBeNull();
  sync.onReplayStarted();
  expect(sync.takeOutcome()).toBeNull();
  // This lands as `wide` although the verdict says `goal`, but a kick already replayed isn't shown
  // a third time. Taking the outcome moves the phase on, so the second call gives null.
  sync.onDecided();
  expect([sync.takeOutcome()?.kick, sync.takeOutcome()]).toEqual([3, null]);
});
