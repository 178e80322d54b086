import type { WebGLRenderer } from 'three';
import { expect, it } from 'vitest';
import { keepPrograms } from './programs.ts';

it('counts once as a user of each shader program, also after the GPU has lost them all', () => {
  const renderer = { info: { programs: [{ usedTimes: 1 }] } };
  const keepNew = keepPrograms(renderer as unknown as WebGLRenderer);
  keepNew();
  keepNew();
  expect(renderer.info.programs).toEqual([{ usedTimes: 2 }]);
  renderer.info = { programs: [{ usedTimes: 1 }, { usedTimes: 3 }] };
  keepNew();
  expect(renderer.info.programs).toEqual([{ usedTimes: 2 }, { usedTimes: 4 }]);
});
