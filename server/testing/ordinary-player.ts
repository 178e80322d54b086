// How an ordinary person kicks and keeps. The robots' strength and the economy are measured against this.
import { clamp, degrees, lerp } from '../../src/base/numbers.ts';
import type { MatchItemId } from '../../src/rules/items/match-items.ts';
import type { Slot } from '../../src/rules/match/seats.ts';
import { aimAngleScale } from '../../src/sim/cameras.ts';
import { planKeeperDive } from '../../src/sim/keeper-dive.ts';
import { penaltyDistance } from '../../src/sim/pitch.ts';
import type { RandomSource } from '../../src/sim/random.ts';
import { robotAimPoint } from '../../src/sim/robot-keeper.ts';
import { swipeAt } from '../play/shootout/rehearsal.ts';
import { keeperDefenceOf } from '../play/shootout/shots.ts';
import { type Match, placeOf } from '../play/shootout/state.ts';
import { dueAt, type HeardKind, type Input } from '../play/shootout/step.ts';

/** By how much such a person errs, in the first match and once all is learned. Assumed: no person was measured. */
const errors = {
  aimMetres: [0.7, 0.5],
  swipeLength: [35, 25],
  diveMetres: [0.75, 0.6],
  diveSeconds: [0.14, 0.11],
  /** To see where the ball goes, and to swipe there. */
  reactionSeconds: [0.55, 0.48],
} as const;
const learnedAtLevel = 30;

const bell = (luck: RandomSource) => 2 * (luck.next() + luck.next() + luck.next() - 1.5);

/** A match, on the table or on a server. */
export type Pitch = { match(): Match; put(input: Input): void; waitUntil(moment: number): void };

/** Plays a match to its end. `items` are used in this order, one in each of the first shots. */
export const playOrdinarily = (
  { match, put, waitUntil }: Pitch,
  slot: Slot,
  luck: RandomSource,
  items: MatchItemId[] = [],
) => {
  const { level } = match().setup.contestants.find(one => one.slot === slot)!.seat;
  const errorOf = (what: keyof typeof errors) =>
    lerp(errors[what][0], errors[what][1], Math.min(1, level! / learnedAtLevel));
  const stray = (what: keyof typeof errors) => errorOf(what) * bell(luck);
  const send = (kind: HeardKind, message: unknown) => put({ is: 'message', slot, kind, message });
  const unused = items.filter(item => placeOf(match(), slot).stock[item]);

  const shoot = () => {
    const x = (luck.next() < 0.5 ? -1 : 1) * luck.range(1.8, 2.8) + stray('aimMetres');
    const length = luck.range(120, 190) + stray('swipeLength');
    if (unused.length > 0) send('useItem', { item: unused.shift() });
    send(
      'shotInput',
      swipeAt(90 - degrees(Math.atan(x / penaltyDistance)) / aimAngleScale(), Math.max(60, length)),
    );
  };

  const dive = () => {
    const ball = robotAimPoint(match().kick!.taken!.shot);
    const target = { s: ball.s + stray('diveMetres'), h: ball.h + stray('diveMetres') };
    const inTime =
      ball.t - planKeeperDive(target, keeperDefenceOf(match()), 0).flightTime + stray('diveSeconds');
    const reaction = errorOf('reactionSeconds') * luck.range(0.8, 1.2);
    send('diveInput', { target, release: clamp(inTime, reaction, 1.5) });
  };

  put({ is: 'seated', slot });
  send('assetsReady', {});
  while (match().phase !== 'closed') {
    const { phase, kick } = match();
    if (phase === 'aim' && kick!.shooter === slot) {
      waitUntil(kick!.opensAt);
      shoot();
    } else if (phase === 'shotSent') dive();
    else if (phase === 'show' && !kick!.done.includes(slot)) send('done', { kick: kick!.number });
    else waitUntil(dueAt(match())!);
  }
};
