/*
 * Checks `ShotFlight` against the plain simulation: its drawn positions, its clock, its hand-over
 * after the outcome and its sounds. Sound is replaced by a mock, so the tests can tell a silent
 * run from a heard one.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import {
  keeperInPlay,
  penaltySpot,
  planKeeperDive,
  type ShotParams,
  simTickSeconds,
  simulateShot,
} from '../../../sim/index.ts';
import { playSound } from '../../../sound/sounds.ts';
import { fastForwardFlight, ShotFlight } from './flight.ts';

vi.mock('../../../sound/sounds.ts', () => ({ playSound: vi.fn(), contactSound: (kind: string) => kind }));
// The mock is shared by all tests here, and calls left from one would spoil the silence check of
// another.
beforeEach(() => vi.mocked(playSound).mockClear());

const shotTo = (x: number, y: number, z = -14): ShotParams => ({
  velocity: { x, y, z },
  curveAccel: 0.8,
  chip: false,
  gravity: 4.905,
  catchRadius: 0.16,
  speed: 14,
  elevationDeg: 10,
  bendDeg: 0,
});
const nobody = keeperInPlay(planKeeperDive({ s: 3, h: 1 }, 50, 4), 50);

it('shows the simulated ball at any frame rate, and hands it on with its outcome', () => {
  const shot = shotTo(2, 3);
  const { path, ball } = simulateShot(shot, nobody, undefined, true);
  // The last list mixes uneven frames: 0.004 s is less than a tick and 0.05 s holds six.
  for (const frames of [[1 / 30], [1 / 144], [0.004, 0.05, 0.017]]) {
    const flight = new ShotFlight(shot, nobody, { woodwork3d: true });
    for (let frame = 0; !flight.over; frame++) {
      // Counted in ticks: 1.5 means halfway between `path[1]` and `path[2]`. The clock starts a
      // tick below zero, hence the clamp.
      const at = Math.max(0, flight.time()) / simTickSeconds;
      const [from, to] = [path[Math.floor(at)], path[Math.floor(at) + 1]];
      const { x, y, z } = flight.position();
      const far = Math.hypot(
        x - from.x - (to.x - from.x) * (at % 1),
        y - from.y - (to.y - from.y) * (at % 1),
        z - from.z - (to.z - from.z) * (at % 1),
      );
      expect(far).toBeLessThan(0.001);
      flight.advance(frames[frame % frames.length]);
    }
    expect(flight.ball.outcome).toBe(ball.outcome);
    expect(flight.settle).not.toBeNull();
  }
});

it('begins on the spot and never leaps after a stall', () => {
  const flight = new ShotFlight(shotTo(0, 3), nobody);
  // Shorter than a tick of 1/120 s, so nothing has been simulated yet and the clock is still
  // negative.
  flight.advance(0.005);
  expect(flight.position()).toEqual(penaltySpot);
  expect(flight.time()).toBeCloseTo(0.005 - simTickSeconds, 9);
  const stalled = new ShotFlight(shotTo(0, 3), nobody);
  stalled.advance(1);
  // The stall of 1 s is cut to 0.25 s, which is 30 ticks.
  expect(stalled.ball.tick).toBe(30);
});

it('leaves a caught ball to the keeper, and finds the catch when it skips ahead in silence', () => {
  const intoHisArms = shotTo(-0.38, 3.1);
  const caught = new ShotFlight(intoHisArms, keeperInPlay(null, 50));
  const at = fastForwardFlight(caught, 1.5);
  // A caught ball gets no `SettleBall`, and the skip must switch the sound back on.
  expect([caught.ball.caught, caught.finished, caught.settle, caught.muted]).toEqual([
    true,
    true,
    null,
    false,
  ]);
  expect(at).toBeGreaterThan(0.7);
  expect(caught.time()).toBeCloseTo(1.5 - simTickSeconds, 6);
  expect(playSound).not.toHaveBeenCalled();

  const heard = new ShotFlight(intoHisArms, keeperInPlay(null, 50));
  // 90 frames of 1/60 s cover the same 1.5 s as the silent run above.
  for (let frame = 0; frame < 90; frame++) heard.advance(1 / 60);
  expect(playSound).toHaveBeenCalledWith('keeper-catch', expect.anything());
});
