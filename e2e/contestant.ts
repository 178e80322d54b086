import { afterAll, beforeAll, expect, onTestFinished } from 'vitest';
import { walletOf } from '../server/players/ledger.ts';
import { findByIdOrName } from '../server/players/players.ts';
import { type Arena, type GameOptions, openArena } from '../tools/browser/driver.ts';
import { enterLobby } from '../tools/browser/lobby.ts';

/** Opens a server for the tests of a file. Returns a function that brings a rich player into its lobby. */
export const contestArena = (options: GameOptions = {}) => {
  let arena: Arena;
  beforeAll(async () => {
    arena = await openArena();
  });
  afterAll(() => arena?.close());

  return async (name: string, level = 24) => {
    const game = await arena.open({
      width: 844,
      height: 390,
      moves: true,
      player: { name, level, gold: 2000, cash: 1000 },
      ...options,
    });
    onTestFinished(async () => {
      await game.close();
      expect(game.errors.filter(error => !error.startsWith('Failed to load resource'))).toEqual([]);
    });
    await enterLobby(game);
    return { game, wallet: () => walletOf(findByIdOrName(name)!.id) };
  };
};
