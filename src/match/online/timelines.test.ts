/*
 * Checks the timelines and the choice of sideline camera with made-up times, so no test waits for
 * a real clock. It also ties the screen's durations to the server's, which are kept in a separate
 * module and would otherwise drift apart unnoticed.
 */
import { expect, it } from 'vitest';
import { timing } from '../../../server/play/shootout/timing.ts';
import { varTiming } from '../review/director.ts';
import { afterReviewTiming, EndTimeline, ReactionTimeline, reactionTiming } from './timelines.ts';
import { sidelineCamera } from './watch-cameras.ts';

/**
 * Each handler notes its name with the clock's time at the call, so one list shows order, time and
 * repeats.
 */
const recorder = () => {
  const heard: string[] = [];
  const clock = { now: 0 };
  const hear = (name: string) => () => void heard.push(`${name}@${clock.now}`);
  return { heard, clock, hear };
};

it('reacts, is done and waits, each once and in its time', () => {
  const { heard, clock, hear } = recorder();
  const timeline = new ReactionTimeline(0, afterReviewTiming);
  const handlers = { reaction: hear('reaction'), done: hear('done'), waiting: hear('waiting') };
  for (; clock.now < 6000; clock.now += 100) timeline.tick(clock.now, handlers);
  // 700 for the word, 2300 more for the reaction, then 1000 until the waiting word. Later ticks
  // add nothing.
  expect(heard).toEqual(['reaction@700', 'done@3000', 'waiting@4000']);
});

it('a kick that nobody sees takes the server as long as a screen', () => {
  const lengthOf = ({ bannerMs, reactionMs }: typeof reactionTiming) => bannerMs + reactionMs;
  const reviewSeconds = Object.values(varTiming).reduce((sum, seconds) => sum + seconds);
  expect(timing.reactionMs).toBe(lengthOf(reactionTiming));
  // Compared loosely because the review's seconds are fractions that are summed and multiplied.
  expect(timing.reviewedReactionMs).toBeCloseTo(reviewSeconds * 1000 + lengthOf(afterReviewTiming));
});

it('goes through every step of the end in order, also for a late frame or a tap', () => {
  const { heard, clock, hear } = recorder();
  const handlers = { matchOver: hear('over'), endShot: hear('shot'), result: hear('result') };
  const timeline = new EndTimeline(0);
  // 849 is one short of the first step. At 1750 (850 + 900) two steps are due, and the single late
  // tick runs both.
  for (clock.now of [849, 1750]) timeline.tick(clock.now, handlers);
  clock.now = 1800;
  timeline.skip(handlers);
  // A second tap finds every step entered and must not repeat the result.
  timeline.skip(handlers);
  expect(heard).toEqual(['over@1750', 'shot@1750', 'result@1800']);
});

it('holds another view for each kick that a teammate takes, but leaves replays and reactions alone', () => {
  expect([0, 1, 2, 3].map(kick => sidelineCamera('auto', 'aim', kick))).toEqual([
    'tv',
    'stands',
    'goal',
    'tv',
  ]);
  expect([sidelineCamera('auto', 'replay', 1), sidelineCamera('goal', 'replay', 1)]).toEqual([null, 'goal']);
  expect(sidelineCamera('goal', 'reaction', 1)).toBeNull();
});
