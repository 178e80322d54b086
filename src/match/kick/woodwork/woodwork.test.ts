/*
 * Checks the choice of moment, the slow-motion clock and the ring spots on their own, then whole
 * kicks flown through ShotFlight and WoodworkDirector. For those, kickThat looks for a shot with
 * the wanted result, and fly plays it frame by frame and records when time was slow and how many
 * meshes were lit. The keeper has no shapes, so nothing but the woodwork can deflect the ball.
 */
import { PerspectiveCamera } from 'three';
import { beforeEach, expect, it, vi } from 'vitest';
import {
  defaultStats,
  type KeeperShapesAt,
  type KickOutcome,
  robotShooterSwipe,
  type ShotParams,
  seededRandom,
  shotFromSwipe,
  simulateShot,
  woodworkContacts,
} from '../../../sim/index.ts';
import { playSound } from '../../../sound/sounds.ts';
import { ShotFlight } from '../ball/flight.ts';
import { WoodworkDirector, WoodworkSlowMo } from './woodwork.ts';
import { woodworkMoment, woodworkRingSpot } from './woodwork-moments.ts';

// Vitest hoists this above the imports, so the rings get the mocked playSound as well.
vi.mock('../../../sound/sounds.ts', () => ({ playSound: vi.fn(), contactSound: (kind: string) => kind }));
beforeEach(() => vi.mocked(playSound).mockClear());

const nobody: KeeperShapesAt = () => [];

it.each<[KickOutcome, string[], string | null]>([
  ['goal', ['post-left'], 'postIn'],
  ['goal', ['crossbar', 'crossbar'], 'barIn'],
  ['goal', ['post-right', 'crossbar'], 'cornerIn'],
  ['post', ['crossbar', 'post-right'], 'cornerOut'],
  ['post', ['post-left'], null],
  ['goal', [], null],
])('%s after %j makes the moment %s', (outcome, parts, moment) => {
  expect(woodworkMoment(outcome, parts.map(part => ({ part })) as never)).toBe(moment);
});

it('slows time once a kick, for the same real time at any frame rate', () => {
  const slowmo = new WoodworkSlowMo();
  // Is raised to the lowest speed, 0.05. The first step still runs at full speed but takes the
  // clock into the hold, where 0.1 real seconds give 0.005.
  slowmo.start(0.01);
  slowmo.step(0.3);
  expect(slowmo.step(0.1)).toBeCloseTo(0.005);
  // Brings the clock to about 0.92 of its 0.93 seconds. The second start must be ignored: had it
  // begun again, the slow motion would still be running after the next step.
  for (let real = 0.4; real < 0.92; real += 0.02) slowmo.step(0.02);
  slowmo.start(0.3);
  slowmo.step(0.02);
  expect([slowmo.running, slowmo.step(0.1)]).toEqual([false, 0.1]);
  slowmo.reset();
  slowmo.start(0.3);
  expect(slowmo.running).toBe(true);
});

/**
 * Tries seeds from 1 upwards, so each run finds the same shot. There is no upper limit: a
 * condition that no shot meets would loop forever.
 */
const kickThat = (wanted: (outcome: KickOutcome | null, parts: string[]) => boolean): ShotParams => {
  for (let seed = 1; ; seed++) {
    const random = seededRandom(seed);
    const swipe = robotShooterSwipe(random, 1.775, 30, defaultStats);
    const shot = shotFromSwipe(swipe, defaultStats, { aspect: 1.775 }, random);
    // Not every swipe makes a shot.
    if (!shot) continue;
    const { ball, events } = simulateShot(shot, nobody, undefined, true);
    if (
      wanted(
        ball.outcome,
        woodworkContacts(events).map(({ part }) => part),
      )
    )
      return shot;
  }
};

const fly = (shot: ShotParams) => {
  const flight = new ShotFlight(shot, nobody, { woodwork3d: true });
  const director = new WoodworkDirector();
  const slowedAt: number[] = [];
  let rings = 0;
  // Four real seconds, of which the ball flies less while time is slowed.
  for (let frame = 0; frame < 240; frame++) {
    const step = director.step(1 / 60);
    // Has to come before advance: without a forecast the director ignores the contacts that
    // advance returns.
    director.watch(flight, nobody);
    if (director.slow) slowedAt.push(flight.time());
    for (const contact of flight.advance(step)) director.touched(contact);
    director.update(1 / 60, new PerspectiveCamera());
    rings = Math.max(rings, director.fx.group.children.length);
  }
  return { director, slowedAt, rings, left: director.fx.group.children.length };
};

it('slows down just before the bar decides a kick, rings once and sounds an echo', () => {
  const shot = kickThat((outcome, parts) => outcome === 'goal' && parts.join() === 'crossbar');
  const touch = woodworkContacts(simulateShot(shot, nobody, undefined, true).events)[0].t;
  const { director, slowedAt, rings, left } = fly(shot);
  expect(director.moment).toBe('barIn');
  expect(touch - slowedAt[0]).toBeGreaterThan(0);
  // The forecast looks 0.08 seconds ahead, rounded up to whole ticks, so the limit leaves a little
  // room.
  expect(touch - slowedAt[0]).toBeLessThan(0.11);
  // One ring is two meshes, the ring and its flash, and both have left the group by the end.
  expect([rings, left]).toEqual([2, 0]);
  // 0.72 is the rate of the echo, which sounds only when a single touch was foreseen.
  expect(playSound).toHaveBeenCalledWith('bar', expect.objectContaining({ rate: 0.72 }));
});

it('makes nothing of a post that only keeps the ball out', () => {
  const { director, slowedAt, rings } = fly(
    kickThat((outcome, parts) => outcome === 'post' && parts.length === 1),
  );
  expect([director.moment, slowedAt, rings]).toEqual([null, [], 0]);
});

it('shows the ring on the side of the pipe that was touched', () => {
  // -3.3 is on the goal's side of the left post, so the ring sits on the inner face, and a height
  // of 9 is cut to the bar's centre. In the second case 2.8 is below that centre, which gives the
  // underside.
  const post = woodworkRingSpot('post-left', { x: -3.3, y: 9 });
  expect([post.x, post.y].map(value => value.toFixed(4))).toEqual(['-3.4325', '2.9255']);
  expect(woodworkRingSpot('crossbar', { x: 1, y: 2.8 }).y).toBeCloseTo(2.832);
});
