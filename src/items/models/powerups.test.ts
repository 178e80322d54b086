/*
 * Runs the cache of big hands with a loader that answers with empty groups, so that only keeping
 * and freeing are tested.
 */
import { Group } from 'three';
import { expect, it, vi } from 'vitest';
import { cachedPowerupModel, dropPowerupModels, holdPowerupModel, loadPowerupModel } from './powerups.ts';

vi.mock('../../world/models/gltf.ts', () => ({
  gltfLoader: () => ({ loadAsync: async () => ({ scene: new Group() }) }),
}));

it('frees the oldest big hands, but never those that are worn', async () => {
  const takeOff = holdPowerupModel((await loadPowerupModel('powerup-010'))!);
  const kept = () => [10, 11, 12, 13, 14].filter(number => cachedPowerupModel(`powerup-0${number}`));
  for (const number of [11, 12, 13, 14]) await loadPowerupModel(`powerup-0${number}`);
  // The fifth model exceeds the limit of four. 10 is the oldest but worn, so 11 goes in its place.
  expect(kept()).toEqual([10, 12, 13, 14]);
  dropPowerupModels();
  expect(kept()).toEqual([10]);
  takeOff();
  dropPowerupModels();
  expect(kept()).toEqual([]);
});
