/*
 * Checks the stretch between the last kick and the result card by driving `Ending` with a clock
 * set by hand. The end picture, the card and the sound are mocked, so the tests see only when each
 * is called and what the match state says.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type { RoundResult } from '../../../../rules/match/messages.ts';
import type { MatchVerdict } from '../../../../rules/match/results.ts';
import { resumeMatch } from '../link/resume.ts';
import { type MatchDesk, MatchState } from '../state.ts';
import { standIn } from '../testing/stand-in.ts';
import { playEndShot } from './end-shot.ts';
import { Ending } from './ending.ts';
import { mountResult } from './mount.ts';

vi.mock('./end-shot.ts', () => ({ playEndShot: vi.fn() }));
// `Ending` reads `el` and `rematch` from the view it gets, so the mock has to return an object.
vi.mock('./mount.ts', () => ({ mountResult: vi.fn(() => ({ el: null, rematch: null })) }));
vi.mock('../../../../sound/sounds.ts', () => ({ playSound() {} }));

const last: RoundResult = JSON.parse('{"kick":6,"over":true,"winner":"home"}');
const verdict: MatchVerdict = JSON.parse(
  '{"mode":"normal","endReason":"normal","score":{"home":3,"away":0},"perPlayer":{"home":{"result":"win"}}}',
);

/**
 * Starts the end of a match and gives back `at`, which sets the clock and runs a single frame.
 * `refreshMe` must return a promise, because the code under test calls `catch` on it.
 */
const lastKick = () => {
  const state = new MatchState(JSON.parse('{}'));
  const hud = standIn<MatchDesk['hud']>();
  const game = { session: { refreshMe: async () => {} }, prefs: {} };
  const others = { play: standIn(), sounds: standIn(), host: standIn(), conn: standIn() };
  const live = standIn<MatchDesk>({ state, hud, game, ...others, items: { fx: standIn() } });
  const ending = new Ending(live, JSON.parse('{}'), () => {});
  ending.lastKickShown(last);
  const at = (ms: number) => {
    state.now = ms;
    ending.frame();
  };
  return { ending, at, live };
};

// The mocks are shared by the tests, and `toHaveBeenCalledOnce` would otherwise count calls from
// an earlier one.
beforeEach(() => vi.clearAllMocks());

it('the winner cheers before the result shows', () => {
  const { ending, at, live } = lastKick();
  // The verdict comes while the end is still running, so it is kept until the timeline reaches the
  // result, between 3800 and 3900.
  ending.matchEnd(verdict);
  at(3800);
  expect(playEndShot).toHaveBeenCalledOnce();
  expect(mountResult).not.toHaveBeenCalled();
  at(3900);
  expect(mountResult).toHaveBeenCalledOnce();
  expect(live.state.isAhead).toBe(false);
});

it('whoever has seen the end before the other player reads what is waited for', () => {
  const { ending, at, live } = lastKick();
  // Here the timeline runs out with no verdict, which sets `isAhead`; the verdict then mounts the
  // card at once, without another frame.
  at(3900);
  expect(live.state.isAhead).toBe(true);
  ending.matchEnd(verdict);
  expect(mountResult).toHaveBeenCalledOnce();
});

it('a connection that comes back during "Match Over!" changes nothing about the end', () => {
  const { at, live } = lastKick();
  const { state } = live;
  state.kick = standIn({ kick: last.kick, result: last });
  at(900);
  // Names the same kick and result that the state already holds, so resuming must not move
  // `closing` away from 'matchOver'.
  const resume = { phase: 'over', kick: last.kick, shooter: 'home', lastResult: last };
  resumeMatch({ live, flow: standIn(), team: standIn(), aftermath: standIn() }, standIn(resume));
  expect(state).toMatchObject({ closing: 'matchOver', lastKickTaken: true });
});
