// npm run look -- collection            the collection, its shows, and the locker's other pages
// npm run look -- collection show lucky  these of them; the box show is filmed, a picture for each of its moments
import { designs } from '../../../server/locker/collection/designs.ts';
import { makeFind } from '../../../server/locker/collection/finds.ts';
import { giveCopy } from '../../../server/locker/copies.ts';
import { addStock } from '../../../server/locker/stock.ts';
import { grant } from '../../../server/rewards/grant.ts';
import { installGoodGpu } from '../../browser/clock-and-gpu.ts';
import type { Game } from '../../browser/driver.ts';
import { openFeature } from '../../browser/features.ts';
import { enterLocker, prepareOnServer, type roomOf } from '../../browser/locker.ts';
import type { Place, Studio } from '../studio.ts';

/**
 * Fills a player's locker so that the visits have something to show. `plain[0]` and the first six
 * common designs are given twice, so the collection holds several copies of one design.
 */
const stockUp = (player: string) => {
  const plain = designs.filter(({ unique }) => !unique);
  const commons = plain.filter(({ tier }) => tier === 'common');
  for (const design of [
    plain[0],
    plain[0],
    plain[2],
    plain[5],
    ...commons.slice(0, 6),
    ...commons.slice(0, 6),
  ])
    makeFind(player, design);
  // `as const` makes the list readonly; the spread below hands `grant` an ordinary array of the
  // same boxes. There is at least one of each colour that the `show` visit opens, and three keys
  // for its three films.
  const boxes = [{ colour: 'purple', count: 3 }, { colour: 'yellow' }, { colour: 'red' }] as const;
  grant(player, { keys: 3, boxes: [...boxes] }, 'trial');
  // Odd numbers go to one shirt and even ones to the other: 1, 3, 5, 7, 9 and 11 make six copies
  // of `kit-117`, and the rest five of `kit-077`.
  for (let number = 1; number <= 11; number++)
    giveCopy(player, { item: number % 2 ? 'kit-117' : 'kit-077', tier: 'plain', number });
  for (const [item, count] of Object.entries({ shard_silver: 3, shard_legend: 6, armband: 2, luckybag: 2 }))
    addStock(player, item, count);
};

/**
 * Runs in the page. Stops its clock when the show begins; `showSeconds` then sets the time, and null lets it run. The
 * clock goes there over several frames, because the show plays only so much of itself in one.
 */
const holdShowClock = `{
  const now = Performance.prototype.now.bind(performance);
  let from = null;
  window.showSeconds = 0;
  window.shownSeconds = 0;
  const step = () => {
    window.shownSeconds = Math.min(window.showSeconds, window.shownSeconds + 0.05);
    if (window.showSeconds !== null) requestAnimationFrame(step);
  };
  step();
  performance.now = () => {
    if (window.showSeconds === null || !document.querySelector('.cl-show-overlay')) return now();
    from ??= now();
    return from + window.shownSeconds * 1000;
  };
}`;

/**
 * Runs in the page. Pictures still loading below the window's lower edge don't count: in a window
 * 900 high, one at 1000 is ignored and one at 850 is waited for. With nothing loading it is true
 * at once.
 */
const picturesAreThere = () =>
  [...document.querySelectorAll('[data-loading]')].every(
    one => one.getBoundingClientRect().top > innerHeight,
  );

/** Runs in the page. Refuses these kinds of context to the show's canvas. */
const refuseContexts = (kinds: readonly string[]) => `{
  window.getContext ??= HTMLCanvasElement.prototype.getContext;
  HTMLCanvasElement.prototype.getContext = function (kind, ...rest) {
    const refused = this.matches('.cl-show-canvas') && ${JSON.stringify(kinds)}.includes(kind);
    return refused ? null : window.getContext.call(this, kind, ...rest);
  };
}`;

/**
 * Opens the chosen box and saves a picture at each of the given seconds of its show. A case must
 * already be open in the inspector, and the walk ends at the reveal.
 */
const film = async ({ page, press, save }: Hands, name: string, moments: number[]) => {
  // The clock has to be held before the tap that opens the show. Running this again for a later
  // film doesn't stack clocks, because it starts from the prototype's `now` each time.
  await page.evaluate(holdShowClock);
  await press('.cl-inspector > .ui-btn');
  await page.locator('.cl-show-overlay').waitFor();
  for (const seconds of moments) {
    await page.evaluate(`window.showSeconds = ${seconds}`);
    // The page's clock moves 0.05 seconds a frame, so from 0.14 to 0.5 takes eight frames.
    // Comparing with `===` works because `Math.min` ends on the very number that was set.
    await page.waitForFunction(aim => Reflect.get(window, 'shownSeconds') === aim, seconds);
    await save(`${name}-${seconds.toFixed(2)}`);
  }
  // Gives the show the real time back, without which it would stand still and the reveal would not
  // come.
  await page.evaluate('window.showSeconds = null');
  await page.locator('.cl-reveal').waitFor();
};

/**
 * What a visit gets: the game itself, the locker's room, and short ways to tap and save. As it is
 * also a `Game`, it can be passed to the browser helpers.
 */
type Hands = Game & {
  room: ReturnType<typeof roomOf>;
  press(selector: string): Promise<void>;
  save(name: string): Promise<void>;
};

/**
 * Goes by way of `items`, so that `skins` is entered afresh even when it is already the open tab.
 */
const collectionTab = async ({ room }: Hands, index: number) => {
  await room.railTab('items');
  await room.railTab('skins');
  await room.subTab(index);
};

/**
 * The same detour for the items tab, by way of `gear`.
 */
const itemsTab = async ({ room }: Hands, index: number) => {
  await room.railTab('gear');
  await room.railTab('items');
  await room.subTab(index);
};

/**
 * The keys are the words of the command line. Visits run one after another for the same player, so
 * a later one meets what an earlier one has used up; each therefore finds its own way to its page
 * and can also run alone.
 */
const visits: Record<string, (hands: Hands) => Promise<void>> = {
  async skins(hands) {
    const { room, press, save } = hands;
    await collectionTab(hands, 0);
    await save('skins');
    await room.subTab(5);
    await press('.cl-tile');
    await save('copies');
    await press('.cl-copy .lk-buttons > :last-child');
    await press('.live-dialog .buy');
    await hands.page.locator('.bk-show').waitFor();
    await save('break');
    // The show has to leave the page before the next tabs are tapped.
    await hands.page.locator('.bk-show').waitFor({ state: 'detached' });
    await collectionTab(hands, 3);
    await save('market');
    await room.subTab(2);
    await press('.tu-tools > .ui-btn');
    await save('trade');
  },
  async show(hands) {
    const { page, press, save } = hands;
    await collectionTab(hands, 1);
    await press('.cl-case.box-yellow');
    await save('cases');
    await press('.cl-case-tools > .ui-iconbtn');
    await save('odds');
    await press('.live-dialog .main');
    await film(hands, 'show', [0.14, 0.5, 0.98, 1.2, 1.5, 2.1]);
    await save('reveal');
    // The first round refuses only `2d`, so the show's canvas can still get `webgl2`; the second
    // refuses both. Each round opens a box of another colour.
    for (const [name, kind, refused] of [
      ['own-renderer', 'purple', ['2d']],
      ['no-webgl', 'red', ['2d', 'webgl2']],
    ] as const) {
      await hands.room.back();
      await press(`.cl-case.box-${kind}`);
      // Comes before `film`, whose tap opens the show, so that the refusal is there when the
      // canvas asks for its context. The browser's own `getContext` is kept once, so the second
      // list replaces the first.
      await page.evaluate(refuseContexts(refused));
      await film(hands, name, [0.98, 1.5]);
    }
  },
  async lucky(hands) {
    await itemsTab(hands, 1);
    await hands.save('booster');
    await hands.press('.lk-boost-lucky > .ui-btn');
    await hands.save('lucky');
  },
  async shirts(hands) {
    const { room, press, save } = hands;
    await itemsTab(hands, 2);
    await press('.lk-tokens-grid > .kit-tile');
    await save('tokens');
    await room.subTab(1);
    await press('.tu-tools > .ui-btn');
    await save('redeem');
    await itemsTab(hands, 1);
    await press('.lk-showcase:last-child');
    await press('.tu-copy');
    await save('armband');
    await press('.tu-board > .main');
    await press('.live-dialog .buy');
    // Waits for the reveal that follows the purchase, as in a box show.
    await hands.page.locator('.cl-reveal').waitFor();
    await save('captain');
  },
  async looks({ room, press, save }) {
    await room.folder('looks', 'body');
    await save('body');
    await room.subTab(1);
    await press('.lk-tones .kit-tile:nth-child(4)');
    await save('tones');
    await room.folder('looks', 'social');
    await press('.lk-shelf .kit-tile');
    await save('celebrations');
    await room.subTab(1);
    await save('stickers');
  },
  async text(hands) {
    await openFeature(hands, 'shirt');
    await hands.page.locator('.lk-text input').fill('VALE');
    await hands.press('.lk-text-colours > :nth-child(5)');
    await hands.save('text');
  },
};

/** The pages of a player who has found nothing yet. */
const emptyPages = async (hands: Hands) => {
  const { room, press, save } = hands;
  // The place in this list is the tab's index: 0 for skins, 1 for cases, 2 for trade.
  for (const [index, tab] of ['skins', 'cases', 'trade'].entries()) {
    await collectionTab(hands, index);
    await save(`empty-${tab}`);
  }
  await itemsTab(hands, 2);
  await press('.lk-tokens-grid > .kit-tile');
  await room.subTab(1);
  await save('empty-redeem');
  await itemsTab(hands, 1);
  await press('.lk-showcase:last-child');
  await save('empty-armband');
};

/**
 * Starts a game for one player and brings them into the locker. The gifts are handed over in
 * `prepare`, before the locker is entered.
 */
const handsOf = async (studio: Studio, name: string, give: (player: string) => void): Promise<Hands> => {
  const game = await studio.game({
    player: { name, level: 21, gold: 2480, cash: 735 },
    async prepare(page) {
      prepareOnServer(name, give);
      // An init script only acts on pages loaded after it is added, so it belongs in the
      // preparation.
      await page.addInitScript(installGoodGpu);
    },
  });
  return {
    ...game,
    room: await enterLocker(game),
    // Taps the first match, so a selector that fits many tiles opens the first of them.
    press: selector => game.tap(game.page.locator(selector).first()),
    async save(view) {
      await game.page.waitForTimeout(900);
      // If some pictures don't come, the look shows which are missing.
      await game.page.waitForFunction(picturesAreThere, null, { timeout: 8000 }).catch(() => {});
      await studio.save(game.page, `collection-${view}`);
    },
  };
};

/**
 * Words pick visits but not their order: `lucky show` still films the show first, as `visits`
 * lists it earlier. `empty` belongs to a second player, who is given nothing.
 */
const collection: Place = async (studio, about) => {
  const isWanted = (visit: string) => about.length === 0 || about.includes(visit);
  const players = [
    {
      name: 'Nina Vale',
      give: stockUp,
      walks: Object.keys(visits)
        .filter(isWanted)
        .map(visit => visits[visit]),
    },
    { name: 'Otto Vale', give() {}, walks: isWanted('empty') ? [emptyPages] : [] },
  ];
  // A player without walks is dropped here, so no game is started for them: `empty` alone starts
  // only the second player's.
  for (const { name, give, walks } of players.filter(({ walks }) => walks.length > 0)) {
    const hands = await handsOf(studio, name, give);
    for (const walk of walks) await walk(hands);
    // Errors that repeat are printed once for each player.
    for (const error of new Set(hands.errors)) console.error(error);
    await hands.close();
  }
};
export default collection;
