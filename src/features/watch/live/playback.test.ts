/*
 * Plays queued rounds and kicks through Playback against a stub screen with a clock of its own,
 * and compares the log of what was shown and when. `run` moves the clock in steps of 100 ms and
 * hands back the log since its last call. Two further tests need no clock: one splits recorded
 * events into kicks with replayKicks, the other checks how FaceQuota counts faces.
 */
import { expect, test } from 'vitest';
import type { RecordedEvent, WatchKick, WatchRound } from '../../../rules/match/recording.ts';
import { FaceQuota } from '../hud/quota.ts';
import { replayKicks } from '../replay/source.ts';
import { Playback } from './playback.ts';

const score = { home: 0, away: 0 };
const round = (kick: number): WatchRound => ({ kick, round: 1, shooter: 'home', suddenDeath: false, score });
/**
 * The kick carries its round's fields too. kick(2) has two home marks, and `more` comes last so
 * that a test can add `over` or `varCheck`.
 */
const kick = (number: number, more: object = {}) =>
  ({
    ...round(number),
    marks: { home: Array(number).fill(true), away: [] },
    ...more,
  }) as unknown as WatchKick;
const over = { why: 'normal', score, winner: 'home' } as const;

/** A screen on which a flight takes a second and a review five. */
const screen = (live: boolean) => {
  const seen: string[] = [];
  let now = 0;
  // Holds one callback at most: a later run-up replaces it, which is how the landing of an
  // interrupted flight gets lost.
  let next: { at: number; run(): void } | null = null;
  const note = (what: string) => void seen.push(`${now} ${what}`);
  const playback: Playback = new Playback(
    {
      cameraMoving: false,
      round() {},
      useItems() {},
      clear() {},
      beginKick: ({ kick }, flyIn) => note(`${flyIn ? 'fly in' : 'begin'} ${kick}`),
      runUp() {
        note('run-up');
        next = { at: now + 1000, run: () => playback.decided() };
      },
      review(_, run) {
        note('review');
        next = { at: now + 5000, run };
      },
      outcome: () => note('outcome'),
      count: ({ kick }) => note(`count ${kick}`),
      react: () => note('reaction'),
      // `note` returns undefined, so this answers true: an end shot was shown, and the card waits
      // endShotMs for it.
      endShot: () => !note('end shot'),
      endCard: (_, kicks) => note(`card ${kicks}`),
    },
    live,
  );
  const run = (ms: number) => {
    for (const until = now + ms; now < until; now += 100) {
      // Comes before `act`, so an outcome and the next kick can share a moment, as at 4000 in the
      // test of falling behind. The comparison is exact, so delays must be multiples of 100.
      if (next?.at === now) next.run();
      playback.act();
      playback.advance(100);
    }
    return seen.splice(0);
  };
  return { playback, run };
};

test('a recording that comes all at once is played at the pace of a match, and its end waits for a review', () => {
  const { playback, run } = screen(false);
  for (const item of [
    { round: round(1) },
    { kick: kick(1) },
    { kick: kick(2, { over: true, varCheck: {} }) },
  ])
    playback.queue(item);
  // The end is known from the start here, yet the card waits for the deciding kick: outcome at
  // 13100, end shot 1200 later, card 3000 after that.
  playback.end(over);
  expect(run(20_000).join(', ')).toBe(
    '0 fly in 1, 1100 run-up, 2100 outcome, 3700 reaction, 6000 begin 2, 7100 run-up, 8100 review, 13100 outcome, 14300 end shot, 17300 card 2',
  );
});

test('live, what happened while the pitch loaded is only counted', () => {
  const { playback, run } = screen(true);
  for (const item of [{ kick: kick(1) }, { round: round(2) }, { kick: kick(2) }, { round: round(3) }])
    playback.queue(item);
  // Round 3 stays in the queue; the three items before it are taken out and the two kicks among
  // them counted. The round passed in is ignored, since a newer one is queued.
  playback.open(round(1));
  expect(run(100)).toEqual(['0 count 1', '0 count 2', '0 fly in 3']);
});

test('a screen that has fallen behind leaves out reviews and reactions', () => {
  const { playback, run } = screen(true);
  for (const number of [1, 2, 3]) {
    playback.queue({ round: round(number) });
    playback.queue({ kick: kick(number, { varCheck: number === 2 && {} }) });
  }
  // slice(3) drops the fly-in, run-up and outcome of kick 1. At 2600 the queue has waited more
  // than 2500, which ends the hold and drops the reaction still due. Kick 2 then aims for 400 ms
  // instead of 1100 and goes without its review.
  expect(run(4200).slice(3).join(', ')).toBe('2600 fly in 2, 3000 run-up, 4000 outcome, 4000 fly in 3');
});

test('a kick that was covered in its flight is struck again, and counts once', () => {
  const { playback, run } = screen(true);
  playback.queue({ round: round(1) });
  playback.queue({ kick: kick(1, { over: true }) });
  run(1500);
  // The flight begun at 1100 goes back into the queue uncounted. Its aim time, measured from 0, is
  // already over, so the new run-up comes at once at 1500.
  playback.interrupt();
  playback.end(over);
  expect(run(10_000).join(', ')).toBe('1500 run-up, 2500 outcome, 3700 end shot, 6700 card 1');
});

test('a match that is stopped has its card and no end shot', () => {
  const { playback, run } = screen(true);
  playback.end({ ...over, why: 'void', winner: null });
  expect(run(5000)).toEqual(['0 card 0']);
});

test('each kick of a recording keeps what belongs to it, and gets a round where none was recorded', () => {
  const face: RecordedEvent = { t: 'playerEmoji', msg: { id: 1, side: 'home' } };
  const events: RecordedEvent[] = [
    { t: 'round', msg: round(1) },
    face,
    { t: 'kick', msg: kick(1) },
    { t: 'kick', msg: kick(2) },
    face,
  ];
  const kicks = replayKicks({ events, welcome: { kicksEach: 1 } });
  expect(kicks.map(one => one.events.map(({ t }) => t).join())).toEqual([
    'round,playerEmoji,kick',
    'round,kick,playerEmoji',
  ]);
  // `round` above writes suddenDeath false, so the true expected here must come from replayKicks.
  // The one mark before kick 2 is what kick 1 left.
  expect(kicks[1]).toMatchObject({
    round: { kick: 2, suddenDeath: true },
    before: { marks: { home: [true] } },
  });
});

test('a fourth face waits for the first to leave the window, unless the server knows better', () => {
  const quota = new FaceQuota();
  for (const at of [0, 1000, 2000]) quota.use(at);
  // Faces at 0, 1000 and 2000 fill a quota of three. The first leaves after 10000 ms, so at 4000
  // the wait is 6000, and at 10000 one place is free.
  expect([quota.waitMs(4000), quota.left(10_000)]).toEqual([6000, 1]);
  quota.acknowledge({ id: 0, remaining: 3, resetInMs: 0 }, 10_000);
  expect(quota.left(10_000)).toBe(3);
  quota.exhaust(2500, 10_000);
  expect(quota.waitMs(10_000)).toBe(2500);
});
