// npm run look -- fun: a room's rules, its card in the chat, its waiting room for host and guest, and its pill
import type { Game } from '../../browser/driver.ts';
import { openFeature } from '../../browser/features.ts';
import { buildRoom, chooseRules, funAct } from '../../browser/fun.ts';
import { enterLobby } from '../../browser/lobby.ts';
import type { Place } from '../studio.ts';

const fun: Place = async studio => {
  const host = await studio.game({ player: { name: 'Mira Stone', nation: 'no', level: 14 } });
  const guest = await studio.game({ player: { name: 'Otto Lark', nation: 'br', level: 9 } });
  const save = async ({ page }: Game, name: string, selector: string) => {
    await page.locator(selector).first().waitFor();
    await page.waitForTimeout(500);
    await studio.save(page, `fun-${name}`);
  };
  await Promise.all([host, guest].map(enterLobby));
  await buildRoom(host, { variant: 'topCorners', format: '2v2' });
  await save(host, 'builder', '.fun-form');
  await funAct(host, 'submit');
  await openFeature(guest, 'chat', { tab: 'public' });
  await save(guest, 'card', '.ch-fun-card');
  await funAct(guest, 'join');
  await save(guest, 'guest', '.fun-arena');
  await funAct(guest, 'ready');
  await save(host, 'host', '.fun-seat.ready');
  await funAct(host, 'edit');
  await host.tap(host.page.locator('[data-fun-field=variant] button'));
  await save(host, 'edit', '.fun-two-columns');
  await funAct(guest, 'minimize');
  await save(guest, 'pill', '.fun-pill');
  for (const name of ['tv', 'ranks', 'settings', 'locker', 'team'] as const) {
    await openFeature(guest, name);
    await guest.page.waitForTimeout(1500);
    await save(guest, `pill-${name}`, '.fun-pill');
  }
  await host.tap(host.page.locator('.live-pop:not(.out) [data-val]').first());
  await chooseRules(host, { format: '1v1' });
  await funAct(host, 'submit');
  await openFeature(guest, 'tv');
  await save(guest, 'pill-awaited', '.fun-pill.need-ready');
};
export default fun;
