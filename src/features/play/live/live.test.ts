/*
 * Checks the decisions around an online match without drawing a pitch: room settings, reports on
 * kicks shown wrongly, lost connections, rematches and the ways out. LostConnection itself runs
 * for real, but its overlay is replaced by one that writes the kind of each message into told.
 * That list is shared, so a case that reads it empties it first. Where waiting matters the clock
 * is faked, and the real one comes back after each test.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { createCleanups } from '../../../base/cleanups.ts';
import { askBeforeLeaving } from '../../../match/face-off/guard.ts';
import { standingKeeper } from '../../../match/in-goal.ts';
import type { MatchConfig, RoundResult } from '../../../rules/match/messages.ts';
import type { FinishedMatch, RematchState } from '../../../rules/match/results.ts';
import { defaultStats, replayShot, seededRandom, shotFromSwipe } from '../../../sim/index.ts';
import { buildDesyncReport, type ShownKick } from './kick/desync.ts';
import { MatchEndGuard } from './link/end-guard.ts';
import { findFinishedMatch } from './link/late-result.ts';
import { LostConnection } from './link/lost-connection.ts';
import type { OverlayState } from './link/reconnect-overlay.ts';
import { rematchPhase, stepsBack } from './result/rematch-phase.ts';
import { readRoomSettings } from './room-settings.ts';
import { MatchState } from './state.ts';
import { standIn } from './testing/stand-in.ts';
import { leaveGuard, waysOut } from './ways-out.ts';

/** What the player has read about lost connections. */
const told: OverlayState['kind'][] = [];
// The factory runs while the imports load, before told is set up. That works because told is
// touched only inside set, which is called later.
vi.mock('./link/reconnect-overlay.ts', () => ({
  createReconnectOverlay() {
    const overlay = {
      el: { style: standIn() },
      showing: '',
      set({ kind }: OverlayState) {
        told.push(kind);
        overlay.showing = kind;
      },
    };
    return standIn(overlay);
  },
}));
vi.mock('../../../match/face-off/guard.ts', () => ({
  askBeforeLeaving: vi.fn(),
  backGuard: () => standIn(),
}));

// Runs even after a failed expectation, so fake time can't leak into the next test.
afterEach(() => vi.useRealTimers());

it('takes from a room only numbers that are numbers, and flags that are on', () => {
  // kicksEach is a string and falls back to 5, the emoji flag is 1 instead of true and gives a
  // count of 0, and the missing maxRelease becomes 1.5. The real numbers, 4 and 20, are kept.
  const config: Partial<MatchConfig> = JSON.parse(
    '{"match":{"kicksEach":"3"},"shootSeconds":4,"limits":{"maxPoints":20},"flags":{"emoji":{"on":1}}}',
  );
  const settings = {
    kicksEach: 5,
    shootSeconds: 4,
    emojiCount: 0,
    limits: { maxPoints: 20, maxRelease: 1.5 },
  };
  expect(readRoomSettings(config)).toMatchObject(settings);
});

const swipe = [
  { x: 0, y: -0.27, t: 0 },
  { x: -0.3, y: 0.15, t: 120 },
];
const shot = shotFromSwipe(swipe, defaultStats, { aspect: 2 }, seededRandom(1))!;
const replay = { shot, contactClip: 0, dive: null, keeperPresent: true, keeperDefence: 50, woodwork3d: true };
/**
 * Computed rather than written down, so the expected messages follow the physics. It must not come
 * out as 'post', which the cases below use as the deviating outcome.
 */
const { outcome } = replayShot(replay);
const result: RoundResult = {
  kick: 1,
  shooter: 'home',
  outcome,
  goal: outcome === 'goal',
  replay,
  over: false,
  winner: null,
  score: { home: 0, away: 0 },
  marks: { home: [], away: [] },
};
/**
 * A kick on which the screen and the result agree. Each case below changes only what it is about,
 * and the first, which changes nothing, must yield no report.
 */
const agreed: ShownKick = {
  mode: 'normal',
  vsRobot: false,
  role: 'shooter',
  fix: 'live',
  result,
  own: standingKeeper(50),
  safetyReplay: false,
  replayed: false,
  replaysPref: true,
  earlyDive: false,
  initialDrawnOutcome: null,
  finalDrawnOutcome: outcome,
  rtt: null,
  flightTimeAtResult: 0.03,
};

// The second and third cases differ only in the flight time at the result: 0.03 blames the dive,
// 0.2 the network. The fifth pairs a keeper of 51 with a replay of 50, and in the last the result
// contradicts its own replay.
it.each<[Partial<ShownKick>, string | undefined]>([
  [{}, undefined],
  [{ safetyReplay: true }, `visual_mismatch:shooter:none->${outcome}:dive_mismatch`],
  [
    { safetyReplay: true, flightTimeAtResult: 0.2 },
    `visual_mismatch:shooter:none->${outcome}:network_late_result`,
  ],
  [
    { role: 'keeper', initialDrawnOutcome: 'post' },
    `visual_mismatch:keeper:post->${outcome}:keeper_dive_drift`,
  ],
  [
    { finalDrawnOutcome: 'post', own: standingKeeper(51) },
    `critical_final_mismatch:shooter:none->${outcome}:stat_or_item_mismatch`,
  ],
  [
    { result: { ...result, outcome: 'post' } },
    'physics_replay_mismatch:shooter:none->post:physics_or_tamper',
  ],
])('reports a kick that was shown otherwise than decided: %#', (shown, message) => {
  expect(buildDesyncReport({ ...agreed, ...shown })?.message).toBe(message && `desync:${message}`);
});

// The numbers are the calls of tooLate after 2999 ms and after 3000. Before the decision the guard
// calls at once, so both are 1. Afterwards it waits the whole time, and an end that arrives 1 ms
// before the limit still stops the timer.
it.each([
  ['before the match is decided', false, false, [1, 1]],
  ['after it, and no end comes', true, false, [0, 1]],
  ['after it, and the end comes in time', true, true, [0, 0]],
])('says too late when the link closes %s', (_, over, endComes, told) => {
  vi.useFakeTimers();
  const tooLate = vi.fn();
  const guard = new MatchEndGuard(3000, tooLate);
  if (over) guard.serverSaysOver();
  guard.linkClosed();
  vi.advanceTimersByTime(2999);
  const soon = tooLate.mock.calls.length;
  if (endComes) guard.end();
  vi.advanceTimersByTime(1);
  expect([soon, tooLate.mock.calls.length]).toEqual(told);
});

it('finds a missed match by its id, or as the newest against that opponent', () => {
  const row = (
    id: string,
    at: number,
    opponent: FinishedMatch['opponent'],
    stadium = 'park',
  ): FinishedMatch => ({
    id,
    at,
    opponent,
    stadium,
    result: 'loss',
    score: { me: 0, them: 0 },
    rewards: { gold: 0, xp: 0 },
  });
  const robot = { id: null, name: 'Ada' };
  // Against the robot, in the park and since 10, 'old' is too early, 'namesake' has an id and
  // 'elsewhere' the wrong stadium. Of the two left, 30 is newer than 20, so 'second' wins.
  const rows = [
    row('old', 5, robot),
    row('first', 20, robot),
    row('second', 30, robot),
    row('namesake', 40, { id: 'p7', name: 'Ada' }),
    row('elsewhere', 50, robot, 'top'),
  ];
  const since = { stadium: 'park', since: 10 };
  expect(findFinishedMatch(rows, { matchId: 'old' })?.id).toBe('old');
  expect(findFinishedMatch(rows, { ...since, opponent: robot })?.id).toBe('second');
  // With an id the name is ignored, so a player who has been renamed is still found. A null id
  // fits every robot, so there the name decides.
  expect(findFinishedMatch(rows, { ...since, opponent: { id: 'p7', name: 'Renamed' } })?.id).toBe('namesake');
  expect(findFinishedMatch(rows, { ...since, opponent: { id: null, name: 'Bo' } })).toBeNull();
});

it.each<[Partial<RematchState>, object]>([
  [{}, { phase: 'open' }],
  [{ want: { home: true, away: false } }, { phase: 'waiting' }],
  [{ want: { home: false, away: true } }, { phase: 'asked' }],
  [{ ended: 'started' }, { phase: 'starting' }],
  [
    { ended: 'noGold', by: 'away' },
    { phase: 'ended', byThem: true },
  ],
])('reads the rematch %o', (change, phase) => {
  const state = {
    want: { home: false, away: false },
    until: 1,
    stake: 2,
    fee: 20,
    ticket: false,
    revenge: false,
    ...change,
  };
  expect(rematchPhase(state, 'home')).toMatchObject(phase);
});

it('keeps a tap for a rematch against an older state', () => {
  expect([
    stepsBack('waiting', 'open'),
    stepsBack('waiting', 'asked'),
    stepsBack('starting', 'ended'),
  ]).toEqual([true, false, false]);
});

it.each([
  ['home:0', false],
  ['home:1', true],
  ['away:0', true],
  ['away:1', false],
] as const)('in two against two %s only watches while others have the ball: %s', (mySlot, watches) => {
  const state = new MatchState(JSON.parse('{}'));
  state.greet(JSON.parse(JSON.stringify({ mySlot, you: 'home', me: {}, opponent: {} })));
  expect(state.sitsOut).toBe(false);
  // The two named here play, so home:1 and away:0 watch.
  state.slots = { shooter: 'home:0', keeper: 'away:1' };
  expect(state.sitsOut).toBe(watches);
});

it('promises no fee back once the first kick may have been taken on a connection that was already silent', () => {
  const state = new MatchState(JSON.parse('{}'));
  state.loseConnection(200);
  expect(state.begun).toBe(false);
  // After 6000 ms of silence a kick may have been taken unseen, after 200 ms not. The short loss
  // that follows must not undo this; the server's word does, here with empty marks for kick 1.
  state.loseConnection(6000);
  state.loseConnection(200); // Lost again before the server could say how the match stands.
  expect(state.begun).toBe(true);
  state.goOn(JSON.parse('{"comebacksLeft":0,"kick":1,"score":{},"marks":{"home":[],"away":[]}}'));
  expect(state.begun).toBe(false);
});

it('knows after a lost connection how often the match still waits, and that it has begun', () => {
  const state = new MatchState(JSON.parse('{}'));
  // Kick 2 without any marks doesn't count as begun, while a single mark does, even one that is
  // false.
  const resume = { comebacksLeft: 0, kick: 2, score: { home: 0, away: 0 }, marks: { home: [], away: [] } };
  state.goOn(JSON.parse(JSON.stringify(resume)));
  expect([state.settings.comebacks - state.cuts, state.begun]).toEqual([0, false]);
  state.goOn(JSON.parse(JSON.stringify({ ...resume, marks: { home: [false], away: [] } })));
  expect(state.begun).toBe(true);
});

/** What deals with a lost connection, for a player whose list of matches holds these. */
const connectionOf = (state: MatchState, items: Partial<FinishedMatch>[] = []) => {
  // With quietMs at 0, the countdown gets the full reconnectSeconds. The returned end runs the
  // cleanups, which also stop the guard and the cut timer.
  const cleanups = createCleanups();
  const lost = new LostConnection(
    standIn({
      state,
      cleanups,
      host: standIn(),
      hud: standIn(),
      play: standIn(),
      conn: { quietMs: 0 },
      game: { session: { serverNow: () => 0 }, api: { call: async () => ({ items }) } },
    }),
    { onLeave() {}, onLobby() {} },
  );
  return { lost, end: cleanups.run };
};

// The limit, reconnectSeconds plus the slack, falls after 38 seconds and no later than 40. These
// states know no match to ask for, so 'tooLate' appears just once. After the last kick no timer is
// set, so even 60 seconds change nothing.
it.each([
  ['nobody who is back in time', 5, false, ['cut', 'back']],
  ['nobody for whom the room may still wait, as it noticed the lost line late', 38, false, ['cut', 'back']],
  ['who stays away', 40, false, ['cut', 'tooLate', 'back']],
  ['nobody who has taken the last kick, and only has yet to see the result', 60, true, ['cut', 'back']],
])('tells %s that they were away too long', (_, seconds, lastKickTaken, texts) => {
  vi.useFakeTimers();
  told.length = 0;
  const state = new MatchState(JSON.parse('{}'));
  if (lastKickTaken) state.kick = standIn({ result: { over: true } });
  const { lost, end } = connectionOf(state);
  lost.linkChanged('cut');
  vi.advanceTimersByTime(seconds * 1000);
  lost.linkChanged('open');
  vi.advanceTimersByTime(60_000);
  expect(told).toEqual(texts);
  end();
});

// A closed link shows 'tooLate' at once, without a result. A second one follows when the polled
// row is accepted, so two entries mean that the player has read the result.
it.each([
  ['1v1', 'loss', true],
  ['2v2', 'loss', false], // Their teammate may still win.
  ['2v2', 'void', true],
] as const)('in %s a player who was away too long reads of a %s: %s', async (format, result, reads) => {
  vi.useFakeTimers();
  told.length = 0;
  const state = new MatchState(JSON.parse('{}'));
  const rosters = { home: [], away: [] };
  state.greet(standIn({ matchId: 'm', me: {}, opponent: {}, config: {}, fun: { format }, rosters }));
  const row = { id: 'm', result, score: { me: 1, them: 0 }, rewards: { gold: 0, xp: 0 } };
  const { lost, end } = connectionOf(state, [row]);
  lost.linkChanged('closed');
  await vi.advanceTimersByTimeAsync(60_000);
  expect(told).toEqual(reads ? ['tooLate', 'tooLate'] : ['tooLate']);
  end();
});

it('asks again where leaving has come to cost more than the player had read', async () => {
  let cost = 'nothing';
  // The cost rises while the first question is open. That yes was given to 'nothing', so it
  // doesn't count, and the second question is answered with no.
  vi.mocked(askBeforeLeaving)
    .mockImplementationOnce(async () => {
      cost = 'the fee';
      return true;
    })
    .mockResolvedValueOnce(false);
  const leave = vi.fn();
  await leaveGuard({ cost: () => cost, leave }).ask();
  await vi.waitFor(() => expect(vi.mocked(askBeforeLeaving).mock.calls).toEqual([['nothing'], ['the fee']]));
  expect(leave).not.toHaveBeenCalled();
});

// The page under the match decides: from lobby, clash, match it goes one back to clash, but from
// lobby, watch, match it goes home, where splice(1) leaves only the lobby.
it('leads from a match back to the page that the player was on, but to no match that they watched before', () => {
  const leavesFor = (below: string) => {
    const open = ['lobby', below];
    const router = {
      get current() {
        return open.at(-1);
      },
      get depth() {
        return open.length;
      },
      back: () => open.pop(),
      home: () => open.splice(1),
    };
    const ways = waysOut(standIn({ router }));
    open.push('match');
    ways.backToCaller();
    return open.at(-1);
  };
  expect(['clash', 'watch'].map(leavesFor)).toEqual(['clash', 'lobby']);
});
