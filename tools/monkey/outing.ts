// One monkey on one page. It plays in rounds: each begins on its main screen and must end in the lobby.
import { createWire } from '../../server/testing/wire.ts';
import { wait, within } from '../../src/base/wait.ts';
import type { PlainFeature } from '../../src/shell/feature-names.ts';
import { randomBelow, seededRandom } from '../../src/sim/random.ts';
import type { Arena, KnownPlayer } from '../browser/driver.ts';
import { mainScreens, openFeature } from '../browser/features.ts';
import { startAsNewcomer } from '../browser/lobby.ts';
import { prepareToWeigh } from '../browser/memory.ts';
import { createConnection } from './connection.ts';
import { watchPage, watchServer } from './faults.ts';
import { createHands } from './hands.ts';
import { createScales } from './scales.ts';
import { installSenses, type Sight, whereabouts } from './senses.ts';
import { drawWhim, type Whim } from './whims.ts';

export const playerKinds = ['new', 'rich'] as const;

export type Outing = {
  screen: string;
  player: (typeof playerKinds)[number];
  /** How much the monkey does. It takes longer on a busy machine, and sees as much. */
  steps: number;
  seed: number;
};
export type Finding = { what: string; lastActions: string[] };

/** In which share of the outing there are no reloads, which would free all memory. At its end memory is weighed. */
const unbrokenShare = 0.7;
/** How long the way home may take at least, which is enough to play a match to its end. */
const wayHomeMs = 150_000;
/** How often the monkey tries to get home at least, also on a machine that is too busy for more in that time. */
const wayHomeTries = 150;
/** A browser that lets no step end for so long has stopped. */
const stoppedAfterMs = 300_000;
const closingMs = 30_000;
/** A newcomer's form takes a name and a country. After so many tries the monkey is helped with it. */
const triesAlone = 80;

/**
 * The player for an outing, or none for a first visit. On other screens a new player has finished the Coach's
 * lessons, without which most of the game is closed.
 */
const playerOf = ({ screen, player, seed }: Outing): KnownPlayer | undefined => {
  const name = `Monkey ${seed}`;
  if (player === 'rich') return { name, level: 45, gold: 2_000_000, cash: 200_000 };
  return screen === 'title' || screen === 'lobby' ? undefined : { name };
};

/** Tells each finding as soon as it is made. Returns a sentence about what was done. */
export const runMonkey = async (arena: Arena, outing: Outing, tell: (finding: Finding) => void) => {
  const random = seededRandom(outing.seed);
  const wire = await createWire(Number(new URL(arena.origin).port));
  const game = await arena.open({
    origin: wire.origin,
    player: playerOf(outing),
    gift: true,
    others: true,
    prefs: { graphics: 'low', graphicsChosen: true },
    ...(random.next() < 0.5 && { width: 844, height: 390 }),
    async prepare(page) {
      await page.addInitScript(prepareToWeigh);
      await page.addInitScript(installSenses);
    },
  });
  const { page } = game;
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Page.resetNavigationHistory'); // Now no step back can leave the game.

  const actions: string[] = [];
  const told = new Set<string>();
  const visited = new Set<string>();
  const startedAt = Date.now();
  let steps = 0;
  let screen = 'boot';

  const seconds = () => (Date.now() - startedAt) / 1000;
  const note = (action: string) => actions.push(`${seconds().toFixed(1)} s, ${screen}: ${action}`);
  const found = (what: string, lastActions = actions.slice(-12)) => {
    const kind = what.slice(0, 90).replace(/\d/g, '');
    if (!told.has(kind)) tell({ what, lastActions });
    told.add(kind);
  };
  const hands = createHands(game, random, note);
  const connection = createConnection(wire, note);
  const scales = createScales({
    page,
    devtools,
    outingSteps: outing.steps,
    stepsDone: () => steps,
    goHome: () => goHome(),
    found: (growth, lines) => found(`memory: ${growth}`, lines),
  });
  const stopWatching = watchServer(found);
  watchPage(page, connection.isShaky, found);
  // The game also reloads by itself, for example when a player signs out.
  page.on('domcontentloaded', () => {
    scales.pageLoaded();
    connection.shake();
    note('the page has loaded anew');
  });

  const cut = () =>
    connection.cut(hands.oneOf(['cut', 'cut', 'hush']), hands.oneOf([300, 2000, 5000, 12_000]));
  const reload = async () => {
    connection.mend();
    note('reload');
    await page.reload({ waitUntil: 'commit' });
    await page.waitForFunction(() => document.querySelector('.title.ready, .fh'));
  };

  /** Looks, acts, and waits a moment. Mostly that is as long as a person takes, and sometimes hardly any time. */
  const step = async (act: (sight: Sight) => unknown) => {
    steps++;
    try {
      connection.mendInTime();
      // When the page is reloaded without a connection, the browser shows its own error page.
      if (!page.url().startsWith(connection.origin)) {
        connection.mend();
        await page.goto(connection.origin);
      }
      const sight = await page.evaluate(() => lookAround());
      ({ screen } = sight);
      visited.add(screen);
      if (sight.nonsense) found(`on the screen: ${sight.nonsense}`);
      await act(sight);
    } catch (error) {
      const reloaded = /context was destroyed|navigat|ERR_ABORTED|reading 'querySelectorAll'|Not attached/;
      if (!reloaded.test(String(error))) throw error;
    }
    await wait(hands.oneOf([0, 60, 280, 280, 280, 500]));
  };

  const doings: Record<Whim, (sight: Sight) => unknown> = { ...hands, cut, reload };
  const followWhim = (sight: Sight) => {
    const mayReload = steps > outing.steps * unbrokenShare;
    return doings[drawWhim(random, sight.screen, mayReload)](sight);
  };

  const startAgain = async () => {
    await reload();
    await startAsNewcomer(game, `Banana ${randomBelow(random, 1_000_000)}`);
  };

  /** Goes back to the lobby, by the back button where it helps and else by trying what there is. */
  const goHome = async (): Promise<boolean> => {
    connection.mend();
    const ledHere = actions.slice(-25);
    const giveUpAt = Date.now() + wayHomeMs;
    for (let tries = 0, calm = 0; calm < 2; tries++) {
      if (tries > wayHomeTries && Date.now() > giveUpAt) {
        const file = `looks/monkey-${outing.seed}.png`;
        await game.picture(file);
        found(`no way from "${screen}" to the lobby, ${await page.evaluate(whereabouts)}; see ${file}`, [
          ...ledHere,
          ...actions.slice(-5),
        ]);
        return false;
      }
      await step(async sight => {
        calm = screen === 'lobby' && !sight.layered && sight.targets.length > 1 ? calm + 1 : 0;
        if (calm) return;
        if (screen === 'firstRun' && tries > triesAlone) return startAgain();
        const play = sight.targets.find(({ kind }) => screen === 'boot' && kind === 'button.ui-btn.main');
        if (play) return hands.tap({ ...sight, targets: [play] });
        const backHelps = sight.layered && !['firstRun', 'boot'].includes(screen);
        if (backHelps && (tries < 6 || random.next() < 0.3)) return hands.back();
        if (screen === 'boot' && !sight.layered) return;
        // A tap beside a popover closes it.
        return random.next() < 0.15 ? hands.tapAnywhere() : hands.tap(sight);
      });
    }
    return true;
  };

  const open = (name: PlainFeature) =>
    step(async () => {
      note(`open ${name}`);
      await openFeature(game, name);
      await wait(400);
    });

  const changeLanguage = async () => {
    await open('settings');
    await step(async () => {
      note('change the language');
      await page.evaluate(() => {
        const persian = document.querySelector('[data-screen="settings"] [lang="fa"]');
        const other = document.documentElement.lang === 'fa' ? persian?.previousElementSibling : persian;
        other?.dispatchEvent(new MouseEvent('click'));
      });
    });
    await step(hands.back);
  };

  const playRound = async () => {
    const ends = [outing.steps * unbrokenShare, outing.steps].find(end => end > steps) ?? 0;
    const until = Math.min(ends, steps + 40 + randomBelow(random, outing.screen === 'play' ? 300 : 110));
    if (screen === 'lobby' && random.next() < 0.25) await changeLanguage();
    const entrance = hands.oneOf(mainScreens[outing.screen]);
    if (entrance) await open(entrance);
    while (steps < until) await step(followWhim);
  };

  const playToTheEnd = async () => {
    let isHome = outing.screen === 'title' || (await goHome());
    while (isHome && steps < outing.steps) {
      if (outing.screen === 'title' && screen === 'lobby') await step(reload);
      else if (screen === 'lobby') await scales.weighBefore();
      await playRound();
      isHome = (await goHome()) || (await step(reload).then(goHome));
      if (isHome && steps > outing.steps * unbrokenShare) await scales.weighAfter();
    }
    return 'ended';
  };

  try {
    const playing = playToTheEnd();
    let end: string | undefined;
    let before: number;
    do {
      before = steps;
      end = await within(stoppedAfterMs, playing);
    } while (!end && steps !== before);
    if (!end) throw new Error('the browser no longer answers');
  } catch (error) {
    found(`the monkey had to stop: ${error}`);
  }
  const summary = [
    `${(seconds() / 60).toFixed(1)} minutes, ${steps} steps, ${told.size} found`,
    `memory ${scales.result()}`,
    `saw ${[...visited].join(' ')}`,
  ].join('; ');
  stopWatching();
  await within(closingMs, game.close()); // A browser that hangs never closes its page.
  connection.close();
  return summary;
};
