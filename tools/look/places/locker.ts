// npm run look -- locker               every page of the room, full and empty, and the 3D viewer
// npm run look -- locker hot mastery   these of them
import { giveCopy } from '../../../server/locker/copies.ts';
import { saveMastery } from '../../../server/locker/shirts/mastery.ts';
import { addStock } from '../../../server/locker/stock.ts';
import { installGoodGpu } from '../../browser/clock-and-gpu.ts';
import type { Game } from '../../browser/driver.ts';
import { openFeature } from '../../browser/features.ts';
import { enterLocker, prepareOnServer, type roomOf } from '../../browser/locker.ts';
import type { Place } from '../studio.ts';

const raised = 'kit-117';

const stockUp = (player: string) => {
  giveCopy(player, { item: raised, tier: 'plain', number: 7 });
  saveMastery(player, { item: raised, highest: 'silver', progress: 4250, numbers: [3, 7, 10] });
  for (const item of ['kit-005', 'kit-077', 'boot-008']) giveCopy(player, { item });
  const stock = { shard_legend: 6, token_silver: 2, armband: 1, luckybag: 2, fireball: 4, tomato: 12 };
  for (const [item, count] of Object.entries(stock)) addStock(player, item, count);
};

type View = (game: Game, room: ReturnType<typeof roomOf>) => Promise<unknown>;

const tapTile = ({ page, tap }: Game, index: number) => tap(page.locator('.lk-shelf .kit-tile').nth(index));

const thenTry =
  (tab: 'gear' | 'looks', folder: string): View =>
  async (game, room) => {
    await room.folder(tab, folder);
    await tapTile(game, 2);
  };

/** Each view goes on from where the one before ended. */
const views: Record<string, View> = {
  hot: async () => {},
  gear: (_, room) => room.railTab('gear'),
  jerseys: (_, room) => room.folder('gear', 'jersey'),
  trying: (_, room) => room.pick(raised),
  mastery: ({ tap }, room) => tap(room.details),
  numbers: ({ page }) => page.locator('.lk-numbers').scrollIntoViewIfNeeded(),
  viewer: ({ page, tap }) => tap(page.locator('.lk-item-pic')),
  async filter({ page, tap }, room) {
    await tap(page.locator('.lk-viewer-top > .ui-btn'));
    await room.back();
    await room.subTab(1);
    await tap(page.locator('.lk-filter-btn'));
  },
  async empty({ page, tap }) {
    await page.keyboard.press('Escape');
    await tap(page.locator('.lk-head > .ui-iconbtn'));
    await page.keyboard.type('umbrella');
  },
  sets: thenTry('gear', 'sets'),
  set: ({ tap }, room) => tap(room.details),
  boots: thenTry('gear', 'shoes'),
  item: ({ tap }, room) => tap(room.details),
  async alone({ page, tap }) {
    await tap(page.locator('.lk-item-pic'));
    await tap(page.locator('.lk-viewer .ui-tab').last());
  },
  async looks({ page, tap }, room) {
    await tap(page.locator('.lk-viewer-top > .ui-btn'));
    await room.railTab('looks');
  },
  hair: thenTry('looks', 'hair'),
  async 'power-ups'(game, room) {
    await room.railTab('items');
    await tapTile(game, 0);
  },
  'power-up': ({ tap }, room) => tap(room.details),
  async boosters(_, room) {
    await room.back();
    await room.subTab(1);
  },
  tokens: (_, room) => room.subTab(2),
  outfit: ({ page, tap }) => tap(page.locator('.kit-stage-foot > .kit-pill').first()),
  lesson: game => openFeature(game, 'locker', { folder: 'jersey', lesson: 'firstKit' }),
};

const locker: Place = async (studio, about) => {
  const named = about.filter(word => word in views);
  const wanted = new Set(named.length > 0 ? named : Object.keys(views));
  const game = await studio.game({
    player: { name: 'Mira Vale', nation: 'pt', level: 12, gold: 2480, cash: 335 },
    prefs: { graphics: 'high', graphicsChosen: true },
    async prepare(page) {
      prepareOnServer('Mira Vale', stockUp);
      await page.addInitScript(installGoodGpu);
    },
  });
  const room = await enterLocker(game);
  for (const [name, reach] of Object.entries(views)) {
    await reach(game, room);
    if (!wanted.delete(name)) continue;
    await game.page.waitForTimeout(1800);
    await studio.save(game.page, `locker-${name}`);
    if (wanted.size === 0) break;
  }
  for (const error of new Set(game.errors)) console.error(error);
  await game.close();
};
export default locker;
