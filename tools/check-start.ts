// Starts the game as a newcomer would, with no art made yet, and asks it for its page, its status and its art.
import { spawn } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const freePort = () =>
  new Promise<number>(done => {
    const probe = createServer().listen(0, () => {
      const { port } = probe.address() as { port: number };
      probe.close(() => done(port));
    });
  });

const port = await freePort();
const scratch = mkdtempSync(join(tmpdir(), 'penalty-start-'));
const game = spawn('npm', ['start'], {
  env: { ...process.env, PORT: String(port), DATA: join(scratch, 'data'), ART_STORE: join(scratch, 'made') },
  stdio: ['ignore', 'pipe', 'inherit'],
  detached: true,
});
const started = performance.now();
try {
  await new Promise<void>((ready, failed) => {
    game.stdout.on('data', text => {
      process.stdout.write(text);
      if (String(text).includes(`localhost:${port}`)) ready();
    });
    game.once('exit', code => failed(new Error(`npm start ended with ${code}`)));
    setTimeout(() => failed(new Error('npm start took over three minutes')), 180_000).unref();
  });
  console.log(`a cold start takes ${((performance.now() - started) / 1000).toFixed(1)} s`);
  for (const [path, mark] of [
    ['/', 'type="module"'],
    ['/status', 'serverTime'],
    ['/models/stadium/christmas/stadium.glb', 'glTF'],
    // The start doesn't wait for this file. It is made because it is asked for here.
    ['/sounds/shop-music.opus', 'OpusHead'],
  ]) {
    const answer = await fetch(`http://localhost:${port}${path}`);
    const text = await answer.text();
    if (!answer.ok || !text.includes(mark))
      throw new Error(`${path} answered ${answer.status}: ${text.slice(0, 200)}`);
  }
} finally {
  game.removeAllListeners('exit');
  if (game.pid) process.kill(-game.pid);
  rmSync(scratch, { recursive: true, force: true, maxRetries: 5 });
}
