import { spawnSync } from 'node:child_process';
import { accessSync, constants, existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium } from 'playwright-core';

const withWindows = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

const browsers = {
  Chromium: {
    setting: 'CHROMIUM',
    // The first has no windows. The others make an invisible one for each page, which costs a fifth of all the
    // processor's time.
    names: ['chromium-headless-shell', ...withWindows],
    needs: null,
    packages: [
      ['chromium-headless-shell', 'fonts-noto-color-emoji'],
      ['chromium', 'fonts-noto-color-emoji'],
    ],
  },
  /** What players have. It spends its time otherwise, so benchmarks measure this one. */
  'Chromium with windows': {
    setting: 'CHROMIUM',
    names: withWindows,
    needs: null,
    packages: [['chromium', 'fonts-noto-color-emoji']],
  },
  Firefox: {
    setting: 'FIREFOX',
    names: ['firefox-esr', 'firefox'],
    /** Makes a screen for it to draw on. */
    needs: 'Xvfb',
    packages: [['firefox-esr', 'xvfb', 'libgl1-mesa-dri', 'libegl1']],
  },
  /** The engine of Safari. Its driver brings a small browser along. */
  WebKit: {
    setting: 'WEBKIT',
    names: ['WebKitWebDriver'],
    needs: 'Xvfb',
    packages: [['webkit2gtk-driver', 'xvfb', 'libgl1-mesa-dri', 'libegl1']],
  },
};
type BrowserName = keyof typeof browsers;

/** How long to wait for another apt-get, which often runs on a machine that has just started. */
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

/** Installs the first of these sets of packages, or the next one where the system doesn't have it. */
const install = ([packages, ...others]: string[][]) => {
  // `install` has an option to wait for the lock, but `update` doesn't follow it.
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
  try {
    aptGet('-o', lockOption, 'install', '-y', ...packages);
  } catch (error) {
    if (others.length === 0) throw error;
    install(others);
  }
};

const onPath = (names: string[]) =>
  names
    .flatMap(name => (process.env.PATH ?? '').split(delimiter).map(folder => join(folder, name)))
    .find(file => {
      try {
        accessSync(file, constants.X_OK);
        return true;
      } catch {
        return false;
      }
    });

/**
 * The browser's program, from its setting or from PATH. undefined when something is missing that it needs to run.
 */
export const installedBrowser = (browser: BrowserName): string | undefined => {
  const { setting, names, needs } = browsers[browser];
  if (needs && !onPath([needs])) return undefined;
  return process.env[setting] || onPath(names);
};

/** Finds the browser's program, and installs it first if it is missing and that is possible. */
export const findBrowser = (browser: BrowserName): string => {
  const found = installedBrowser(browser);
  if (found) return found;
  const { setting, packages } = browsers[browser];
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log(`installing ${browser} (once)`);
    install(packages);
    const installed = installedBrowser(browser);
    if (installed) return installed;
  }
  throw new Error(`No ${browser} found: install it, or name its program in the setting ${setting}.`);
};

/** The browser for tests and pictures. */
export const findChromium = () => findBrowser('Chromium');

/** How long a page may take for one step on a machine that is busy with other work. */
export const patienceMs = 180_000;

/** Draws WebGL without a graphics card, and stops the browser from connecting to its maker. */
const chromiumArguments = [
  '--use-angle=swiftshader',
  '--enable-unsafe-swiftshader',
  // Without a graphics card, laying the page's layers over each other there would take five times as long.
  '--disable-gpu-compositing',
  // Without windows, Chromium would round the widths of letters, and words would be longer or shorter than on a phone.
  '--font-render-hinting=none',
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-sync',
  '--disable-quic',
  '--no-first-run',
  '--autoplay-policy=no-user-gesture-required',
];

/** Opens the browser for tests and pictures. It shows scroll bars, which pages of a phone's size then hide. */
export const launchChromium = () =>
  chromium.launch({
    executablePath: findChromium(),
    args: chromiumArguments,
    ignoreDefaultArgs: ['--hide-scrollbars'],
  });
