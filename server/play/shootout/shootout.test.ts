/*
 * Plays shootouts on a simulated clock and checks what the players hear, which state the match
 * reaches and how it ends. A case takes a table from `twoPlayers`, where the first kick is already
 * open, or from `seated`, where nobody has come yet. It then feeds the table players' messages
 * with `send`, news of their connections with `put`, and time with `wait`, `waitFor` or
 * `finishKick`. The table keeps match and clock between these calls, so their order is the course
 * of the match. A few cases go round the table, calling `step` directly or letting robots play
 * through `playAlone`.
 */
import { describe, expect, it } from 'vitest';
import type { FunSetup } from '../../../src/rules/match/messages.ts';
import type { Slot } from '../../../src/rules/match/seats.ts';
import { planKeeperDive, replayShot } from '../../../src/sim/index.ts';
import { playAlone } from './alone.ts';
import { contestant, goalSwipe, rehearse, setupOf, swipeAt } from './rehearsal.ts';
import type { Contestant, MatchRules } from './state.ts';
import { type HeardKind, step } from './step.ts';

/**
 * Home takes the odd kicks and away the even ones, so in the first kick `home` is the shooter and
 * `away` the keeper. Many cases below rely on this without saying so.
 */
const [home, away] = ['home:0', 'away:0'] as const;

/**
 * `both` goes to the two contestants alike. The match stays in its face-off, for cases about
 * players who come late or never.
 */
const seated = (rules: Partial<MatchRules> = {}, both: Partial<Contestant> = {}) =>
  rehearse(setupOf([contestant(home, both), contestant(away, both)], rules));
const twoPlayers = (...settings: Parameters<typeof seated>) => seated(...settings).begin();

type Table = ReturnType<typeof twoPlayers>;

/**
 * Swipes for whoever has the kick, then lets time run to the phase asked for. It needs an open
 * kick. Nobody dives here, so in a plain match the shot scores.
 */
const shoot = (table: Table, until: 'runUp' | 'shotSent' | 'show' = 'shotSent') => {
  table.send(table.match.kick!.shooter, 'shotInput', goalSwipe);
  table.waitFor(until);
};
/**
 * The release of 0.1 comes back as the start of the dive in a later case, which shows that the
 * server took it over unchanged.
 */
const aDive = { target: { s: 2, h: 1 }, release: 0.1 };

describe('a whole match', () => {
  it('ends as soon as one side is out of reach, and closes only when both have seen it', () => {
    // Home has scored three times and away has missed twice. With five kicks each, away could
    // still reach 3, so the match is open until the sixth kick. When that misses too, at most 2
    // are left for away, and it is over.
    const table = twoPlayers().kicks('gmgmg');
    table.send(away, 'shotInput', swipeAt(30));
    table.waitFor('show');
    expect(table.heard(away, 'roundResult').at(-1)).toMatchObject({
      over: true,
      score: { home: 3, away: 0 },
    });
    expect(table.heard(home, 'roundResult')).toEqual(table.heard(away, 'roundResult'));
    expect(table.heard(home, 'celebration').at(-1)).toMatchObject({ kind: 'win', by: 'home', kick: 6 });
    // Only home has finished watching. The facts stop at `over` even after five more seconds, as
    // the match still waits for away's screen.
    table.send(home, 'done', { kick: 6 });
    table.wait(5000);
    expect(table.said.facts.map(({ is }) => is)).toEqual(['begun', 'over']);
    // Leaving now merely closes the match. The ending stays `normal`, because the result was final
    // before away left.
    table.put({ is: 'left', slot: away, reason: 'quit' });
    expect(table.match).toMatchObject({ phase: 'closed', ending: { reason: 'normal', winner: 'home' } });
  });

  it('goes into sudden death, and is a draw after 40 kicks', () => {
    // All the kicks score, so the sides are still level at 20 each when the limit comes. A draw
    // has no winner but isn't void, which sets it apart from a match called off.
    const table = twoPlayers().kicks('g'.repeat(40));
    // Index 10 is the eleventh kick, the first after five for each side.
    expect(table.heard(home, 'roundStart').findIndex(({ suddenDeath }) => suddenDeath)).toBe(10);
    expect(table.match.ending).toEqual({ reason: 'normal', winner: null, void: false });
  });

  it('between robots is the same every time, and each kick flies again as it was judged', async () => {
    // The robots get items to use, so that the draws for items are compared as well as those for
    // shots and dives.
    const robots = [home, away].map(slot =>
      contestant(slot, { robotLevel: 30, stock: { dope: 2, tomato: 3 } }),
    );
    const { match, events } = await playAlone(setupOf(robots), 0);
    // The same robots can sit down again, since `newMatch` copies their stock and the first match
    // used up only its own copy. The two seeds below must each give another match: 7 + 2 ** 32 has
    // the same low 32 bits as 7, so a seed cut down to 32 bits couldn't tell them apart.
    expect((await playAlone(setupOf(robots), 0)).events).toEqual(events);
    // Of 32 bits, a page could try them all within a kick.
    for (const seed of [8, 7 + 2 ** 32])
      expect((await playAlone(setupOf(robots, {}, seed), 0)).events).not.toEqual(events);
    expect(events.at(-1)).toMatchObject({ t: 'over', msg: { why: 'normal', winner: match.shootout.winner } });
    // The replay in a recorded kick has to be enough by itself to reach the judged outcome,
    // without the match around it.
    for (const { t, msg } of events)
      if (t === 'kick') expect(replayShot(msg.replay).outcome).toBe(msg.outcome);
  });

  it('leaves the match that it is handed as it was', () => {
    const { match, now } = twoPlayers();
    // Needs a deep copy, or the match would be compared with itself. `workingCopyOf` copies only
    // the places and the kick, so a step that changed the shootout in place would show up here.
    const before = structuredClone(match);
    step(match, { is: 'message', slot: home, kind: 'shotInput', message: goalSwipe }, now);
    // Starts again from the untouched match and not from the result of the swipe. Ten minutes at
    // once take the step through many deadlines.
    step(match, { is: 'time' }, now + 600_000);
    expect(match).toEqual(before);
  });

  it.each([
    [0, 700],
    [150, 450],
    [300, 150],
    [450, 0],
  ])(
    'brings the dive to the shooter before it is due, over round trips of %i ms and a stall of %i ms',
    (ms, stallMs) => {
      const table = twoPlayers();
      for (const slot of [home, away]) table.put({ is: 'roundTrip', slot, ms });
      // The server hears of a swipe half a round trip after it was made. With 300 ms, the
      // shooter's run-up began 150 ms before the table's clock says so.
      const swipedAt = table.now - ms / 2;
      shoot(table);
      const { keeperKick, contactTime } = table.heard(away, 'shot')[0];
      // The way of a dive: half a round trip for the shot to reach the keeper, the time until the
      // kick on their screen, half a trip back, the stall, and half a trip on to the shooter. For
      // 300 ms and a stall of 150 ms that is 600 ms on top of `keeperKick`. It must end before the
      // shooter's foot meets the ball, or they would see the ball fly without knowing the dive.
      const heardByShooterAt = table.now + ms + keeperKick * 1000 + stallMs + ms / 2;
      expect(heardByShooterAt).toBeLessThan(swipedAt + contactTime * 1000);
    },
  );
});

describe('the server believes no client', () => {
  // The shape is right and only one coordinate is bad, so the check has to look into the points.
  const notANumber = {
    aspect: 2,
    points: [
      { x: 0, y: 0, t: 0 },
      { x: Number.NaN, y: 1, t: 90 },
    ],
  };
  // Name, phase to reach first, sender, kind, message and the reason expected. The odd values are
  // there for a reason: `'1'` must not be turned into a number, and `__proto__` is found on any
  // plain object, so looking up an item by its bare name would find something.
  const cases: [string, 'aim' | 'runUp' | 'shotSent' | 'show', Slot, HeardKind, unknown, string][] = [
    ['a swipe out of turn', 'aim', away, 'shotInput', goalSwipe, 'notYourTurn'],
    ['a second swipe', 'runUp', home, 'shotInput', swipeAt(100), 'wrongPhase'],
    ['a swipe after the result', 'show', home, 'shotInput', goalSwipe, 'wrongPhase'],
    ['no swipe at all', 'aim', home, 'shotInput', null, 'notAShot'],
    ['a swipe that is no number', 'aim', home, 'shotInput', notANumber, 'notAShot'],
    ['a swipe away from the goal', 'aim', home, 'shotInput', swipeAt(270), 'notAShot'],
    ['a dive before the shot', 'runUp', away, 'diveInput', aDive, 'tooEarly'],
    ['a dive by the shooter', 'shotSent', home, 'diveInput', aDive, 'notYourTurn'],
    [
      'a dive to nowhere',
      'shotSent',
      away,
      'diveInput',
      { target: { s: '1', h: 1 }, release: 0 },
      'badRequest',
    ],
    ['a dive before the kick', 'shotSent', away, 'diveInput', { ...aDive, release: -1 }, 'badRequest'],
    ['a dive after the result', 'show', away, 'diveInput', aDive, 'wrongPhase'],
    ['an item that the player has not got', 'aim', home, 'useItem', { item: 'fireball' }, 'noItem'],
    ['an item that is none', 'aim', home, 'useItem', { item: '__proto__' }, 'noItem'],
    ['a face that is none', 'aim', home, 'emoji', { id: 8 }, 'badRequest'],
  ];
  it.each(cases)('%s changes nothing', (_, phase, slot, kind, message, reason) => {
    const table = twoPlayers();
    if (phase !== 'aim') shoot(table, phase);
    // Calls `step` and leaves the table as it was, so that the match after the message can be held
    // against the one before. The list of messages is compared whole: the refusal goes to the
    // sender alone, and the other player hears nothing.
    const { match, messages } = step(table.match, { is: 'message', slot, kind, message }, table.now);
    expect(messages).toEqual([{ to: [slot], kind: 'refused', message: { type: kind, reason } }]);
    expect(match).toEqual(table.match);
  });

  it('takes nothing from a swipe but its points', () => {
    // Two tables with the same setup draw the same chances, as `chanceFor` depends only on seed,
    // kick and purpose. Any difference between the shots would therefore come from the added
    // fields.
    const [honest, cheat] = [twoPlayers(), twoPlayers()];
    shoot(honest);
    cheat.send(home, 'shotInput', { ...goalSwipe, shot: { speed: 99 }, stats: { attack: 150 }, speed: 99 });
    cheat.waitFor('shotSent');
    expect(cheat.heard(away, 'shot')).toEqual(honest.heard(away, 'shot'));
  });

  it('tells the keeper nothing before the shot, also when they come back, and never the swipe', () => {
    const table = twoPlayers();
    const told = () => table.said.messages.filter(({ to }) => to.includes(away));
    const before = told().length;
    shoot(table, 'runUp');
    // Not even a hint that the swipe has been made may reach the keeper, as they could prepare for
    // it.
    expect(told()).toHaveLength(before);
    table.put({ is: 'dropped', slot: away });
    table.wait(5000);
    table.put({ is: 'back', slot: away });
    // Has to be asked before the kick is finished, since the keeper is rightly told the shot later
    // on. The messages on coming back are the ones at risk here.
    expect(JSON.stringify(told())).not.toContain('velocity');
    table.finishKick();
    expect(JSON.stringify(told())).not.toContain('points"');
  });

  it('judges the first dive, kept within reach, and no earlier than it can have been', () => {
    const table = twoPlayers();
    shoot(table);
    table.wait(1370);
    // Asks for too much in three ways. The sides are clamped to 4.52 and 0, and `early` makes the
    // release 0, which is then raised to 0.5, the earliest that the server allows at this moment.
    table.send(away, 'diveInput', { target: { s: 50, h: -3 }, release: 0, early: true });
    // Comes too late to count, since the first dive has settled the kick. If it replaced the first
    // one, the replay would hold another plan.
    table.send(away, 'diveInput', aDive);
    expect(table.heard(home, 'roundResult')).toHaveLength(1);
    expect(table.heard(home, 'roundResult')[0].replay.dive).toEqual(
      planKeeperDive({ s: 4.52, h: 0 }, 30, 0.5),
    );
  });

  it('does not go on for a done of another kick', () => {
    const table = twoPlayers().kicks('g');
    shoot(table, 'show');
    // These belong to the first kick, while the second is on the screens. If they counted, the
    // match would be at kick 3 well within the ten seconds, which are fewer than the match waits
    // for a silent screen.
    for (const slot of [home, away]) table.send(slot, 'done', { kick: 1 });
    table.wait(10_000);
    expect(table.match.kick!.number).toBe(2);
  });
});

describe('the clock', () => {
  // The times are when the swipe reaches the server. With a round trip of 200 ms, one that arrives
  // at 10_090 was made at 9_990 and is still in time, while 10_300 means 10_200, which is late. At
  // 10_500 the server has already taken the kick for the player.
  it.each([
    ['still on its way at the deadline', 10_090, {}],
    ['made too late', 10_300, { weak: 'late' }],
    ['never made', 10_500, { timeUpSlip: true }],
  ])('a swipe %s', (_, ms, marks) => {
    const table = twoPlayers();
    table.put({ is: 'roundTrip', slot: home, ms: 200 });
    table.wait(ms);
    shoot(table, 'show');
    const { weak, timeUpSlip } = table.heard(away, 'shot')[0];
    // `toEqual` passes over undefined fields, so `{}` stands for a shot with neither mark.
    expect({ weak, timeUpSlip }).toEqual(marks);
    expect(table.match.kick!.result!.goal).toBe(ms === 10_090);
  });

  it('warns an idle player twice, and then they have lost', () => {
    const table = twoPlayers();
    // Home lets the first, third and fifth kicks run out. Away swipes in between and misses, so
    // away collects no strikes and nobody wins on goals first.
    for (const letter of 'mm') {
      table.finishKick();
      table.kicks(letter);
    }
    table.finishKick();
    expect(table.heard(home, 'afkWarn').map(({ strikes }) => strikes)).toEqual([1, 2]);
    expect(table.match).toMatchObject({ phase: 'closed', ending: { reason: 'afk', winner: 'away' } });
  });

  it('a player whose page is hidden has lost after as many missed shots as anybody else, and soon', () => {
    const table = twoPlayers();
    const begunAt = table.now;
    // Home never sends anything, neither a swipe nor a `done`. Away does both, so any waiting is
    // due to the hidden page.
    while (table.match.phase !== 'closed') {
      if (table.match.kick!.shooter === away) table.send(away, 'shotInput', goalSwipe);
      table.waitFor('show');
      table.send(away, 'done', { kick: table.match.kick!.number });
      table.openKick();
    }
    expect(table.match.ending).toMatchObject({ reason: 'afk', winner: 'away' });
    expect(table.heard(away, 'roundResult').filter(({ timeUpSlip }) => timeUpSlip)).toHaveLength(3);
    // Covers the three shooting times that run out and the waits for a screen that never reports,
    // which therefore have to get shorter.
    expect(table.now - begunAt).toBeLessThan(90_000);
  });

  it.each([
    ['never says that it has shown a kick soon gets the usual time', null, 2, 5900],
    ['is slow gets its time, also after a stall', 9000, 1, 9000],
  ])('a screen that %s', (_, needsMs, longWaits, usualMs) => {
    const table = twoPlayers();
    // Eight kicks that all score leave the sides level at four each, so the match can't be decided
    // while the waits are measured.
    const waits = Array.from({ length: 8 }, (_, index) => {
      shoot(table, 'show');
      // Read before the wait for `aim`, because by then the next kick has taken the place of this
      // one.
      const { number, outcomeAt } = table.match.kick!;
      table.send(home, 'done', { kick: number });
      // The first kick is never reported in either row. For the slow screen this is the stall,
      // after which it reports 9 seconds after each outcome.
      if (needsMs && index > 0) {
        table.wait(outcomeAt + needsMs - table.now);
        table.send(away, 'done', { kick: number });
      }
      table.waitFor('aim');
      const waitedMs = table.now - outcomeAt;
      table.openKick();
      return waitedMs;
    });
    // A silent screen gets the long wait twice and is then cut down to 5900 ms. One that stalled
    // once and then reports keeps the time that it needs.
    expect(Math.min(...waits.slice(0, longWaits))).toBeGreaterThan(12_000);
    expect(waits.slice(longWaits)).toEqual(Array(8 - longWaits).fill(usualMs));
  });

  it('stands still in the lessons of the Coach, who shoots when told', () => {
    const table = rehearse(
      setupOf([contestant(home), contestant(away, { robotLevel: 1 })], { lessons: true }),
    ).begin();
    // Far beyond the time for a usual kick. In a lesson neither the player's clock nor the robot's
    // may run out.
    table.wait(600_000);
    table.kicks('g').wait(600_000);
    expect(table.match).toMatchObject({ phase: 'aim', kick: { number: 2 } });
    // The second kick is the robot's and begins only on this message. From the third kick on there
    // is no lesson.
    table.send(home, 'lessonGo');
    table.wait(1000);
    table.finishKick();
    expect(table.heard(home, 'roundStart').map(({ lesson }) => lesson)).toEqual(['shoot', 'keep', undefined]);
  });
});

describe('absence', () => {
  it('a cut loses no time, and both get the new deadline', () => {
    const table = twoPlayers();
    table.wait(6000);
    table.put({ is: 'dropped', slot: away });
    // Swiping during the pause must not take the kick: the `resume` below still says `shoot`.
    table.send(home, 'shotInput', goalSwipe);
    // Just within the time that a player has to come back. If the pause counted against the clock,
    // nothing of the shooting time would be left.
    table.wait(29_000);
    table.put({ is: 'back', slot: away });
    expect(table.heard(home, 'peer').map(({ state }) => state)).toEqual(['waiting', 'back']);
    for (const slot of [home, away]) {
      // An array must match in length too, so each player hears of the new deadline exactly once.
      expect(table.heard(slot, 'resume')).toMatchObject([
        { phase: 'shoot', paused: false, shootMsLeft: 5200 },
      ]);
    }
  });

  it.each([
    ['alone', [home]],
    ['as well as the keeper, who is back last', [home, away]],
  ])('a shooter who was cut off %s has the whole time again', (_, slots) => {
    const table = twoPlayers();
    table.wait(6000);
    // All connections are lost before the first comes back. In the second row the shooter returns
    // while the keeper is still missing, and has to be remembered until the match goes on.
    for (const is of ['dropped', 'back'] as const) for (const slot of slots) table.put({ is, slot });
    // The 5200 ms of the case above and the 6000 ms already used: the shooter gets back what they
    // had spent before the cut.
    expect(table.heard(home, 'resume').at(-1)).toMatchObject({ paused: false, shootMsLeft: 11_200 });
  });

  it.each([
    ['runUp', { phase: 'dive', shot: null, runUp: { sinceRunUpMs: 0 } }],
    ['shotSent', { phase: 'show', lastResult: { goal: true } }],
    ['show', { phase: 'show', lastResult: { goal: true } }],
  ] as const)('a cut in %s is taken up where it was, and the other sees nothing twice', (phase, resume) => {
    const table = twoPlayers();
    shoot(table, phase);
    table.put({ is: 'dropped', slot: home });
    table.wait(20_000);
    table.put({ is: 'back', slot: home });
    // In the run-up the shooter starts it again from 0 and learns nothing of the shot. Once the
    // shot is out, the kick has been settled without them, and they come back to its result.
    expect(table.heard(home, 'resume')).toMatchObject([resume]);
    expect(table.heard(away, 'resume')).toEqual([]);
    table.finishKick();
    expect(table.heard(away, 'roundStart').at(-1)).toMatchObject({ kick: 2, score: { home: 1 } });
  });

  it('a keeper who was cut off in the run-up keeps their dive, and the shooter waits at the ball for it', () => {
    const table = twoPlayers();
    shoot(table, 'runUp');
    table.put({ is: 'dropped', slot: away });
    table.wait(10_000);
    table.put({ is: 'back', slot: away });
    table.waitFor('shotSent');
    table.wait(470);
    table.send(away, 'diveInput', aDive);
    // The keeper has the shot and has answered it, while the shooter hasn't been told of it. The
    // shooter then gets shot and dive together in the result.
    expect([home, away].map(slot => table.heard(slot, 'shot').length)).toEqual([0, 1]);
    expect(table.heard(home, 'roundResult')).toMatchObject([{ replay: { dive: { start: 0.1 } } }]);
  });

  it('a shooter who is back before the dive has not kicked yet', () => {
    const table = twoPlayers();
    shoot(table);
    table.put({ is: 'dropped', slot: home });
    table.wait(500);
    table.put({ is: 'back', slot: home });
    // The shot has gone to the keeper, but the returning shooter hears only how far their run-up
    // is. Telling them the shot would show the ball flying before the dive is known.
    const [{ shot, runUp }] = table.heard(home, 'resume');
    expect(shot).toBeNull();
    expect(runUp!.sinceRunUpMs).toBeLessThan(1000);
  });

  it('who came back in mid-kick is not taken for idle, however long their page needs until they can shoot', () => {
    const table = twoPlayers();
    table.put({ is: 'dropped', slot: home });
    table.wait(5000);
    table.put({ is: 'back', slot: home });
    table.finishKick();
    table.finishKick();
    // Both let a kick run out, but home lost the connection during theirs, so only away gets a
    // strike for it.
    expect([home, away].map(slot => table.heard(slot, 'afkWarn').length)).toEqual([0, 1]);
  });

  it('after two comebacks the match goes on without the player', () => {
    const table = twoPlayers();
    // The third cut finds no comebacks left, so the match doesn't pause: the kick is played as
    // `lazy` and the other player hears `away` instead of `waiting`.
    for (const is of ['dropped', 'back', 'dropped', 'back', 'dropped'] as const)
      table.put({ is, slot: home });
    table.finishKick();
    expect(table.heard(away, 'peer').at(-1)).toEqual({ state: 'away' });
    expect(table.heard(away, 'roundResult')).toMatchObject([{ lazy: true, goal: false }]);
  });

  const quit = (table: Table) => table.put({ is: 'left', slot: home, reason: 'quit' });
  const cut = (table: Table) => table.put({ is: 'dropped', slot: home });
  const cutBoth = (table: Table) => [home, away].map(slot => table.put({ is: 'dropped', slot }));
  // Home is the one who goes missing in the table below, so a loss makes away the winner.
  const lost = (reason: string) => ({ reason, winner: 'away', void: false });
  const off = (reason: string) => ({ reason, winner: null, void: true });
  // Before the first kick has been played, leaving calls the match off unless it counts from the
  // start. After it, leaving is a loss even when ahead, and only the loss of both players makes
  // the match void.
  it.each([
    ['leaving before the first kick', {}, '', quit, off('quit')],
    ['the same where it counts from the start', { countsFromStart: true }, '', quit, lost('quit')],
    ['leaving while ahead', {}, 'g', quit, lost('quit')],
    ['not coming back', {}, 'g', cut, lost('tooLate')],
    ['neither coming back', {}, 'g', cutBoth, off('bothGone')],
  ])('%s', (_, rules, kicks, act, ending) => {
    const table = twoPlayers(rules).kicks(kicks);
    act(table);
    table.wait(30_000);
    expect(table.match).toMatchObject({ phase: 'closed', ending });
  });

  const leaves = (table: Table, slot: Slot) => table.put({ is: 'left', slot, reason: 'quit' });
  const dives = (table: Table) => {
    table.wait(400);
    table.send(away, 'diveInput', aDive);
    leaves(table, away);
  };
  // Nobody swipes, so the run-up is the one that the server starts when the time is up.
  const timeRunsOut = (afterMs: number) => (table: Table) => {
    table.waitFor('runUp');
    table.wait(afterMs);
    leaves(table, home);
  };
  // A kick counts against a player once they can know of it. The keeper knows by diving, the
  // shooter by swiping, or by seeing that their time is up: 100 ms after it the news may still be
  // on its way, 900 ms after it no longer.
  it.each([
    ['a keeper in the run-up', 'runUp', (table: Table) => leaves(table, away), off('quit')],
    [
      'a keeper to whom the shot is on its way',
      'shotSent',
      (table: Table) => leaves(table, away),
      off('quit'),
    ],
    ['a keeper who has dived', 'shotSent', dives, { ...off('quit'), winner: 'home', void: false }],
    ['a shooter after the swipe', 'runUp', (table: Table) => leaves(table, home), lost('quit')],
    ['a shooter whose time has just run out', null, timeRunsOut(100), off('quit')],
    ['a shooter who has seen that', null, timeRunsOut(900), lost('quit')],
  ] as const)('leaving the first kick costs only who has heard of it: %s', (_, phase, act, ending) => {
    const table = twoPlayers();
    if (phase) shoot(table, phase);
    act(table);
    table.wait(30_000);
    expect(table.match).toMatchObject({ phase: 'closed', ending });
  });

  it('of two who leave during one kick, the first has lost', () => {
    // After home's goal the second kick is away's, so here the shooter leaves first and the keeper
    // half a second later. Having left later is enough to win.
    const table = twoPlayers().kicks('g');
    shoot(table, 'runUp');
    leaves(table, away);
    table.wait(500);
    leaves(table, home);
    table.wait(30_000);
    expect(table.match.ending).toEqual({ reason: 'quit', winner: 'home', void: false });
  });

  it.each([
    ['soon is a loss', 3000, {}, { ...lost('quit'), winner: 'home' }],
    ['after a wait is none', 7000, {}, off('quit')],
    ['in a knockout always is one', 7000, { noShowLoses: true }, { ...lost('quit'), winner: 'home' }],
  ])('where a match counts from the start, leaving before the other one comes %s', (_, ms, rules, ending) => {
    // Only away sits down, so the match is still in the face-off when they leave. Three seconds of
    // waiting are too few to go without a loss, seven are enough, unless `noShowLoses` is set.
    const table = seated({ countsFromStart: true, ...rules });
    table.put({ is: 'seated', slot: away });
    table.wait(ms);
    leaves(table, away);
    expect(table.match).toMatchObject({ phase: 'closed', ending });
  });

  it.each([
    ['as soon as the other one loses the line is a loss', 1000, { ...lost('quit'), winner: 'home' }],
    ['after waiting for them is none', 7000, off('quit')],
  ])('where a match counts from the start, leaving the first kick %s', (_, ms, ending) => {
    const table = twoPlayers({ countsFromStart: true });
    // These seven seconds pass with both players there and must not count as waiting. Otherwise
    // leaving one second after the cut would be free as well.
    table.wait(7000);
    table.put({ is: 'dropped', slot: home });
    table.wait(ms);
    leaves(table, away);
    expect(table.match.ending).toEqual(ending);
  });

  it.each([
    ['ends it before the other screen goes on alone', {}, 17_000, 2000, off('noShow')],
    ['has lost once the call is over', { noShowLoses: true }, 32_000, 10_000, lost('noShow')],
  ])('one who never comes %s', (_, rules, waitedForMs, endsWithinMs, ending) => {
    const table = seated(rules);
    table.put({ is: 'seated', slot: away });
    table.wait(waitedForMs);
    // Still open at this moment and closed soon after, which sets bounds on the deadline from both
    // sides: between 17 and 19 seconds usually, and between 32 and 42 where a no-show loses.
    expect(table.match).toMatchObject({ phase: 'faceOff', ending: null });
    table.wait(endsWithinMs);
    expect(table.match).toMatchObject({ phase: 'closed', ending });
  });
});

describe('fun', () => {
  // Everything but the variant is switched off, so that a case tests the variant alone.
  const fun = (variant: FunSetup['variant']) => ({
    fun: {
      format: '1v1',
      variant,
      turbo: false,
      swipeSpeed: false,
      powerups: false,
      stadiumModel: 'random',
    } as const,
  });

  it('a variant refuses other shots, and counts its own goals', () => {
    const chips = twoPlayers(fun('chip'));
    chips.send(home, 'shotInput', goalSwipe);
    expect(chips.heard(home, 'refused')).toMatchObject([{ reason: 'funChipOnly' }]);
    const corners = twoPlayers(fun('topCorners'));
    // One goal counts three here, so the score stands at 3 after a single kick.
    corners.send(home, 'shotInput', swipeAt(60, 205));
    corners.waitFor('show');
    expect(corners.match.kick!.result).toMatchObject({ funBadge: 'topCorner3x', score: { home: 3 } });
  });

  it('turbo goes on soon after an outcome, also when both players let the clock run out', () => {
    const table = twoPlayers({ fun: { ...fun('classic').fun, turbo: true } });
    // Three kicks are few enough: home lets two run out and away one, and it takes a third strike
    // to lose.
    const waits = [1, 2, 3].map(kick => {
      table.waitFor('show');
      // Both screens report at the very moment of the outcome, so the 2500 ms are counted from
      // there.
      table.wait(table.match.kick!.outcomeAt - table.now);
      for (const slot of [home, away]) table.send(slot, 'shown', { kick });
      const shownAt = table.now;
      table.waitFor('aim');
      return table.now - shownAt;
    });
    expect(waits).toEqual([2500, 2500, 2500]);
  });

  it('nobody is taken for idle who swipes, though never as the variant asks', () => {
    const table = twoPlayers(fun('chip'));
    // Six kicks give each player three refused swipes and three times run out, which would be
    // enough to lose if they counted as idle.
    while (table.match.kick!.number < 7) {
      table.send(table.match.kick!.shooter, 'shotInput', goalSwipe);
      table.finishKick();
    }
    expect([home, away].flatMap(slot => table.heard(slot, 'afkWarn'))).toEqual([]);
  });

  it('team-mates take turns, and one who is left alone plays on: everybody hears of it, also who watches', () => {
    const slots = [home, 'home:1', away, 'away:1'] as const;
    const table = rehearse(setupOf(slots.map(slot => contestant(slot))))
      .begin()
      .kicks('ggg');
    // The fourth kick is open when the first home player leaves. The fifth would have been theirs,
    // and goes to `home:1`, who also took the third.
    table.put({ is: 'left', slot: home, reason: 'quit' });
    table.kicks('g');
    expect(table.heard(away, 'peerGone')).toEqual([{ slot: home, soloCarry: true }]);
    expect(table.said.events).toContainEqual({ t: 'peer', msg: { slot: home, side: 'home', state: 'gone' } });
    expect(table.heard(away, 'roundStart').map(({ activeShooter }) => activeShooter)).toEqual([
      home,
      away,
      'home:1',
      'away:1',
      'home:1',
    ]);
  });
});
