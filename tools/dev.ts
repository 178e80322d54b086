// Runs the page with live reload and the game server, which starts again when its files change.
import { spawn } from 'node:child_process';
import { createServer } from 'vite';
import { makeFirstArt, makeRestOfArt } from '../art/make.ts';
import { artOnDemand } from './art-on-demand.ts';

await makeFirstArt();
const server = spawn(process.execPath, ['--watch', '--watch-preserve-output', 'server/main.ts'], {
  stdio: 'inherit',
});
const page = await createServer({ plugins: [artOnDemand()], server: { host: true } });
await page.listen();
page.printUrls();
makeRestOfArt();
process.once('SIGINT', async () => {
  server.kill();
  await page.close();
  process.exit(0);
});
