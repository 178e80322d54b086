// Match items in the fun rooms that change ball and keeper, through a reload and a cut line: one page with a mouse
// and in Persian, both with big hands of their own. It takes minutes, so it runs only with EVERY_POWER_UP=1.
import { describe, expect, onTestFinished, test, vi } from 'vitest';
import { sql } from '../server/frame/database.ts';
import { designOf } from '../server/locker/collection/designs.ts';
import { makeFind } from '../server/locker/collection/finds.ts';
import { timing } from '../server/play/shootout/timing.ts';
import { addDevice } from '../server/players/devices.ts';
import { createPlayer } from '../server/players/players.ts';
import type { MatchItemId } from '../src/rules/items/match-items.ts';
import { levelStartXp } from '../src/rules/progress/levels.ts';
import { launchChromium } from '../tools/browser/chromium.ts';
import { type GameOptions, openArena } from '../tools/browser/driver.ts';
import { type Duellist, openDuellist } from '../tools/browser/duellist.ts';
import { buildRoom, fromChat, funAct } from '../tools/browser/fun.ts';
import { enterLobby } from '../tools/browser/lobby.ts';

const patience = { timeout: 120_000 };
const splats: readonly MatchItemId[] = ['tomato', 'snowball', 'pumpkin'];

type Plan = Record<'shooter' | 'keeper', MatchItemId[]>;

const kicks: Record<string, Plan[]> = {
  giantKeeper: [
    { shooter: ['fireball', 'tomato'], keeper: ['dope', 'pumpkin'] },
    { shooter: ['bananaball', 'firecracker', 'firecracker'], keeper: ['bighand', 'snowball'] },
  ],
  rugby: [
    { shooter: ['dope', 'fakeball', 'pumpkin'], keeper: ['bighand', 'tomato'] },
    { shooter: ['rugbyball'], keeper: ['mooncake'] },
  ],
};

const playerWithHands = (name: string, skin: string) => {
  const { id } = createPlayer({ name, money: { xp: levelStartXp(8) } });
  sql.run("UPDATE finds SET worn_as = 'bighand' WHERE id = ?", Number(makeFind(id, designOf(skin)).id));
  return addDevice(id, null).secret;
};

const button = ({ page }: Duellist, item: string, state = '') =>
  page.locator(`.fh-items.in .fh-item[data-item="${item}"]${state}`);

/** Checks what the player's screen shows of a kick, in a room where everybody begins with three of each item. */
const expectShown = async (player: Duellist, own: MatchItemId[], others: MatchItemId[]) => {
  for (const item of own) {
    const left = 3 - own.filter(other => other === item).length;
    await button(player, item, `.armed:not(.busy):has(.fh-item-count:text-is("${left}"))`).waitFor(patience);
  }
  const splattered = others.some(item => splats.includes(item));
  await player.page.locator(splattered ? '.ifx-splat:not([hidden])' : '.ifx-splat[hidden]').waitFor({
    ...patience,
    state: 'attached',
  });
};

describe.runIf(process.env.EVERY_POWER_UP)('items stay as they were after a reconnection', () => {
  test.each(Object.keys(kicks))('in a room of the variant %s', async variant => {
    // Taking pictures needs more time than these limits allow.
    Object.assign(timing, { shootSeconds: 300, reconnectSeconds: 120, seatMs: 120_000 });
    const arena = await openArena();
    const browser = await launchChromium();
    const open = (options: GameOptions) => {
      const prefs = { graphics: 'high', graphicsChosen: true, pointersDone: true };
      return openDuellist(browser, Number(new URL(arena.origin).port), { prefs, ...options }, 'sure');
    };
    const players = await Promise.all([
      open({ secret: playerWithHands('Mira Stone', 'powerup-009'), touch: false, persian: true }),
      open({ secret: playerWithHands('Otto Lark', 'powerup-011') }),
    ]);
    onTestFinished(async () => {
      await Promise.all(players.map(player => player.close()));
      await browser.close();
      await arena.close();
    });
    const [host, guest] = players;
    for (const { thumb } of players) thumb.rests = true;
    await Promise.all(players.map(enterLobby));
    await buildRoom(host, { variant, kicksEach: 5 });
    await funAct(host, 'submit');
    await fromChat(guest, 'join');
    await funAct(guest, 'ready');
    let opening = host.next('roundStart');
    await funAct(host, 'start');

    for (const [number, plan] of kicks[variant].entries()) {
      const start = await opening;
      for (const { thumb } of players) thumb.rests = true;
      const [shooter, keeper] = start.shooter === host.now.side ? [host, guest] : [guest, host];
      const check = async (moment: string) => {
        await expectShown(shooter, plan.shooter, plan.keeper);
        await expectShown(keeper, plan.keeper, plan.shooter);
        await shooter.picture(`looks/match-items-${variant}-${number}-shooter-${moment}.png`);
        await keeper.picture(`looks/match-items-${variant}-${number}-keeper-${moment}.png`);
      };
      for (const item of plan.shooter) await shooter.tap(button(shooter, item));
      for (const item of plan.keeper) await keeper.tap(button(keeper, item));
      await check('used');

      const [reloads, isCut] = number === 0 ? [keeper, shooter] : [shooter, keeper];
      await Promise.all([reloads.next('resume'), reloads.page.reload()]);
      isCut.wire.cut();
      await isCut.page.locator('.live-reconnect .mine').waitFor(patience);
      await Promise.all([isCut.next('resume'), isCut.wire.mend()]);
      for (const { page } of players)
        await page.locator('.live-reconnect :is(.mine, .theirs)').waitFor({ ...patience, state: 'detached' });
      await reloads.page
        .locator('.sd-cover')
        .first()
        .waitFor({ ...patience, state: 'detached' });
      await check('back');

      const verdict = host.next('roundResult');
      for (const { thumb } of players) thumb.rests = false;
      const { goal } = await verdict;
      opening = host.next('roundStart');
      const seen = ({ shown }: Duellist) => shown.find(({ kick }) => kick === start.kick);
      await vi.waitUntil(() => players.every(seen), patience);
      expect([seen(shooter)!.good, seen(keeper)!.good]).toEqual([goal, !goal]);
    }
    const errors = players.flatMap(({ errors }) => errors);
    expect(errors.filter(error => !/net::ERR|WebSocket/.test(error))).toEqual([]);
  });
});
