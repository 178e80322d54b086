import { expect, it } from 'vitest';
import type { RoundResult } from '../../../../rules/match/messages.ts';
import { LiveKick } from '../kick/live-kick.ts';
import { readRoomSettings } from '../room-settings.ts';
import { MatchState } from '../state.ts';
import { hudStateOf } from './hud-state.ts';

const result: RoundResult = JSON.parse(
  '{"kick":2,"shooter":"home","outcome":"goal","goal":true,"replay":{"contactClip":0,"shot":{}}}',
);
const sink = { startRunUp() {}, hold() {}, ready() {}, launch() {}, sendDive() {}, windowOpens() {} };

const kickTwo = () => {
  const state = new MatchState(JSON.parse('{}'));
  state.turn = { role: 'shooter', round: 1, suddenDeath: false };
  const settings = readRoomSettings();
  const parts = { kick: 2, shooter: 'home', you: 'home', introEndsAt: 0, contactClip: 0 } as const;
  const kick = new LiveKick({ ...parts, defence: 50, keeperScale: 1, settings, sink });
  state.kick = kick;
  return { state, kick };
};

it('the board keeps a verdict to itself until the outcome is on the screen', () => {
  const { state, kick } = kickTwo();
  kick.boardBefore = { score: state.score, marks: state.marks };
  kick.onResult(result, null);
  state.takeScore({ score: { home: 1, away: 0 }, marks: { home: [true], away: [] } });
  expect(hudStateOf(state).score).toMatchObject({ mine: { score: 0, marks: [] }, next: 'mine' });
  kick.boardBefore = null;
  expect(hudStateOf(state).score).toMatchObject({ mine: { score: 1, marks: [true] }, next: null });
});

it('until the first round starts, an early player reads what is waited for, unless their own line is down', () => {
  const conn = { state: 'open' };
  const state = new MatchState(JSON.parse('{}'));
  Object.assign(state.args, { conn });
  const reads = () => hudStateOf(state).waiting;
  expect(reads()).toBe(false); // Mostly the round is about to start.
  state.now = 3000;
  expect(reads()).toBe(true);
  for (const state of ['cut', 'closed']) {
    conn.state = state;
    expect(reads()).toBe(false);
  }
  conn.state = 'open';
  state.turn = { role: 'shooter', round: 1, suddenDeath: false };
  expect(reads()).toBe(false);
});

it('whoever comes back while the other is still looking sees what they would have seen had they stayed', () => {
  const [stayed, cameBack] = [kickTwo(), kickTwo()];
  const outcome = { word: 'goal', good: true } as const;
  stayed.kick.onShotSent();
  stayed.kick.onResult(result, null);
  stayed.kick.onFootAtBall();
  stayed.kick.onDecided('goal');
  expect(stayed.kick.takeOutcome()).toBe(result);
  cameBack.kick.resumeShown(result);
  for (const { kick } of [stayed, cameBack]) kick.outcome = outcome;
  expect(hudStateOf(cameBack.state)).toEqual(hudStateOf(stayed.state));
  expect(hudStateOf(cameBack.state)).toMatchObject({ flying: true, outcome, banner: null, clock: null });
});
