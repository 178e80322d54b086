// Goes to a place of the game and back to the lobby again and again. What grows with every visit is a leak:
// then the command fails, and says what holds the new memory.
//   npm run leaks                             every screen, and what is done in some
//   npm run leaks -- locker card              only these
//   npm run leaks -- tv --visits 40 --pages 2
import { parseArgs } from 'node:util';
import { makeFirstArt } from '../art/make.ts';
import { wait } from '../src/base/wait.ts';
import { type Game, openArena } from './browser/driver.ts';
import { growthLines } from './browser/heap.ts';
import { enterLobby } from './browser/lobby.ts';
import { type Counts, countPage, prepareToWeigh, weighPage } from './browser/memory.ts';
import { buildPage } from './build.ts';
import { equip, goHome, visits } from './leaks/visits.ts';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { visits: { type: 'string', default: '20' }, pages: { type: 'string', default: '2' } },
});
const count = Number(values.visits);
const waiting = positionals.length ? positionals : Object.keys(visits);
if (!waiting.every(name => name in visits) || !(count >= 8)) {
  console.error(`Places: ${Object.keys(visits).join(', ')}. --visits takes a number from 8.`);
  process.exit(1);
}

/** During these visits, scripts, words and pictures come that stay for good. */
const firstVisits = 8;
/** How much each visit may add. */
const allowedKb = 30;
const allowed: Counts = { nodes: 0.5, listeners: 0.5, textures: 0.25, geometries: 0.25 };
const measures = Object.keys(allowed) as (keyof Counts)[];

/**
 * How much each visit has added, from the lowest of the early weights to the lowest of the last ones. The lowest
 * are compared because some visits are still being freed when they are weighed.
 */
const grownInEach = (weights: number[]) => {
  const some = Math.floor(weights.length / 4);
  const lowest = (from: number) => Math.min(...weights.slice(from, from + some));
  return (lowest(weights.length - some) - lowest(some)) / (weights.length - 2 * some);
};

/** Weighs the page, visits it so many times, and weighs it again. */
const weighVisits = async ({ page }: Game, visit: () => Promise<void>) => {
  const devtools = await page.context().newCDPSession(page);
  const before = await weighPage(page, devtools);
  const counted: Counts[] = [];
  while (counted.length < count) {
    await visit();
    counted.push(await countPage(page, devtools));
  }
  const after = await weighPage(page, devtools);
  await devtools.detach();
  const addedKb = (after.heapKb - before.heapKb) / count;
  const leaks =
    addedKb > allowedKb ||
    measures.some(what => grownInEach(counted.map(counts => counts[what])) > allowed[what]);
  const lines = [
    `${addedKb.toFixed(0)} kB a visit, ${before.heapKb} → ${after.heapKb}`,
    ...measures.map(what => `${what} ${counted.map(counts => counts[what]).join(' ')}`),
    ...(leaks ? growthLines(before.held, after.held, (allowedKb * 1024 * count) / 4) : []),
  ];
  return { leaks, lines };
};

const findLeak = async (name: string): Promise<boolean> => {
  const player = `At ${name}`;
  const game = await arena.open({
    player: { name: player, level: 45, gold: 2_000_000, cash: 200_000 },
    // Without robots, since the other people in the lobby change their clothes now and then.
    others: false,
    prefs: { graphics: 'low', graphicsChosen: true, pointersDone: true },
    width: 844,
    height: 390,
    async prepare(page) {
      await page.addInitScript(prepareToWeigh);
      equip(player, firstVisits + 2 * count);
    },
  });
  try {
    await enterLobby(game);
    const visit = async () => {
      await visits[name](game);
      await goHome(game);
      await wait(300);
    };
    for (let done = 0; done < firstVisits; done++) await visit();
    let found = await weighVisits(game, visit);
    // Script that is used more often is compiled again, and takes more room once. A leak goes on growing.
    if (found.leaks) found = await weighVisits(game, visit);
    console.log(`${found.leaks ? '!' : ' '} ${name}: ${found.lines.join('\n    ')}`);
    return found.leaks;
  } catch (error) {
    console.log(`! ${name}: ${error}`);
    return true;
  } finally {
    await game.close();
  }
};

await makeFirstArt();
await buildPage({ readable: true });
const arena = await openArena();
let leaks = 0;
const work = async () => {
  for (let name = waiting.shift(); name; name = waiting.shift()) if (await findLeak(name)) leaks++;
};
await Promise.all(Array.from({ length: Number(values.pages) }, work));
await arena.close();
process.exit(leaks ? 1 : 0);
