// Two real pages play each other on lines that are slowed down and cut.
// EVERY_MISHAP=1 tries each mishap in each phase of a kick, which takes several minutes more; KICKS=20
// plays so many kicks on each slow line.
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { wait } from '../src/base/wait.ts';
import type { RoundResult } from '../src/rules/match/messages.ts';
import { swapSide } from '../src/rules/match/seats.ts';
import { matchHud } from '../src/text/words/match.ts';
import type { GameOptions } from '../tools/browser/driver.ts';
import { type Duel, openDuel } from '../tools/browser/duel.ts';
import type { Duellist } from '../tools/browser/duellist.ts';

vi.setConfig({ testTimeout: 240_000 });

const screen: GameOptions = {
  width: 568,
  height: 320,
  prefs: { graphics: 'low', graphicsChosen: true },
};
const kicksOnEachLine = Number(process.env.KICKS ?? 2);
const verdicts = new Map<string, RoundResult>();
let duel: Duel;
/** Kicks that were shown twice although no page had stood still. */
const unexplained = new Set<string>();

let lineMs = 0;

const delayLines = (roundTripMs: number) => {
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

/**
 * The last kick of a match that can't decide it. A decision would end the match while something is being tried.
 */
const lastSafeKick = 5;

/** Who shoots and who keeps, as the next kick opens. */
const nextKick = async () => {
  const [first, second] = duel.players;
  const ofNewMatch = first.now.kick >= lastSafeKick;
  if (ofNewMatch) await duel.startOver();
  const [start] = await Promise.all([first.next('roundStart'), ofNewMatch && duel.meet()]);
  const [shooter, keeper] = start.shooter === first.now.side ? [first, second] : [second, first];
  return { start, shooter, keeper };
};

/** Checks that every word and score on either screen was the server's, and that no page had an error. */
const expectAgreement = () => {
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
const stalled = (kick: string) => duel.players.some(({ marked }) => marked.stall.has(kick));

/**
 * Checks that the pages have reported nothing worse than a kick that had to be shown again. One in twenty may be,
 * because short stalls can add up.
 */
const expectNoReports = async () => {
  const reports = (await duel.each(player => player.reports())).flat();
  expect(reports.filter(({ meta }) => meta?.severity !== 'visual_mismatch')).toEqual([]);
  for (const { message, meta } of reports) console.log(message, JSON.stringify(meta));
  const reported = reports.map(({ meta }) => `${meta?.matchId}:${meta?.kick}`);
  const replayed = duel.players.flatMap(({ marked }) => [...marked.replay]);
  for (const kick of [...reported, ...replayed]) if (!stalled(kick)) unexplained.add(kick);
  expect(unexplained.size, [...unexplained].join()).toBeLessThanOrEqual(Math.ceil(verdicts.size / 20));
};

type Kick = Awaited<ReturnType<typeof nextKick>>;

const expectShownOnce = async ({ start, shooter }: Kick) => {
  const kick = `${shooter.now.matchId}:${start.kick}`;
  await expectNoReports();
  expect(unexplained).not.toContain(kick);
};

test.each([0, 100, 300])(
  'with %i ms there and back, both screens show each kick alike, and once',
  async ms => {
    delayLines(ms);
    const kicks: string[] = [];
    while (kicks.length < kicksOnEachLine) {
      const { start, shooter } = await nextKick();
      await duel.each(player => player.hasShown(start.kick));
      kicks.push(`${shooter.now.matchId}:${start.kick}`);
    }
    const twice = kicks.filter(kick => duel.players.some(({ marked }) => marked.replay.has(kick)));
    console.log(
      `${ms} ms: ${kicks.length} kicks, ${twice.length} shown twice, ${kicks.filter(stalled).length} stalled`,
    );
    expectAgreement();
    await expectNoReports();
  },
  kicksOnEachLine * 40_000 + 120_000,
);

const cutFor = (ms: number) => async (player: Duellist) => {
  player.wire.cut();
  await wait(ms);
  player.wire.mend();
};
const mishaps = {
  'a cut of 1 s': cutFor(1000),
  'a cut of 10 s': cutFor(10_000),
  'a reload': (player: Duellist) => player.page.reload(),
};

/** Each waits for its moment in a kick, and returns the player to whom something is to happen. */
const phases = {
  async aim({ start, shooter }: Kick) {
    await wait(start.swipeOpensAt - Date.now());
    return shooter;
  },
  async 'run-up'({ shooter }: Kick) {
    await shooter.next('runUp');
    return shooter;
  },
  /** The keeper sees nothing of the shot yet, and the shooter is left standing at the ball. */
  async "keeper's run-up"({ shooter, keeper }: Kick) {
    await shooter.next('shotInput');
    await wait(100);
    return keeper;
  },
  async flight({ keeper }: Kick) {
    await keeper.next('shot');
    await wait(400);
    return keeper;
  },
  async outcome({ keeper }: Kick) {
    await keeper.next('shown');
    return keeper;
  },
  /** The other player's page is hidden meanwhile, so its reaction is late too. */
  async wait({ shooter, keeper }: Kick) {
    await keeper.next('shot');
    await keeper.hide(true);
    await shooter.next('done');
    void shooter.next('resume').then(() => keeper.hide(false));
    return shooter;
  },
};

type Trial = [keyof typeof mishaps, keyof typeof phases];
const keysOf = <Table extends object>(table: Table) => Object.keys(table) as (keyof Table)[];
const trials: Trial[] = process.env.EVERY_MISHAP
  ? keysOf(mishaps).flatMap(mishap => keysOf(phases).map((phase): Trial => [mishap, phase]))
  : [
      ['a cut of 10 s', 'aim'],
      ['a reload', 'run-up'],
      ['a cut of 1 s', "keeper's run-up"],
      ['a cut of 1 s', 'flight'],
      ['a reload', 'outcome'],
      ['a cut of 1 s', 'wait'],
    ];

test.each(trials)('%s in the %s of a kick spoils nothing', async (mishap, phase) => {
  delayLines(60);
  const kick = await nextKick();
  const player = await phases[phase](kick);
  const other = duel.players.find(one => one !== player)!;
  const [resumed, told] = [player.next('resume'), other.next('peer')];
  await mishaps[mishap](player);
  await resumed;
  // When the player has come back too often, the match doesn't wait for them, and they may miss the kick.
  if ((await told).state === 'waiting') await duel.each(one => one.hasShown(kick.start.kick));
  await player.page.locator('.live-reconnect .mine').waitFor({ state: 'detached' });
  await player.page.locator('.fh-prize:has-text("18")').waitFor();
  expectAgreement();
  await (phase === "keeper's run-up" ? expectShownOnce(kick) : expectNoReports());
});

test.runIf(process.env.EVERY_MISHAP)(
  'a keeper whose phone stands still as he dives spoils nothing',
  async () => {
    delayLines(60);
    const kick = await nextKick();
    kick.keeper.thumb.hasty = true;
    await kick.keeper.next('shot');
    await wait(280); // The keeper has chosen a dive by now. It is sent with the kick, which is after the stall.
    await kick.keeper.standStill(400);
    kick.keeper.thumb.hasty = false;
    await duel.each(player => player.hasShown(kick.start.kick));
    expectAgreement();
    await expectShownOnce(kick);
  },
);
