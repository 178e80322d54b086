import {
  checkSwipe,
  defaultStats,
  penaltySpot,
  planKeeperDive,
  replayShot,
  robotKeeperDive,
  robotLevels,
  robotShooterSwipe,
  type ShotReplay,
  type SwipePoint,
  seededRandom,
  shotFromSwipe,
  simTickSeconds,
  simulateShot,
  swipeUnit,
  type Vec3,
  vec3,
} from '../../src/sim/index.ts';
import type { Figure } from '../bench.ts';

const aspect = 1.775;
const rounds = 25;
const kicksPerRound = 400;

/** A fair swipe into the corner that the keeper dives after. */
const ordinarySwipe = (): SwipePoint[] => {
  const unit = swipeUnit(aspect);
  return [
    { x: 0, y: -0.25, t: 0 },
    { x: 45 * unit, y: -0.25 + 55 * unit, t: 60 },
    { x: 95 * unit, y: -0.25 + 110 * unit, t: 140 },
  ];
};

const wholeKick = (points: SwipePoint[], diveFor: (shot: ShotReplay['shot']) => ShotReplay['dive']) => {
  if (!checkSwipe({ points, aspect }).ok) throw new Error('The benchmark’s swipe is refused');
  const shot = shotFromSwipe(points, defaultStats, { aspect }, seededRandom(1));
  if (!shot) throw new Error('The benchmark’s swipe is no shot');
  const replay: ShotReplay = {
    shot,
    contactClip: 0,
    dive: diveFor(shot),
    keeperPresent: true,
    keeperDefence: 50,
    woodwork3d: true,
  };
  return { replay, outcome: replayShot(replay) };
};

/** Moves a point in the plainest way, a new place and velocity each tick, and remembers where it was. */
const bareLoop = ({ velocity, gravity }: ShotReplay['shot'], ticks: number): Vec3[] => {
  const dt = simTickSeconds;
  let at: Vec3 = penaltySpot;
  let speed = velocity;
  const path = [at];
  for (let tick = 0; tick < ticks; tick++) {
    at = vec3(at.x + speed.x * dt, at.y + speed.y * dt - (gravity * dt * dt) / 2, at.z + speed.z * dt);
    speed = vec3(speed.x, speed.y - gravity * dt, speed.z);
    path.push(at);
  }
  return path;
};

const millisecondsOf = (work: () => void): number => {
  const start = performance.now();
  work();
  return performance.now() - start;
};

/** Best of many short rounds taken in turn, so that a busy machine slows both alike. */
const microseconds = (works: (() => void)[]): number[] => {
  const best = works.map(() => Number.POSITIVE_INFINITY);
  for (let round = 0; round < rounds; round++) {
    works.forEach((work, i) => {
      const time = millisecondsOf(() => {
        for (let kick = 0; kick < kicksPerRound; kick++) work();
      });
      best[i] = Math.min(best[i], (time / kicksPerRound) * 1000);
    });
  }
  return best;
};

export const benchKick = async (): Promise<Figure[]> => {
  const corner = () => planKeeperDive({ s: 2.6, h: 0.8 }, 50, 0.4);
  const swipe = ordinarySwipe();
  const { replay } = wholeKick(swipe, corner);
  const ticks = simulateShot(replay.shot).path.length - 1;

  const random = seededRandom(7);
  const swipes = Array.from({ length: kicksPerRound }, () =>
    robotShooterSwipe(random, aspect, robotLevels.medium, defaultStats),
  );
  let next = 0;
  const anyKick = () =>
    wholeKick(swipes[next++ % swipes.length], shot =>
      robotKeeperDive(shot, robotLevels.medium, 50, seededRandom(next)),
    );

  const bareKick = () => bareLoop(replay.shot, ticks);
  const [ordinary, bare] = microseconds([() => wholeKick(swipe, corner), bareKick]);
  const [any, bareAgain] = microseconds([anyKick, bareKick]);
  const against = (time: number) =>
    `a bare loop that moves a point through ${ticks} ticks (${time.toFixed(1)} µs)`;
  return [
    {
      name: 'an ordinary kick, swipe to verdict',
      ratio: ordinary / bare,
      limit: 6,
      note: `${ordinary.toFixed(1)} µs against ${against(bare)}`,
    },
    {
      name: 'kicks of all kinds, woodwork and rebounds included',
      ratio: any / bareAgain,
      limit: 20,
      note: `${any.toFixed(1)} µs, ${Math.round(1e6 / any)} a second, against ${against(bareAgain)}`,
    },
  ];
};
