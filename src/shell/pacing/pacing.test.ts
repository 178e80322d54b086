/*
 * Checks frame pacing without a real display: made-up timestamps go into the pacer, the rate meter
 * and the governor, and the tests look at what comes back. The pacer tests count the drawn ticks
 * or add up their steps. The cap tests call a pure function with a few facts changed, while the
 * governor tests play on a clock that carries on from one stretch to the next, because slowness
 * only shows over several seconds. The last tests cover the health readings and the detection of
 * calm scenes.
 */
import { describe, expect, test } from 'vitest';
import { readDeviceHealth } from '../../device/health.ts';
import { makeIdleDetector, type SceneFacts } from './calm.ts';
import { RefreshMeter, snapToKnownRate } from './display-rate.ts';
import { type CapFacts, FrameRateGovernor, frameCapFor } from './governor.ts';
import { FramePacer } from './pacer.ts';

/** Sends frames of a display to a pacer, and returns how many a second were drawn. */
const drawnPerSecond = (pacer: FramePacer, hz: number, seconds = 4) => {
  let drawn = 0;
  for (let frame = 0; frame < hz * seconds; frame++) {
    // Gaps between frames vary by up to 0.6 ms, from +0.4 to -0.2, but the average rate stays
    // exact. The pacer has to tolerate this without skipping or adding frames.
    const jitter = frame % 3 === 0 ? 0.4 : -0.2;
    // The first drawn tick returns 0, so the result is compared with null and not tested for
    // truth.
    if (pacer.tick(1000 + (frame * 1000) / hz + jitter) !== null) drawn += 1;
  }
  return drawn / seconds;
};

describe('the pacer draws', () => {
  // At 120 Hz with a cap of 60 a frame lasts two refreshes, so it is drawn once 1.5 refreshes
  // (12.5 ms) have passed. At 90 Hz the ratio of 1.5 is not close to a whole number, so the pacer
  // goes by the clock.
  test.each([
    ['every refresh at 60 Hz', 60, 60, {}, 60],
    ['every second refresh at 120 Hz', 120, 60, {}, 60],
    ['every refresh in a burst at 120 Hz', 120, 120, {}, 120],
    ['by the clock at 90 Hz', 90, 60, {}, 60],
    ['at half pace', 60, 60, { pace: 'half' }, 30],
    ['calmly at 60 Hz', 60, 60, { calm: true }, 30],
    ['calmly at 90 Hz', 90, 60, { calm: true }, 30],
    ['calmly at 120 Hz', 120, 60, { calm: true }, 30],
    ['never while paused', 60, 60, { pace: 'paused' }, 0],
  ] as const)('%s', (_, hz, cap, state, expected) => {
    const pacer = new FramePacer();
    pacer.setRate(cap, hz);
    // The assignment runs the setter of `pace`, while `calm` is a plain field.
    Object.assign(pacer, state);
    // Over four seconds this allows two draws more or fewer in total.
    expect(Math.abs(drawnPerSecond(pacer, hz) - expected)).toBeLessThanOrEqual(0.5);
  });

  test.each([60, 72, 75, 90, 120, 144, null])('steps that add up to the time that passed, at %s Hz', hz => {
    const pacer = new FramePacer();
    pacer.setRate(60, hz);
    let played = 0;
    let lastDrawMs = 0;
    for (let timeMs = 0; timeMs < 10_000; timeMs += 1000 / (hz ?? 75)) {
      // Calm begins and ends during the run, as both changes move the slot that the pacer counts
      // from. The steps are measured from the last draw instead, so their sum must not notice.
      pacer.calm = timeMs > 4000 && timeMs < 6000;
      const dt = pacer.tick(timeMs);
      if (dt !== null) [played, lastDrawMs] = [played + dt, timeMs];
    }
    // The first draw at 0 has a step of 0 and each later one covers the time since the draw before
    // it, so the sum ends at the last draw and not at the last tick.
    expect(played).toBeCloseTo(lastDrawMs / 1000, 6);
  });

  test('at once when calm ends, and with the time that has passed', () => {
    const pacer = new FramePacer();
    pacer.setRate(60, 60);
    pacer.calm = true;
    for (const time of [0, 16.7, 33.3]) pacer.tick(time);
    pacer.calm = false;
    // While calm, the frames at 0 and 33.3 were drawn and the one at 16.7 was skipped. The step is
    // therefore 50 - 33.3 = 16.7 ms.
    expect(pacer.tick(50)).toBeCloseTo(0.0167, 3);
  });

  test('one still frame on request while paused, and wakes for it', () => {
    const pacer = new FramePacer();
    let woken = 0;
    pacer.onWake = () => {
      woken += 1;
    };
    pacer.pace = 'paused';
    pacer.requestDraw();
    // The entries are evaluated in order: the first tick uses up the request with a step of 0, so
    // the second one draws nothing and the pacer is asleep again.
    expect([woken, pacer.tick(500), pacer.tick(516), pacer.asleep]).toEqual([1, 0, null, true]);
  });

  test('never with a leap in time', () => {
    const pacer = new FramePacer();
    pacer.tick(0);
    expect(pacer.tick(5000)).toBe(0.1);
  });
});

describe('the display rate', () => {
  // 62 is 2 away from 60, within the 2.4 that 4 % allows. 110 is 10 away from both 100 and 120,
  // too far for either, so it stays as measured.
  test.each([
    [59.4, 60],
    [62, 60],
    [98.5, 100],
    [74, 75],
    [110, 110],
    [143, 144],
  ])('%d Hz counts as %d', (measured, rate) => expect(snapToKnownRate(measured)).toBe(rate));

  test('never falls, and rises only when seen twice', () => {
    const meter = new RefreshMeter();
    let time = 0;
    const window = (hz: number) => {
      meter.forgetLast();
      // These 33 samples give 32 gaps, exactly one measurement, because the first sample after
      // `forgetLast` has nothing to be compared with.
      for (let frame = 0; frame <= 32; frame++) meter.sample((time += 1000 / hz));
      return meter.hz;
    };
    // The first 120 is only noted, and the 90 after it takes its place as the candidate. So 120
    // has to be seen twice in a row before it counts.
    expect([60, 30, 120, 90, 120, 120].map(window)).toEqual([60, 60, 60, 60, 60, 120]);
  });
});

describe('the cap', () => {
  // These facts allow the highest cap, so each case below shows what its own change does. A
  // headroom of -1 lies under both thermal limits and has no effect.
  const easy: CapFacts = {
    choice: 'auto',
    graphics: 'high',
    slow: false,
    weakGpu: false,
    hz: 120,
    burst: true,
    powerSave: false,
    thermalStatus: 0,
    thermalHeadroom: -1,
  };
  // At 165 Hz, a third of the display rate is 55, within the accepted 54 to 63 around 60. At 90
  // Hz, half is 45, which is too low, so 60 stays. For a cap of 30 at 144 Hz, a fifth gives 28.8.
  test.each<[string, Partial<CapFacts>, number, string]>([
    ['a burst gets all of a fast display', {}, 120, 'auto'],
    ['but not of a 60 Hz one', { hz: 60 }, 60, 'auto'],
    ['and not before the display is known', { hz: null }, 60, 'auto'],
    ['ordinary moments', { burst: false }, 60, 'auto'],
    ['a display that 60 divides badly', { burst: false, hz: 165 }, 55, 'auto'],
    ['90 Hz keeps 60', { burst: false, hz: 90 }, 60, 'auto'],
    ['the low tier', { graphics: 'low' }, 60, 'low'],
    ['the player chose 60', { choice: '60' }, 60, 'choice'],
    ['power saving', { powerSave: true }, 60, 'power'],
    ['a weak GPU', { weakGpu: true }, 60, 'slow'],
    ['proven slowness', { slow: true }, 60, 'slow'],
    ['a warm phone', { thermalStatus: 2 }, 60, 'thermal'],
    ['a phone close to warm', { thermalHeadroom: 0.9 }, 60, 'thermal'],
    ['a hot phone', { thermalStatus: 3 }, 30, 'thermal'],
    ['a hot phone at 144 Hz', { thermalStatus: 3, hz: 144 }, 28.8, 'thermal'],
  ])('%s', (_, facts, cap, reason) => expect(frameCapFor({ ...easy, ...facts })).toEqual({ cap, reason }));
});

describe('the governor', () => {
  /** Plays for some seconds on a display of a given rate, while frames arrive at `fps`. */
  const play = (
    governor: FrameRateGovernor,
    clock: { now: number },
    seconds: number,
    fps: number,
    busyMs = 5,
  ) => {
    // The clock object is shared and moved on here, so the next call continues without a gap. The
    // pacer's `tick` is left out: each frame counts as drawn.
    for (const end = clock.now + seconds * 1000; clock.now < end; clock.now += 1000 / fps) {
      governor.frame(clock.now);
      governor.drew(clock.now, busyMs);
    }
  };
  const start = () => {
    const governor = new FrameRateGovernor(new FramePacer());
    const clock = { now: 0 };
    return { governor, clock };
  };

  test('lowers the resolution after three slow seconds, and restores it when settings change', () => {
    const { governor, clock } = start();
    const scales: number[] = [];
    governor.onScaleChange = scale => scales.push(scale);
    play(governor, clock, 2, 60);
    play(governor, clock, 3.5, 40);
    // The first two seconds are grace and use up the fast stretch. At 40 fps, under the limit of
    // 50, three bad seconds then lower the scale once.
    expect(scales).toEqual([0.85]);
    play(governor, clock, 30, 40);
    // Each further step takes two seconds of grace and three bad ones. The last scale is the
    // lowest, so 30 seconds add just two steps.
    expect(scales).toEqual([0.85, 0.72, 0.65]);
    governor.configure('60', 'high');
    expect(scales.at(-1)).toBe(1);
  });

  test('takes a loading hiccup for what it is', () => {
    const { governor, clock } = start();
    play(governor, clock, 3, 60);
    for (let second = 0; second < 8; second++) {
      play(governor, clock, 0.3, 60);
      // The wait is longer than the scaler's 500 ms stall limit, so these seconds are left out,
      // though they have fewer than 20 frames each.
      clock.now += 700;
    }
    expect(governor.scale).toBe(1);
  });

  test('gives up high rates that a device can not hold', () => {
    const { governor, clock } = start();
    play(governor, clock, 1, 120);
    governor.setBurst(true);
    expect(governor.cap).toBe(120);
    play(governor, clock, 8, 80, 12);
    // 80 fps is under 85 % of 120, and 12 ms of work is more than 60 % of a refresh, so the watch
    // latches. The resolution stays full because 80 fps is above the scaler's limit of 50.
    expect([governor.cap, governor.reason, governor.scale]).toEqual([60, 'slow', 1]);
  });

  test('reads what phones report with care', () => {
    expect(readDeviceHealth({ thermalStatus: 9.7, headroom: -0.5, powerSave: 'yes' })).toEqual({
      powerSave: false,
      thermalStatus: 6,
      headroom: -1,
    });
    expect(readDeviceHealth(null)).toEqual({ powerSave: false, thermalStatus: 0, headroom: -1 });
  });
});

test('a scene is calm after a second of stillness', () => {
  const still: SceneFacts = {
    place: 'lobby',
    pace: 'full',
    pointerBusy: false,
    rowMoving: false,
    menuCamera: 'off',
    stageBusy: false,
    matchCalm: false,
  };
  const calmAfterASecond = (facts: Partial<SceneFacts>) => {
    const isIdle = makeIdleDetector();
    // The first call only starts the stillness; the answer that counts comes exactly 1000 ms
    // later.
    isIdle(0, { ...still, ...facts });
    return isIdle(1000, { ...still, ...facts });
  };
  expect(calmAfterASecond({})).toBe(true);
  expect(calmAfterASecond({ menuCamera: 'loop', rowMoving: true })).toBe(true);
  expect(calmAfterASecond({ place: 'match', matchCalm: true })).toBe(true);
  for (const lively of [
    { rowMoving: true },
    { menuCamera: 'drop' },
    { menuCamera: 'held' },
    { pointerBusy: true },
    { stageBusy: true },
    { pace: 'half' },
    { place: 'match' },
  ] as const) {
    expect(calmAfterASecond(lively), JSON.stringify(lively)).toBe(false);
  }
});
