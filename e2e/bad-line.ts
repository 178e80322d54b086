// Two real pages play each other on lines that are slowed down and cut, and what they show is compared with what the
// server has decided.
import { afterAll, beforeAll, expect } from 'vitest';
import type { RoundResult } from '../src/rules/match/messages.ts';
import { swapSide } from '../src/rules/match/seats.ts';
import { matchHud } from '../src/text/words/match.ts';
import type { GameOptions } from '../tools/browser/driver.ts';
import { type Duel, openDuel } from '../tools/browser/duel.ts';
import type { Duellist } from '../tools/browser/duellist.ts';

const screen: GameOptions = {
  width: 568,
  height: 320,
  prefs: { graphics: 'low', graphicsChosen: true },
};
const verdicts = new Map<string, RoundResult>();
/** Set before the first test. */
export let duel: Duel;
/** Kicks that were shown twice although no page had stood still. */
const unexplained = new Set<string>();

let lineMs = 0;

export const delayLines = (roundTripMs: number) => {
  lineMs = roundTripMs;
  for (const { wire } of duel.players) wire.delay(roundTripMs);
};

/** What the server answers to each message, and after how many ms besides the time on the line. */
const answers = [
  ['shotInput', 'runUp', 0],
  ['shotInput', 'shot', 330],
  ['diveInput', 'roundResult', 0],
] as const;

/** Marks kicks whose answers were late, because a busy machine delays the server and the lines too. */
const markSlowAnswers = ({ on, next, now, marked }: Duellist) => {
  for (const [asked, answer, dueMs] of answers) {
    on(asked, async () => {
      const [askedAt, kick] = [Date.now(), now.kick];
      if ((await next(answer)).kick === kick && Date.now() - askedAt > dueMs + lineMs + 300)
        marked.stall.add(`${now.matchId}:${kick}`);
    });
  }
};

/** Lets two players meet before the first test of a file. */
export const meetOnBadLine = () => {
  beforeAll(async () => {
    duel = await openDuel([screen, screen]);
    for (const player of duel.players) {
      const keep = (result: RoundResult | null) => {
        if (result) verdicts.set(`${player.now.matchId}:${result.kick}`, result);
      };
      markSlowAnswers(player);
      player.on('roundResult', keep);
      player.on('resume', ({ lastResult }) => keep(lastResult));
    }
    await duel.meet();
  });
  afterAll(() => duel?.close());
};

/**
 * The last kick of a match that can't decide it. A decision would end the match while something is being tried.
 */
const lastSafeKick = 5;

/** Who shoots and who keeps, as the next kick opens. */
export const nextKick = async () => {
  const [first, second] = duel.players;
  const ofNewMatch = first.now.kick >= lastSafeKick;
  if (ofNewMatch) await duel.startOver();
  const [start] = await Promise.all([first.next('roundStart'), ofNewMatch && duel.meet()]);
  const [shooter, keeper] = start.shooter === first.now.side ? [first, second] : [second, first];
  return { start, shooter, keeper };
};

/** Checks that every word and score on either screen was the server's, and that no page had an error. */
export const expectAgreement = () => {
  for (const { shown, errors } of duel.players) {
    for (const { matchId, kick, side, word, special, good, mine, theirs } of shown) {
      const { outcome, goal, shooter, score } = verdicts.get(`${matchId}:${kick}`)!;
      expect({ kick, good, mine, theirs, word }).toEqual({
        kick,
        good: goal === (shooter === side),
        mine: score[side],
        theirs: score[swapSide(side)],
        word: special ? word : matchHud.outcome[outcome],
      });
    }
    expect(errors.filter(error => !/Failed to load resource|WebSocket/.test(error))).toEqual([]);
  }
};

/** Whether a page or the server stood still for longer than a kick allows for. Such a kick may be shown again. */
export const stalled = (kick: string) => duel.players.some(({ marked }) => marked.stall.has(kick));

/**
 * Checks that the pages have reported nothing worse than a kick that had to be shown again. One in twenty may be,
 * because short stalls can add up.
 */
export const expectNoReports = async () => {
  const reports = (await duel.each(player => player.reports())).flat();
  expect(reports.filter(({ meta }) => meta?.severity !== 'visual_mismatch')).toEqual([]);
  for (const { message, meta } of reports) console.log(message, JSON.stringify(meta));
  const reported = reports.map(({ meta }) => `${meta?.matchId}:${meta?.kick}`);
  const replayed = duel.players.flatMap(({ marked }) => [...marked.replay]);
  for (const kick of [...reported, ...replayed]) if (!stalled(kick)) unexplained.add(kick);
  expect(unexplained.size, [...unexplained].join()).toBeLessThanOrEqual(Math.ceil(verdicts.size / 20));
};

export type Kick = Awaited<ReturnType<typeof nextKick>>;

export const expectShownOnce = async ({ start, shooter }: Kick) => {
  const kick = `${shooter.now.matchId}:${start.kick}`;
  await expectNoReports();
  expect(unexplained).not.toContain(kick);
};
