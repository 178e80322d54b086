// Starts the game as a newcomer would and asks it for its page and its status.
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
const data = mkdtempSync(join(tmpdir(), 'penalty-start-'));
const game = spawn('npm', ['start'], {
  env: { ...process.env, PORT: String(port), DATA: data },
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
    setTimeout(() => failed(new Error('npm start took over two minutes')), 120_000).unref();
  });
  for (const [path, mark] of [
    ['/', 'type="module"'],
    ['/status', 'serverTime'],
  ]) {
    const answer = await fetch(`http://localhost:${port}${path}`);
    const text = await answer.text();
    if (!answer.ok || !text.includes(mark))
      throw new Error(`${path} answered ${answer.status}: ${text.slice(0, 200)}`);
  }
  console.log(`the game answers ${((performance.now() - started) / 1000).toFixed(1)} s after npm start`);
} finally {
  game.removeAllListeners('exit');
  if (game.pid) process.kill(-game.pid);
  rmSync(data, { recursive: true, force: true });
}
