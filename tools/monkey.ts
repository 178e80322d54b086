// Lets a monkey play the game against a real server, and fails where it finds a fault.
//   npm run monkey                         ten minutes from each main screen, as a new and as a rich player
//   npm run monkey -- locker tv            only from these
//   npm run monkey -- social --minutes 2 --seed 7 --player rich --pages 2
// A minute is the steps that a quiet machine takes in it, so a busy one takes longer. A seed repeats the monkey's
// choices; what they meet also depends on the clock and on the server's luck.
import { parseArgs } from 'node:util';
import { makeFirstArt } from '../art/make.ts';
import { openArena } from './browser/driver.ts';
import { mainScreens } from './browser/features.ts';
import { buildPage } from './build.ts';
import { type Outing, playerKinds, runMonkey } from './monkey/outing.ts';

const stepsInMinute = 150;

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    minutes: { type: 'string', default: '10' },
    seed: { type: 'string', default: String(Date.now() % 100_000) },
    player: { type: 'string' },
    pages: { type: 'string', default: '2' },
  },
});
const screens = positionals.length ? positionals : Object.keys(mainScreens);
const players = playerKinds.filter(kind => kind === (values.player ?? kind));
const [minutes, seed, pages] = [values.minutes, values.seed, values.pages].map(Number);
if (
  !screens.every(name => name in mainScreens) ||
  !players.length ||
  !(minutes > 0 && seed >= 0 && pages > 0)
) {
  console.error(`Screens: ${Object.keys(mainScreens).join(', ')}. Players: ${playerKinds.join(', ')}.`);
  console.error('--minutes, --seed and --pages take a number.');
  process.exit(1);
}

const waiting = screens
  .flatMap(screen => players.map(player => ({ screen, player })))
  .map((start, index): Outing => ({ ...start, steps: minutes * stepsInMinute, seed: seed + index }));

await makeFirstArt();
await buildPage({ readable: true });
const arena = await openArena();
let found = 0;
const work = async () => {
  for (let outing = waiting.shift(); outing; outing = waiting.shift()) {
    const name = `${outing.screen} --player ${outing.player} --seed ${outing.seed}`;
    const summary = await runMonkey(arena, outing, ({ what, lastActions }) => {
      found++;
      console.log([`! ${name}: ${what}`, ...lastActions].join('\n    '));
    });
    console.log(`  ${name}: ${summary}`);
  }
};
await Promise.all(Array.from({ length: pages }, work));
await arena.close();
console.log(`${found} found`);
process.exit(found ? 1 : 0);
