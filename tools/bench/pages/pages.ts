// Serves the built game and bare pages of the same engine to one browser, to compare them.
import { rmSync } from 'node:fs';
import { build } from 'vite';
import { makeFirstArt } from '../../../art/make.ts';
import { type Arena, type Game, type GameOptions, openArena } from '../../browser/driver.ts';
import { buildPage } from '../../build.ts';

declare global {
  /** The game and the bare pages both count their frames here. */
  var __drawn: { frames: number };
}

const bare = 'dist/bare';

let built: Promise<void> | undefined;

const buildPages = async () => {
  await Promise.all([buildPage(), makeFirstArt()]);
  await build({
    configFile: false,
    logLevel: 'error',
    root: 'tools/bench/bare',
    base: './',
    publicDir: false,
    build: {
      outDir: `../../../${bare}`,
      emptyOutDir: true,
      target: 'es2022',
      chunkSizeWarningLimit: 900,
      rolldownOptions: {
        input: ['engine', 'lobby', 'stadium', 'tiles'].map(name => `tools/bench/bare/${name}.html`),
      },
    },
  });
};

/** Runs a measurement on a server of its own, where the bare pages lie under `bare/`. */
export const besideBarePages = async <Result>(measure: (arena: Arena) => Promise<Result>) => {
  built ??= buildPages();
  await built;
  const arena = await openArena();
  try {
    return await measure(arena);
  } finally {
    await arena.close();
  }
};

process.on('exit', () => rmSync(bare, { recursive: true, force: true }));

/** Opens the page as on a player's first visit. Each of `prepare` runs in it before any of its own scripts. */
export const visit = async (
  arena: Arena,
  path: string,
  prepare: (() => void)[],
  options?: GameOptions,
): Promise<Game> => {
  const game = await arena.open({ ...options, path: 'status' });
  for (const install of prepare) await game.page.addInitScript(install);
  await game.page.goto(`${arena.origin}/${path}`);
  return game;
};

export const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1];
