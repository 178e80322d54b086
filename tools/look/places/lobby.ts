// npm run look -- lobby                       the row from end to end, the stadiums and the walk
// npm run look -- lobby 640x320 home row-end  these of them, in a window of that size
import type { Page } from 'playwright-core';
import { bosses } from '../../../server/competitions/bosses.ts';
import { dayMs, hourMs } from '../../../src/rules/calendar.ts';
import type { MeRecord } from '../../../src/rules/people/me.ts';
import { levelStartXp } from '../../../src/rules/progress/levels.ts';
import { installGoodGpu } from '../../browser/clock-and-gpu.ts';
import type { Game } from '../../browser/driver.ts';
import { dragRow, enterLobby, watchDressing } from '../../browser/lobby.ts';
import type { Place } from '../studio.ts';

/** A week in which every entrance has something to tell. */
const busyWeek = (now: number): Partial<MeRecord> => ({
  streaks: { park: { now: 3 } },
  league: { id: 'league_4', step: 4, name: 'League 4', stadium: 'pro', medals: 128 },
  pass: { tier: 12, tiers: 30, claimable: 2, theme: 'christmas-2027' },
  cup: {
    name: 'Goal Rush',
    cupModel: 7,
    state: 'running',
    startsAt: now,
    endsAt: now + 5 * hourMs,
    joined: false,
    ticketsLeft: 15,
  },
  knockout: { tierSummary: { state: 'searching', humans: 3, size: 8 } },
  champions: { phase: 'pool', phaseEndsAt: now + 2.3 * dayMs },
  wheel: { freeReady: true, nextAt: now, periodEndsAt: now + dayMs },
  bet: { openCount: 3, endsAt: now + 1.5 * hourMs },
  legend: { rematchUntil: 0, nextAt: now + 9 * hourMs },
});

const answers = {
  'news?*': { unread: 3 },
  'tv?*': { liveTotal: 4 },
  'tasks?*': { tasks: [{ state: 'done' }, { state: 'open' }, { state: 'open' }] },
  boss: { kind: 'boss', of: bosses.length, boss: bosses[2] },
};

const makeBusy = async (page: Page) => {
  const addTo = (path: string, more: (record: { flags?: object }) => object) =>
    page.route(`**/${path}`, async route => {
      const record = await (await route.fetch()).json();
      await route.fulfill({ json: { ...record, ...more(record) } });
    });
  await addTo('me', () => busyWeek(Date.now()));
  await addTo('status', ({ flags }) => ({ flags: { ...flags, tv: { on: true } } }));
  for (const [path, json] of Object.entries(answers))
    await page.route(`**/${path}`, route => route.fulfill({ json }));
  await page.addInitScript(installGoodGpu);
  await page.reload();
};

/** Each view goes on from where the one before ended. */
const views: Record<string, (game: Game) => Promise<unknown>> = {
  home: async () => {},
  'row-cups': game => dragRow(game, 3.4),
  'row-end': game => dragRow(game, 3.2),
  'row-people': game => dragRow(game, -10.6),
  'stadium-list': ({ page, tap }) => tap(page.locator('.lb-stadium')),
  'stadium-walk': ({ page, tap }) => tap(page.locator('.wk-look')),
  async 'stadium-enter'({ page, tap }) {
    await tap(page.locator('.wk-back'));
    await tap(page.locator('.lb-stadium'));
    await page.route('**/stadium.glb*', () => {}); // Never answered, so that the screen stays for its picture.
    await tap(page.locator('.sd-card[data-stadium="pro"] .ui-btn'));
  },
};

const lobby: Place = async (studio, about) => {
  const size = about.find(word => /^\d+x\d+$/.test(word));
  const [width, height] = size?.split('x').map(Number) ?? [studio.size.width, studio.size.height];
  const named = about.filter(word => word in views);
  const wanted = new Set(named.length > 0 ? named : Object.keys(views));
  const xp = Math.round(0.4 * levelStartXp(21) + 0.6 * levelStartXp(22));
  const player = { name: 'Mira Vale', nation: 'pt', xp, gold: 2480, cash: 135 };
  const game = await studio.game({
    width,
    height,
    player,
    prefs: { graphics: 'high', graphicsChosen: true },
  });
  await makeBusy(game.page);
  const dressed = watchDressing(game.page);
  await enterLobby(game);
  await dressed();
  for (const [name, reach] of Object.entries(views)) {
    await reach(game);
    if (!wanted.delete(name)) continue;
    await game.page.waitForTimeout(2500);
    await studio.save(game.page, `lobby-${name}${size ? `-${size}` : ''}`);
    if (wanted.size === 0) break;
  }
  await game.close();
};
export default lobby;
