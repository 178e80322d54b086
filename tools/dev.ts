// The page with live reload, and the game server, which starts again when its files change.
import { spawn } from 'node:child_process';
import { createServer } from 'vite';
import { makeArt } from '../art/make.ts';

await makeArt();
const server = spawn(process.execPath, ['--watch', '--watch-preserve-output', 'server/main.ts'], {
  stdio: 'inherit',
});
const page = await createServer({ server: { host: true } });
await page.listen();
page.printUrls();
process.once('SIGINT', async () => {
  server.kill();
  await page.close();
  process.exit(0);
});
