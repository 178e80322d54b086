import { spawnSync } from 'node:child_process';
import { accessSync, constants, existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** Another apt-get may be at work, as on a machine that has just started. */
const lockPatienceSeconds = 300;

const aptGet = (...command: string[]) => {
  const { status, stderr } = spawnSync('apt-get', ['-qq', ...command], {
    stdio: ['ignore', 'ignore', 'pipe'],
    encoding: 'utf8',
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive', LC_ALL: 'C' },
  });
  if (status === 0) return;
  throw new Error(`apt-get ${command.join(' ')} failed:\n${stderr}`);
};

const installChromium = () => {
  // Waiting for the lock is an option of `install` that `update` doesn't heed.
  for (let waited = 0; ; waited += 2) {
    try {
      aptGet('update');
      break;
    } catch (error) {
      if (!/Could not get lock/.test(String(error)) || waited >= lockPatienceSeconds) throw error;
      spawnSync('sleep', ['2']);
    }
  }
  const lockOption = `DPkg::Lock::Timeout=${lockPatienceSeconds}`;
  aptGet('-o', lockOption, 'install', '-y', 'chromium', 'fonts-noto-color-emoji');
};

const onPath = () =>
  (process.env.PATH ?? '')
    .split(delimiter)
    .flatMap(folder => names.map(name => join(folder, name)))
    .find(file => {
      try {
        accessSync(file, constants.X_OK);
        return true;
      } catch {
        return false;
      }
    });

/** The browser for tests and pictures: from CHROMIUM, from PATH, or installed now where that is possible. */
export const findChromium = (): string => {
  const found = process.env.CHROMIUM || onPath();
  if (found) return found;
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('installing Chromium (once)');
    installChromium();
    const installed = onPath();
    if (installed) return installed;
  }
  throw new Error('No Chromium found: install it, or name its program in the setting CHROMIUM.');
};

/** On a machine that is busy with other work a page may need so long for one step. */
export const patienceMs = 180_000;

/** WebGL without a graphics card, and no calls home. */
export const chromiumArguments = [
  '--use-angle=swiftshader',
  '--enable-unsafe-swiftshader',
  // Laying the page's layers over each other costs a pretended graphics card five times as much.
  '--disable-gpu-compositing',
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-sync',
  '--disable-quic',
  '--no-first-run',
  '--autoplay-policy=no-user-gesture-required',
];
