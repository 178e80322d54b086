// EVERY_MISHAP=1 tries each mishap in each phase of a kick, which takes several minutes more.
import { test } from 'vitest';
import { wait } from '../src/base/wait.ts';
import type { Duellist } from '../tools/browser/duellist.ts';
import {
  delayLines,
  duel,
  expectAgreement,
  expectNoReports,
  expectShownOnce,
  type Kick,
  meetOnBadLine,
  nextKick,
} from './bad-line.ts';

meetOnBadLine();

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
