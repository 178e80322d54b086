import type { WebGLRenderer } from 'three';

/**
 * Keeps every shader program. The engine deletes one with the last material that uses it; in a match the figures
 * change with each role, and the same programs would be compiled again in the middle of a kick. So this counts as
 * one more user of each. There are about a hundred at most.
 */
export const keepPrograms = (renderer: WebGLRenderer) => {
  const kept = new WeakSet<object>();
  return () => {
    // After a lost context the renderer has a new `info`, with a new list.
    for (const program of renderer.info.programs ?? []) {
      if (kept.has(program)) continue;
      kept.add(program);
      program.usedTimes += 1;
    }
  };
};
