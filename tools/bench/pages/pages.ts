// The built game beside bare pages of the same engine, handed out by one server to one browser.
import { rmSync } from 'node:fs';
import { build } from 'vite';
import { makeFirstArt } from '../../../art/make.ts';
import { type Arena, type Game, type GameOptions, openArena } from '../../browser/driver.ts';
import { buildPage } from '../../build.ts';

declare global {
  /** Both the game and the bare pages count their frames here. */
  var __drawn: { frames: number };
}

const bare = 'dist/bare';

let built: Promise<void> | undefined;

const buildPages = async () => {
  await Promise.all([buildPage(), makeFirstArt()]);
  await build({
    configFile: false,
    logLevel: 'error',
    root: 'tools/bench/pages',
    base: './',
    publicDir: false,
    build: {
      outDir: `../../../${bare}`,
      emptyOutDir: true,
      target: 'es2022',
      chunkSizeWarningLimit: 900,
      rolldownOptions: {
        input: ['engine', 'lobby', 'stadium', 'tiles'].map(name => `tools/bench/pages/${name}.html`),
      },
    },
  });
};

/** Runs a measurement on its own server; the bare pages stand under `bare/`. */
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

/** A player's first visit. Each of `prepare` runs in the page before any script of its own. */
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
