/*
 * Checks the sentences that explain a finished match: the summary for a player who comes too late,
 * the reason for its end, and the outcome in a knockout cup. Two helpers build a whole record, and
 * each case changes only what it is about. The expected lines are the English texts themselves, so
 * rewording those texts means changing these tables too.
 */
import { describe, expect, test } from 'vitest';
import type { FinishedMatch, MatchVerdict } from '../../rules/match/results.ts';
import { endReasonText, knockoutOutcome, tooLateSummary } from './result-words.ts';

/**
 * `change` replaces whole fields, so a case that gives `rewards` must name both gold and XP again.
 */
const finished = (change: Partial<FinishedMatch>): FinishedMatch => ({
  id: 'm1',
  at: 0,
  stadium: 'park',
  opponent: { id: null, name: 'Lotte' },
  result: 'win',
  score: { me: 4, them: 3 },
  rewards: { gold: 0, xp: 12 },
  ...change,
});

// A loss at 3 – 3 must read as a forfeit, as the score alone can't explain it. A fee that was
// given back shows only the return, not the payment, and a void match leaves out the rewards line.
// Negative amounts use the true minus sign, not a hyphen.
test.each([
  { of: {}, line: 'You win! 4 – 3', details: ['Gold +0 · XP +12'] },
  {
    of: { result: 'loss', score: { me: 1, them: 3 }, fee: 50, rewards: { gold: -50, xp: 2, trophies: -5 } },
    line: 'You lose 1 – 3',
    details: ['Gold −50 · XP +2 · Medals −5', 'Entry fee −50'],
  },
  {
    of: { result: 'loss', score: { me: 3, them: 3 } },
    line: 'You lose by forfeit 3 – 3',
    details: ['Out of the match counts as a loss, whatever the score.', 'Gold +0 · XP +12'],
  },
  {
    of: { result: 'draw', score: { me: 3, them: 3 }, fee: 50, feeBack: 50 },
    line: 'Draw 3 – 3',
    details: ['Gold +0 · XP +12', 'Entry fee given back: 50'],
  },
  {
    of: { result: 'void', score: { me: 0, them: 0 }, fee: 50, feeBack: 50 },
    line: 'No result 0 – 0',
    details: ['This match did not count.', 'Entry fee given back: 50'],
  },
] as { of: Partial<FinishedMatch>; line: string; details: string[] }[])(
  'a player who comes too late reads "$line"',
  ({ of, line, details }) => {
    expect(tooLateSummary(finished(of))).toEqual({ result: line, details, void: of.result === 'void' });
  },
);

/**
 * `result` is that of the away side, the one the tests ask about. The score stays 1 to 2 even for
 * a loss, so the expected words must come from the result and not from the goals.
 */
const verdict = (
  result: MatchVerdict['perPlayer']['home']['result'],
  endReason: MatchVerdict['endReason'],
  change: Partial<MatchVerdict> = {},
): MatchVerdict => ({
  matchId: 'm',
  you: 'away',
  mode: 'knockout',
  stadium: 'park',
  score: { home: 1, away: 2 },
  counts: true,
  endReason,
  perPlayer: { home: { result: result === 'win' ? 'loss' : 'win' }, away: { result } },
  ...change,
});

test.each([
  ['win', 'normal', null],
  ['win', 'quit', 'Your opponent left the match.'],
  ['loss', 'tooLate', 'You lost the connection and could not come back.'],
  ['loss', 'noShow', 'You did not arrive in time.'],
  ['win', 'noShow', 'Your opponent never arrived.'],
  ['win', 'afk', 'Your opponent forfeited for being inactive.'],
  ['void', 'bothGone', 'Both players lost the connection.'],
  ['void', 'somethingNew', null],
] as const)('a %s by %s is explained', (result, reason, text) => {
  // The cast lets a reason outside the type through: an unknown one must give null, as a normal
  // end does. The same reason can read differently for winner and loser, as `noShow` shows.
  expect(endReasonText(verdict(result, reason as 'normal'), 'away')).toBe(text);
});

describe('in a knockout cup', () => {
  const final = { round: 3, totalRounds: 3 };
  test.each([
    ['win', 'normal', null, 'Advanced!', 'green'],
    ['win', 'normal', final, 'Champion!', 'yellow'],
    ['win', 'afk', final, 'Champion!', 'green'],
    ['loss', 'quit', null, 'Eliminated', 'magenta'],
    ['void', 'admin', null, 'No result', 'yellow'],
  ] as const)('a %s by %s (%j) reads "%s"', (result, reason, place, title, tone) => {
    // Winning round 3 of 3 makes a champion, in yellow if played out and in green if the opponent
    // was inactive. Without a place, a win only advances.
    expect(knockoutOutcome(verdict(result, reason), 'away', place)).toMatchObject({ title, tone });
  });

  test('other matches have no such outcome', () => {
    expect(knockoutOutcome(verdict('win', 'normal', { mode: 'league' }), 'away')).toBeNull();
  });
});
