import type { Kicker } from '../../src/match/practice/events.ts';
import type { PracticeMatch } from '../../src/match/practice/practice-match.ts';
import { robotDiveLevel, robotPreset } from '../../src/match/practice/robots.ts';
import {
  defaultStats,
  type GoalPoint,
  projectGoalPoint,
  replayShot,
  robotKeeperDive,
  robotLevels,
  robotShooterSwipe,
  type ShotOutcome,
  type ShotReplay,
  seededRandom,
  shotFromSwipe,
} from '../../src/sim/index.ts';
import { keeperView } from '../../src/world/camera/presets.ts';

type Told = ShotOutcome & { replay: ShotReplay };

/** A kick, described by how it ends. */
type KickScene = {
  who: Kicker;
  difficulty?: 'easy' | 'medium' | 'hard';
  wanted(told: Told): boolean;
  /** Where the player swipes their keeper to while the ball flies. Without it the keeper dives without a swipe. */
  diveTo?: GoalPoint;
};

const goalAt = (x: [number, number], y: [number, number]) => (told: Told) => {
  const { outcome, goalAt, woodwork, replay } = told;
  if (outcome !== 'goal' || !goalAt || woodwork.length > 0 || replay.shot.chip) return false;
  return goalAt.x > x[0] && goalAt.x < x[1] && goalAt.y > y[0] && goalAt.y < y[1];
};
const full = ({ replay }: Told) => replay.dive?.kind === 'full';
const outcomeOf = (outcome: string) => (told: Told) => told.outcome === outcome;
const touches = (told: Told, part: string) => told.woodwork.some(touch => touch.part.startsWith(part));
const topLeft = goalAt([-3.4, -2.2], [1.7, 2.8]);
const topRight = goalAt([2.2, 3.4], [1.7, 2.8]);
const lowLeft = goalAt([-3.4, -2.2], [0, 0.8]);
const lowRight = goalAt([2.2, 3.4], [0, 0.8]);
const save = (told: Told) => told.outcome === 'saved' && full(told);
const chip = (told: Told) => told.outcome === 'goal' && told.replay.shot.chip;
const curl = (told: Told) => told.outcome === 'goal' && Math.abs(told.replay.shot.curveAccel) > 3;
const postIn = (told: Told) => told.outcome === 'goal' && touches(told, 'post');
const barIn = (told: Told) => told.outcome === 'goal' && touches(told, 'crossbar');

const you = (wanted: KickScene['wanted'], difficulty: KickScene['difficulty'] = 'medium'): KickScene => ({
  who: 'you',
  wanted,
  difficulty,
});
const robot = (wanted: KickScene['wanted']): KickScene => ({ who: 'robot', wanted, difficulty: 'hard' });

export const scenes: Record<string, KickScene> = {
  'goal-top-left': you(topLeft),
  'goal-top-right': you(topRight),
  'goal-low-left': you(lowLeft),
  'goal-low-right': you(lowRight),
  'goal-chip': you(chip),
  'goal-curl': you(curl),
  save: you(save, 'hard'),
  'save-standing': you(told => told.outcome === 'saved' && !full(told), 'hard'),
  post: you(outcomeOf('post')),
  bar: you(outcomeOf('crossbar')),
  'post-in': you(postIn),
  'bar-in': you(barIn),
  wide: you(outcomeOf('wide')),
  'review-goal': you(({ varCheck }) => varCheck?.isGoal === true),
  'review-no-goal': you(({ varCheck }) => varCheck?.isGoal === false),
  over: you(outcomeOf('over')),
  'keeper-goal-top-left': robot(topLeft),
  'keeper-goal-low-right': robot(lowRight),
  'keeper-chip': robot(chip),
  'keeper-curl': robot(curl),
  'keeper-save': robot(save),
  'keeper-save-standing': robot(told => told.outcome === 'saved' && !full(told)),
  'keeper-post': robot(outcomeOf('post')),
  'keeper-bar-in': robot(barIn),
  'keeper-wide': robot(outcomeOf('wide')),
  'your-save': { ...robot(goalAt([1.6, 2.4], [0.8, 1.6])), diveTo: { s: 2, h: 1.2 } },
  'your-miss': { ...robot(lowLeft), diveTo: { s: 2.5, h: 1 } },
};

const searched = 60_000;

/** Looks for random numbers that lead to such a kick. The match gets them when it is time to shoot. */
export const findKick = ({ who, difficulty = 'medium', wanted, diveTo }: KickScene, aspect: number) => {
  const preset = robotPreset(difficulty);
  const kicker = who === 'you' ? defaultStats : preset.stats;
  const { defence } = who === 'you' ? preset.stats : defaultStats;
  const keeperLevel = who === 'you' ? robotDiveLevel(preset) : robotLevels.medium;
  for (let seed = 1; seed < searched; seed++) {
    const points = robotShooterSwipe(seededRandom(seed + 7), aspect, 30, kicker);
    const random = seededRandom(seed);
    const shot = shotFromSwipe(points, kicker, { aspect }, random);
    if (!shot) continue;
    const replay: ShotReplay = {
      shot,
      contactClip: 0,
      dive: robotKeeperDive(shot, keeperLevel, defence, random),
      keeperPresent: true,
      keeperDefence: defence,
      woodwork3d: true,
    };
    const told = { ...replayShot(replay), replay };
    if (!wanted(told)) continue;
    const { outcome, decidedAt, goalAt, varCheck } = told;
    return {
      who,
      difficulty,
      ownKeeper: who === 'robot' && !diveTo,
      /** Swipes from the keeper's chest once the ball is on its way. */
      dive(match: PracticeMatch, nowMs: number) {
        if (!diveTo || !match.waitingForDive || (match.flightTime ?? 0) < 0.45) return;
        const screenPoint = (point: GoalPoint) => ({
          ...projectGoalPoint(point, keeperView, aspect),
          t: nowMs,
        });
        match.keeperSwipe(
          [
            { s: 0, h: 0.8 },
            { s: diveTo.s, h: 0.8 + diveTo.h },
          ].map(screenPoint),
        );
      },
      about: { seed, outcome, decidedAt, goalAt, varCheck, dive: replay.dive?.kind },
      shoot(match: PracticeMatch) {
        const { random: chance } = Math;
        Math.random = () => seed / 2 ** 32;
        match.shoot(points, who);
        Math.random = chance;
      },
    };
  }
  throw new Error('No such kick found');
};
